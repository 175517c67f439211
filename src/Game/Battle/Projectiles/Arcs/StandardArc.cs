namespace Ironvale.Game;

/// <summary>A quadratic Bezier curve that leaves along the barrel and bends towards the target.</summary>
public sealed class StandardArc : IProjectileArc
{
    private readonly Vector3 m_ControlPoint;
    private readonly Vector3 m_InitalPoint;
    private readonly float m_Length;

    /// <param name="lean">0 leaves straight at the target, 1 along <paramref name="facing"/>.</param>
    /// <param name="maxAngle">Degrees; a steeper start no longer lengthens the curve.</param>
    public StandardArc(Vector3 start, Vector3 facing, Vector3 target, float lean, float maxAngle)
    {
        Vector3 direction = target - start;
        float distance = Util.Normalize(ref direction);
        Vector3 tangent = Maths.Lerp(direction, facing, lean);
        float leg = distance / 2 / MathF.Max(Vector3.Dot(tangent, direction), Util.Cos(maxAngle));
        m_InitalPoint = start;
        m_ControlPoint = start + tangent * leg;
        m_Length = 2 * leg;
    }

    public float GetLength() => m_Length;

    public Vector3 CalculateCurvePos(float delta, Vector3 targetPos) =>
        Maths.Lerp(Maths.Lerp(m_InitalPoint, m_ControlPoint, delta), Maths.Lerp(m_ControlPoint, targetPos, delta), delta);
}
