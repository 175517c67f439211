namespace Ironvale.Game.UI;

/// <summary>The supply panel of a unit or hero: one payment heals it.</summary>
public sealed class PreBattleSupplyPanelUnit : PreBattleSupplyPanel
{
    public bool IsLeader() => RosterItem?.IsLeader() == true;

    public void ButtonCompleteSupply() => OnSupplyButtonClicked();

    protected override void Supply()
    {
        var unit = (RosterUnit)RosterItem!;
        unit.Heal();
        ServerInterface.CompleteHeal(unit, unit.GetHealCost());
    }
}
