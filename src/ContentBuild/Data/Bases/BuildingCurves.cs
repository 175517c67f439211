/*
 * Serves time, XP and cost by strength, which counts from 1 and follows the order of the table's
 * rows.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>Time, price and XP of a building with a share of 1, by effective level.</summary>
internal sealed class BuildingCurves
{
    private const double LATE_COST = 1.15;

    private readonly List<DesignRow> m_Rows;
    private readonly List<int> m_Costs = [];

    public BuildingCurves(DesignFolder design)
    {
        m_Rows = design["building_levels"];
        // A row without a cost takes 1.15 times the cost before it, rounded as a price, so the
        // first row must have one.
        foreach (DesignRow row in m_Rows)
            m_Costs.Add(row.Has("Cost") ? row.Whole("Cost") : Growth.RoundPrice(m_Costs[^1] * LATE_COST));
    }

    public double GetTime(int strength) => m_Rows[strength - 1].Number("Time");

    public double GetXP(int strength) => m_Rows[strength - 1].Number("XP");

    public double GetCost(int strength) => m_Costs[strength - 1];
}
