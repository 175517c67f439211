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

    public void TuneAreaAtkDmg(float damage) => m_TotalDamage = damage;

    public override List<Unit> GetTargets(Vector3 position) => FindNearestEnemy(position);

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        Unit target = Targets[0];
        string[] names = animationFinished || m_VehicleAttackLocators.Length == 0 ? m_AttackLocators : m_VehicleAttackLocators;
        foreach (string name in names.Take(m_AttackLocators.Length))
        {
            Transform locator = Util.FindInTransformChildren(Leader!.Transform, name) ?? Transform;
            Projectile.Spawn(m_ProjectilePrefab, locator, Leader, target, new AttackInfo(0))?.SetOnHit(() => OnHit(target));
        }
    }

    private void OnHit(Unit target)
    {
        if (!target.Exists() || !BraskUtil.IsValidTarget(target))
            return;

        Hit hit = ApplyHit(Leader, target, new AttackInfo(m_TotalDamage / m_AttackLocators.Length));
        if (hit.deathBlow && IsLeaderAlive && target is BuildingUnit && !BraskUtil.IsWall(target))
            ResetCooldown();
    }
}
