using static Ironvale.Game.ServerInterface;

namespace Ironvale.Game;

/// <summary>The server's store schedule: which offers are on sale, until when, and how often the player has bought them.</summary>
public sealed class StoreScheduleManager : Singleton<StoreScheduleManager>
{
    private readonly OrderedDictionary<string, StoreItem> m_Items = [];
    private double m_NextCheck;
    private bool m_IsOutdated;

    public bool RefreshingItems { get; private set; }

    public void OnLogin()
    {
        CleanUp();
        PlayerWallet.OnPlayerLevelUp += RefreshList;
        PlayerWallet.OnPvpTierLevelUp += RefreshList;
        Roster<RosterUnit>.OnNewRosterCardAdded += RefreshList;
        Roster<RosterSpell>.OnNewRosterCardAdded += RefreshList;
        PlayerBaseConstructionManager.OnBuildingConstructionComplete += OnBuildingConstructionComplete;
        GameFlowManager.OnGameModeChanged += OnGameModeChanged;
        RefreshList();
    }

    public void CleanUp()
    {
        PlayerWallet.OnPlayerLevelUp -= RefreshList;
        PlayerWallet.OnPvpTierLevelUp -= RefreshList;
        Roster<RosterUnit>.OnNewRosterCardAdded -= RefreshList;
        Roster<RosterSpell>.OnNewRosterCardAdded -= RefreshList;
        PlayerBaseConstructionManager.OnBuildingConstructionComplete -= OnBuildingConstructionComplete;
        GameFlowManager.OnGameModeChanged -= OnGameModeChanged;
        m_Items.Clear();
        m_IsOutdated = RefreshingItems = false;
    }

    /// <summary>A list that is already on its way may lack what has just changed, such as the faction, so it is replaced by another.</summary>
    public void RefreshList()
    {
        m_IsOutdated = RefreshingItems;
        if (RefreshingItems)
            return;
        RefreshingItems = true;
        GetStoreItemList(ServerTime.UtcNow, OnStoreItemsReceived);
    }

    public void ForceUpdateList() => RefreshList();

    /// <summary>The server's counts replace those that were added locally.</summary>
    public void OnStoreItemsReceived(StoreItem[]? items)
    {
        RefreshingItems = false;
        if (m_IsOutdated)
            RefreshList();
        if (items == null || RefreshingItems)
            return;
        m_Items.Clear();
        foreach (StoreItem item in items)
            m_Items[item.storeitem_id] = item;
    }

    /// <summary>The offers that the player can buy now, in the server's order.</summary>
    public List<StoreData> GetScheduledStoreData()
    {
        long now = ServerTime.UtcNowTimestamp;
        return
        [
            .. from item in m_Items.Values
               where (item.start <= 0 || now >= item.start) && (item.end <= 0 || now <= item.end)
               let offer = StoreDataDB.Get(item.storeitem_id)
               where offer != null && offer.IsValid() && !offer.IsSoldOutAfter(item.cur_count)
               select offer,
        ];
    }

    /// <summary>Among the offers with a known end; the earlier one wins a tie.</summary>
    public StoreData? GetHighestPriorityTimedStoreData(bool includeEventItems) => GetScheduledStoreData()
        .Where(offer => (includeEventItems || !offer.IsEventItem()) && offer.GetTimeRemaining() != null)
        .MaxBy(static offer => offer.m_Priority);

    public int? GetPurchaseCount(string storeItemID) => m_Items.GetValueOrDefault(storeItemID)?.cur_count;

    /// <summary>Seconds, negative after the end; null unless the offer has both a start and an end.</summary>
    public long? GetTimeRemaining(string storeItemID) =>
        m_Items.GetValueOrDefault(storeItemID) is { start: not 0, end: not 0 } item ? item.end - ServerTime.UtcNowTimestamp : null;

    public void AddPurchaseCount(string storeItemID, int count)
    {
        m_Items.TryAdd(storeItemID, new StoreItem { storeitem_id = storeItemID });
        m_Items[storeItemID].cur_count += count;
    }

    /// <summary>Call when the purchase is sent, since a list that is requested later includes it.</summary>
    public void IncrementPurchaseCount(string storeItemID)
    {
        AddPurchaseCount(storeItemID, 1);
        m_IsOutdated |= RefreshingItems;
    }

    /// <summary>A purchase that the server has refused comes with nothing, but was already counted.</summary>
    public void RecountIfRefused(StoreData offer, CargoOpenedResult? result)
    {
        if (result == null || GachaSequence.ContentsInfo.ListOf(result).Length > 0)
            return;
        RefreshList();
        EventProgressionManager.Instance?.UndoPurchase(offer);
    }

    public void SetPurchaseCount(string storeItemID, int count) => AddPurchaseCount(storeItemID, count - (GetPurchaseCount(storeItemID) ?? 0));

    public void ClearAlliancePurchaseCounts()
    {
        foreach (string id in m_Items.Keys.Where(static id => StoreDataDB.Get(id)?.IsAlliance() == true).ToList())
            m_Items.Remove(id);
    }

    public bool IsStoreItemAvailable(StoreData? storeData) => IsStoreItemAvailable(storeData?.m_ID);

    /// <summary>True if the schedule lists it, whatever its times and limits.</summary>
    public bool IsStoreItemAvailable(string? storeItemID) => !Str.IsEmpty(storeItemID) && m_Items.ContainsKey(storeItemID!);

    /// <summary>Daily and weekly offers restart when their time is over, also during a session.</summary>
    protected override void EachFrame()
    {
        if (Time.RealNow < m_NextCheck || RefreshingItems || !Modes.InGame)
            return;
        m_NextCheck = Time.RealNow + 1;
        long now = ServerTime.UtcNowTimestamp;
        if (m_Items.Values.Any(item => item.end > 0 && item.end < now))
            RefreshList();
    }

    protected override void WhenDestroyed()
    {
        CleanUp();
        base.WhenDestroyed();
    }

    private void OnBuildingConstructionComplete(PlayerBuilding building)
    {
        if (building.IsHQ())
            RefreshList();
    }

    private void OnGameModeChanged(GameMode gameMode)
    {
        if (gameMode == GameMode.Base)
            RefreshList();
    }
}
