using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Rules;

/// <summary>The drop tables by id; each holds its enabled rows.</summary>
public sealed class DropTableDB : RowTable<DropData>
{
    private readonly Dictionary<string, DropTableData> m_Tables = [];

    public bool TryGet(string coreID, [NotNullWhen(true)] out DropTableData? table) => m_Tables.TryGetValue(coreID, out table);

    public DropTableData? GetTable(string coreID) => m_Tables.GetValueOrDefault(coreID);

    /// <summary>The table that lists every card a player can get.</summary>
    public DropTableData? GetMasterTable() => GetTable(Tables.Globals.MasterDropTable);

    public bool IsCardInMasterTable(string cardName) => GetMasterTable()?.Find(cardName) != null;

    /// <summary>The tier from which a card can drop, or -1 if it is unobtainable.</summary>
    public int GetCardTier(string cardName) => GetMasterTable()?.Find(cardName)?.m_PVPTierMin ?? -1;

    protected override void OnLoadSheet(List<DropData> rows)
    {
        foreach (DropData row in rows)
        {
            if (!row.Enabled)
                continue;
            if (!m_Tables.TryGetValue(row.CoreID, out DropTableData? table))
                m_Tables.Add(row.CoreID, table = new DropTableData(row.CoreID));
            table.AddDrop(row);
        }
    }
}
