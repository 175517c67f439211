/*
 * Connects the collection's cards, the squad's slots, the filter and the supply panels. Initialize
 * builds the slots, then one card for each unit and spell in the wallet, and subscribes to the
 * filter and to level-ups; WhenDestroyed ends both subscriptions. After that the screen reacts to
 * events: a new filter switches cards on and off, a level-up redraws the slots, and scrolling
 * closes the supply panels. The lists of cards and slots are shared with the other halves of the
 * class.
 */
namespace Ironvale.Game.UI;

/// <summary>
/// Lets the player fill the squad's slots from the collection. It keeps no copy of the squad: the slots write to
/// <see cref="PreBattleManager"/>, and everything else reads from there.
/// </summary>
public sealed partial class PreBattleSquadSelectScreen : Screen, IArrangesHud
{
    /// <summary>
    /// Holds the cards of spells and leaders too, not just those of ordinary units.
    /// </summary>
    private readonly List<PreBattleUnitPanel> m_UnitPanels = [];
    private readonly List<PreBattleDropTarget> m_DropTargets = [];

    [Authored] private FilterButtons m_Filter = null!;
    [Authored] private ScrollView m_Scrollrect = null!;
    [Authored] private Button[] m_CloseButtons = [];
    [Authored] private Button[] m_DeselectPanelButtons = [];
    [Authored] private Template m_CollectionSourcePanel = null!;

    /// <summary>Holds the leaders' cards.</summary>
    [Authored] private Grid m_MainContentParent = null!;
    [Authored] private Transform m_SubContentParent = null!;
    [Authored] private SceneObject m_MainContentHeader = null!;
    [Authored] private SceneObject m_ContentDivider = null!;
    [Authored] private Sprite? m_TerrainLandSprite = null;
    [Authored] private Sprite? m_TerrainWaterSprite = null;

    public static PreBattleSquadSelectScreen? Get() => ScreenManager.Get().GetScreen<PreBattleSquadSelectScreen>(ScreenType.UnitSelection);

    /// <summary>Opens the popup that describes a card; the caller fills it.</summary>
    public static UnitInfoScreen? OpenCardInfo()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        return ScreenManager.Get().OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen);
    }

    public static void OnCloseButtonClicked() => PreBattleManager.GoToScoutScreen();

    public Sprite? GetTerrainLandSprite() => m_TerrainLandSprite;

    public Sprite? GetTerrainWaterSprite() => m_TerrainWaterSprite;

    /// <summary>
    /// Meant to run once for each screen: the lists are not cleared and the handlers not replaced,
    /// so a second call would add all slots and cards again and leave one subscription behind after
    /// WhenDestroyed.
    /// </summary>
    public void Initialize()
    {
        InitializeDropTargetSlots();
        InitializeCollection();
        m_Filter.onFilterChanged += OnFilterChanged;
        PlayerWallet.OnPlayerLevelUp += UpdateSlots;
        HideSupplyPanels();
        m_DragPanel.Object.Active = false;
        RefreshResupplyButton();
    }

    public void SetHeroFilter() => m_Filter.SetFilter(CardFilter.Hero);

    /// <summary>
    /// Applies CardFilter.All, so the leaders' grid is visible too.
    /// </summary>
    public void SetUnitFilter() => m_Filter.SetFilter(CardFilter.All);

    public void SetSpellFilter() => m_Filter.SetFilter(CardFilter.Spell);

    public Surroundings Arrange(Surroundings below) => new() { Bars = ResourceCanvas.Layout.Mineral, Depth = ScreenDepth.Top };

    protected override void OnAwake()
    {
        Array.ForEach(m_CloseButtons, static button => button.Clicked.Add(OnCloseButtonClicked));
        Array.ForEach(m_DeselectPanelButtons, button => button.Clicked.Add(OnDeselectPanelButtonClicked));
        Array.ForEach(m_SquadButtons, static tab => tab.Deselect());
        m_SavedFlag.Active = false;
        m_ResupplyButton.Clicked.Add(OnResupplyAllButtonClicked);
        m_Scrollrect.Changed.Add(OnScrollRectScrolled);
    }

    protected override void OnOpen() => ScreenManager.Get().CloseScreen(ScreenType.BattlePlayerInfo);

    /// <summary>The next visit starts with nothing selected.</summary>
    protected override void OnClose()
    {
        HideSupplyPanels();
        OnDeselectPanelButtonClicked();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        m_Filter.onFilterChanged -= OnFilterChanged;
        // The event is static and outlives the screen; without this line it would hold on to the
        // destroyed screen and go on calling UpdateSlots.
        PlayerWallet.OnPlayerLevelUp -= UpdateSlots;
    }

    /// <summary>
    /// Leaders go into their own grid, other units and spells into the shared area below it in the
    /// code's terms, m_SubContentParent. The column count is set after the loop because it depends
    /// on the cards just added: 7 leaders give (7 + 1) / 2 = 4 columns, and none gives 1 instead of
    /// 0.
    /// </summary>
    private void InitializeCollection()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        foreach (IRosterItem card in wallet.GetCurrentRosterUnits().Concat<IRosterItem>(wallet.GetCurrentRosterSpells()))
        {
            var panel = World.Copy(m_CollectionSourcePanel, card.IsLeader() ? m_MainContentParent.Transform : m_SubContentParent)
                .Get<PreBattleUnitPanel>()!;
            panel.Object.Name = card.GetSquadData().m_Name;
            panel.Initialize(card);
            m_UnitPanels.Add(panel);
        }

        // Two rows are visible without scrolling.
        m_MainContentParent.Columns = Math.Max((m_MainContentParent.Transform.ChildCount + 1) / 2, 1);
    }

    private void OnFilterChanged(CardFilter filter)
    {
        // Header, grid and divider are switched together, so a filter such as Spell leaves no
        // empty leaders' section. Under Troop, the second condition in the loop keeps leaders
        // visible whatever FilterCard returns for them.
        bool showsLeaders = filter is CardFilter.All or CardFilter.Hero or CardFilter.Troop;
        m_MainContentHeader.Active = m_MainContentParent.Object.Active = m_ContentDivider.Active = showsLeaders;
        HideSupplyPanels();
        foreach (PreBattleUnitPanel panel in m_UnitPanels)
            panel.Object.Active = FilterButtons.FilterCard(filter, panel.GetCardData()) || (filter == CardFilter.Troop && panel.IsLeader());
    }

    /// <summary>
    /// A supply panel lies over one card's portrait, which moves away when the list scrolls.
    /// </summary>
    private void OnScrollRectScrolled(Vector2 position) => HideSupplyPanels();
}
