/*
 * Builds the rows of the store's pages and keeps them current. AddStoreItems chooses the sources
 * by game mode and kind of store; the CreateStoreItem methods pick a widget, and Create copies it
 * into the page and records it in m_StoreItemsByPage. Later refreshes update the rows, drop those
 * sold out or ended, and add offers that HasRow doesn't find. Sorting, refreshing and removal work
 * from that record, so each widget on a page must be in it.
 */
namespace Ironvale.Game;

/// <summary>Fills the pages with offers, and removes those that are sold out or have ended.</summary>
public sealed partial class StoreScreen
{
    /// <summary>
    /// Create adds to these lists, RemoveItems takes away, and SortPage puts a new list in place,
    /// so don't hold on to a list across a sort.
    /// </summary>
    private readonly Dictionary<StorePage, List<StoreItem3>> m_StoreItemsByPage = [];

    [Authored] public StoreItem3Bundle? StoreItemPromoBundleSource { get; private set; }
    [Authored] public StoreItem3Bundle? StoreItemHeroSource { get; private set; }
    [Authored] public StoreItem3Bundle? StoreItemBundleSource { get; private set; }
    [Authored] public StoreItem3Resource? StoreItemResourceSource { get; private set; }

    /// <summary>A smaller card for the page of resources.</summary>
    [Authored] public StoreItem3Resource? StoreItemShelfSource { get; private set; }
    [Authored] public StoreItem3Cargo? StoreItemCargoSource { get; private set; }
    [Authored] public StoreItem3Building? StoreItemBuildingSource { get; private set; }
    [Authored] public StoreItem3Gacha? StoreItemGachaSource { get; private set; }

    private static StoreScheduleManager Schedule => StoreScheduleManager.Instance!;

    /// <summary>Counts a purchase at once, whether or not the store has been opened; the next schedule corrects it.</summary>
    public static void CountPurchase(string id)
    {
        // Either way the schedule counts the purchase once; an existing store also refreshes its
        // rows, so a sold-out offer can vanish at once.
        if (Get() is { } store)
            store.IncrementPurchaseCount(id);
        else
            Schedule.IncrementPurchaseCount(id);
    }

    public void IncrementPurchaseCount(string id)
    {
        Schedule.IncrementPurchaseCount(id);
        RefreshItems();
    }

    /// <summary>Also shows what has come on sale since the store opened, such as the next day's offers.</summary>
    public void RefreshDefaultItems()
    {
        RefreshPage(m_CurrentPage);
        // Runs after the removals, so HasRow sees only the rows that remain. Create appends new
        // rows unsorted, hence the sort when any were added.
        if (AddScheduledItems(m_CurrentPage))
            SortPage(m_CurrentPage);
    }

    private void RefreshItems()
    {
        if (m_IsEventStore)
            RefreshEventItems();
        else if (m_IsAllianceStore)
            RefreshAllianceItems();
        else
            RefreshDefaultItems();
    }

    private void AddStoreItems()
    {
        // A battle gets scheduled offers only, without buildings. The alliance store gets nothing
        // here, because InitializeAllianceStoreItems fills it.
        if (Modes.Current == GameMode.Battle)
            AddScheduledItems();
        else if (m_IsEventStore)
            AddEventItems();
        else if (!m_IsAllianceStore)
            AddDefaultItems();
    }

    private void AddDefaultItems()
    {
        AddScheduledItems();
        // This one check covers both building pages: if Defence is closed, Support gets no rows
        // either.
        if (!IsPageOpen(StorePage.Defence))
            return;
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        foreach (BuildingData building in BuildingDB.GetValues())
        {
            // Taking level 1 only keeps a building's higher levels from getting rows of their own.
            if (building is { m_Level: 1, m_Hidden: false, m_Class: BuildingClass.Defense or BuildingClass.Support }
                && building.m_Faction == faction && !building.IsHQ())
                CreateStoreItemBuilding(building);
        }
    }

    private void AddScheduledItems() => Array.ForEach([StorePage.Resources, StorePage.Packs, StorePage.Cargo], page => AddScheduledItems(page));

    /// <returns>False if all offers had their rows already.</returns>
    private bool AddScheduledItems(StorePage page)
    {
        // An offer belongs to a page if its category equals the enum name, such as "Packs", so
        // renaming a StorePage member would empty its page. A closed page yields no offers and
        // therefore false.
        StoreData[] offers = !IsPageOpen(page) ? [] :
        [
            .. Schedule.GetScheduledStoreData().Concat(ListLocker()).Where(offer => offer.m_Category == page.ToString() && !HasRow(offer, page)),
        ];
        // The page picks the widget here, whereas TryCreateStoreItem goes by the offer's type.
        Action<StoreData, StorePage> create = page switch
        {
            StorePage.Resources => CreateStoreItemResource,
            StorePage.Packs => CreateStoreItemBundle,
            _ => CreateStoreItemCargo,
        };
        Array.ForEach(offers, offer => create(offer, page));
        return offers.Length > 0;
    }

    /// <summary>
    /// Adds at most one offer, made from the active gacha, and none while the tutorial is on rails.
    /// </summary>
    private static StoreData[] ListLocker() =>
        !IsTutorialOnRails && StoreItem3Gacha.ActiveGacha is { } gacha ? [StoreItem3Gacha.CreateOffer(gacha)] : [];

    /// <summary>
    /// A row without store data yields null and matches no offer.
    /// </summary>
    private bool HasRow(StoreData offer, StorePage page) => ItemsOf(page).Exists(item => item.GetStoreData()?.m_ID == offer.m_ID);

