namespace Ironvale.Game;

/// <summary>
/// Bends shooters towards their target, raises what they fire with both hands and points it there, whatever clips do to their bodies. Those who
/// strike raise their shield: seen from above, it would lie over their legs and look like a lifted foot. Shots start where <see cref="WeaponRig"/>
/// says, which doesn't depend on it.
/// </summary>
internal sealed class FigureAim
{
    private const string BOTH_ARMS = "bn_arms01", LEFT_ARM = "bn_armL01", RIGHT_ARM = "bn_armR01", LEFT_HOLD = "bn_holdL01", GUN = "bn_gun01";

    /// <summary>Radians by which arms are lifted, and by which a barrel points up.</summary>
    private const float GUN_HEIGHT = .75f, SHIELD_HEIGHT = .6f, BARREL = .12f;

    /// <summary>Radians by which the shield is held away to the left: before the chest, it would hide the mouth from above.</summary>
    private const float SHIELD_ASIDE = 1;

    /// <summary>The farthest turns of the gun to its target, aside and up, in radians.</summary>
    private const float ASIDE = 1.6f, UP = 1.2f;

    /// <summary>
    /// The shares of the turn aside that the shoulders and the left arm cover, and of the one down that the left arm does. The gun turns in the right
    /// hand, which stays up at the shoulder.
    /// </summary>
    private const float SHOULDERS = .5f, LEFT = .45f, LEFT_DOWN = .75f;

    /// <summary>Radians by which shooters bend to their target, and by which a shot throws them back.</summary>
    private const float LEAN = .1f, THROW = .2f;

    /// <summary>
    /// Metres by which they stretch their arms to it and by which the gun is farther ahead in their hands, in the model's size, and by how much it
    /// grows: from above, it would be lost before the body.
    /// </summary>
    private const float REACH = .16f, AHEAD = .18f, GUN_GROWTH = .5f;

    /// <summary>How much of the way off its target a shot throws the gun.</summary>
    private const float KICK = .4f;

    /// <summary>Part of the way up or down in a second.</summary>
    private const float SPEED = 6;

    private readonly Transform m_Arm;
    private readonly Transform? m_Gun, m_LeftHold;
    private readonly bool m_IsShield;
    private float m_Share;

    private FigureAim(Transform arm, bool isShield) =>
        (m_Arm, m_IsShield, m_Gun, m_LeftHold) = (arm, isShield, isShield ? null : arm.FindDeep(GUN), arm.FindDeep(LEFT_HOLD));

    /// <param name="isShield">Whether it strikes with the other hand.</param>
    /// <returns>Null if the figure holds nothing of that kind.</returns>
    public static FigureAim? Find(Unit unit, bool isShield)
    {
        Transform? arm = isShield ? unit.Transform.FindDeep(LEFT_ARM) : unit.Transform.FindDeep(BOTH_ARMS) ?? unit.Transform.FindDeep(RIGHT_ARM);
        return arm != null ? new FigureAim(arm, isShield) : null;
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
        heading -= aside;
        if (!m_IsShield && m_Arm.Parent is { } body)
            Turn(body, GetBeside(heading), (LEAN - THROW * kick) * m_Share);
        float height = m_IsShield ? SHIELD_HEIGHT : m_Gun != null ? GUN_HEIGHT : 0;
        m_Arm.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -height * m_Share) * m_Arm.LocalRotation;
        if (m_IsShield)
            Turn(m_Arm, Vector3.UnitY, -SHIELD_ASIDE * m_Share);
        if (m_Gun != null)
            Point(m_Gun, heading, kick);
    }

    private void Point(Transform gun, float heading, float kick)
    {
        float share = m_Share * (1 - kick * KICK);
        Vector3 barrel = gun.Forward, beside = GetBeside(heading);
        float left = Math.Clamp(MathF.IEEERemainder(heading - MathF.Atan2(barrel.X, barrel.Z), MathF.Tau), -ASIDE, ASIDE) * share;
        float down = Math.Clamp(MathF.Asin(Math.Clamp(barrel.Y, -1, 1)) - BARREL, -UP, UP) * share;
        Turn(m_Arm, Vector3.UnitY, left * SHOULDERS);
        Turn(gun, Vector3.UnitY, left * (1 - SHOULDERS));
        Turn(gun, beside, down);
        var ahead = new Vector3(MathF.Sin(heading), 0, MathF.Cos(heading));
        m_Arm.Position += ahead * (REACH * share);
        gun.Position += ahead * (AHEAD * share);
        gun.LocalScale *= 1 + GUN_GROWTH * m_Share;
        if (m_LeftHold == null)
            return;
        Turn(m_LeftHold, Vector3.UnitY, left * LEFT);
        Turn(m_LeftHold, beside, down * LEFT_DOWN);
    }

    /// <summary>Returns the axis around which things turn down that point there.</summary>
    private static Vector3 GetBeside(float heading) => new(MathF.Cos(heading), 0, -MathF.Sin(heading));

    private static void Turn(Transform joint, Vector3 axis, float angle) =>
        joint.Rotation = Quaternion.CreateFromAxisAngle(axis, angle) * joint.Rotation;
}
