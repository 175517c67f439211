namespace Ironvale.Game.UI;

/// <summary>A lent leader, with the spells that it brings.</summary>
public sealed class PreBattleOverrideHero : PreBattleOverrideUnit
{
    [Authored] private AbilityButton[] m_AbilityButtons = [];

    public override void UpdateUnitDisplay()
    {
        base.UpdateUnitDisplay();
        AbilityButton.ShowSpells(m_AbilityButtons, Soldier, Rank);
    }
}
