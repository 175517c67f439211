/*
 * Rolls drop tables recursively into one DropResult. The public Roll starts at a table, the
 * private one chooses its rows, and Give records a row's drop or rolls the table or crate that the
 * row names. Calls share the result, so a second Roll adds to the first and returns the same
 * object.
 */
namespace Ironvale.Rules;

/// <summary>Rolls drop tables for a player of a side and tier.</summary>
public sealed class DropRoller(DesignTables tables, Faction faction, int tier, Random random)
{
    private readonly HashSet<string> m_Path = [];
    private readonly DropResult m_Result = new();

    /// <summary>Rolls a table once.</summary>
    public DropResult Roll(string table)
    {
        Roll(table, 1);
        return m_Result;
    }

    /// <summary>Gives what is guaranteed once and one random row for each roll.</summary>
    private void Roll(string name, int rolls)
    {
        if (!tables.DropTables.TryGet(name, out DropTableData? table))
            return;
        // The path holds the tables being rolled right now; entering one of them again would never
        // end.
        if (!m_Path.Add(name))
        {
            tables.LogError($"Drop table {name} contains itself");
            return;
        }

        DropData[] rows = [.. table.List.Where(row => row.AppliesTo(faction, tier))];
        foreach (DropData row in rows.Where(row => row.RollType == DropRollType.Guaranteed))
            Give(row);

        DropData[] chances = [.. rows.Where(row => row.RollType == DropRollType.Random)];
        // Rows are drawn with equal chances, and the same row can come up again.
        for (int i = 0; i < rolls && chances.Length > 0; i++)
            Give(chances[random.Next(chances.Length)]);
        // Off the path, the table can be rolled again beside this roll, just not inside it.
        m_Path.Remove(name);
    }

    private void Give(DropData row)
    {
        // Next excludes its upper bound, hence the + 1: a range of 2 to 4 needs Next(2, 5).
        int quantity = random.Next(row.m_ItemQuantityMin, row.ItemQuantityMax + 1);
        if (quantity <= 0)
            return;

        switch (row.ItemType)
        {
            case DropItemType.Card:
                m_Result.Cards.Add((row.ItemName, quantity));
                break;
            case DropItemType.Item:
                m_Result.Items.Add((row.ItemName, quantity));
                break;
            case DropItemType.Currency:
                m_Result.Currencies[(int)Currencies.ConvertCurrency(row.CurrencyType, faction)] += quantity;
                break;
            case DropItemType.DropTable:
                // The quantity becomes the number of rolls: 3 gives the guaranteed rows once and
                // three random draws.
                Roll(row.ItemName, quantity);
                break;
            case DropItemType.Cargo when tables.Cargo.Get(row.ItemName) is { } crate:
                // Each crate is a separate roll, so 3 crates give their guaranteed rows three
                // times.
                for (int i = 0; i < quantity; i++)
                    Roll(crate.DropTableCoreID, 1);
                break;
        }
    }
}
