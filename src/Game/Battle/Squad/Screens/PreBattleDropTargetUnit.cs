/*
 * Binds the general slot to units and adds the terrain test. The hero's slot derives from it and
 * overrides most of its rules.
 */
using static Ironvale.Game.PreBattleManager;

namespace Ironvale.Game.UI;

/// <summary>A slot for a troop, a vehicle or a second hero.</summary>
public class PreBattleDropTargetUnit : PreBattleDropTarget
{
    /// <summary>
    /// An injured unit may be placed, since resupplying cures that; a terrain mismatch can't be
    /// cured. The cast relies on CanSwapForItem checking IsOfKind first.
    /// </summary>
    public override bool CanFight(IRosterItem card) =>
        PreBattleManager.Get()!.GetCantBattleReasonForUnit((RosterUnit)card) is CantBattleReason.None or CantBattleReason.NeedResupply;

    protected override bool IsOfKind(IRosterItem? card) => card is RosterUnit;

    /// <summary>A level's slot count includes the hero's slot.</summary>
    protected override bool IsOpenAt(PlayerProgression level) => GetIndex() + 1 < level.m_UnitSlots;

    protected override void OnItemAssigned(IRosterItem? card) => SetEquippedUnit(card as RosterUnit, GetIndex());

    protected override void SetParentFilter() => ParentScreen.SetUnitFilter();

    protected override void AssignValidCategories()
    {
        ValidDropCategories = [UNIT_DRAG_FROM_CATEGORY, HERO_DRAG_FROM_CATEGORY, UNIT_DRAG_TO_CATEGORY, HERO_DRAG_TO_CATEGORY];
        AssignDragCategories();
    }

    /// <summary>
    /// The categories depend on the card held, so they are assigned again after RosterItem changes.
    /// </summary>
    private void AssignDragCategories() => ValidDragCategories = GetDragToCategories(RosterItem);
}
