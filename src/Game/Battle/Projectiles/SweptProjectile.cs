namespace Ironvale.Game;

/// <summary>A homing shot that also hits, once each, every unit it passes on the way.</summary>
public sealed class SweptProjectile : Projectile
{
    public float m_SweptCollisionRadius = 2;

    /// <summary>The sweep ignores heights, so a shot at a flyer would otherwise hit everything below its path.</summary>
    public TargetType m_TargetType = TargetType.All;

    private readonly HashSet<int> m_HitUnits = [];
    private readonly List<Unit> m_Swept = [];

    protected override void OnUpdate()
    {
        Vector3 from = Transform.Position;
        base.OnUpdate();
        if (!Util.VectorEqualsXZ(from, Transform.Position))
            Sweep(from, Transform.Position);
    }

    protected override void OnHit()
    {
        // Noting the target keeps the sweep of this last frame from hitting it a second time.
        if (GetTarget() is { } target && !m_HitUnits.Add(target.GetID()))
            Remove();
        else
            base.OnHit();
    }

    private void Sweep(Vector3 from, Vector3 to)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(GetTeam());
        query.SetCapsule(from, to, m_SweptCollisionRadius);
        query.SetTargetType(m_TargetType);
        query.ValidTarget();
        m_Swept.Clear();
        query.Query(m_Swept);
        foreach (Unit unit in m_Swept)
        {
            if (!m_HitUnits.Add(unit.GetID()))
                continue;
            Vector3 outward = from - unit.GetCenter();
            Util.Normalize(ref outward);
            SpawnHitEffects(ApplyHit(unit, GetAttack()), unit.GetCenter() + outward * unit.GetHitBoxRadius());
        }
    }
}
