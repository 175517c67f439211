/*
 * Turns a crate id into a DropResult by walking drop tables recursively. The public OpenCargo
 * creates the result, the private one rolls the crate's table, and Give either adds a row's
 * quantity or goes back into Roll or OpenCargo. They share that one result, and m_Path holds the
 * tables being rolled so that a loop of tables ends.
 */
namespace Ironvale.Rules;

/// <summary>
/// Opens crates and rolls drop tables. Guaranteed rows are given once, and each roll picks one random row with equal probability. Nested
/// crates are opened immediately.
/// </summary>
public sealed class DropRoller(DesignTables tables, Random random, Faction faction, int tier)
{
    private readonly Stack<string> m_Path = [];

    public DropResult OpenCargo(string cargoID)
    {
        var result = new DropResult();
        OpenCargo(cargoID, 1, result);
        return result;
    }

    private void OpenCargo(string cargoID, int times, DropResult result)
    {
        if (!tables.Cargo.TryGet(cargoID, out CargoShipmentContents? cargo))
        {
            tables.LogError($"There is no crate {cargoID}");
            return;
        }

        // Every crate is a full roll: three nested crates give the guaranteed rows three times,
        // whereas a nested table with quantity 3 gives them once and makes three random picks.
        for (int i = 0; i < times; i++)
            Roll(cargo.DropTableCoreID, 1, result);
    }

    private void Roll(string tableID, int rolls, DropResult result)
    {
        if (!tables.DropTables.TryGet(tableID, out DropTableData? table) || m_Path.Contains(tableID))
        {
            tables.LogError($"Drop table {tableID} is missing or contains itself");
            return;
        }

        m_Path.Push(tableID);
        DropData[] open = [.. table.List.Where(row => row.AppliesTo(faction, tier))];
        foreach (DropData row in open.Where(row => row.RollType == DropRollType.Guaranteed))
            Give(row, result);

        DropData[] picks = [.. open.Where(row => row.RollType == DropRollType.Random)];
        for (int i = 0; i < rolls && picks.Length > 0; i++)
            Give(picks[random.Next(picks.Length)], result);
        // Only tables still being rolled are refused, so two rows may lead to the same table one
        // after the other.
        m_Path.Pop();
    }

    private void Give(DropData row, DropResult result)
    {
        // Next excludes its upper bound, hence the + 1: a row of 2 to 4 yields 2, 3 or 4.
        int quantity = random.Next(row.m_ItemQuantityMin, row.ItemQuantityMax + 1);
        switch (row.ItemType)
        {
            case DropItemType.Card:
                DropResult.Add(result.Cards, row.ItemName, quantity);
                break;
            case DropItemType.Item:
                DropResult.Add(result.Items, row.ItemName, quantity);
                break;
            case DropItemType.Currency:
                DropResult.Add(result.Currencies, row.CurrencyType, quantity);
                break;
            case DropItemType.DropTable:
                Roll(row.ItemName, quantity, result);
                break;
            case DropItemType.Cargo:
                OpenCargo(row.ItemName, quantity, result);
                break;
        }
    }
}
