/*
 * Fires one projectile per cast from a corner drawn in OnInit, which must therefore run before the
 * first cast. FindTarget picks the target at the cast and is also handed to the projectile as its
 * source of a next target.
 */
namespace Ironvale.Game;

/// <summary>One projectile at the enemy nearest to the cast point, always from the same corner of the screen.</summary>
public sealed class SnipeSpell : SkyShotSpell
{
    public TunablePassiveReference m_OnHitPassive2 = new();

    private int m_Index;

    public override List<Unit> GetTargets(Vector3 position) => FindNearestEnemy(position);

    protected override void OnInit()
    {
        m_Index = Rng.Shared.Int(0, CORNERS);
        m_OnHitPassive2.Instantiate(GetTunableHandle());
    }

    protected override bool OnBegin()
    {
        if (FindTarget() is not { } target)
            return false;

        (Vector3 position, Quaternion rotation) = GetSpawnPose(m_Index);
        AttackInfo attack = CreateAttack(t_AreaAtkDmg) with { onHitPassive2 = m_OnHitPassive2.Instance };
        Projectile.SpawnUnitTarget(m_ProjectilePrefab, position, rotation, null, target, attack, null)?.SetNextTarget(FindTarget);
        return true;
    }

    /// <summary>
    /// Matches a list of exactly one unit; an empty list gives null, and OnBegin then refuses the
    /// cast.
    /// </summary>
    private Unit? FindTarget() => GetTargets(Transform.Position) is [var target] ? target : null;
}
