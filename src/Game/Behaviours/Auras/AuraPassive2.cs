/*
 * Queries the circle around the owner at a steady period and pushes one passive onto each unit
 * found. Nothing is taken back from units that leave: a timed passive simply runs out once the
 * pushes stop. OnInitialize matches that passive's duration to the period, OnBegin sets the timers
 * and the ring, and OnUpdate pulses until IsPassiveDone.
 */
namespace Ironvale.Game;

/// <summary>Keeps pushing a passive onto the units around its owner, who lose it shortly after they leave.</summary>
public class AuraPassive2 : Passive2
{
    public float t_AuraRange = 5;

    /// <summary>Seconds; 0 or less is endless.</summary>
    public float t_AuraDuration = -1;

    public TunablePassiveReference m_AuraPassive = new();

    private readonly List<Unit> m_Targets = [];
    [Authored] private float m_PulsePeriod = 0.25f;

    /// <summary>Reaches the own team, the owner included, instead of the enemy's.</summary>
    [Authored] private bool m_Buff = true;
    [Authored] private bool m_FixedPosition;
    [Authored] private bool m_DisallowOnEnd;
    [Authored] private Template? m_FXPrefab;
    private FXInstance? m_FXObj;
    private Vector3 m_Position;
    private float m_Timer = -1;
    private float m_PulseTimer;

    private bool IsEndless => t_AuraDuration <= Util.EPSILON;

    private AuraArea Area => new(m_Unit, t_AuraRange, m_FixedPosition ? m_Position : null);

    public override bool IsPassiveDone() => !IsEndless && m_Timer < 0;

    protected override void OnInitialize()
    {
        m_AuraPassive.Instantiate(GetTunableHandle());
        if (IsEndless)
            return;

        // Fits whole periods into the duration: 1 second at 0.3 rounds to 3, so the period becomes
        // 0.333 and a timed passive lasts 0.667, enough to bridge the gap to the next pulse. An
        // endless aura keeps both authored values.
        m_PulsePeriod = t_AuraDuration / Math.Max(Maths.Round(t_AuraDuration / m_PulsePeriod), 1);
        (m_AuraPassive.Instance as TimedPassive2)?.m_Duration = 2 * m_PulsePeriod;
    }

    protected override void OnBegin()
    {
        m_Timer = t_AuraDuration;
        // At 0, the first update already pulses.
        m_PulseTimer = 0;
        m_Position = m_Unit.GetRootPosition();
        m_FXObj = Area.ShowRing(m_FXPrefab);
    }

    protected override void OnUpdate()
    {
        m_Timer -= Time.Step;
        m_PulseTimer -= Time.Step;
        if (m_PulseTimer >= 0)
            return;

        // Adding the period instead of resetting the timer carries the overshoot over, so pulses
        // don't drift.
        m_PulseTimer += m_PulsePeriod;
        m_Targets.Clear();
        Area.Query(m_Buff).Query(m_Targets);
        foreach (Unit unit in m_Targets)
            unit.PushPassive(m_AuraPassive.Instance);
    }

    protected override void OnEnd()
    {
        m_FXObj?.Stop(kill: false);
        m_FXObj = null;
        if (m_DisallowOnEnd)
            SetAllowed(false);
    }
}
