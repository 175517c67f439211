/*
 * Collects three runs of problems lazily, one per sheet kind: drop rows, locker rows and costs.
 * The first two turn the row's item type into its enum name and ask Exists, which picks the table
 * to search. Costs choose between currency names and the item table on their own.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Items named by crates, lockers and prices exist and are of the stated type.</summary>
internal sealed class ItemCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design)
    {
        DesignTables tables = design.Tables;
        foreach (DropData row in design.Rows.Of<DropData>())
        {
            if (!Exists(tables, row.ItemType.ToString(), row.m_ItemName))
                yield return new Problem(DropData.JSON_NAME, row.ID, "m_ItemName", $"there is no {row.ItemType} {row.m_ItemName}");
        }

        foreach (BuyoutDropData row in design.Rows.Of<BuyoutDropData>())
        {
            if (!Exists(tables, row.ItemType.ToString(), row.m_ItemName))
                yield return new Problem(BuyoutDropData.JSON_NAME, row.ID, "m_ItemName", $"there is no {row.ItemType} {row.m_ItemName}");
        }

        foreach (CostData row in design.Rows.Of<CostData>())
        {
            // A currency cost holds the name of a CurrencyType member, so parsing it is the
            // lookup; other cost types must name an entry of the item table.
            bool known = row.CostType == CostType.Currency ? Enum.TryParse<CurrencyType>(row.KeyValue, out _) : tables.Items.Contains(row.KeyValue);
            if (!known)
                yield return new Problem("CostData", row.ID, "KeyValue", $"there is no {row.CostType} {row.KeyValue}");
        }
    }

    /// <summary>
    /// Taking the type as text lets two different enums share one switch, as members with the same
    /// name go to the same table. Blank passes whatever the name is, and an unlisted type counts as
    /// not existing, so a new enum member needs an arm here.
    /// </summary>
    private static bool Exists(DesignTables tables, string kind, string name) => kind switch
    {
        nameof(DropItemType.Card) => tables.GetCardDataByName(name) != null,
        nameof(DropItemType.DropTable) => tables.DropTables.GetTable(name) != null,
        nameof(DropItemType.Currency) => CurrencyNames.Find(name) != null,
        nameof(DropItemType.Item) => tables.Items.Contains(name),
        nameof(DropItemType.Cargo) => tables.Cargo.Contains(name),
        nameof(BuyoutItemType.Blank) => true,
        _ => false,
    };
}
