/*
 * OnInit prepares the passive and action and builds the clock that decides when pulses fall due.
 * Once the hero's cast starts the effect, each update adds to the elapsed time, shows the area
 * after m_FXDelay and, after m_StartDelay, runs the pulses that are due. Every pulse queries the
 * area afresh, so units may walk in or out between pulses, and hands each unit to Reach. The same
 * GetTargets serves the cast check in LeaderSpell, so a cast that would reach nobody is refused.
 */
namespace Ironvale.Game;

/// <summary>The hero makes an area pulse: each pulse gives the units in it behaviours, and may heal or damage them.</summary>
public class AOEPulseLeaderSpell : LeaderSpell
{
    public PassiveType m_Type;
    public TargetType m_TargetType = TargetType.Surface;
    public float m_Radius = 10;

    /// <summary>Seconds before the first pulse; the duration follows.</summary>
    public float m_StartDelay;
    public float m_Duration = 10;

    /// <summary>Seconds between two pulses.</summary>
    public float m_BoundsTestEvery = 1;

    /// <summary>Over the whole duration, as a positive amount.</summary>
    public float m_TotalDeltaHP;
    public Template? m_FXPrefab;
    public float m_FXDelay;
    public Template? m_FXOnHitPrefab;
    public TunablePassiveReference m_Passive = new();
    public TunableActionReference m_Action = new();

    /// <summary>Reaches only units that can take the passive and the action.</summary>
    public bool m_ProcessesRestrictTargeting = true;

    /// <summary>
    /// Built in OnInit from m_Duration and m_BoundsTestEvery, so these must have their final values
    /// by then.
    /// </summary>
    private PulseClock m_Clock = null!;
    private FXInstance? m_FXObj;
    /// <summary>
    /// Counts from the start of the effect, not from the cast; both delays are measured against it.
    /// </summary>
    private float m_SecondsSinceStart;
    private bool m_FXSpawned;

    protected override float LastingRadius => m_Clock.IsInstant ? 0 : m_Radius;

    /// <summary>
    /// The four amount setters write the same field, as the radius setters share m_Radius and the
    /// duration setters m_Duration. If several are called, the last one wins.
    /// </summary>
    public void TuneDoTAtkDmg(float amount) => m_TotalDeltaHP = amount;

    public void TuneAreaAtkDmg(float amount) => m_TotalDeltaHP = amount;

    public void TuneStunAtkDmg(float amount) => m_TotalDeltaHP = amount;

    public void TuneHealAmt(float amount) => m_TotalDeltaHP = amount;

    public void TuneDoTAtkRadius(float metres) => m_Radius = metres;

    public void TuneAreaAtkRadius(float metres) => m_Radius = metres;

    public void TuneRageRadiusMeters(float metres) => m_Radius = metres;

    public void TuneSmokeRadiusMeters(float metres) => m_Radius = metres;

    public void TuneStunAtkRadius(float metres) => m_Radius = metres;

    public void TuneHealRadius(float metres) => m_Radius = metres;

    public void TuneMindControlRadius(float metres) => m_Radius = metres;

    public void TuneSleepRadius(float metres) => m_Radius = metres;

    /// <summary>Despite its name, this column is a duration.</summary>
    public void TuneDebuffRadiusMeters(float duration) => m_Duration = duration;

    public void TuneDebuffDurationSec(float duration) => m_Duration = duration;

    public void TuneAtkDuration(float duration) => m_Duration = duration;

    public void TuneRageDurationSec(float duration) => m_Duration = duration;

    public void TuneSmokeDurationSec(float duration) => m_Duration = duration;

    public void TuneHealDurationSec(float duration) => m_Duration = duration;

    public override Vector2 GetExtents() => new(m_Radius);

    public override List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, m_Radius, m_Type);
        query.SetTargetType(m_TargetType);
        // Read from the instance that OnInit creates; without one the query is not narrowed.
        if (m_ProcessesRestrictTargeting && m_Passive.Instance is { } passive)
            query.AddProcess(passive);
        if (m_ProcessesRestrictTargeting && m_Action.Instance is { } action)
            query.AddProcess(action);
        return query.Query();
    }

    public override float GetRemainingShare() => m_Clock.RemainingShare;

    /// <summary>
    /// The clock counts only after the effect has started, since before that it may still show the
    /// end of the previous cast. The hero's death ends the spell at once.
    /// </summary>
    protected override bool IsSpellDone() => !IsLeaderAlive || (SpellStarted && m_Clock.IsDone);

    protected override void OnInit()
    {
        m_Action.Instantiate(GetTunableHandle());
        m_Clock = new PulseClock(m_Duration, m_BoundsTestEvery);
        // Two periods let the passive outlast the gap to the next pulse: a period of 1 gives 2
        // seconds, so a unit that leaves keeps it for a short while. This needs the clock, which
        // is why the clock is made first.
        if (m_Passive.Instantiate(GetTunableHandle()) is TimedPassive2 passive && !m_Clock.IsInstant)
            passive.m_Duration = 2 * m_Clock.Period;
    }

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        // Reset before the check below, so that an m_FXDelay of 0 shows the area at once.
        m_SecondsSinceStart = 0;
        m_Clock.Restart();
        ShowAreaWhenDue();
    }

    protected override void OnLeaderSpellUpdate()
    {
        m_SecondsSinceStart += Time.Step;
        // Comes before the return for m_StartDelay, so the area can be visible ahead of the first
        // pulse.
        ShowAreaWhenDue();
        if (m_SecondsSinceStart < m_StartDelay)
            return;

        // A long step can make more than one pulse due. Each gets its own query, and the targets
        // are copied first so that hits cannot change the list while it is being walked.
        for (int due = m_Clock.Advance(); due > 0; due--)
            Array.ForEach([.. GetTargets(Transform.Position)], Reach);
    }

    protected override void OnEnd()
    {
        // An instant effect was spawned with its own lifetime and runs out by itself.
        if (!m_Clock.IsInstant)
            m_FXObj?.Stop(kill: false);
        m_FXObj = null;
        // Lets the next cast show its area again.
        m_FXSpawned = false;
    }

    private void ShowAreaWhenDue()
    {
        // Checks the flag and not m_FXObj, which can be null even after the spawn.
        if (m_FXSpawned || m_SecondsSinceStart < m_FXDelay)
            return;

        m_FXSpawned = true;
        m_FXObj = ShowFacingAway(m_FXPrefab, autoLifetime: m_Clock.IsInstant);
    }

    private void Reach(Unit unit)
    {
        // With an amount, the passive and action travel with the hit; with zero or less they are
        // pushed directly and no hit is made.
        if (m_TotalDeltaHP > Util.EPSILON)
        {
            // The total is shared out over the pulses: 50 over 10 pulses is 5 each. A Buff heals
            // and other types do damage.
            var attack = new AttackInfo(m_TotalDeltaHP / m_Clock.Pulses, heal: m_Type == PassiveType.Buff);
            ApplyHit(Leader, unit, attack with { onHitAction2 = m_Action.Instance, onHitPassive2 = m_Passive.Instance });
        }
        else
        {
            unit.PushPassive(m_Passive.Instance);
            unit.PushAction(m_Action.Instance);
        }

        ShowOn(unit, m_FXOnHitPrefab);
    }
}
