/*
 * Binds the general slot to spells, storing its card in the equipped spells under the slot's
 * index.
 */
using static Ironvale.Game.PreBattleManager;

namespace Ironvale.Game.UI;

/// <summary>A slot for a spell. Spells can't be dragged from one slot to another.</summary>
public sealed class PreBattleDropTargetSpell : PreBattleDropTarget
{
    protected override bool IsOfKind(IRosterItem? card) => card is RosterSpell;

    /// <summary>
    /// With m_SpellSlots at 2, indexes 0 and 1 are open and index 2 is locked.
    /// </summary>
    protected override bool IsOpenAt(PlayerProgression level) => GetIndex() < level.m_SpellSlots;

    protected override void OnItemAssigned(IRosterItem? card) => SetEquippedSpell(card as RosterSpell, GetIndex());

    protected override void SetParentFilter() => ParentScreen.SetSpellFilter();

    protected override void AssignValidCategories()
    {
        // The two lists have no category in common, which keeps one spell slot from matching
        // another.
        ValidDropCategories = [SPELL_DRAG_FROM_CATEGORY];
        ValidDragCategories = [SPELL_DRAG_TO_CATEGORY];
    }
}
