using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The store: a page for each kind of offer, the newest or easiest first.</summary>
public sealed partial class StoreScreen : Screen, IArrangesHud
{
    private const string LAST_PAGE = "STORE_LAST_PAGE";

    /// <summary>The lower edge of a page, and the height of the builder's strip below it, which lessons need for the arrow below a button.</summary>
    private const float LOWER_EDGE = 30, STRIP_HEIGHT = 58;

    private StorePage m_CurrentPage;
    private StorePage m_LastNonAlliancePage;
    private StorePage m_LastPage;
    private CurrencyType m_TabJumpType = CurrencyType.None;
    private bool m_IsEventStore;
    private bool m_IsAllianceStore;

    /// <summary>Whether the building pages leave room for the strip below them; their template does.</summary>
    private bool m_HasRoomForStrip = true;

    [Authored] public Text? Title { get; private set; }

    /// <summary>In the order of the pages.</summary>
    [Authored] public ScrollView?[] StorePages { get; private set; } = [];

    /// <summary>In the order of the pages; the alliance page has no tab.</summary>
    [Authored] public TabButton?[] StoreTabs { get; private set; } = [];
    [Authored] public BadgeNotification? PacksBadgeRed { get; private set; }
    [Authored] public BadgeNotification? ResourcesBadgeRed { get; private set; }
    [Authored] public BadgeNotification? CargoBadgeRed { get; private set; }
    [Authored] public BadgeNotification? DefenseBadgeRed { get; private set; }
    [Authored] public BadgeNotification? SupportBadgeRed { get; private set; }

    /// <summary>Shows the builder's current job and its remaining time.</summary>
    [Authored] public SceneObject? BusyBuilder { get; private set; }
    [Authored] public Text? BusyBuilderText { get; private set; }

    /// <summary>For the pages whose currencies have no counter to buy them at.</summary>
    [Authored] public GetMoreButton? GetMore { get; private set; }

    /// <summary>Shown on a page that has nothing left to sell.</summary>
    [Authored] public SceneObject? SoldOut { get; private set; }

    private static bool IsTutorialOnRails => TutorialChunkPlayer.Get()?.GetCurrent().IsOnRails() == true;

    /// <summary>Null until the store is first opened in this mode.</summary>
    public static StoreScreen? Get() => ScreenManager.Get().GetScreen<StoreScreen>(ScreenType.Store);

    /// <summary>Buildings are sold only in the base, and a battle sells only resources.</summary>
    public static bool IsPageOpen(StorePage page) => IsBuildingPage(page)
        ? Modes.Current == GameMode.Base
        : page == StorePage.Resources || Modes.Current != GameMode.Battle;

    /// <summary>Opens the page that was last chosen with a tab on this device, or the packs for the lesson about them.</summary>
    public void Initialize(string source)
    {
        if (PlayerPreferences.HasInt(LAST_PAGE))
            m_LastPage = (StorePage)PlayerPreferences.GetInt(LAST_PAGE);
        Initialize(source, TutorialChunkPlayer.IsPlayingChunk(TutorialKey.ShopPack) ? StorePage.Packs : m_LastPage, m_TabJumpType);
    }

    /// <param name="source">Where the player came from, for analytics.</param>
    /// <param name="openPage">The initial page; it also decides between the default, the alliance and the event store.</param>
    /// <param name="type">The currency that the player lacks.</param>
    public void Initialize(string source, StorePage openPage, CurrencyType type)
    {
        m_TabJumpType = type;
        m_CurrentPage = IsPageOpen(openPage) ? openPage : StorePage.Resources;
        if (m_CurrentPage != StorePage.Alliance)
            m_LastNonAlliancePage = m_CurrentPage;
        BraskAnalyticsManager.Instance?.StoreOpenedAnalytcs(source, m_CurrentPage, type);
        m_IsEventStore = m_CurrentPage > StorePage.Alliance;
        m_IsAllianceStore = m_CurrentPage == StorePage.Alliance;
        string title = m_IsAllianceStore ? "Text_Store_AllianceTitle"
            : m_IsEventStore ? "Text_Event_Shop"
            : "Text_Store_Title";
        LocUtil.LocalizeAndAssignText(Title, title);
        if (m_IsAllianceStore)
            ServerInterface.GetAllianceStoreData();

        // The alliance page keeps its offers until the new list arrives.
        foreach (StorePage page in Enum.GetValues<StorePage>().Where(static page => page != StorePage.Alliance))
            ClearPage(page);
        AddStoreItems();
        foreach (StorePage page in Enum.GetValues<StorePage>())
            ShowPage(page);
        RegisterFirstPackWithTutorial();
        JumpToMissingCurrency();
        CheckBadges();
        UpdateEventTimeText();
        UpdateGetMore();
    }

    public StorePage GetOpenPage() => (StorePage)Math.Max(0, Array.FindIndex(StorePages, static page => page is { Object.Active: true }));

