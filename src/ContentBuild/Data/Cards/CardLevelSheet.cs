/*
 * Adds one row of upgrade costs for each card level, with card counts read directly and credits
 * and XP scaled from the value for common cards.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>The price of each card level by rarity.</summary>
internal sealed class CardLevelSheet : ISheetMaker
{
    /// <summary>
    /// In the order common, rare, epic, legendary, which must match m_CardCost. Credits of 100
    /// become 100, 150, 250 and 500.
    /// </summary>
    private static readonly double[] s_CreditFactors = [1, 1.5, 2.5, 5];
    private static readonly double[] s_XPFactors = [1, 1.5, 2.5, 4];

    public void Make(DesignFolder design, SheetSet sheets)
    {
        foreach (DesignRow row in design["levels"])
        {
            int level = row.Whole("Level");
            sheets.Add(new UnitLevelCost
            {
                m_UnitLevel = level,
                m_CardCost = [row.Whole("Common"), row.Whole("Rare"), row.Whole("Epic"), row.Whole("Legendary")],
                m_ArdelCost = Scale(row.Number("Credits"), s_CreditFactors),
                m_PlayerXP = Scale(row.Number("XP"), s_XPFactors),
                m_RequiredHQLevel = [level - 1, level - 1, level - 1, level - 1],
            });
        }
    }

    private static int[] Scale(double common, double[] factors) => [.. factors.Select(factor => Growth.Round(common * factor))];
}
