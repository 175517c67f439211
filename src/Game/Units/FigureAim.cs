namespace Ironvale.Game;

/// <summary>
/// Raises what people fire with both hands. Seen from above, a level gun lies over their legs, and its end looks like a lifted foot. Shots start
/// where <see cref="WeaponRig"/> says, which doesn't depend on it.
/// </summary>
internal sealed class FigureAim(Transform arms)
{
    private const string ARMS = "bn_arms01";

    /// <summary>Radians.</summary>
    private const float RAISED = .42f;

    /// <summary>Part of the way up or down in a second.</summary>
    private const float SPEED = 6;

    private float m_Share;

    /// <returns>Null if the figure needs no two hands for its weapon.</returns>
    public static FigureAim? Find(Unit unit) => unit.Transform.FindDeep(ARMS) is { } arms ? new FigureAim(arms) : null;

    public void Update(bool isWanted)
    {
        float step = SPEED * Time.Step;
        m_Share += Math.Clamp((isWanted ? 1 : 0) - m_Share, -step, step);
        if (m_Share > 0)
            arms.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -RAISED * m_Share) * arms.LocalRotation;
    }
}
