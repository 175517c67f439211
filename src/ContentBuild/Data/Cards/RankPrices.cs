/*
 * Writes the cost rows of ranks: for each rarity and class, each row of the "ranks" table becomes
 * up to three costs that share one CoreID. SoldierSheets writes the same key into its rankups, so
 * both sides take it from GetID.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>The prices of ranks: one list for each rarity, class and rank serves all cards.</summary>
internal sealed class RankPrices : ISheetMaker
{
    public static string GetID(Rarity rarity, SoldierClass kind, int rank) => $"Rank_{rarity}_{kind}_{rank}";

    public void Make(DesignFolder design, SheetSet sheets)
    {
        // NumTypes only ends the loop; it gets no prices itself.
        for (Rarity rarity = 0; rarity < Rarity.NumTypes; rarity++)
        {
            foreach (SoldierClass kind in Enum.GetValues<SoldierClass>())
            {
                foreach (DesignRow row in design["ranks"])
                    MakePrice(row, rarity, kind, sheets);
            }
        }
    }

    private static void MakePrice(DesignRow row, Rarity rarity, SoldierClass kind, SheetSet sheets)
    {
        int rank = row.Whole("Rank");
        string price = GetID(rarity, kind, rank);
        Add(CostType.Item, $"Item_Manual_{rarity}", row.Whole("Manuals"));
        Add(CostType.Material, $"Item_Medal{rank}", row.Whole("Medals"));
        Add(CostType.Material, $"Item_Kit_{kind}", row.Whole("Enhancers"));

        void Add(CostType type, string item, int quantity)
        {
            // A quantity of zero, which is also what an empty cell gives, leaves the item out of
            // the price.
            if (quantity > 0)
                sheets.Add(new CostData { ID = $"{price}_{item}", CoreID = price, CostType = type, KeyValue = item, Quantity = quantity });
        }
    }
}
