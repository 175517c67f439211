/*
 * Shows one owned unit or spell and turns clicks and drags on it into changes of the squad.
 * UpdateDisplay draws the face and works out two facts, why the card can't fight here and whether
 * it is equipped; CanDrag and OnButtonClicked decide by them. A click ends in Place, in a tip, in
 * a deselection or in the supply panel. A drag begins with PointerDown, is called off if the list
 * scrolls, and ends in OnDrop. The slots themselves are changed through ParentScreen, not here.
 */
namespace Ironvale.Game.UI;

/// <summary>A card of the collection. A click puts it into the squad, or shows why that isn't possible yet.</summary>
public sealed class PreBattleUnitPanel : PreBattleDraggable, IDraggable
{
    private CantBattleReason m_CantBattleReason;
    private bool m_Selected;
    private bool m_Equipped;
    private float m_ScrollAtPress;

    [Authored] private SceneObject m_SelectedOverlay = null!;
    [Authored] private SceneObject m_EquippedOverlay = null!;
    [Authored] private SceneObject m_InvalidTerrainContainer = null!;
    [Authored] private Image m_InvalidTerrainImage = null!;
    [Authored] private Text m_InvalidTerrainLabel = null!;
    [Authored] private Group m_CanvasGroup = null!;
    [Authored] private float m_DragAlpha = .25f;

    /// <summary>
    /// Stricter than IsOnWrongTerrain: NeedResupply prevents dragging as well.
    /// </summary>
    protected override bool CanDrag => !m_Equipped && m_CantBattleReason == CantBattleReason.None;

    /// <summary>A card that is filtered out or scrolled away still has a rectangle, possibly behind the slots.</summary>
    protected override bool AcceptsDrops =>
        Object.ActiveInTree && ((RectTransform)ParentScrollRect.Transform).Contains(GetRectTransform().ScreenRect.Center);

    private ScrollView ParentScrollRect => field ??= Object.GetAbove<ScrollView>()!;

    /// <summary>
    /// Works by exclusion, so a value added to CantBattleReason counts as wrong terrain unless it
    /// is listed here.
    /// </summary>
    private bool IsOnWrongTerrain => m_CantBattleReason is not (CantBattleReason.None or CantBattleReason.NeedResupply);

    public SquadData GetCardData() => RosterItem!.GetSquadData();

    public bool IsUnit() => RosterItem is RosterUnit;

    public bool IsSpell() => RosterItem is RosterSpell;

    public bool IsLeader() => RosterItem!.IsLeader();

    public bool IsEquipped() => m_Equipped;

    public bool NeedsResupply() => RosterItem!.NeedsResupply();

    /// <summary>
    /// True for two units or for two spells. A leader is a RosterUnit too, so it matches an
    /// ordinary unit.
    /// </summary>
    public bool CanSwapSelectedUnitPanel(IRosterItem card) => IsUnit() == card is RosterUnit;

    public void Initialize(IRosterItem? card)
    {
        if (card == null)
        {
            Log.Warning("Tried to initialize a PreBattleUnitPanel with a null IRosterItem");
            return;
        }

        RosterItem = card;
        ValidDragCategories = PreBattleManager.GetDragFromCategories(card);
        ValidDropCategories = PreBattleManager.GetDragToCategories(card);
        SetSelectedState(false);
        // Must follow the assignment of RosterItem, which it draws, and precede the tutorial
        // checks, which read the m_Equipped and m_CantBattleReason it sets.
        UpdateDisplay();
        DragAndDrop.Get().RegisterDropTarget(this);
        if (IsLeader())
            TutorialManager.Get()?.TryRegisterTarget(TutorialButton.HeroSelect, GetButton().Rect);
        else if (IsUnit() && !m_Equipped && m_CantBattleReason == CantBattleReason.None)
            TutorialManager.Get()?.TryRegisterTarget(TutorialButton.UnitSelect, GetButton().Rect);
    }

    public override void UpdateDisplay()
    {
        // Comes first because Show resets the grey tint and the injury mark, which
        // InitializeAsUnit then adjusts for the terrain. The equipped overlay comes last, as it
        // depends on the terrain result.
        Face.Show(RosterItem!);
        if (RosterItem is RosterUnit unit)
            InitializeAsUnit(unit);
        else
            InitializeAsSpell();
        UpdateEquippedState();
    }

    public void UpdateEquippedState()
    {
        m_Equipped = PreBattleManager.IsRosterItemEquipped(RosterItem);
        // Only the overlay gives way to the other marks: an injured card in the squad shows none,
        // yet m_Equipped stays true and it can't be dragged.
        m_EquippedOverlay.Active = m_Equipped && !NeedsResupply() && !IsOnWrongTerrain;
    }

    public void SetSelectedState(bool selected)
    {
        m_Selected = selected;
        m_SelectedOverlay.Active = selected;
    }

    public Vector3 GetTooltipLocation() => Tips.Above(GetRectTransform());

