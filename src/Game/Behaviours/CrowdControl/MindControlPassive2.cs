namespace Ironvale.Game;

/// <summary>Turns a troop or a hero to the other side.</summary>
public sealed class MindControlPassive2 : ChangeAllegiancePassive2
{
    public void TuneMindControlDurationSec(float seconds) => m_Duration = seconds;

    public override bool CanBeginPassive() =>
        base.CanBeginPassive() && m_Unit.GetData() is SoldierData { m_Class: SoldierClass.Troop or SoldierClass.Hero };
}
