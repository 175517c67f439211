/*
 * Reads global settings by key through typed getters, which the named properties call with their
 * fixed keys and defaults.
 */
namespace Ironvale.Rules;

/// <summary>The settings of the whole game. Reading one never fails: a missing row gives the default.</summary>
public sealed class GlobalTunableDB : DataBase<GlobalTunable, string>
{
    /// <summary>
    /// The key must match the row's m_ID; respelling it here alone makes the property return 0.
    /// </summary>
    public float BaseDestructionPercent1 => GetFloat("Battle_BaseDescructionPercent_VP1");
    public float BaseDestructionPercent2 => GetFloat("Battle_BaseDescructionPercent_VP2");
    public float ResourceCollectionNotificationThreshold => GetFloat("Resources_CollectNotificationPercentage");
    public float KeepAlivePeriod => GetFloat("KeepAlivePeriodSec", 10);
    public float TimeToForceRelogin => GetFloat("TimeToForceReloginSec", 1200);
    public int EndpointPollingPeriod => GetInt("EndpointPollingPeriod", 300);
    public int BigBattleTutorialKey => GetInt("BigBattleTutorialKey");
    public string MasterDropTable => GetString("Master_Droptable_Id");

    /// <summary>
    /// The fallback is only for a missing row. A row that holds text gives 0, even where the caller
    /// passes another default.
    /// </summary>
    public float GetFloat(string key, float missing = 0) => TryGet(key, out GlobalTunable? row) ? row.FloatValue : missing;

    public int GetInt(string key, int missing = 0) => TryGet(key, out GlobalTunable? row) ? row.IntValue : missing;

    public string GetString(string key) => TryGet(key, out GlobalTunable? row) ? row.StringValue : "";

    /// <summary>
    /// A row that holds a number gives INVALID_ID too, because only text sets the card id.
    /// </summary>
    public int GetCardID(string key) => TryGet(key, out GlobalTunable? row) ? row.CardID : CardData.INVALID_ID;
}
