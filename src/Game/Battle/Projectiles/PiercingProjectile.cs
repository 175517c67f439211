/*
 * Fixes its line and its victims at launch and then works through them by the clock. OnLaunch
 * sorts the units on the line and computes when the shot reaches each, OnUpdate compares the
 * elapsed time with the next entry, and OnHit strikes that unit and moves the index on. The two
 * arrays share this index and must stay in the same order.
 */
namespace Ironvale.Game;

/// <summary>A shot along a fixed line that hits every unit on it, nearest first, each when the shot passes it.</summary>
public sealed class PiercingProjectile : Projectile
{
    /// <summary>Radius of the line.</summary>
    public float m_Width = 0.3f;

    /// <summary>Added to the shooter's attack range; without a shooter it is the whole length.</summary>
    public float m_AdditionalPierceRange;

    private Unit[] m_AttackTargets = [];
    private float[] m_TravelTimes = [];
    private int m_CurrentTargetIndex;
    private float m_Time;
    private Vector3 m_TargetDirection;

    /// <summary>
    /// Replaces the value, and has an effect only until OnLaunch has measured the line.
    /// </summary>
    public void TuneAddedPierceRange(float range) => m_AdditionalPierceRange = range;

    protected override void OnLaunch()
    {
        TunableHandle? tuning = GetGiver()?.GetTunableHandle();
        // Runs before range, width and speed are read, so that changes to them count.
        tuning?.Tune(this);
        Vector3 start = (SpawnLocator ?? Transform).Position;
        m_TargetDirection = GetTargetPosition() - start;
        Util.NormalizeXZ(ref m_TargetDirection);

        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(GetTeam());
        query.SetCapsule(start, m_TargetDirection, m_AdditionalPierceRange + (tuning?.AtkRng ?? 0), m_Width);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.ValidTarget();
        query.SetTargetType(TargetType.Surface);
        m_AttackTargets = [.. query.Query().OrderBy(unit => Vector3.Distance(unit.GetPosition(), start))];
        // A unit 12 metres away is due after 0.4 s at speed 30.
        m_TravelTimes = Array.ConvertAll(m_AttackTargets, unit => Vector3.Distance(unit.GetPosition(), start) / m_Speed);
    }

    protected override void OnUpdate()
    {
        m_Time += Time.Step;
        // The length is tested first, as an empty list has no time to read.
        if (m_AttackTargets.Length == 0 || m_Time >= m_TravelTimes[m_CurrentTargetIndex])
        {
            // Only the last unit goes through Hit, which marks the shot as done and runs the
            // callback. Of three units, the first two use OnHit directly and the shot flies on.
            if (m_CurrentTargetIndex + 1 < m_AttackTargets.Length)
                OnHit();
            else
                Hit();
        }

        Move(m_TargetDirection * m_Speed);
    }

    protected override void OnHit()
    {
        if (m_CurrentTargetIndex < m_AttackTargets.Length)
        {
            Unit unit = m_AttackTargets[m_CurrentTargetIndex++];
            SpawnHitEffects(ApplyHit(unit, GetAttack()), unit.GetPosition());
            // The warhead goes off at the unit aimed at, not at others on the line.
            if (unit == GetTarget())
                DetonateWarhead();
        }

        if (m_CurrentTargetIndex >= m_AttackTargets.Length)
            Remove();
    }
}