    /// <summary>Bound to the tabs; the new page is already shown.</summary>
    public void OnTabChanged()
    {
        MarkSeen(m_CurrentPage);
        CheckBadges();
        m_CurrentPage = GetOpenPage();
        UpdateGetMore();
        if (m_CurrentPage >= StorePage.Alliance)
            return;
        m_LastPage = m_LastNonAlliancePage = m_CurrentPage;
        PlayerPreferences.SetInt(LAST_PAGE, (int)m_CurrentPage);
        Prefs.Save();
        if (m_CurrentPage == StorePage.Defence)
            SetDefenseBadge(0);
        else if (m_CurrentPage == StorePage.Support)
            SetSupportBadge(0);
    }

    public void CheckBadges()
    {
        bool isBase = Modes.Current == GameMode.Base;
        SetPacksBadge(isBase ? StoreNews.CountPacks() : 0);
        SetDefenseBadge(isBase ? StoreNews.CountBuildings(BuildingClass.Defense) : 0);
        SetSupportBadge(isBase ? StoreNews.CountBuildings(BuildingClass.Support) : 0);
    }

    public void SetPacksBadge(int count) => PacksBadgeRed?.Push(count);

    public void SetResourcesBadge(int count) => ResourcesBadgeRed?.Push(count);

    public void SetCargoBadge(int count) => CargoBadgeRed?.Push(count);

    public void SetDefenseBadge(int count) => DefenseBadgeRed?.Push(count);

    public void SetSupportBadge(int count) => SupportBadgeRed?.Push(count);

    public static void ButtonSpeedUp()
    {
        if (PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway() is { } building)
            SpeedUpPopUp.Show(building);
    }

    protected override void PostLoadUpdate()
    {
        if (!IsOpen())
            return;
        UpdateAllianceTimer();
        UpdateBusyBuilder();
        SoldOut!.Active = !m_IsAllianceStore && ItemsOf(m_CurrentPage).Count == 0;
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        if (!IsOpen())
            return;
        UpdateEventTimeText();
        RefreshItems();
        UpdateGetMore();
    }

    private static bool IsBuildingPage(StorePage page) => page is StorePage.Defence or StorePage.Support;

    private void ShowPage(StorePage page)
    {
        ScrollView view = StorePages[(int)page]!;
        view.Object.Active = page == m_CurrentPage;
        view.Position = new Vector2(0, 1);
        if (StoreTabs.ElementAtOrDefault((int)page) is { } tab)
        {
            tab.Object.Active = !m_IsAllianceStore && IsPageOpen(page) && page > StorePage.Alliance == m_IsEventStore;
            if (page == m_CurrentPage)
                tab.Select();
        }

        if (page != StorePage.Alliance)
            SortPage(page);
    }

    private void RegisterFirstPackWithTutorial()
    {
        if (ItemsOf(StorePage.Packs) is not [.., StoreItem3 first])
            return;
        TutorialManager.Get()?.RegisterTarget(TutorialButton.StoreBundleItem, first.GetItemImageRect(), force: true);
        TutorialManager.Get()?.RegisterTarget(TutorialButton.StoreBundlePurchase, first.GetPurchaseButtonRect(), force: true);
    }

    private void JumpToMissingCurrency()
    {
        List<StoreItem3> items = ItemsOf(StorePage.Resources);
        int index = items.FindLastIndex(item => item is StoreItem3Resource pack && pack.IsResource(m_TabJumpType));
        if (m_CurrentPage != StorePage.Resources || index < 0)
            return;
        int count = items.Count, place = count - 1 - index;
        StorePages[(int)StorePage.Resources]!.Position = new Vector2(index == 0 ? 1 : (Math.Min(2, count) + place) / (float)count, 0);
    }

    private void UpdateBusyBuilder()
    {
        PlayerBuilding? busy = IsBuildingPage(m_CurrentPage) ? PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway() : null;
        BusyBuilder!.Active = busy != null;
        if (IsBuildingPage(m_CurrentPage))
            MakeRoomForStrip(busy != null || TutorialChunkPlayer.IsPlaying());
        if (busy == null)
            return;
        string name = LocUtil.Localize(busy.GetData().m_TextName);
        LocUtil.LocalizeAndAssignText(BusyBuilderText, "Text_Building_Busy", name, UI.Util.SecondsToString(busy.GetConstructionTime()));
    }

    private void MakeRoomForStrip(bool isNeeded)
    {
        if (m_HasRoomForStrip == isNeeded)
            return;
        m_HasRoomForStrip = isNeeded;
        foreach (StorePage page in Enum.GetValues<StorePage>().Where(IsBuildingPage))
        {
            var area = (RectTransform)StorePages[(int)page]!.Transform;
            area.OffsetMin = area.OffsetMin with { Y = isNeeded ? LOWER_EDGE + STRIP_HEIGHT : LOWER_EDGE };
        }
    }

    private void MarkSeen(StorePage page) => ItemsOf(page).ForEach(static item => item.MarkItemSeen());
}
