namespace Ironvale.Game.UI;

/// <summary>The supply panel of a spell: each payment adds one charge.</summary>
public sealed class PreBattleSupplyPanelSpell : PreBattleSupplyPanel
{
    protected override void Supply()
    {
        var spell = (RosterSpell)RosterItem!;
        spell.AddCharge();
        ServerInterface.UpdateCharges(spell);
    }
}
