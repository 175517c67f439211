namespace Ironvale.Messages;

/// <summary>The drawn prizes, and the state of the box afterwards.</summary>
public class BuyoutItemInfo
{
    public CardInfo[]? cards;
    public ItemInfo[]? items;
    public long[]? cur_added;
    public CargoOpenedResult[]? cargo_items;
    public long[]? cur;
    public string gachaid = "";
    public BuyoutData[]? buyouts;
}
