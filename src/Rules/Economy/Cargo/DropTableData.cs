namespace Ironvale.Rules;

/// <summary>One drop table: its rows in sheet order.</summary>
public sealed class DropTableData(string coreID)
{
    private readonly Dictionary<string, DropData> m_ByItem = [];

    public string CoreID => coreID;
    public List<DropData> List { get; } = [];

    /// <summary>The first row that drops an item of this name.</summary>
    public DropData? Find(string itemName) => m_ByItem.GetValueOrDefault(itemName);

    /// <summary>The table gives one fixed amount of one currency and nothing else.</summary>
    public bool IsGuaranteedSingleCurrency() =>
        List is [{ ItemType: DropItemType.Currency, RollType: DropRollType.Guaranteed } row]
        && row.m_ItemQuantityMin == row.ItemQuantityMax;

    internal void AddDrop(DropData row)
    {
        List.Add(row);
        m_ByItem.TryAdd(row.ItemName, row);
    }
}
