namespace Ironvale.Game;

/// <summary>
/// Turns the chest of people further to the viewer than their hips, so that their neck needn't do it all, and the arms of those who strike back to
/// their target.
/// </summary>
internal sealed class FigureChest
{
    private const string BODY = "bn_body01";

    /// <summary>The part of the way back to the target that the arms cover. The rest would push a weapon through the chest.</summary>
    private const float ARMS_SHARE = .8f;

    /// <summary>Fraction of the remaining turn of the arms that is covered in 1/30 s.</summary>
    private const float SPEED = .25f;

    private static readonly string[] s_Arms = ["bn_arms01", "bn_armL01", "bn_armR01"];

    private readonly Transform m_Body;
    private readonly Transform[] m_Arms;
    private float m_Back;

    private FigureChest(Transform body, Transform[] arms) => (m_Body, m_Arms) = (body, arms);

    /// <param name="shoots">Whether something else points the weapon to the target.</param>
    /// <returns>Null if the figure has no chest.</returns>
    public static FigureChest? Find(Unit unit, bool shoots) => unit.Transform.FindDeep(BODY) is { } body
        ? new FigureChest(body, shoots ? [] : [.. s_Arms.Select(body.FindDeep).OfType<Transform>()])
        : null;

    /// <param name="twist">By how many radians the chest turns further to the right than the hips.</param>
    /// <param name="aside">By how many radians it is drawn turned to the right of the target; 0 without one.</param>
    public void Update(float twist, float aside)
    {
        m_Back += (aside * ARMS_SHARE - m_Back) * Time.Ease(SPEED);
        Turn(m_Body, twist);
        foreach (Transform arm in m_Arms)
            Turn(arm, -m_Back);
    }

    private static void Turn(Transform joint, float radians)
    {
        if (radians != 0)
            joint.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, radians) * joint.Rotation;
    }
}
