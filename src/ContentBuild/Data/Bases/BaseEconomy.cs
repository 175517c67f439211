namespace Ironvale.ContentBuild.Data;

/// <summary>The production, storage and value of a base at each headquarters level; prices, loot and crates are derived from it.</summary>
internal sealed class BaseEconomy
{
    public const int HQ_LEVELS = 20;

    private const int HOURS_HELD = 10;
    private const int BOAT_BASE = 5;
    private const int BOAT_PER_AREA = 11;
    private const double SURELY_BUILT = 0.55;

    private readonly Dictionary<string, DesignRow> m_Production;
    private readonly Dictionary<string, DesignRow> m_Storage;

    public List<BuildingPlan> Buildings { get; }

    public BaseEconomy(DesignFolder design)
    {
        var curves = new BuildingCurves(design);
        Buildings = [.. design["buildings"].Select(row => new BuildingPlan(row, curves))];
        m_Production = design["production"].ToDictionary(row => row["Name"]);
        m_Storage = design["storage"].ToDictionary(row => row["Name"]);
    }

    public CurrencyType GetProduct(string building) => GetCurrency(m_Production, building);

    public CurrencyType GetStored(string building) => GetCurrency(m_Storage, building);

    public int GetRate(string building, int level)
    {
        DesignRow row = m_Production[building];
        return Growth.Round(row.Number("Rate") * Growth.TwoSpeeds(1.4, 1.15, level)) * row.Whole("Step");
    }

    public int GetHeld(string building, int level) => GetRate(building, level) * HOURS_HELD;

    public int GetCapacity(string building, int level) => Growth.RoundPrice(m_Storage[building].Number("Room") * Growth.TwoSpeeds(1.75, 1.15, level));

    /// <summary>The hourly output of all producers that a headquarters level allows, at their highest level.</summary>
    public int GetHourly(CurrencyType currency, int hq)
    {
        if (currency == CurrencyType.Unit)
            return GetBoatCredits(GetAreas(hq));
        return Buildings
            .Where(plan => GetProduct(plan.Name) == currency && plan.GetLimit(hq) > 0)
            .Sum(plan => plan.GetLimit(hq) * GetRate(plan.Name, plan.GetHighestLevel(hq)));
    }

    public int GetCapacity(CurrencyType currency, int hq, int bareBase) => bareBase + Buildings
        .Where(plan => GetStored(plan.Name) == currency && plan.GetLimit(hq) > 0)
        .Sum(plan => plan.GetLimit(hq) * GetCapacity(plan.Name, plan.GetHighestLevel(hq)));

    /// <summary>The loot of a PvE battle.</summary>
    public int GetLoot(CurrencyType currency, int hq) => Growth.RoundPrice(1.5 * GetHourly(currency, hq));

    /// <summary>
    /// The player level that a headquarters level requires. A player who has built a little over half of what the previous level allows
    /// always has it.
    /// </summary>
    public int GetPlayerLevelFor(int hq) => hq == 1 ? 0 : PlayerLevelSheet.GetLevel((int)(GetAllXP(hq - 1) * SURELY_BUILT));

    /// <summary>Credits per hour for the controlled areas.</summary>
    public static int GetBoatCredits(int areas) => BOAT_BASE + BOAT_PER_AREA * areas;

    /// <summary>Areas unlocked at a radar level: two per level for the first ten, then one.</summary>
    public static int GetAreas(int radar) => radar + Math.Min(radar, 10);

    private int GetAllXP(int hq) => Buildings
        .Where(plan => !plan.Hidden)
        .Sum(plan => Enumerable.Range(1, plan.GetHighestLevel(hq))
            .Where(level => level > 1 || plan.Placed)
            .Sum(level => plan.GetXP(level) * plan.GetLimit(hq)));

    private static CurrencyType GetCurrency(Dictionary<string, DesignRow> table, string building) =>
        table.TryGetValue(building, out DesignRow? row) ? row.Choice<CurrencyType>("Currency") : CurrencyType.None;
}