    /// <summary>Chooses the widget by what the offer sells.</summary>
    /// <returns>False for a type that has no widget.</returns>
    private bool TryCreateStoreItem(StoreData offer, StorePage page)
    {
        if (offer.m_ItemType is StoreItemType.PromoBundle or StoreItemType.Bundle or StoreItemType.HeroPromoBundle)
            CreateStoreItemBundle(offer, page);
        else if (offer.m_ItemType is StoreItemType.StandardCurrency or StoreItemType.PremiumCurrency)
            CreateStoreItemResource(offer, page);
        else if (offer.m_ItemType is StoreItemType.Cargo)
            CreateStoreItemCargo(offer, page);
        else
            return false;
        return true;
    }

    private void CreateStoreItemResource(StoreData offer, StorePage page) =>
        Create(page == StorePage.Resources ? StoreItemShelfSource! : StoreItemResourceSource!, offer.m_ID, page).Initialize(offer);

    private void CreateStoreItemCargo(StoreData offer, StorePage page) => Create(StoreItemCargoSource!, offer.m_ID, page).Initialize(offer);

    private void CreateStoreItemBundle(StoreData offer, StorePage page)
    {
        // Types not named here, RarityPromoBundle among them, use the plain bundle widget.
        StoreItem3Standard source = offer.m_ItemType switch
        {
            StoreItemType.PromoBundle => StoreItemPromoBundleSource!,
            StoreItemType.HeroPromoBundle => StoreItemHeroSource!,
            StoreItemType.BuyoutGacha => StoreItemGachaSource!,
            _ => StoreItemBundleSource!,
        };
        Create(source, offer.m_ID, page).Initialize(offer);
    }

    private void CreateStoreItemBuilding(BuildingData building)
    {
        StorePage page = building.m_Class == BuildingClass.Defense ? StorePage.Defence : StorePage.Support;
        Create(StoreItemBuildingSource!, building.m_Name, page).Initialize(building);
    }

    /// <summary>
    /// The caller must still initialize the returned copy. The enum value indexes StorePages, so
    /// the order of StorePage must match that array.
    /// </summary>
    private T Create<T>(T source, string name, StorePage page)
        where T : StoreItem3
    {
        T item = World.Copy(source, StorePages[(int)page]!.Content);
        item.Object.Name = name;
        item.Object.Active = true;
        ItemsOf(page).Add(item);
        return item;
    }

    /// <summary>The greatest item is shown first.</summary>
    private void SortPage(StorePage page)
    {
        // The list runs from smallest to greatest, and each SetFirst pushes the earlier rows down.
        // Ranks 1, 2, 3 give 1, then 2 1, then 3 2 1 on screen, so the list stays in the reverse
        // of the shown order.
        List<StoreItem3> items = m_StoreItemsByPage[page] = [.. ItemsOf(page).OrderDescending().Reverse()];
        foreach (StoreItem3 item in items)
            item.Transform.SetFirst();
    }

    private void RefreshPage(StorePage page)
    {
        RefreshItemsInPage(page);
        RemoveItemsInPageAtPurchaseLimit(page);
        RemoveExpiredItemsInPage(page);
    }

    private void RefreshItemsInPage(StorePage page)
    {
        foreach (StoreItem3 item in ItemsOf(page))
        {
            item.RefreshPrice();
            item.RefreshLimit();
            item.RefreshTimeRemaining();
        }
    }

    private void UpdateGetMore()
    {
        // Relies on the enum order: pages before Alliance offer no top-up. Elsewhere, the first
        // row in the list whose price the player can't meet decides the currency, and None is
        // passed if there is no such row.
        CurrencyType[] missing = m_CurrentPage < StorePage.Alliance ? [] :
        [
            .. from item in ItemsOf(m_CurrentPage)
               let price = item.GetStoreData() is { } offer ? OfferPrices.FindUnaffordable(offer) : null
               where price != null
               select price.Value.Type,
        ];
        GetMore!.Show(missing is [var first, ..] ? first : CurrencyType.None);
    }

    /// <summary>
    /// Reaching the limit by either count, the event's or the general one, removes the row. Rows
    /// without store data stay.
    /// </summary>
    private void RemoveItemsInPageAtPurchaseLimit(StorePage page) => RemoveItems(page, static item =>
        item.GetStoreData() is { } offer && (offer.IsSoldOutAfter(offer.GetEventPurchasedCount()) || offer.IsSoldOutAfter(offer.GetPurchasedCount())));

    private void RemoveExpiredItemsInPage(StorePage page) => RemoveItems(page, static item => item.HasEnded());

    private void ClearPage(StorePage page) => RemoveItems(page, static _ => true);

    private void RemoveItems(StorePage page, Predicate<StoreItem3> shouldGo)
    {
        // FindAll returns a separate list, so rows can be removed from the page's own list during
        // the loop.
        foreach (StoreItem3 item in ItemsOf(page).FindAll(shouldGo))
        {
            ItemsOf(page).Remove(item);
            item.Object.Active = false;
            World.Destroy(item.Object);
        }
    }

    private List<StoreItem3> ItemsOf(StorePage page)
    {
        // A page's first use stores an empty list, so callers never meet null and whatever they
        // add is kept.
        if (!m_StoreItemsByPage.TryGetValue(page, out List<StoreItem3>? items))
        {
            items = [];
            m_StoreItemsByPage[page] = items;
        }

        return items;
    }
}
