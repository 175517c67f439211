/*
 * Holds the list of cards and the position of the one on show, and redraws everything about it in
 * UpdateStatsPanel. Selecting, stepping, changing tabs and levelling up all end there. Opening or
 * returning to the screen instead clears m_Shown through ListCards, and PostLoadUpdate redraws
 * when it sees that the card's state differs. The same method waits for the model, which the other
 * half of the class loads. OnClose undoes the changes that OnOpen made to sound, input, lighting
 * and the store button.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The unit room: shows one card at a time with its model, its profile and its ranks, and levels it up.</summary>
public sealed partial class UnitCollection : Screen, IArrangesHud
{
    private List<IRosterItem> m_Cards = [];
    private UNIT_INFO_TAB m_CurTab;
    private int m_CurrentIndex;
    private IRosterItem? m_CurrentCard;
    /// <summary>
    /// The state last drawn. PostLoadUpdate compares it with the card's present state, so changes
    /// made elsewhere reach the screen without an event.
    /// </summary>
    private CardState m_Shown;

    /// <summary>
    /// A static event outlives the screens that subscribe to it, so it is emptied when the host
    /// resets.
    /// </summary>
    static UnitCollection() => Host.OnReset(static () => OnRosterItemUpgrade = null);

    public static event Action<IRosterItem>? OnRosterItemUpgrade;

    public enum UNIT_INFO_TAB
    {
        PROFILE,
        RANKUP,
    }

    [Authored] public UnitInfoPanel? UnitInfoPanel { get; private set; }
    [Authored] public UnitRankupPanel? UnitRankupPanel { get; private set; }
    [Authored] public ToggleButtonList? ToggleButtonList { get; private set; }
    [Authored] public LevelRankPanel? LevelRankPanel { get; private set; }

    /// <summary>Shown on the rank-up tab while the next rank is affordable.</summary>
    [Authored] public SceneObject? RankupBadge { get; private set; }

    /// <summary>
    /// The screen can exist while closed, so both its presence and IsOpen are checked.
    /// </summary>
    public static UnitCollection? GetIfOpen() =>
        ScreenManager.Get().GetScreen<UnitCollection>(ScreenType.UnitCollectionRoom) is { } room && room.IsOpen() ? room : null;

    public static void RaiseRosterItemUpgrade(IRosterItem card) => OnRosterItemUpgrade?.Invoke(card);

    public bool IsShowing(string cardName) => m_CurrentCard?.GetSquadData().m_Name == cardName;

    /// <summary>Shows the first card if this one is not in the collection.</summary>
    public void SelectUnit(IRosterItem card)
    {
        m_CurrentIndex = IndexOf(card);
        UpdateStatsPanel();
    }

    public void UpdateStatsPanel()
    {
        if (m_Cards.ElementAtOrDefault(m_CurrentIndex) is not { } card)
        {
            Log.Error($"UnitCollection.PopulateWithData() Invalid index {m_CurrentIndex}");
            return;
        }

        // Runs before m_CurrentCard changes, because SwitchModel unloads the model of the card
        // stored there. Cards are compared by core id, so a new object for the same card keeps its
        // model.
        if (m_CurrentCard?.GetCoreID() != card.GetCoreID())
            SwitchModel(card);
        m_CurrentCard = card;
        m_Shown = CardState.Of(card);
        LevelRankPanel!.PopulateFromCard(card);
        // A card without a row for the lowest rank has nothing to show on the rank-up tab, so that
        // tab is hidden.
        ToggleButtonList!.SetButtonVisible(
            (int)UNIT_INFO_TAB.RANKUP, DBManager.Tables.Rankups.Get(card.GetSquadData().m_Name, RankupData.MIN_RANK) != null);
        RankupBadge!.Active = RankupManager.CanAffordNextRank(card);
        UnitInfoPanel!.Initialize(card, displayProfile: m_CurTab == UNIT_INFO_TAB.PROFILE);
        // Switching the panel off makes it forget its next rank, so coming back to the tab starts
        // at that rank again. It is initialized just while its tab is chosen.
        UnitRankupPanel!.Object.Active = m_CurTab == UNIT_INFO_TAB.RANKUP;
        if (m_CurTab == UNIT_INFO_TAB.RANKUP)
            UnitRankupPanel.Initialize(card);
        if (card.IsNew())
            card.ClearNew();
    }

    public void OnArrowForwardClicked() => Step(1);

    public void OnArrowBackClicked() => Step(-1);

    public void OnClickedTab(int index)
    {
        if (index == (int)m_CurTab)
            return;
        m_CurTab = (UNIT_INFO_TAB)index;
        UpdateStatsPanel();
        UIZoopAnimation.StartZoop(m_CurTab == UNIT_INFO_TAB.RANKUP ? UnitRankupPanel!.Object : UnitInfoPanel!.UnitProfilePanel!.Object, true);
    }

    /// <summary>Bound to the level-up button.</summary>
    public void OnUpgradeClicked()
    {
        // Checked again at the click, because the card may have changed since the button was
        // drawn.
        if (m_CurrentCard is not { } card || !card.CanLevelUp())
            return;
        // With enough money the card levels up and the screen follows at once. Otherwise the level
        // stays as it is and a screen opens that can lead to the store.
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.Unit, card.GetLevelUpCost()))
        {
            card.LevelUp(canSpendHardCurrency: false);
            OnUnitLevelUp();
            return;
        }

        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        ScreenManager.Get().OpenScreen<CantAffordUnitUpgradeScreen>(ScreenType.CantAffordUnitUpgrade)
            ?.Initialize(card, null, OnCantAffordUnitStoreButtonClicked, returnToUnit: true);
    }

    /// <summary>
    /// Expects the card to have levelled up already. The old texts are read before UpdateStatsPanel
    /// overwrites them, so that CountFrom can count from the old numbers to the new ones.
    /// Subscribers are told last, when the screen already shows the new level.
    /// </summary>
    public void OnUnitLevelUp()
    {
        (string, string?)[] before = UnitInfoPanel!.UnitProfilePanel!.GetTexts();
        UpdateStatsPanel();
        UnitInfoPanel.UnitProfilePanel.CountFrom(before);
        PlayLevelUpFX();
        RaiseRosterItemUpgrade(m_CurrentCard!);
    }

    /// <summary>Bound to the back button, which the back key presses too.</summary>
    public void OnBackButtonClicked()
    {
        // While the info screen is open, going back must not close the room beneath it.
        if (ScreenManager.Get().IsScreenOpen(ScreenType.UnitInfoScreen))
            return;

        // Fading would let the island show between the two pages.
        Close(skipAnimation: true);
        ScreenManager.Get().InstantiateScreen(ScreenType.UnitCollectionGrid)?.Open(skipAnimation: true);
    }

    /// <summary>Returns to the base or the map instead of the collection.</summary>
    public void Leave() => Close(skipAnimation: true);

    protected override void OnAwake()
    {
        ToggleButtonList!.OnClickDelegate += OnClickedTab;
        CreateRooms();
    }

    public Surroundings Arrange(Surroundings below) => Surroundings.Page(ResourceCanvas.Layout.Unit) with { IsShifted = true };

    protected override void OnOpen()
    {
        AudioManager.Instance?.SetGameState(AudioManager.GameState.BASE_SQUAD);
        // Opening the store from the resource bar leaves the room first; OnClose removes this
        // callback.
        ResourceCanvas.Get()?.RegisterOpenStoreButtonCallback(Leave);
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        InterceptInputBehaviour.SetIgnoreAll(true);
        // Draws nothing yet: it clears m_Shown, and PostLoadUpdate fills the panels once the
        // screen is open.
        ListCards();
        SelectProfileTab();
        SetUpRoom(PlayerWallet.Get()!.GetPlayerFaction() == Faction.Skarn ? SKARN_ROOM : IRONVALE_ROOM);
    }

    protected override void OnReturn() => ListCards();

    /// <summary>Restores sound and input however the room is closed.</summary>
    protected override void OnClose()
    {
        AudioManager.Instance?.SetGameState(
            Modes.Current == GameMode.WorldMap ? AudioManager.GameState.MAP : AudioManager.GameState.BASE);
        TooltipScreen.Get()?.CloseAllTooltips();
        // Switches the rooms off and gives camera and lighting back to the world.
        SetUpRoom(NO_ROOM);
        InterceptInputBehaviour.SetIgnoreAll(false);
        ResourceCanvas.Get()?.RegisterOpenStoreButtonCallback(null);
    }

    protected override void PostLoadUpdate()
    {
        if (!IsOpen() || m_Cards.Count == 0)
            return;
        // ListCards resets m_Shown, which also brings a redraw here after opening or returning.
        if (m_CurrentCard == null || CardState.Of(m_CurrentCard) != m_Shown)
            UpdateStatsPanel();
        // Tried again on each update until the asset has loaded and the model stands in the room.
        if (!m_CurrentModel.Exists())
            TrySpawnModel(m_CurrentCard);
    }

    /// <summary>There may be new cards, or another order, so the last card is looked up again and redrawn.</summary>
    private void ListCards()
    {
        m_Cards = UnitCollectionSelector.FilterPanels(CardFilter.All);
        // Uses the grid's sort order so that the arrows step through the cards as the grid lists
        // them. Without that screen the filter's order stays.
        if (ScreenManager.Get().GetScreen<UnitCollectionSelector>(ScreenType.UnitCollectionGrid)?.Sort is { } sort)
            m_Cards = [.. m_Cards.Order(new SortButton.CompareCards(sort.GetSortType()))];
        // The list may have been reordered, so the old index could now point at another card.
        m_CurrentIndex = IndexOf(m_CurrentCard);
        m_Shown = default;
    }

    /// <summary>
    /// FindIndex gives -1 for a null or missing card, which Max turns into 0, the first card. An
    /// empty list gives 0 too, and UpdateStatsPanel then logs an invalid index.
    /// </summary>
    private int IndexOf(IRosterItem? card) => Math.Max(0, m_Cards.FindIndex(other => other.GetCoreID() == card?.GetCoreID()));

    private void Step(int direction)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TABSWITCH);
        // Adding the count keeps the left side from going negative, since % keeps the sign in C#.
        // With 5 cards, stepping back from 0 gives 4 % 5 = 4, and stepping on from 4 gives 10 % 5
        // = 0.
        m_CurrentIndex = (m_CurrentIndex + direction + m_Cards.Count) % m_Cards.Count;
        // Comes before the redraw, which reads m_CurTab to decide which panel to show.
        SelectProfileTab();
        UpdateStatsPanel();
        UIZoopAnimation.StartZoop(UnitInfoPanel!.UnitProfilePanel!.Object, true);
    }

    private void SelectProfileTab()
    {
        // Set before the button is selected, so that OnClickedTab sees no change and returns if
        // the selection is reported as a click.
        m_CurTab = UNIT_INFO_TAB.PROFILE;
        ToggleButtonList!.SelectButton((int)m_CurTab);
    }

    /// <summary>The room waits behind the store.</summary>
    private static void OnCantAffordUnitStoreButtonClicked(CurrencyType type) =>
        StoreScreen.ShowResourcesAbove("Unit_Collection", type);
}
