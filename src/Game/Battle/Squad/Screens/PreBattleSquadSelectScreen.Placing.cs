/*
 * Carries out the changes that clicks and drags make to the squad. Single placements go through
 * Place, which asks the slot for permission, while SwapDropTargets exchanges two slots. Both end
 * in OnSquadChanged, which clears the selection and brings the collection, the unsaved mark and
 * the resupply button up to date. Selecting a card deselects the slot and the reverse, so the two
 * selection fields are not both set.
 */
namespace Ironvale.Game.UI;

/// <summary>Moves cards into and out of slots, by click and by drag. At most one card or one slot is selected.</summary>
public sealed partial class PreBattleSquadSelectScreen
{
    private PreBattleUnitPanel? m_SelectedUnitPanel;
    private PreBattleDropTarget? m_SelectedDropTarget;

    [Authored] private PreBattleDragPanel m_DragPanel = null!;

    public void SetSelectedUnitPanel(PreBattleUnitPanel? panel) => SetSelectedUnitPanelInternal(panel, deselectDropTarget: true);

    public void SetSelectedDropTarget(PreBattleDropTarget? slot) => SetSelectedDropTargetInternal(slot, deselectUnitPanel: true);

    /// <summary>
    /// Deselects the old panel before selecting the new one, so that passing the same panel again
    /// leaves it selected.
    /// </summary>
    public void SetSelectedUnitPanelInternal(PreBattleUnitPanel? panel, bool deselectDropTarget)
    {
        m_SelectedUnitPanel?.SetSelectedState(false);
        m_SelectedUnitPanel = panel;
        panel?.SetSelectedState(true);
        // Passing false stops the two methods from calling each other without end. The public
        // setters pass true, so the other side is cleared exactly once.
        if (deselectDropTarget)
            SetSelectedDropTargetInternal(null, deselectUnitPanel: false);
    }

    public void SetSelectedDropTargetInternal(PreBattleDropTarget? slot, bool deselectUnitPanel)
    {
        m_SelectedDropTarget?.SetSelectedState(false);
        m_SelectedDropTarget = slot;
        slot?.SetSelectedState(true);
        if (deselectUnitPanel)
            SetSelectedUnitPanelInternal(null, deselectDropTarget: false);
    }

    public void OnDeselectPanelButtonClicked()
    {
        SetSelectedUnitPanel(null);
        UnhighlightAllDropTargets();
    }

    /// <summary>
    /// The slot's own card is refused, as placing it again would change nothing.
    /// </summary>
    public bool CanSwapSelectedDropTarget(IRosterItem card) => m_SelectedDropTarget is { } slot && slot.GetItem() != card && slot.CanSwapForItem(card);

    public void SwapSelectedDropTarget(IRosterItem card) => Place(card, m_SelectedDropTarget);

    /// <summary>True if the selected card of the collection can replace the card that a slot holds.</summary>
    public bool CanSwapFromSelectedPanelToTarget(PreBattleDropTarget slot, IRosterItem? card) =>
        card != null && m_SelectedUnitPanel?.GetItem() is { } selected && selected != card && slot.CanSwapForItem(selected);

    public void SwapFromSelectedUnitPanelToTarget(PreBattleDropTarget slot) => Place(m_SelectedUnitPanel?.GetItem(), slot);

    public bool IsSlotAvailableForItem(IRosterItem card) => m_DropTargets.Exists(slot => slot.IsAvailableForItem(card));

    /// <summary>
    /// Find returns the first empty slot that takes the card, or null if there is none, which Place
    /// ignores.
    /// </summary>
    public void AutoFillItem(IRosterItem card) => Place(card, m_DropTargets.Find(slot => slot.IsAvailableForItem(card)));

    public void SwapEquippedUnit(PreBattleUnitPanel panel, PreBattleDropTarget slot) => Place(panel.GetItem(), slot);

    /// <summary>A card that can't fight from the other slot leaves the squad.</summary>
    public void SwapDropTargets(PreBattleDropTarget one, PreBattleDropTarget other)
    {
        // Both cards are read before either slot is written, because AssignItem overwrites the
        // slot's card.
        IRosterItem? first = one.GetItem();
        IRosterItem? second = other.GetItem();
        // Dragging a leader from the hero's slot onto a trooper's slot shows the effect: the
        // hero's slot refuses the trooper and becomes empty, the other slot takes the leader if
        // the terrain allows, and the trooper is out. An empty slot's null is refused likewise,
        // which turns the swap into a move.
        one.AssignItem(one.CanSwapForItem(second) ? second : null);
        other.AssignItem(other.CanSwapForItem(first) ? first : null);
        OnSquadChanged();
    }

    /// <summary>
    /// UnequipRosterItem calls this after writing null to the equipped squad but before the slot
    /// forgets its card, so code reached from here must not rely on the slot's GetItem.
    /// </summary>
    public void OnItemUnequipped(IRosterItem? card)
    {
        if (card != null)
            OnSquadChanged();
    }

    /// <summary>On a map without land, only the hero's slot is left.</summary>
    public void HighlightHeroAndUnitDropTargets(IRosterItem leader) => Highlight(slot => slot is PreBattleDropTargetUnit && slot.CanFight(leader));

    public void HighlightUnitDropTarget() => Highlight(static slot => slot is PreBattleDropTargetUnit and not PreBattleDropTargetHero);

    public void HighlightSpellDropTargets() => Highlight(static slot => slot is PreBattleDropTargetSpell);

    public void UnhighlightAllDropTargets() => m_DropTargets.ForEach(static slot => slot.Highlight(null));

    public SceneObject GetDragPanel() => m_DragPanel.Object;

    public void InitializeDragPanel(IRosterItem card)
    {
        m_DragPanel.Object.Active = true;
        m_DragPanel.Initialize(card);
        // Clears a selected slot as well, so a selection made by click does not linger during the
        // drag.
        SetSelectedUnitPanel(null);
    }

    /// <summary>
    /// Runs at the end of a slot's OnDrop even when no target took the card, so the drag panel is
    /// hidden either way.
    /// </summary>
    public void OnDragDrop()
    {
        m_DragPanel.Object.Active = false;
        UnhighlightAllDropTargets();
    }

    /// <summary>
    /// Slots that fail the test get false, which greys them and shows their invalid overlay, while
    /// null would leave them neutral.
    /// </summary>
    private void Highlight(Predicate<PreBattleDropTarget> accepts) => m_DropTargets.ForEach(slot => slot.Highlight(accepts(slot)));

    private void Place(IRosterItem? card, PreBattleDropTarget? slot)
    {
        // Comparing with true covers a missing slot as well as a refusal; a null card is refused
        // by CanSwapForItem.
        if (slot?.CanSwapForItem(card) != true)
            return;
        slot.AssignItem(card);
        OnSquadChanged();
    }

    /// <summary>
    /// Must run after the slots are written, because the panels and the resupply cost are refreshed
    /// from the new squad.
    /// </summary>
    private void OnSquadChanged()
    {
        OnDeselectPanelButtonClicked();
        m_UnitPanels.ForEach(static panel => panel.UpdateEquippedState());
        // Changes are marked as unsaved for a squad number above 0; at 0 the mark is cleared.
        m_SquadChangesUnsaved = m_CurrentSquad > 0;
        RefreshResupplyButton();
    }
}
