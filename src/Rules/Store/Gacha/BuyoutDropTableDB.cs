/*
 * Turns a flat list of prize rows into one table per locker. The base class reads the sheet and
 * calls OnLoadSheet, which fills the dictionary that the lookups use.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Rules;

/// <summary>The contents of the lockers by id.</summary>
public sealed class BuyoutDropTableDB : RowTable<BuyoutDropData>
{
    private readonly Dictionary<string, BuyoutDropTableData> m_Tables = [];

    public Dictionary<string, BuyoutDropTableData> GetAllTables() => m_Tables;

    public bool TryGet(string coreID, [NotNullWhen(true)] out BuyoutDropTableData? table) => m_Tables.TryGetValue(coreID, out table);

    public BuyoutDropTableData? GetTable(string coreID) => m_Tables.GetValueOrDefault(coreID);

    protected override void OnLoadSheet(List<BuyoutDropData> rows)
    {
        // Disabled rows go first, so they can't take an id from an enabled one; rows of equal
        // Order keep their sheet order.
        foreach (var table in rows.Where(row => row.Enabled).GroupBy(row => row.CoreID))
            m_Tables.Add(table.Key, new BuyoutDropTableData(WithoutRepeats(table).OrderBy(row => row.Order)));
    }

    private IEnumerable<BuyoutDropData> WithoutRepeats(IEnumerable<BuyoutDropData> rows)
    {
        var known = new HashSet<string>();
        foreach (BuyoutDropData row in rows)
        {
            // The first row with an id wins, and ids need to be unique only within one locker.
            if (known.Add(row.ID))
                yield return row;
            else
                Tables.LogError($"table.AddDrop is failed : {row.ID}");
        }
    }
}
