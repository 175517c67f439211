namespace Ironvale.Rules;

/// <summary>The contents of a full locker, in display order.</summary>
public sealed class BuyoutDropTableData(IEnumerable<BuyoutDropData> rows)
{
    private readonly List<BuyoutDropData> m_Rows = [.. rows];

    public List<BuyoutDropData> Get() => m_Rows;

    public BuyoutDropData? GetDropData(string id) => m_Rows.Find(row => row.ID == id);

    /// <summary>The prize that is claimed when the rest are gone; with no faction given, either faction's.</summary>
    public BuyoutDropData? GetFinalItem(Faction faction) =>
        m_Rows.Find(row => row.RollType == BuyoutRollType.BuyoutFinalItem && (faction == Faction.None || row.FactionFilter == faction));

    public int GetTotalStock(Faction faction, bool withoutFinalItem) => m_Rows
        .Where(row => row.FactionFilter == faction && !(withoutFinalItem && row.RollType == BuyoutRollType.BuyoutFinalItem))
        .Sum(row => row.Stock);

    public override string ToString() => $"[{string.Concat(m_Rows.Select(static row => $"{{{row.ID}}}"))}]\n";
}
