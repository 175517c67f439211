namespace Ironvale.Game;

/// <summary>Makes a unit fight for the other side for a while.</summary>
public class ChangeAllegiancePassive2 : CCPassive2
{
    private int m_AllegianceID;

    public void TuneHackDurationSec(float seconds) => m_Duration = seconds;

    protected override void OnBegin()
    {
        base.OnBegin();
        m_AllegianceID = m_Unit.GetAllegiance().StartChange(BraskUtil.GetEnemyTeam(m_Unit.GetAllegiance().GetInitialTeam()));
        OnTeamChanged();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        m_Unit.GetAllegiance().EndChange(m_AllegianceID);
        OnTeamChanged();
    }

    private void OnTeamChanged()
    {
        m_Unit.GetUI()?.UpdateSide(m_Unit.GetTeam() == Team.Defender);
        m_Unit.Get<FigureLook>()?.UpdateSide();
        m_Unit.GetTargeting()?.ClearTarget();
        m_Unit.GetTargetable().StopTargetingMe();

        // The rest of a salvo would hit those who are friends by now, and a walk is an order of the other side.
        m_Unit.ResetAI(Priority.GoTo);
    }
}
