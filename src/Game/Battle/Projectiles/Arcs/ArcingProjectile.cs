namespace Ironvale.Game;

/// <summary>A shot that follows a curve, either in a planned time or at constant speed, optionally spiralling around it.</summary>
public class ArcingProjectile : Projectile
{
    private const int SEGMENTS = 20;
    private const float TANGENT_STEP = 0.01f;

    /// <summary>Degrees per second of travel.</summary>
    public float m_SpiralSpeed;

    public float m_SpiralRadius;

    /// <summary>Call <see cref="CalculateArc"/> after changing it on a flying shot.</summary>
    public float m_MaxTravelTime = 2;

    public bool m_ConstantSpeed;
    public ArcType m_ArcType;

    /// <summary>Standard arcs: 0 leaves straight at the target, 1 along the barrel.</summary>
    public float m_Arc = 1;

    public float m_MaxAngleToTarget = 60;

    /// <summary>Up-and-down arcs only.</summary>
    public float m_ArcHeight = 20;

    private IProjectileArc? m_ProjectileArc;
    private float m_Time;
    private float m_TravelTime = 1;
    private float m_InitialSpiralAngle;

    public float GetTravelTime() => m_TravelTime;

    /// <summary>Plans the flight from the current position.</summary>
    public void CalculateArc()
    {
        Vector3 start = Transform.Position, target = GetTargetPosition();
        m_ProjectileArc = m_ArcType == ArcType.UpAndDown
            ? new UpAndDownArc(start, target, m_ArcHeight)
            : new StandardArc(start, Transform.Forward, target, m_Arc, m_MaxAngleToTarget);
        if (m_Speed > 0)
            m_TravelTime = MathF.Min(m_ProjectileArc.GetLength() / m_Speed, m_MaxTravelTime);
        m_InitialSpiralAngle = Rng.Shared.Float(0, 360);
        m_Time = 0;
    }

    public Vector3 CalculateCurvePos(float delta, Vector3 targetPos) => m_ProjectileArc?.CalculateCurvePos(delta, targetPos) ?? targetPos;

    /// <summary>The curve point including the spiral, which is widest at mid-flight.</summary>
    public Vector3 CalculatePosVariable(float delta, Vector3 targetPos)
    {
        Vector3 point = CalculateCurvePos(delta, targetPos);
        if (delta <= TANGENT_STEP || m_SpiralRadius <= Util.EPSILON || m_SpiralSpeed <= Util.EPSILON)
            return point;
        Vector3 axis = point - CalculateCurvePos(delta - TANGENT_STEP, targetPos);
        Quaternion turn = Maths.AngleAxis(m_InitialSpiralAngle + m_SpiralSpeed * m_TravelTime * delta, axis);
        return point + Vector3.Transform(Vector3.UnitY, turn) * (4 * delta * (1 - delta) * m_SpiralRadius);
    }

    /// <summary>The point at a distance along the curve. A distance past the end makes the shot hit.</summary>
    public Vector3 CalculatePosFixed(float distance, Vector3 targetPos)
    {
        Vector3 previous = CalculatePosVariable(0, targetPos);
        for (int segment = 1; segment <= SEGMENTS; segment++)
        {
            Vector3 point = CalculatePosVariable((float)segment / SEGMENTS, targetPos);
            float length = MathF.Max(Vector3.Distance(previous, point), Util.EPSILON);
            distance -= length;
            if (distance <= 0)
                return CalculatePosVariable((segment + distance / length) / SEGMENTS, targetPos);
            previous = point;
        }

        Hit();
        return previous;
    }

    protected override void OnLaunch() => CalculateArc();

    protected override void OnUpdate()
    {
        Vector3 aim = GetTargetPosition();
        m_Time += Time.Step;
        if (m_ConstantSpeed)
            FlyTo(CalculatePosFixed(m_Speed * m_Time, aim));
        else if (m_Time > m_TravelTime)
            Hit();
        else
            FlyTo(CalculatePosVariable(Maths.Clamp01(m_Time / m_TravelTime), aim));
    }

    private void FlyTo(Vector3 point)
    {
        Transform.LookAt(point, Transform.Up);
        Transform.Position = point;
    }
}
