namespace Ironvale.Rules;

/// <summary>The reward of a track step or a leaderboard rank; only one kind is set.</summary>
public abstract class EventReward : IDataDictItem<string>
{
    public string ID = "";
    public int RewardEventCurrency01;
    public int RewardEventCurrency02;
    public int RewardEventCurrency03;
    [LinksTo<CargoShipmentContents>] public string RewardCargoID = "";
    [LinksTo<ItemData>] public string RewardItemID = "";
    public int RewardItemQuantity;

    public string GetID() => ID;
}
