/*
 * Lists the player's cards that a building accepts, and posts or removes one of them. Initialize
 * picks the garrison type, reads the posted name and fills m_Panels, in that order, because the
 * display looks the posted card up there. Taps, drops and the deselect button end in UnitSelected,
 * which toggles m_SelectedUnitName, writes it to the garrison, saves it and redraws. Returning to
 * the screen rebuilds the list, while the info page's callback refreshes the panels in place.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Selects the unit posted at a garrison or helipad. The choice is shown and saved at once: the player may end the game from here.</summary>
public sealed partial class UnitGarrisonScreen : Screen, IArrangesHud
{
    /// <summary>By card name.</summary>
    private readonly Dictionary<string, UnitGarrisonPanel> m_Panels = [];
    private PlayerBuilding? m_Building;
    /// <summary>
    /// Null until SetCurrentGarrisonType has run; filling the list and selecting a card both depend
    /// on it.
    /// </summary>
    private UnitGarrison? m_CurrentGarrison;

    /// <summary>Empty if no unit is selected.</summary>
    private string m_SelectedUnitName = "";

    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? DescriptionText { get; private set; }
    [Authored] public Text? SelectionText { get; private set; }

    /// <summary>Shown while no unit is posted.</summary>
    [Authored] public SceneObject? InstructionsContainer { get; private set; }
    [Authored] public SceneObject? SelectedUnitContainer { get; private set; }
    [Authored] public Image? SelectedUnitPortrait { get; private set; }
    [Authored] public Text? SelectedUnitNameText { get; private set; }
    [Authored] public Text? SelectedUnitLevelText { get; private set; }

    /// <summary>Cloned for each card, under the same parent.</summary>
    [Authored] public UnitGarrisonPanel? SourcePanel { get; private set; }
    [Authored] public ScrollView? ScrollRect { get; private set; }
    [Authored] public MissingUnitHint? MissingHint { get; private set; }

    public void Initialize(PlayerBuilding building)
    {
        m_Building = building;
        SetCurrentGarrisonType();
        UnitGarrison garrison = m_CurrentGarrison!;
        LocUtil.AssignText(TitleText, LocUtil.LocalizeUpper(garrison.TitleKey));
        LocUtil.LocalizeAndAssignText(DescriptionText, garrison.DescriptionKey);
        LocUtil.LocalizeAndAssignText(SelectionText, garrison.InstructionKey);
        // Read before FillList, which ends by marking the panel with this name.
        m_SelectedUnitName = garrison.GetGarrisonedUnit();
        FillList();
        ScrollRect!.Position = Vector2.UnitY;
        UpdateSelectedUnitDisplay();
    }

    /// <summary>Selecting the posted card again removes it.</summary>
    public void UnitSelected(string cardName)
    {
        CloseAllSupplyMenus();
        // Ignores names without a panel, such as the empty one that DeselectUnit passes when
        // nothing is posted.
        if (!m_Panels.ContainsKey(cardName))
            return;
        // With A posted, choosing B replaces it, while choosing A again gives the empty name,
        // which clears the post.
        m_SelectedUnitName = cardName == m_SelectedUnitName ? "" : cardName;
        m_CurrentGarrison!.SetSelectedUnit(m_SelectedUnitName);
        Posts.Save(m_Building!);
        UpdateSelectedUnitDisplay();
        // The context screen shows the posted card too, so its picture must follow the change if
        // that screen exists.
        ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext)?.UpdateGarrisonImage();
        MarkSelected();
    }

    /// <summary>
    /// The sound is played here and not in the overload that takes a name, so a drop, which calls
    /// that one directly, doesn't play it.
    /// </summary>
    public void UnitSelected(UnitGarrisonPanel panel)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        UnitSelected(panel.GetUnit().GetData().m_Name);
    }

    /// <summary>Bound to the posted card.</summary>
    public void DeselectUnit()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        // Passing the selected name makes UnitSelected toggle it off.
        UnitSelected(m_SelectedUnitName);
    }

    /// <summary>Bound to the info button of the posted card.</summary>
    public void OnSelectedUnitInfoClicked()
    {
        // Finds no panel while nothing is posted, and then no page opens.
        if (m_Panels.TryGetValue(m_SelectedUnitName, out UnitGarrisonPanel? panel))
            UnitInfo(panel.GetUnit());
    }

    public void UnitInfo(RosterUnit card) =>
        ScreenManager.Get().OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen, RefreshCards)?.Initialize(card);

    public void CloseAllSupplyMenus()
    {
        foreach (UnitGarrisonPanel panel in m_Panels.Values)
            panel.CloseSupplyMenu();
    }

    public Surroundings Arrange(Surroundings below) => below.WithoutHud;

    protected override void OnAwake()
    {
        SourcePanel!.Object.Active = false;
        DragItem!.Object.Active = false;
    }

    /// <summary>
    /// Builds the list anew instead of refreshing its panels, so that cards added to the roster in
    /// the meantime appear.
    /// </summary>
    protected override void OnReturn() => FillList();

    /// <summary>
    /// A drag may still be running; this ends it without posting the card.
    /// </summary>
    protected override void OnClose() => PutBack();

    /// <summary>A crate or the store may have deselected the building.</summary>
    protected override void OnCloseDone() => PlayerBaseMoveManager.Instance?.SelectBuilding(m_Building);

    /// <summary>
    /// Expects a garrison or a helipad; any other building leaves the field as it was.
    /// </summary>
    private void SetCurrentGarrisonType()
    {
        if (m_Building!.IsGarrison())
            m_CurrentGarrison = new HeroGarrison();
        else if (m_Building.IsHelipad())
            m_CurrentGarrison = new HelipadGarrison();
    }

    private void FillList()
    {
        UnitGarrison garrison = m_CurrentGarrison!;
        // The clones have to be destroyed before the dictionary is cleared, since it holds the
        // references to them.
        foreach (UnitGarrisonPanel panel in m_Panels.Values)
            World.Destroy(panel.Object);
        m_Panels.Clear();
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        foreach (RosterUnit card in PlayerWallet.Get()!.GetAllRosterUnits())
        {
            SoldierData row = card.GetData();
            if (row.m_Faction != faction || row.m_Hidden || !garrison.CheckProperType(card))
                continue;
            UnitGarrisonPanel panel = World.Copy(SourcePanel!, SourcePanel!.Transform.Parent);
            // OnAwake switched the template off, so the copy is switched on explicitly.
            panel.Object.Active = true;
            panel.Initialize(card);
            // The panel and the card are new variables in each pass, so each handler keeps its
            // own.
            panel.ChooseButton!.Clicked.Add(() => UnitSelected(panel));
            panel.InfoButton!.Clicked.Add(() => UnitInfo(card));
            // The garrison stores the same name, which is how a posted card is matched to its
            // panel.
            m_Panels[row.m_Name] = panel;
        }

        MissingHint!.Object.Active = false;
        // The hint needs both an empty list and an acceptable card in the crates; otherwise it
        // stays hidden.
        if (m_Panels.Count == 0 && garrison.FindFirstInCrates() is { } missing)
            MissingHint.Show(missing);
        MarkSelected();
    }

    /// <summary>The info page can level up and dry its card.</summary>
    private void RefreshCards()
    {
        foreach (UnitGarrisonPanel panel in m_Panels.Values)
            panel.Initialize(panel.GetUnit());
        // Initialize deselects each panel, so the posted one has to be marked again.
        MarkSelected();
        UpdateSelectedUnitDisplay();
    }

    private void MarkSelected()
    {
        // While the selected name is empty no panel matches, which clears the old mark.
        foreach ((string name, UnitGarrisonPanel panel) in m_Panels)
            panel.Select(name == m_SelectedUnitName);
    }

    private void UpdateSelectedUnitDisplay()
    {
        // Null when nothing is posted, and also when the posted card has no panel in the list;
        // either way the prompt to choose a card is shown.
        RosterUnit? card = m_Panels.GetValueOrDefault(m_SelectedUnitName)?.GetUnit();
        InstructionsContainer!.Active = card == null;
        SelectedUnitContainer!.Active = card != null;
        if (card == null)
            return;
        SelectedUnitPortrait!.Sprite = SpriteLoader.GetImage(card.GetCoreID());
        LocUtil.AssignText(SelectedUnitNameText, card.GetData().GetTextName());
        LocUtil.AssignText(SelectedUnitLevelText, card.GetLevel().ToString(CultureInfo.InvariantCulture));
    }
}
