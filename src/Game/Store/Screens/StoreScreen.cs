using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The store: a page for each kind of offer, the newest or easiest first.</summary>
public sealed partial class StoreScreen : Screen
{
    private const string LAST_PAGE = "STORE_LAST_PAGE";

    private readonly Dictionary<StorePage, List<StoreItem3>> m_StoreItemsByPage = [];
    private StorePage m_CurrentPage;
    private StorePage m_LastNonAlliancePage;

    [Authored] public StoreItem3Building? StoreItemBuildingSource { get; private set; }

    /// <summary>In the order of the pages.</summary>
    [Authored] public ScrollView?[] StorePages { get; private set; } = [];

    /// <summary>In the order of the pages; event pages have no tab.</summary>
    [Authored] public TabButton?[] StoreTabs { get; private set; } = [];
    [Authored] public BadgeNotification? PacksBadgeRed { get; private set; }
    [Authored] public BadgeNotification? DefenseBadgeRed { get; private set; }
    [Authored] public BadgeNotification? SupportBadgeRed { get; private set; }

    /// <summary>Shows the builder's current job and its remaining time.</summary>
    [Authored] public SceneObject? BusyBuilder { get; private set; }
    [Authored] public Text? BusyBuilderText { get; private set; }

    /// <summary>True if the page currently has something to sell. Links to other pages stay hidden.</summary>
    public static bool IsPageOpen(StorePage page) =>
        page is StorePage.Defence or StorePage.Support ? GameFlowManager.GetMode() == GameMode.Base : Features.StoreSchedule != null;

    /// <summary>Opens the most recently viewed page.</summary>
    public void Initialize(string source) =>
        Build(source, PlayerPreferences.HasInt(LAST_PAGE) ? (StorePage)PlayerPreferences.GetInt(LAST_PAGE) : m_CurrentPage, CurrencyType.None);

    /// <param name="source">Where the player came from, for analytics.</param>
    /// <param name="openPage">The initial page.</param>
    /// <param name="type">The currency that the player lacks.</param>
    public void Initialize(string source, StorePage openPage, CurrencyType type) => Build(source, openPage, type);

    public StorePage GetOpenPage() => (StorePage)Math.Max(0, Array.FindIndex(StorePages, static page => page is { Object.Active: true }));

    /// <summary>Bound to the tabs; the new page is already shown.</summary>
    public void OnTabChanged()
    {
        MarkSeen(m_CurrentPage);
        CheckBadges();
        m_CurrentPage = GetOpenPage();
        if (m_CurrentPage >= StorePage.Alliance)
            return;
        m_LastNonAlliancePage = m_CurrentPage;
        PlayerPreferences.SetInt(LAST_PAGE, (int)m_CurrentPage);
        Prefs.Save();
        BadgeOf(m_CurrentPage)?.Push(0);
    }

    public void CheckBadges()
    {
        bool isBase = GameFlowManager.GetMode() == GameMode.Base;
        PacksBadgeRed?.Push(isBase ? StoreNews.CountPacks() : 0);
        DefenseBadgeRed?.Push(isBase ? StoreNews.CountBuildings(BuildingClass.Defense) : 0);
        SupportBadgeRed?.Push(isBase ? StoreNews.CountBuildings(BuildingClass.Support) : 0);
    }

    public static void ButtonSpeedUp()
    {
        if (PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway() is { } building)
            SpeedUpPopUp.Show(building);
    }

    protected override void OnAwake() => StoreItemBuildingSource!.Object.Active = false;

    protected override void PostLoadUpdate()
    {
        if (!IsOpen())
            return;
        PlayerBuilding? busy = PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway();
        BusyBuilder!.Active = busy != null && IsBuildingPage(m_CurrentPage);
        if (busy != null)
            LocUtil.LocalizeAndAssignText(BusyBuilderText, "Text_Building_Busy", LocUtil.Localize(busy.GetData().m_TextName), UI.Util.SecondsToString(busy.GetConstructionTime()));
    }

    private static bool IsBuildingPage(StorePage page) => page is StorePage.Defence or StorePage.Support;

    private void Build(string source, StorePage openPage, CurrencyType type)
    {
        m_CurrentPage = IsPageOpen(openPage) ? openPage : StorePage.Defence;
        if (m_CurrentPage != StorePage.Alliance)
            m_LastNonAlliancePage = m_CurrentPage;
        Features.Analytics?.StoreOpenedAnalytics(source, m_CurrentPage, type);
        foreach (StoreItem3 item in m_StoreItemsByPage.Values.SelectMany(static page => page))
            World.Destroy(item.Object);
        m_StoreItemsByPage.Clear();
        AddBuildings();
        ShowPages();
        CheckBadges();
    }

    private void AddBuildings()
    {
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        if (!IsPageOpen(StorePage.Defence))
            return;
        foreach (BuildingData building in BuildingDB.GetValues())
        {
            if (building is not { m_Level: 1, m_Hidden: false, m_Class: BuildingClass.Defense or BuildingClass.Support } || building.m_Faction != faction || building.IsHQ())
                continue;
            StorePage page = building.m_Class == BuildingClass.Defense ? StorePage.Defence : StorePage.Support;
            StoreItem3Building item = World.Copy(StoreItemBuildingSource!, StorePages[(int)page]!.Content);
            item.Object.Name = building.m_Name;
            item.Object.Active = true;
            item.Initialize(building);
            ItemsOf(page).Add(item);
        }
    }

    private void ShowPages()
    {
        for (StorePage page = 0; (int)page < StorePages.Length; page++)
        {
            bool isShown = page == m_CurrentPage;
            StorePages[(int)page]?.Object.Active = isShown;
            StorePages[(int)page]?.Position = new Vector2(0, 1);
            if (StoreTabs.ElementAtOrDefault((int)page) is { } tab)
            {
                tab.Object.Active = IsPageOpen(page);
                if (isShown)
                    tab.Select();
            }

            List<StoreItem3> items = ItemsOf(page);
            items.Sort();
            foreach (StoreItem3 item in items)
                item.Transform.SetFirst();
        }
    }

    private List<StoreItem3> ItemsOf(StorePage page) =>
        m_StoreItemsByPage.TryGetValue(page, out List<StoreItem3>? items) ? items : m_StoreItemsByPage[page] = [];

    private void MarkSeen(StorePage page) => ItemsOf(page).ForEach(static item => item.MarkItemSeen());

    private BadgeNotification? BadgeOf(StorePage page) => page switch
    {
        StorePage.Defence => DefenseBadgeRed,
        StorePage.Support => SupportBadgeRed,
        _ => null,
    };
}