    public override void OnButtonClicked()
    {
        // The order of the branches below matters. An injured unit on the wrong terrain gets the
        // tip, not an offer to pay, since healing would not let it fight here. An equipped card
        // that needs nothing matches no branch and only plays the sound.
        bool isPlaced = !IsOnWrongTerrain && !m_Selected && !NeedsResupply() && !m_Equipped;
        PlaySound(isPlaced ? AudioManager.ButtonType.GENERIC : AudioManager.ButtonType.TOGGLE);
        if (isPlaced)
            Place(RosterItem!);
        else if (IsOnWrongTerrain)
            Tips.ShowSmall($"CANT_BATTLE_TOOLTIP_{Object.Id}", GetTooltipLocation(), PreBattleManager.GetLocalizedCantBattleString(m_CantBattleReason));
        else if (m_Selected)
            ParentScreen.OnDeselectPanelButtonClicked();
        else if (NeedsResupply())
            ParentScreen.ShowSupplyPanel(Face.Portrait, RosterItem!, unequip: null, isInRoster: false);
    }

    public override void PointerDown(PointerEvent pointer)
    {
        // Removes the scroll handler of an earlier press, so that it is not registered twice.
        CancelDragTimer();
        m_ScrollAtPress = Math.Clamp(ParentScrollRect.Position.Y, 0, 1);
        ParentScrollRect.Changed.Add(OnScrollValueChanged);
        base.PointerDown(pointer);
    }

    public override void CancelDragTimer()
    {
        ParentScrollRect.Changed.Remove(OnScrollValueChanged);
        base.CancelDragTimer();
    }

    public override void StartDragging()
    {
        PlaySound(AudioManager.ButtonType.DRAG_START);
        // Keeps the list still during the drag. OnDrop turns scrolling on again, even if the card
        // was dropped on no slot.
        ParentScrollRect.Vertical = false;
        base.StartDragging();
    }

    public override void OnDrop(IDropTarget? dropTarget)
    {
        PlaySound(AudioManager.ButtonType.DRAG_END);
        if (dropTarget is PreBattleDropTarget slot)
            ParentScreen.SwapEquippedUnit(this, slot);
        ParentScreen.OnDragDrop();
        ParentScrollRect.Vertical = true;
    }

    void IDraggable.OnDragDropStart() => m_CanvasGroup.Alpha = m_DragAlpha;

    void IDraggable.OnDragDropEnd() => m_CanvasGroup.Alpha = 1;

    private void InitializeAsUnit(RosterUnit unit)
    {
        m_CantBattleReason = PreBattleManager.Get()!.GetCantBattleReasonForUnit(unit);

        // The hero's slot accepts leaders on any terrain.
        if (IsLeader() && IsOnWrongTerrain)
            m_CantBattleReason = CantBattleReason.None;
        Face.SetGrey(IsOnWrongTerrain);
        m_InvalidTerrainContainer.Active = IsOnWrongTerrain;
        if (IsOnWrongTerrain)
            Face.HideInjury();
        // Reasons other than LandLocked get the water picture and text; for None and NeedResupply
        // the container is hidden, so they don't show.
        bool isLand = m_CantBattleReason == CantBattleReason.LandLocked;
        m_InvalidTerrainImage.Sprite = isLand ? ParentScreen.GetTerrainLandSprite() : ParentScreen.GetTerrainWaterSprite();
        LocUtil.LocalizeAndAssignText(m_InvalidTerrainLabel, isLand ? "Text_Cards_NoHarbour" : "Text_Cards_CantSwim");
    }

    /// <summary>
    /// Leaves m_CantBattleReason at its initial value, since terrain is checked for units only.
    /// </summary>
    private void InitializeAsSpell() => m_InvalidTerrainContainer.Active = false;

    /// <summary>Pulling against the end of the list is not scrolling.</summary>
    private void OnScrollValueChanged(Vector2 position)
    {
        // Both values are clamped: after a press at 1, a pull to 1.05 still counts as 1 and the
        // drag goes on, while 0.9 cancels it.
        if (!Core.Util.Approximately(Math.Clamp(position.Y, 0, 1), m_ScrollAtPress))
            CancelDragTimer();
    }

    /// <summary>Takes the selected slot, else the first free one; with neither, the player picks the slot to replace.</summary>
    private void Place(IRosterItem card)
    {
        if (ParentScreen.CanSwapSelectedDropTarget(card))
        {
            ParentScreen.SwapSelectedDropTarget(card);
            return;
        }

        if (ParentScreen.IsSlotAvailableForItem(card))
        {
            ParentScreen.AutoFillItem(card);
            return;
        }

        // Leaders are tested first, because IsUnit is true for them as well.
        if (IsLeader())
            ParentScreen.HighlightHeroAndUnitDropTargets(card);
        else if (IsUnit())
            ParentScreen.HighlightUnitDropTarget();
        else
            ParentScreen.HighlightSpellDropTargets();
        ParentScreen.SetSelectedUnitPanel(this);
    }
}
