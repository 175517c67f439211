namespace Ironvale.Game;

/// <summary>
/// Raises what people fire with both hands and points it at their target, whatever clips do to their bodies. Those who strike raise their shield: seen
/// from above, it would lie over their legs and look like a lifted foot. Shots start where <see cref="WeaponRig"/> says, which doesn't depend on it.
/// </summary>
internal sealed class FigureAim
{
    private const string BOTH_ARMS = "bn_arms01", LEFT_ARM = "bn_armL01", LEFT_HOLD = "bn_holdL01", GUN = "bn_gun01";

    /// <summary>Radians by which arms are lifted, and by which a barrel points up.</summary>
    private const float GUN_HEIGHT = .22f, SHIELD_HEIGHT = .6f, BARREL = .12f;

    /// <summary>The farthest turns of the gun to its target, aside and up, in radians.</summary>
    private const float ASIDE = 1.3f, UP = .6f;

    /// <summary>The shares of them that the shoulders and the left arm cover. The gun turns in the right hand.</summary>
    private const float SHOULDERS = .5f, LEFT = .45f;

    /// <summary>How much of the way off its target a shot throws the gun.</summary>
    private const float KICK = .4f;

    /// <summary>Part of the way up or down in a second.</summary>
    private const float SPEED = 6;

    private readonly Transform m_Arm;
    private readonly Transform? m_Gun, m_LeftHold;
    private float m_Share;

    private FigureAim(Transform arm, Transform? gun) => (m_Arm, m_Gun, m_LeftHold) = (arm, gun, arm.FindDeep(LEFT_HOLD));

    /// <param name="isShield">Whether it strikes with the other hand.</param>
    /// <returns>Null if the figure holds nothing of that kind.</returns>
    public static FigureAim? Find(Unit unit, bool isShield)
    {
        return unit.Transform.FindDeep(isShield ? LEFT_ARM : BOTH_ARMS) is { } arm ? new FigureAim(arm, isShield ? null : arm.FindDeep(GUN)) : null;
    }

    /// <param name="heading">Radians from north to where the unit looks.</param>
    /// <param name="aside">By how many radians the figure is drawn turned to the right of its target.</param>
    /// <param name="kick">How much a shot has thrown the gun off its target, from 0 to 1.</param>
    public void Update(bool isWanted, float heading, float aside, float kick)
    {
        float step = SPEED * Time.Step;
        m_Share += Math.Clamp((isWanted ? 1 : 0) - m_Share, -step, step);
        if (m_Share <= 0)
            return;
        float height = m_Gun == null ? SHIELD_HEIGHT : GUN_HEIGHT;
        m_Arm.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -height * m_Share) * m_Arm.LocalRotation;
        if (m_Gun == null)
            return;
        float share = m_Share * (1 - kick * KICK);
        Quaternion way = Quaternion.Slerp(Quaternion.Identity, FindWay(m_Gun.Forward, heading - aside), share);
        Turn(m_Arm, way, SHOULDERS);
        Turn(m_Gun, way, 1 - SHOULDERS);
        if (m_LeftHold != null)
            Turn(m_LeftHold, way, LEFT);
    }

    /// <summary>Returns the turn of a barrel to its target.</summary>
    private static Quaternion FindWay(Vector3 barrel, float heading)
    {
        float left = Math.Clamp(MathF.IEEERemainder(heading - MathF.Atan2(barrel.X, barrel.Z), MathF.Tau), -ASIDE, ASIDE);
        float down = Math.Clamp(MathF.Asin(Math.Clamp(barrel.Y, -1, 1)) - BARREL, -UP, UP);
        var beside = new Vector3(MathF.Cos(heading), 0, -MathF.Sin(heading));
        return Quaternion.CreateFromAxisAngle(beside, down) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, left);
    }

    private static void Turn(Transform joint, Quaternion way, float share) =>
        joint.Rotation = Quaternion.Slerp(Quaternion.Identity, way, share) * joint.Rotation;
}
