/*
 * Specializes the unit slot for the leader: it takes leaders alone, is open at any level and
 * writes to the equipped hero instead of an indexed slot. It also fills the ability buttons
 * whenever a card is drawn, and clears them on unequipping.
 */
using static Ironvale.Game.PreBattleManager;

namespace Ironvale.Game.UI;

/// <summary>The leader's slot; it also shows the spells that the leader brings.</summary>
public sealed class PreBattleDropTargetHero : PreBattleDropTargetUnit
{
    [Authored] private AbilityButton[] m_AbilityButtons = [];

    /// <summary>A leader lands on any map.</summary>
    public override bool CanFight(IRosterItem card) => true;

    protected override bool IsOfKind(IRosterItem? card) => card?.IsLeader() == true;

    protected override bool IsOpenAt(PlayerProgression level) => true;

    protected override void OnItemAssigned(IRosterItem? card) => SetEquippedHero(card as RosterUnit);

    protected override void SetParentFilter() => ParentScreen.SetHeroFilter();

    /// <summary>
    /// UpdateItemDisplay returns early for an empty slot, so RosterItem is not null here.
    /// </summary>
    protected override void OnItemDisplayUpdated() =>
        AbilityButton.ShowSpells(m_AbilityButtons, ((RosterUnit)RosterItem!).GetData(), RosterItem.GetRank());

    protected override void AssignValidCategories()
    {
        ValidDropCategories = [HERO_DRAG_FROM_CATEGORY, HERO_DRAG_TO_CATEGORY];
        ValidDragCategories = [HERO_DRAG_TO_CATEGORY];
    }

    /// <summary>
    /// That same early return means an emptied slot never redraws its spells, so the buttons are
    /// deselected and cleared here.
    /// </summary>
    protected override void OnRosterItemUnequipped()
    {
        base.OnRosterItemUnequipped();
        foreach (AbilityButton button in m_AbilityButtons)
        {
            button.SetSelected(false);
            button.Clear();
        }
    }
}
