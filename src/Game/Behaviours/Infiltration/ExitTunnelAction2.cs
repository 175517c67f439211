namespace Ironvale.Game;

/// <summary>
/// Climbs out of a tunnel, once each time it is allowed, or before the tunnel ends if it is requested. Meanwhile the unit cannot be targeted.
/// </summary>
public class ExitTunnelAction2 : AnimatorAction2
{
    public override Priority ActionPriority => Priority.Skill;

    private TunnelPassive2? Tunnel => m_Unit.GetPassive<TunnelPassive2>();

    public override bool CanDoAction(Unit? target) => IsAllowed || Tunnel?.IsActive == true;

    protected override void OnBegin()
    {
        base.OnBegin();
        Tunnel?.EndPassive();
        SetAllowed(false);
        m_Unit.GetTargetable().SetTargetable(false);
    }

    protected override void OnEnd() => m_Unit.GetTargetable().SetTargetable(true);
}
