namespace Ironvale.Game;

/// <summary>Climbs out of a tunnel, once each time it is allowed; meanwhile the unit cannot be targeted.</summary>
public class ExitTunnelAction2 : AnimatorAction2
{
    public override Priority ActionPriority => Priority.Skill;

    protected override void OnBegin()
    {
        base.OnBegin();
        SetAllowed(false);
        m_Unit.GetTargetable().SetTargetable(false);
    }

    protected override void OnEnd() => m_Unit.GetTargetable().SetTargetable(true);
}
