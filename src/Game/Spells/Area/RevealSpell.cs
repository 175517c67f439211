/*
 * Reveals stealthed units of other teams near the cast point, in short overlapping pulses, for as
 * long as TimedSpell keeps the spell active.
 */
namespace Ironvale.Game;

/// <summary>Keeps hidden enemies visible in an area.</summary>
public sealed class RevealSpell : TimedSpell
{
    private const float PULSE_DURATION = 0.5f;

    /// <summary>Reveals overlap, so that units do not flicker.</summary>
    private const float PULSE_INTERVAL = PULSE_DURATION - 0.1f;

    public float t_RevealRadiusMeters = 7;
    public float t_RevealDurationSec = 10;

    private float m_PulseTimer;

    protected override float Duration => t_RevealDurationSec;

    public override Vector2 GetExtents() => new(t_RevealRadiusMeters);

    protected override bool OnBegin()
    {
        // From zero the first step already turns the timer negative, so the first pulse does not
        // wait an interval.
        m_PulseTimer = 0;
        return base.OnBegin();
    }

    protected override void OnUpdate()
    {
        // Counts down the spell's duration; without it the spell would not end.
        base.OnUpdate();
        m_PulseTimer -= Time.Step;
        if (m_PulseTimer >= 0)
            return;

        // Adding keeps the overshoot: from -0.03 the next wait is 0.37 seconds, so pulses keep to
        // 0.4 on average.
        m_PulseTimer += PULSE_INTERVAL;
        foreach (StealthManager.IClient hidden in StealthManager.GetStealthed())
        {
            if (hidden.GetUnit().GetTeam() != GetTeam() && BraskUtil.UnitInRange(Transform.Position, hidden.GetUnit(), t_RevealRadiusMeters))
                hidden.Reveal(PULSE_DURATION);
        }
    }
}
