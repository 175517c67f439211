namespace Ironvale.Game;

/// <summary>A mortar's curve: it rises near the start and drops steeply onto the target.</summary>
public sealed class UpAndDownArc(Vector3 start, Vector3 target, float height) : IProjectileArc
{
    private readonly Vector3 m_InitalPoint = start;
    private readonly float m_Height = height;
    private readonly float m_Length = 2 * height + Util.DistanceXZ(start, target);

    public float GetLength() => m_Length;

    public Vector3 CalculateCurvePos(float delta, Vector3 targetPos)
    {
        Vector3 rise = Vector3.UnitY * m_Height;
        return Maths.Lerp(Maths.Lerp(m_InitalPoint, m_InitalPoint + rise, delta), Maths.Lerp(targetPos + rise, targetPos, delta), delta);
    }
}
