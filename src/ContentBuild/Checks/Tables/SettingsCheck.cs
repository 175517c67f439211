/*
 * Looks up fixed lists of keys in three settings tables: global numbers with a range, global texts
 * that must not be empty, and alliance and mission values that must be positive. The alliance list
 * is extended with keys derived from the store rows, so adding an offer can make a new setting
 * necessary. A key that is absent from the number, alliance or mission tables is reported with the
 * same message as a bad value.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>The required settings exist and are plausible.</summary>
internal sealed class SettingsCheck : ITableCheck
{
    /// <summary>
    /// Both limits are inclusive, and equal limits demand one exact value, as for
    /// BigBattleTutorialKey, which must be 100. Percentages and scalers here are fractions, so 0.5
    /// stands for half.
    /// </summary>
    private static readonly (string Key, float Minimum, float Most)[] s_Numbers =
    [
        ("KeepAlivePeriodSec", 1, 60), ("TimeToForceReloginSec", 60, 86400), ("EndpointPollingPeriod", 10, 3600), ("BigBattleTutorialKey", 100, 100),
        ("Battle_BaseDescructionPercent_VP1", 0.01f, 0.99f), ("Battle_BaseDescructionPercent_VP2", 0.01f, 0.99f),
        ("Resources_CollectNotificationPercentage", 0, 1), ("Unit_Armor_PiercingDamageMultiplier", 0.1f, 100), ("Healthbar_ArmorDisplayScaler", 0, 1),
        ("Unit_RangeThreshold_Short", 1, 100), ("Unit_RangeThreshold_Avg", 1, 100),
        ("Building_RangeThreshold_Short", 1, 100), ("Building_RangeThreshold_Avg", 1, 100), ("Building_RangeThreshold_Long", 1, 100),
        ("Unit_SpeedThreshold_Slow", 1, 100), ("Unit_SpeedThreshold_Avg", 1, 100), ("Unit_SpeedThreshold_Fast", 1, 100),
        ("BaseCreditsStorage", 1, 1e9f), ("BaseOilStorage", 1, 1e9f), ("BaseMetalStorage", 1, 1e9f),
        ("DiamondsPerIntel", 0.0001f, 10), ("DiamondsPerOil", 0.0001f, 10), ("DiamondsPerMineral", 0.0001f, 10), ("DiamondsPerCredit", 0.0001f, 10),
        ("BattleCargo_MaxCharges", 1, 1000), ("BattleCargo_ResetDuration", 60, 1e7f), ("BattleCargo_ResetDiamondCost", 1, 1e5f),
        ("BuyoutGacha_MultiRoll_Count", 2, 100),
        ("Notification_SleepTime_Start", 0, 23), ("Notification_SleepTime_End", 0, 23), ("Notification_GapMin", 0, 1440),
        ("UltraWide_HorizontalOffset", 0, 1000), ("UltraWide_VerticalOffset", 0, 1000),
    ];

    private static readonly string[] s_Texts = ["Master_Droptable_Id", "Notification_Color_Brask", "Notification_Color_Skarn"];
    /// <summary>
    /// The keys needed whatever the store sells; WordsOfAlliance adds the ones that depend on its
    /// offers.
    /// </summary>
    private static readonly string[] s_Alliance =
    [
        "AllianceMembers_Max", "AllianceCreate_Cost", "Alliance_CardRequestCooldown_Hours", "Alliance_Store_RefreshTimeHours",
    ];
    private static readonly string[] s_Missions = ["Mission_RefreshTime_Minutes", "MegaMission_RefreshTime_Minutes"];

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        DesignTables tables = design.Tables;
        foreach ((string key, float min, float max) in s_Numbers)
        {
            // The lookup comes first because the row is used only if it was found. A missing key
            // and a value outside the range share one problem, which names the allowed range.
            if (!tables.Globals.TryGet(key, out GlobalTunable? row) || row.FloatValue < min || row.FloatValue > max)
                yield return new Problem(GlobalTunable.JSON_NAME, key, "Value", $"must lie between {min} and {max}");
        }

        foreach (string key in s_Texts.Where(key => tables.Globals.GetString(key).Length == 0))
            yield return new Problem(GlobalTunable.JSON_NAME, key, "Value", "is missing");
        // A missing row makes the comparison with 0 false, and the negation then reports it.
        // Writing the test as "<= 0" would let missing rows through, since a comparison with null
        // is false as well. The mission keys below rely on the same form.
        foreach (string key in s_Alliance.Concat(WordsOfAlliance(design)).Where(key => !(tables.AllianceSettings.Get(key)?.m_Value > 0)))
            yield return new Problem("AllianceTunables", key, "m_Value", "must be above 0");
        foreach (string key in s_Missions.Where(key => !(tables.MissionSettings.Get(key)?.m_Value > 0)))
            yield return new Problem(MissionTunable.JSON_NAME, key, "m_Value", "must be above 0");
    }

    /// <summary>
    /// Builds one key per rarity found among alliance offers, by appending the rarity's name to a
    /// fixed prefix. Renaming a rarity therefore changes the key that the settings must contain,
    /// and Distinct keeps a shared rarity from being reported twice.
    /// </summary>
    private static IEnumerable<string> WordsOfAlliance(DesignSheets design) =>
        design.Rows.Of<StoreData>().Where(offer => offer.IsAlliance()).Select(offer => "Alliance_Store_PriceIncrease_" + offer.m_Rarity).Distinct();
}
