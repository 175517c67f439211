namespace Ironvale.Game;

/// <summary>A mine: when an enemy comes close it damages all enemy soldiers around it and leaves the battle without dying.</summary>
public sealed class SelfDestructAction2 : AnimatorAction2
{
    public float t_MineBlastRadius = 5;
    public float t_MineTriggerRadius = 3;

    [Authored] private AttackInfo m_AttackInfo = new(10);
    [Authored] private AttackProperties m_AttackProperties;

    public override Priority ActionPriority => Priority.Skill;

    public void TuneMineAreaDMG(float damage) => m_AttackInfo.deltaHP = -damage;

    public override Vector3 GetExtents() => new(t_MineBlastRadius);

    /// <summary>Whoever treads on it sets it off, even if it has its eye on somebody else nearby.</summary>
    public override bool CanDoAction(Unit? target) => target.Exists() && QueryVictims(t_MineTriggerRadius).Exists() != null;

    protected override void OnBegin()
    {
        // Before the base, which explodes at once when there is no animation.
        m_AttackInfo.AddAttackProperty(m_AttackProperties);
        m_Unit.GetTargetable().SetTargetable(false);
        m_Unit.GetUI()?.SetVisible(false);
        base.OnBegin();
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount > 0)
            return;

        // A copy, because a hit may run the shared query again.
        foreach (Unit victim in QueryVictims(t_MineBlastRadius).Query().ToArray())
            HitManager.ApplyHit(new Hit(m_Unit, victim, m_AttackInfo));
        (m_Unit as BuildingUnitBattle)?.ScarGround();
        World.Destroy(GetObject());
    }

    private UnitQuery QueryVictims(float radius)
    {
        UnitQuery query = QueryEnemies();
        query.SetRange(radius, m_Unit);
        query.SetTargetType(TargetType.Surface);

        // The turret beside it becomes an enemy while it is taken over.
        query.SetSoldiers();
        return query;
    }
}
