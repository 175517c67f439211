namespace Ironvale.Game;

/// <summary>A ballistic shell: launched upward at its speed, pulled down by gravity and steered towards its aim point.</summary>
public sealed class AOEGravityProjectile : AOEArcingProjectile
{
    /// <summary>Makes up for the distance lost while the flat speed ramps up.</summary>
    private const float RAMP_COMPENSATION = 1.25f;

    public float m_Gravity = 10;

    private float m_Down;
    private float m_Up;
    private float m_XZ;
    private float m_Timer;
    private float m_TimeToTarget = 1;

    protected override void OnLaunch()
    {
        base.OnLaunch();
        m_TimeToTarget = 2 * m_Speed / m_Gravity;
        m_XZ = Util.DistanceXZ(Transform.Position, GetTargetPosition()) * RAMP_COMPENSATION / m_TimeToTarget;
        m_Up = m_Speed;
    }

    protected override void OnUpdate()
    {
        Vector3 direction = GetTargetPosition() - Transform.Position;
        if (Util.NormalizeXZ(ref direction) < m_XZ * Time.Step || HasLanded())
        {
            Hit();
            return;
        }

        m_Down += m_Gravity * Time.Step;
        m_Timer += Time.Step;
        Move(Vector3.UnitY * (m_Up - m_Down) + direction * Maths.Lerp(0, m_XZ, 2 * m_Timer / m_TimeToTarget));
    }

    /// <summary>Ends a shell that was aimed at its own position or outrun by its target.</summary>
    private bool HasLanded() => m_Down > m_Up && Transform.Position.Y < HeightManager.GetHeight(Transform.Position);
}
