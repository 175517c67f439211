namespace Ironvale.Game;

/// <summary>Turns a joint towards a target within its limits: heads, turrets, lamps.</summary>
public sealed class JointLookAtBehaviour : JointConstraintBehaviour
{
    /// <summary>Cosine of a tenth of a degree, compared with the dot product of two quaternions.</summary>
    private const float ARRIVED = 0.99999848f;

    /// <summary>Degrees per second; -1 is instant.</summary>
    public float m_Speed = -1;

    [RunTime]
    public Transform? m_LookAtTarget;

    private bool m_OverrideAnimation;
    private Quaternion m_TargetRotation = Quaternion.Identity;
    private Quaternion m_Rotation = Quaternion.Identity;

    private bool IsGradual => m_Speed > Util.EPSILON;

    public void LookAtTarget(Transform target)
    {
        m_LookAtTarget = target;
        m_OverrideAnimation = true;
    }

    public void LookAtVector(Vector3 forward)
    {
        m_TargetRotation = Maths.Look(forward, Vector3.Transform(Vector3.UnitY, Reference));
        m_OverrideAnimation = true;
    }

    /// <summary>Returns control of the joint to the animation.</summary>
    public void DisableLookAt() => m_OverrideAnimation = false;

    protected override void WhenStarted() => m_Rotation = Transform.Rotation;

    protected override void AfterFrame()
    {
        if (m_LookAtTarget.Exists())
            m_TargetRotation = Maths.Look(m_LookAtTarget.Position - Transform.Position, Vector3.Transform(Vector3.UnitY, Transform.Rotation * Reference));

        if (m_OverrideAnimation)
            Turn(m_TargetRotation * ReferenceInv);
        else if (IsGradual && MathF.Abs(Quaternion.Dot(m_Rotation, Transform.Rotation)) < ARRIVED)
            Turn(Transform.Rotation);

        base.AfterFrame();
    }

    private void Turn(Quaternion wanted)
    {
        m_Rotation = IsGradual ? Maths.Turn(m_Rotation, wanted, m_Speed * Time.Step) : wanted;
        Transform.Rotation = m_Rotation;
    }
}
