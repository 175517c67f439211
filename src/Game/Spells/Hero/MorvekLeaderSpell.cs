namespace Ironvale.Game;

/// <summary>A volley at the nearest enemy. If it brings down a building other than a wall, the spell is ready again at once.</summary>
public sealed class MorvekLeaderSpell : LeaderSpell
{
    public float m_TotalDamage = 50;
    public Template? m_ProjectilePrefab;

    /// <summary>Joints of the hero's model, one for each projectile.</summary>
    public string[] m_AttackLocators = [];

    /// <summary>Used instead when there is no cast animation, as in a vehicle.</summary>
    public string[] m_VehicleAttackLocators = [];

    private bool m_HasStruck;

    public void TuneAreaAtkDmg(float damage) => m_TotalDamage = damage;

    public override List<Unit> GetTargets(Vector3 position) => FindNearestEnemy(position);

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        m_HasStruck = false;
        string[] names = animationFinished || m_VehicleAttackLocators.Length == 0 ? m_AttackLocators : m_VehicleAttackLocators;
        foreach (string name in names.Take(m_AttackLocators.Length))
        {
            Transform locator = Leader!.FindJoint(name) ?? Transform;
            Projectile? shot = Projectile.Spawn(m_ProjectilePrefab, locator, Leader, Targets[0], new AttackInfo(0));
            shot?.SetOnHit(() => OnHit(shot.GetTarget()));

            // The rest of a volley that has felled its target is spent.
            shot?.SetNextTarget(() => m_HasStruck ? null : TakeNextTarget());
        }
    }

    private void OnHit(Unit? target)
    {
        m_HasStruck = true;
        if (!target.Exists() || !BraskUtil.IsValidTarget(target))
            return;

        Hit hit = ApplyHit(Leader, target, new AttackInfo(m_TotalDamage / m_AttackLocators.Length));
        if (hit.deathBlow && IsLeaderAlive && target is BuildingUnit && !BraskUtil.IsWall(target))
            ResetCooldown();
    }
}
