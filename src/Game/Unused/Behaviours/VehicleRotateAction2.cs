namespace Ironvale.Game;

/// <summary>Turns a vehicle towards its target in steps that follow its animation.</summary>
/// <remarks>Unused: no unit has it.</remarks>
public sealed class VehicleRotateAction2 : AnimatorAction2
{
    /// <summary>The most degrees that one step turns smoothly.</summary>
    [Authored] private float m_MaxRotation = 45;
    [Authored] private float m_RoationDuration = 0.333f;

    private float m_RotationTimer = -1;

    public override Priority ActionPriority => Priority.VeryLow;

    public override bool CanDoAction(Unit? target) => target.Exists() && 1 - Alignment(target) > Util.EPSILON;

    public override bool IsActionDone() => GetTarget() == null || base.IsActionDone();

    protected override void OnBegin()
    {
        base.OnBegin();
        m_RotationTimer = -1;
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents) => m_RotationTimer = m_RoationDuration;

    protected override void OnUpdate()
    {
        if (m_RotationTimer < 0 || GetTarget() is not { } target)
            return;
        m_RotationTimer -= Time.Step;
        if (m_RotationTimer <= 0)
        {
            m_Transform.Rotation = Util.XZLookRotation(target.GetPosition() - m_Unit.GetPosition());
            return;
        }

        float angle = float.RadiansToDegrees(MathF.Acos(Math.Clamp(Alignment(target), -1, 1)));
        TurnToTarget(MathF.Min(angle / m_RotationTimer, m_MaxRotation / m_RoationDuration));
    }

    /// <summary>The cosine of the angle between the heading and the direction to the target, on the ground plane.</summary>
    private float Alignment(Unit target)
    {
        Vector3 direction = target.GetPosition() - m_Unit.GetPosition(), forward = m_Transform.Forward;
        Util.NormalizeXZ(ref direction);
        Util.NormalizeXZ(ref forward);
        return direction.X * forward.X + direction.Z * forward.Z;
    }
}
