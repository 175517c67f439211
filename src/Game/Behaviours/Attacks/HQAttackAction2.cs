namespace Ironvale.Game;

/// <summary>The weapon of a gun mounted on the headquarters; it covers a square around the building.</summary>
public sealed class HQAttackAction2 : BaseAttackAction2
{
    /// <summary>So large that only the square limits the attack.</summary>
    private const float UNLIMITED_RANGE = 1000;

    /// <summary>The slack that every range test allows.</summary>
    private const float TOLERANCE = 0.21f;

    private Vector3 m_HQPosition;
    private float m_HQRange = 10;
    private bool m_Right;

    public override float EngageDistance => m_Range;

    public void TuneAtkType(AttackProperties properties) => m_AttackProperties |= properties;

    /// <summary>Ties the gun to its headquarters, whose damage the two guns share.</summary>
    public void SetUp(Unit headquarters)
    {
        Transform mount = headquarters.GetTransform();
        m_Range = UNLIMITED_RANGE;
        m_HQRange = headquarters.GetData().m_GridRadius + headquarters.GetTunableHandle().AtkRng;
        m_HQPosition = headquarters.GetPosition();
        m_DPS = headquarters.GetData().m_DPS / 2;

        Vector3 position = m_Unit.GetPosition();
        m_Right = Vector3.Dot(position - m_HQPosition, mount.Right) > 0;
        Vector3 front = m_HQPosition + m_HQRange * mount.Forward;
        Vector3 side = m_HQRange * mount.Right;
        float farthestCorner = Math.Max(Util.DistanceXZ(front + side, position), Util.DistanceXZ(front - side, position));
        m_Unit.GetTargeting()?.m_PerceptionRadius = farthestCorner - m_Unit.GetData().m_GridRadius;
    }

    public override bool CanDoAction(Unit? target) => base.CanDoAction(target) && Covers(target!);

    /// <summary>The targeting sees a circle, so the enemy it prefers may be out of reach while another one is not.</summary>
    public override void Update()
    {
        base.Update();
        if (m_Unit.GetTargeting() is not { } targeting || targeting.GetTarget() is not { } target || Covers(target))
            return;
        UnitQuery query = QueryEnemies();
        query.SetRange(targeting.m_PerceptionRadius, m_Unit);
        foreach (Unit enemy in query.SortedQuery(m_Unit.GetPosition()))
        {
            if (!Covers(enemy) || !targeting.CanTarget(enemy))
                continue;
            targeting.SetTarget(enemy);
            return;
        }
    }

    public bool Covers(Unit target)
    {
        float halfWidth = m_HQRange + target.GetData().m_GridRadius + TOLERANCE;
        Vector3 offset = Vector3.Abs(target.GetPosition() - m_HQPosition);
        return offset.X < halfWidth && offset.Z < halfWidth && !(m_Right && target.GetCurrentElement() == MovementElement.Sea);
    }
}
