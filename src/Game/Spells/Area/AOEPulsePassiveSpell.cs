/*
 * Pushes a passive, and damage if there is any, onto the units found in an area at each pulse.
 * OnInit builds the clock, OnBegin restarts it and shows the effect, and OnUpdate runs as many
 * pulses as the clock reports due until IsSpellDone sees it finished. Tuning has to come before
 * OnInit, because the clock is given duration and interval only there. Several Tune methods set
 * the same field, so the last call counts.
 */
namespace Ironvale.Game;

/// <summary>Keeps pushing a passive onto the units in an area, and may damage them too.</summary>
public sealed class AOEPulsePassiveSpell : BaseSpell, ISpellTargeting
{
    /// <summary>
    /// Buff selects the own team, Debuff the enemies that are valid targets, and any other type
    /// enemies without that test.
    /// </summary>
    public PassiveType m_Type;
    public float m_Radius = 10;
    public float m_Duration = 10;

    /// <summary>Seconds between two pulses.</summary>
    public float m_BoundsTestEvery = 1;

    /// <summary>Over the whole duration.</summary>
    public float m_TotalDamage;
    public Template? m_FXPrefab;
    public Template? m_FXOnHitPrefab;
    public TunablePassiveReference m_Passive2 = new();

    private PulseClock m_Clock = null!;
    private FXInstance? m_FXObj;

    /// <summary>
    /// An instant spell returns 0, so BeginSpell adds no circle for it.
    /// </summary>
    protected override float LastingRadius => m_Clock.IsInstant ? 0 : m_Radius;

    public void TuneDoTAtkDmg(float damage) => m_TotalDamage = damage;

    public void TuneAreaAtkDmg(float damage) => m_TotalDamage = damage;

    public void TuneDoTAtkRadius(float radius) => m_Radius = radius;

    public void TuneAreaAtkRadius(float radius) => m_Radius = radius;

    public void TuneRageRadiusMeters(float radius) => m_Radius = radius;

    public void TuneSmokeRadiusMeters(float radius) => m_Radius = radius;

    /// <summary>Despite its name, this column is a duration.</summary>
    public void TuneDebuffRadiusMeters(float seconds) => m_Duration = seconds;

    public void TuneAtkDuration(float seconds) => m_Duration = seconds;

    public void TuneRageDurationSec(float seconds) => m_Duration = seconds;

    public void TuneSmokeDurationSec(float seconds) => m_Duration = seconds;

    public void TuneDebuffDurationSec(float seconds) => m_Duration = seconds;

    public override Vector2 GetExtents() => new(m_Radius);

    public List<Unit> GetTargets(Vector3 position) => QueryArea(position, m_Radius, m_Type).Query();

    /// <summary>It can be placed ahead of those who will walk into it.</summary>
    public override bool IsWastedAt(Vector3 position) => false;

    public override float GetRemainingShare() => m_Clock.RemainingShare;

    protected override bool IsSpellDone() => m_Clock.IsDone;

    protected override void OnInit()
    {
        m_Passive2.Instantiate(GetTunableHandle());
        m_Clock = new PulseClock(m_Duration, m_BoundsTestEvery);
    }

    protected override bool OnBegin()
    {
        // The effect of an instant spell runs out by its own lifetime; a lasting one is kept for
        // OnEnd to stop.
        m_FXObj = ShowAtCast(m_FXPrefab, autoLifetime: m_Clock.IsInstant);
        m_Clock.Restart();
        return true;
    }

    protected override void OnUpdate()
    {
        // Several pulses due in one frame all run, each with a new query, so a unit that dies in
        // one can drop out of the next.
        for (int due = m_Clock.Advance(); due > 0; due--)
            Pulse();
    }

    protected override void OnEnd()
    {
        if (!m_Clock.IsInstant)
            m_FXObj?.Stop(kill: m_FXObj.GetTransform().Get<Animator>() != null);
    }

    private void Pulse()
    {
        // The copy is needed because a query's result is valid only until the next query, and a
        // hit may run one.
        foreach (Unit unit in GetTargets(Transform.Position).ToArray())
        {
            unit.PushPassive(m_Passive2.Instance);
            // The total is split over pulses, not units: 100 over 10 pulses is 10 per pulse for
            // each unit, and one that stays for 4 takes 40.
            if (m_TotalDamage > Util.EPSILON)
                ApplyHit(null, unit, new AttackInfo(m_TotalDamage / m_Clock.Pulses));
            ShowOn(unit, m_FXOnHitPrefab);
        }
    }
}
