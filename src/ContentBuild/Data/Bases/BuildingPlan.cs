/*
 * Turns one design row into a building's numbers at a given level. GetStrength maps the level to a
 * position on the shared curves, and the row's share columns scale what is read there. The limit
 * steps, parsed once in the constructor, decide both how many may stand and which headquarters a
 * level needs.
 */
using System.Globalization;

namespace Ironvale.ContentBuild.Data;

/// <summary>A building's design row, shared by both factions, with its curves.</summary>
internal sealed class BuildingPlan
{
    private const double HEALTH = 1.07;
    private const double DAMAGE = 1.08;
    private const int INTEL_FROM = 10;

    private readonly BuildingCurves m_Curves;
    /// <summary>
    /// One entry for each building allowed, holding the headquarters level that grants it. The
    /// words 3x2 and 7 become 3, 3, 7: two buildings from level 3, three from level 7.
    /// </summary>
    private readonly int[] m_LimitSteps;

    public DesignRow Row { get; }
    public string Name { get; }
    public int Levels { get; }
    public bool Hidden { get; }

    /// <summary>Whether the player places it.</summary>
    public bool Placed { get; }

    public BuildingPlan(DesignRow row, BuildingCurves curves)
    {
        m_Curves = curves;
        Row = row;
        Name = row["Name"];
        Levels = row.Whole("Levels");
        Hidden = row.Flag("Hidden");
        Placed = row["Placed"].Length == 0;
        m_LimitSteps = [.. row.Words("Limit").SelectMany(ReadStep)];
    }

    /// <summary>Buildings with ten levels advance two steps per level.</summary>
    public int GetStrength(int level) => Levels == 10 ? 2 * level - 1 : level;

    /// <summary>
    /// A level needs a headquarters of at least its strength, but no less than the first limit
    /// step. Level 4 of ten needs 2 * 4 - 1 = 7, or 8 if the first step is 8.
    /// </summary>
    public int GetHQ(int level) => Math.Max(GetStrength(level), m_LimitSteps.DefaultIfEmpty(0).Min());

    public int GetLimit(int hq) => m_LimitSteps.Count(step => step <= hq);

    /// <summary>The highest level that a headquarters level allows; 0 before the building is unlocked.</summary>
    public int GetHighestLevel(int hq) => Enumerable.Range(1, Levels).Count(level => GetHQ(level) <= hq);

    public int GetHealth(int level) => Growth.Round(Row.Number("HP") * (Row.Has("Growth")
        ? Growth.TwoSpeeds(Row.Number("Growth"), HEALTH, GetStrength(level))
        : Growth.Steady(HEALTH, GetStrength(level))));

    public double GetDamage(int level) => Growth.Round(Row.Number("DPS") * Growth.Steady(DAMAGE, GetStrength(level)), 1);

    /// <summary>
    /// A positive share gives at least one minute even where rounding would give 0.
    /// </summary>
    public int GetMinutes(int level) => Share("Time") <= 0 ? 0 : Math.Max(1, Growth.Round(m_Curves.GetTime(GetStrength(level)) * Share("Time")));

    /// <summary>The price of finishing this much work instantly.</summary>
    public static int GetDiamonds(int minutes) => (int)Math.Ceiling(0.9 * Math.Pow(minutes, 0.75));

    /// <summary>
    /// XP is scaled by the time share, so a building without build time gives none.
    /// </summary>
    public int GetXP(int level) => Share("Time") <= 0 ? 0 : Math.Max(1, Growth.Round(m_Curves.GetXP(GetStrength(level)) * Share("Time")));

    public int GetOil(int level) => Growth.RoundPrice(m_Curves.GetCost(GetStrength(level)) * Share("Cost"));

    /// <summary>
    /// Starts at strength 10, which a building with ten levels passes at level 6 (2 * 6 - 1 = 11),
    /// as level 5 gives only 9.
    /// </summary>
    public int GetIntel(int level) => GetStrength(level) >= INTEL_FROM || Row.Flag("Always intel")
        ? Growth.RoundPrice(m_Curves.GetCost(GetStrength(level)) * Share("Cost") * Share("Intel"))
        : 0;

    private double Share(string column) => Row.Number(column);

    private static IEnumerable<int> ReadStep(string text)
    {
        string[] parts = text.Split('x');
        int hq = int.Parse(parts[0], CultureInfo.InvariantCulture);
        return Enumerable.Repeat(hq, parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 1);
    }
}
