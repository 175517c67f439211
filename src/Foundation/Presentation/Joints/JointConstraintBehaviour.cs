namespace Ironvale.Game;

/// <summary>Clamps a joint's rotation, regardless of the animation.</summary>
public class JointConstraintBehaviour : Behaviour
{
    public Vector3 m_Forward = Vector3.UnitZ;
    public Vector3 m_Up = Vector3.UnitY;

    /// <summary>Total range about x, y and z in degrees, centred on the rest pose.</summary>
    public float m_Pitch = 360;
    public float m_Yaw = 360;
    public float m_Roll = 360;

    private Quaternion m_Origin;
    private Quaternion m_OriginInv;

    public override int Order => -400;

    /// <summary>Converts between the joint's local axes and its aiming axes.</summary>
    protected Quaternion Reference { get; private set; }

    protected Quaternion ReferenceInv { get; private set; }

    protected override void WhenCreated()
    {
        Reference = Maths.Look(m_Forward, m_Up);
        ReferenceInv = Quaternion.Inverse(Reference);
        m_Origin = Transform.LocalRotation * Reference;
        m_OriginInv = Quaternion.Inverse(m_Origin);
    }

    protected override void AfterFrame()
    {
        Vector3 turned = Maths.ToEuler(m_OriginInv * Transform.LocalRotation * Reference);
        var limited = new Vector3(Limit(turned.X, m_Pitch), Limit(turned.Y, m_Yaw), Limit(turned.Z, m_Roll));
        if (limited != turned)
            Transform.LocalRotation = m_Origin * Maths.FromEuler(limited) * ReferenceInv;
    }

    private static float Limit(float angle, float arc) => angle < 180 ? MathF.Min(angle, arc / 2) : MathF.Max(angle, 360 - arc / 2);
}
