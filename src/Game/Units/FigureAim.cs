namespace Ironvale.Game;

/// <summary>
/// Raises what people fire with both hands and points it at their target, whatever clips do to their bodies. Those who strike raise their shield: seen
/// from above, it would lie over their legs and look like a lifted foot. Shots start where <see cref="WeaponRig"/> says, which doesn't depend on it.
/// </summary>
internal sealed class FigureAim
{
    private const string BOTH_ARMS = "bn_arms01", LEFT_ARM = "bn_armL01", GUN = "bn_gun01";

    /// <summary>Radians.</summary>
    private const float GUN_HEIGHT = .22f, SHIELD_HEIGHT = .6f;

    /// <summary>The farthest turn of the arms, in radians.</summary>
    private const float REACH = .7f;

    /// <summary>Part of the way up or down in a second.</summary>
    private const float SPEED = 6;

    private readonly Transform m_Arm;
    private readonly Transform? m_Gun;
    private float m_Share;

    /// <summary>By how much the arm was last turned in the world, and what came of it.</summary>
    private Quaternion m_Turn = Quaternion.Identity, m_Turned;

    private FigureAim(Transform arm, Transform? gun) => (m_Arm, m_Gun) = (arm, gun);

    /// <returns>Null if the figure holds nothing of that kind.</returns>
    public static FigureAim? Find(Unit unit)
    {
        bool isShield = FigureStance.IsHandToHand(unit);
        return unit.Transform.FindDeep(isShield ? LEFT_ARM : BOTH_ARMS) is { } arm ? new FigureAim(arm, isShield ? null : arm.FindDeep(GUN)) : null;
    }

    /// <param name="aside">By how many radians the figure is drawn turned to the right of its target.</param>
    /// <param name="kick">How much a shot has thrown the gun off its target, from 0 to 1.</param>
    public void Update(bool isWanted, float heading, float aside, float kick)
    {
        float step = SPEED * Time.Step;
        m_Share += Math.Clamp((isWanted ? 1 : 0) - m_Share, -step, step);
        Quaternion before = m_Arm.Rotation;
        if (m_Share > 0)
        {
            m_Arm.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -(m_Gun == null ? SHIELD_HEIGHT : GUN_HEIGHT) * m_Share) * m_Arm.LocalRotation;
            if (m_Gun != null)
            {
                float left = MathF.IEEERemainder(heading - aside - ViewerPose.GetHeading(m_Gun), MathF.Tau);
                m_Arm.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, Math.Clamp(left, -REACH, REACH) * m_Share * (1 - kick)) * m_Arm.Rotation;
            }
        }

        m_Turned = m_Arm.LocalRotation;
        m_Turn = m_Arm.Rotation * Quaternion.Inverse(before);
    }

    /// <summary>Returns where a joint will be drawn, also if the animator has moved the arm since it was turned.</summary>
    public Vector3 GetPlace(Transform joint)
    {
        Vector3 place = joint.Position;
        return m_Gun == null || m_Arm.LocalRotation == m_Turned ? place : m_Arm.Position + Vector3.Transform(place - m_Arm.Position, m_Turn);
    }
}
