/*
 * Runs for as long as its own start condition holds: IsActionDone is the negation of CanDoAction,
 * so the turn ends once the unit faces the target or the target is no longer valid.
 */
namespace Ironvale.Game;

/// <summary>Turns a standing unit to face its target.</summary>
public class RotateAction2 : Action2
{
    /// <summary>Degrees a second at move speed 1.</summary>
    [Authored] private float m_RotationSpeed = 360;

    public override bool CanDoAction(Unit? target)
    {
        if (!target.Exists() || !BraskUtil.IsValidTargetFor(m_Unit, target))
            return false;
        Vector3 toTarget = target.GetPosition() - m_Transform.Position, forward = m_Transform.Forward;
        Util.NormalizeXZ(ref forward);
        // A target on the unit's own spot gives no direction to turn to. The dot product is 1 when
        // facing it and 0 at a right angle.
        return Util.NormalizeXZ(ref toTarget) > Util.EPSILON && !Util.Approximately(Vector3.Dot(toTarget, forward), 1);
    }

    public override bool IsActionDone() => !CanDoAction(m_Target);

    public override bool CanSwitchAction() => true;

    protected override void OnUpdate() => TurnToTarget(m_Unit.GetSpeedScale().GetMoveSpeed() * m_RotationSpeed);
}
