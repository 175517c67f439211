/*
 * Fires at most one projectile per update until the count is reached; m_Index is both the number
 * fired so far and the choice of the next one's spawn pose and landing offset. Each shell flies to
 * its own point, but its hit is moved back to the cast point, so that only the visible impacts are
 * spread out.
 */
namespace Ironvale.Game;

/// <summary>A salvo that lands around the cast point. Each projectile hits the whole circle with its share of the damage.</summary>
public sealed class BarrageSpell : SkyShotSpell
{
    private const float DIAGONAL = 0.707f;

    /// <summary>At most one for each corner of the screen.</summary>
    public int m_ProjectileCount = CORNERS;
    public float m_SpawnIntervals = 0.25f;

    /// <summary>
    /// Directions of length 1, one for each projectile, so their number limits m_ProjectileCount.
    /// </summary>
    private static readonly Vector3[] s_GroundOffsets =
        [new(DIAGONAL, 0, DIAGONAL), new(DIAGONAL, 0, -DIAGONAL), new(-DIAGONAL, 0, DIAGONAL), new(-DIAGONAL, 0, -DIAGONAL)];

    private int m_Index;
    private float m_Timer;

    public override List<Unit> GetTargets(Vector3 position) => FindBelowShots(position, t_AreaAtkRadius);

    public override bool IsWastedAt(Vector3 position) => IsWastedShot(position, t_AreaAtkRadius);

    protected override bool IsSpellDone() => m_Index >= m_ProjectileCount;

    protected override bool OnBegin()
    {
        m_Index = 0;
        m_Timer = 0;
        return !IsWasted();
    }

    protected override void OnUpdate()
    {
        m_Timer += Time.Step;
        // With an interval of 0.25 the shots fall due just after 0, 0.25, 0.5 and 0.75 seconds.
        if (m_Timer > m_SpawnIntervals * m_Index)
            Shoot(m_Index++);
    }

    private void Shoot(int index)
    {
        (Vector3 position, Quaternion rotation) = GetSpawnPose(index);
        // For a radius of 6 the shell lands 3 from the cast point, and its effect of radius 3 just
        // reaches the edge.
        Vector3 landing = Transform.Position + s_GroundOffsets[index] * (t_AreaAtkRadius / 2);
        AttackInfo attack = CreateAttack(t_AreaAtkDmg / m_ProjectileCount);
        Team enemy = BraskUtil.GetEnemyTeam(GetTeam());
        if (Projectile.SpawnGroundTarget(m_ProjectilePrefab, null, enemy, attack, null, position, rotation, landing) is not IAOEProjectile shell)
            return;

        shell.HitBox.OverrideHitPosition(Transform.Position);
        shell.HitBox.SetRadius(t_AreaAtkRadius);
        shell.HitBox.OverrideFXRadius(t_AreaAtkRadius / 2);
    }
}
