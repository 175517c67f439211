namespace Ironvale.Game;

/// <summary>The scale of stat bars: ten pips represent the largest value in the tables.</summary>
public static partial class BraskUtil
{
    private const float PIPS = 10;

    public static float CalculatePipLevelScaler(float level, float maxLevel) => Maths.Lerp(.35f, 1, Maths.Clamp01(level / maxLevel));

    public static int EnumToPips(Enum value)
    {
        string name = value.ToString().ToUpperInvariant();
        int pips = name switch
        {
            "SHORT" or "SLOW" or "NORMAL" or "CONE" => 3,
            "MED" or "AVG" or "ARMOUR" or "ARMOR" => 6,
            "LONG" or "FAST" => 10,
            _ => 0,
        };
        if (pips == 0)
            Log.Error($"UnitUpgradePanel.TextToPips: Cannot convert \"{name}\" to pips.");
        return pips;
    }

    /// <summary>Counts all members of a squad, like <see cref="CalculateDPSPerPip"/>.</summary>
    public static float CalculateHealthPerPip(SoldierData soldier) => PerPip(GetOwnKind(soldier).Select(static peer => peer.m_HP * peer.m_Instances));

    public static float CalculateDPSPerPip(SoldierData soldier) => PerPip(GetOwnKind(soldier).Select(static peer => peer.m_DPS * peer.m_Instances));

    public static float CalculateSpeedPerPip() => PerPip(SoldierDB.GetValues().Select(static soldier => soldier.m_Speed), floor: 1);

    /// <summary>Buildings that reach further than "long" would dwarf all others.</summary>
    public static float CalculateRangePerPip(UnitData? unit)
    {
        float limit = unit is SoldierData ? float.MaxValue : GlobalTunableDB.Instance.GetInt(UnitData.RANGE_LONG_THRESHOLD_BUILD);
        return PerPip(GetPeers(unit).Select(static peer => peer.m_AtkRng).Where(range => range <= limit));
    }

    public static float CalculateProductionRatePerPip(CurrencyType type) =>
        PerPip(GetProducers(type).Select(static row => (float)row.m_ProductionRatePerHour));

    public static float CalculateProductionCapacityPerPip(CurrencyType type) =>
        PerPip(GetProducers(type).Select(static row => (float)row.m_ProductionCapacity));

    public static float CalculateStorageCapacityPerPip(CurrencyType type) =>
        PerPip(ResourceStorageDB.GetValues().Where(row => row.m_ResourceType == type).Select(static row => (float)row.m_ResourceCapacityGlobal));

    public static Color GetSpellColor(SpellData spell) => spell.m_Role switch
    {
        SpellRole.Control => new Color(.5f, .5f, 1),
        SpellRole.Defense => new Color(1, .5f, 1),
        SpellRole.Attack => new Color(1, .5f, .5f),
        _ => Color.White,
    };

    /// <returns>The share of a bar, in whole pips; what a card can do at all is at least one.</returns>
    public static float ToPips(float bestValue, float perPip, float levelScaler) =>
        Math.Max(Maths.Round(bestValue / perPip * levelScaler), bestValue > 0 ? 1 : 0) / PIPS;

    /// <returns>The value of one pip, of which the largest of the given values has all.</returns>
    public static float PerPip(IEnumerable<float> values, float floor = 10) => values.Append(floor).Max() / PIPS;

    /// <summary>Heroes are compared with heroes, and squads with squads: beside a ship even the toughest of them would look frail.</summary>
    private static IEnumerable<SoldierData> GetOwnKind(SoldierData soldier) => SoldierDB.GetValues().Where(
        peer => !peer.m_Hidden && peer.m_Class == soldier.m_Class && peer.m_Faction == soldier.m_Faction);

    private static IEnumerable<UnitData> GetPeers(UnitData? unit) => unit is SoldierData ? SoldierDB.GetValues() : BuildingDB.GetValues();

    private static IEnumerable<ResourceProduction> GetProducers(CurrencyType type) =>
        ResourceProductionDB.GetValues().Where(row => row.m_ProductionType == type);
}
