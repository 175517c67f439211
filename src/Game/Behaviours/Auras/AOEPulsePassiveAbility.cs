namespace Ironvale.Game;

/// <summary>Pulses once, when it begins.</summary>
public class AOEPulsePassiveAbility : BasePulsePassive
{
    /// <summary>The timer is not started, so with a duration the passive ends at its first update.</summary>
    protected override void OnBegin()
    {
        if (t_EffectRange <= 0)
            return;

        m_Position = m_Unit.GetRootPosition();
        Pulse(AreaOf(t_EffectRange).Query(m_Buff).Query());
    }
}
