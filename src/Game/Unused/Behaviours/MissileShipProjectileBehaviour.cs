namespace Ironvale.Game;

/// <summary>A missile that climbs out of view and then drops a real projectile, which does all the hitting, onto a ground position.</summary>
/// <remarks>Unused: no unit has it.</remarks>
public sealed class MissileShipProjectileBehaviour : Behaviour
{
    private const float FINAL_SCALE = 3;

    /// <summary>The share of the way that the missile would fly straight ahead if it did not bend.</summary>
    private const float LAUNCH_SHARE = 0.25f;

    public float m_Speed = 10;

    /// <summary>Degrees per second of travel.</summary>
    public float m_SpiralSpeed;
    public float m_SpiralRadius;
    public float m_MaxTravelTime = 2;
    public float m_DistanceFromCamera = 3;
    public float m_MinTargetHeight = 50;
    public float m_MaxHeight = 100;
    public Template? m_TrailPrefab;
    public Template? m_AOEIndicatorPrefab;

    /// <summary>Seconds from the end of the curve to the release.</summary>
    public float m_DelaySpawningProjectile = 2;
    public Template? m_ProjectilePrefab;

    private Projectile? m_Projectile;
    private FXInstance? m_Trail;
    private FXInstance? m_AOEIndicator;
    private Vector3 m_GroundPos;
    private AttackInfo m_Attack;
    private Team m_TargetTeam;
    private Vector3 m_ControlPoint0;
    private Vector3 m_TargetPos;
    private Vector3 m_InitalPoint;
    private float m_Time;
    private float m_TravelTime = 1;
    private float m_InitialSpiralAngle;

    /// <summary>Call once, right after placing the missile.</summary>
    /// <param name="screenPos">Where on the screen the missile heads for.</param>
    public void SetUp(Camera camera, Vector2 screenPos, Vector3 groundPos, Team targetTeam, AttackInfo attack)
    {
        m_GroundPos = groundPos;
        m_Attack = attack;
        m_TargetTeam = targetTeam;
        m_InitalPoint = Transform.Position;
        m_TargetPos = camera.ScreenRay(screenPos).At(m_DistanceFromCamera) - camera.Transform.Forward * m_DistanceFromCamera;
        m_TargetPos.Y = Math.Max(m_TargetPos.Y, m_MinTargetHeight);

        float length = Math.Max(Vector3.Distance(m_InitalPoint, m_TargetPos), Util.EPSILON);
        m_ControlPoint0 = m_InitalPoint + Transform.Forward * (length * LAUNCH_SHARE);
        m_TravelTime = Math.Min(length / m_Speed, m_MaxTravelTime);
        m_InitialSpiralAngle = Rng.Shared.Float(0, 360);
        m_Trail = FXManager.Spawn(m_TrailPrefab, Transform, child: true, autoLifetime: false);
        m_AOEIndicator = FXManager.Spawn(m_AOEIndicatorPrefab, m_GroundPos, Quaternion.Identity, null, autoLifetime: false);
    }

    /// <param name="delta">0 at the launcher, 1 at the point in the sky.</param>
    public Vector3 CalculateCurvePos(float delta) =>
        Maths.Lerp(Maths.Lerp(m_InitalPoint, m_ControlPoint0, delta), Maths.Lerp(m_InitalPoint, m_TargetPos, delta), delta);

    protected override void EachFrame()
    {
        if (m_Time <= m_TravelTime)
        {
            FollowCurve();
            return;
        }

        if (Transform.Position.Y < m_MaxHeight)
            Transform.Position += Transform.Forward * (m_Speed * Time.Step);
        if (m_DelaySpawningProjectile >= 0)
            CountDown();
        else if (!m_Projectile.Exists())
            Remove();
    }

    private void FollowCurve()
    {
        Vector3 previous = CalculateCurvePos(Maths.Clamp01(m_Time / m_TravelTime));
        m_Time += Time.Step;
        float delta = Maths.Clamp01(m_Time / m_TravelTime);
        Vector3 point = CalculateCurvePos(delta);
        if (m_SpiralRadius > Util.EPSILON && m_SpiralSpeed > Util.EPSILON)
        {
            Quaternion turn = Maths.AngleAxis(m_InitialSpiralAngle + delta * m_SpiralSpeed * m_TravelTime, point - previous);
            point += Vector3.Transform(Vector3.UnitY, turn) * (MathF.Sin(delta * MathF.PI) * m_SpiralRadius);
        }

        Transform.LookAt(point, Transform.Up);
        Transform.Position = point;
        Transform.LocalScale = new Vector3(Maths.Lerp(1, FINAL_SCALE, delta * delta));
    }

    private void CountDown()
    {
        m_DelaySpawningProjectile -= Time.Step;
        if (m_DelaySpawningProjectile >= 0)
            return;
        Quaternion backwards = Maths.Look(-Transform.Forward, Vector3.UnitY);
        m_Projectile = Projectile.SpawnGroundTarget(m_ProjectilePrefab, null, m_TargetTeam, m_Attack, null, m_TargetPos, backwards, m_GroundPos);
    }

    private void Remove()
    {
        m_Trail?.Release(0);
        m_AOEIndicator?.Stop(kill: false);
        World.Destroy(Object);
    }
}
