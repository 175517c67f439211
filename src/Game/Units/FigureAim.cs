namespace Ironvale.Game;

/// <summary>
/// Raises what people fire with both hands, and the shield of those who strike. Seen from above, it would lie over their legs and look like a lifted
/// foot. Shots start where <see cref="WeaponRig"/> says, which doesn't depend on it.
/// </summary>
internal sealed class FigureAim
{
    private const string BOTH_ARMS = "bn_arms01", LEFT_ARM = "bn_armL01";

    /// <summary>Radians.</summary>
    private const float GUN = .22f, SHIELD = .6f;

    /// <summary>Part of the way up or down in a second.</summary>
    private const float SPEED = 6;

    private readonly Transform m_Arm;
    private readonly float m_Height;
    private float m_Share;

    private FigureAim(Transform arm, float height) => (m_Arm, m_Height) = (arm, height);

    /// <returns>Null if the figure holds nothing of that kind.</returns>
    public static FigureAim? Find(Unit unit)
    {
        bool isShield = FigureStance.IsHandToHand(unit);
        return unit.Transform.FindDeep(isShield ? LEFT_ARM : BOTH_ARMS) is { } arm ? new FigureAim(arm, isShield ? SHIELD : GUN) : null;
    }

    public void Update(bool isWanted)
    {
        float step = SPEED * Time.Step;
        m_Share += Math.Clamp((isWanted ? 1 : 0) - m_Share, -step, step);
        if (m_Share > 0)
            m_Arm.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -m_Height * m_Share) * m_Arm.LocalRotation;
    }
}
