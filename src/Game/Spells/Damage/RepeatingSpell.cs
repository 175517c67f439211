namespace Ironvale.Game;

/// <summary>Hits the units of an area a number of times, the first time one interval after the cast.</summary>
public abstract class RepeatingSpell : BaseSpell, ISpellTargeting
{
    private FXInstance? m_FXObj;
    private int m_PulseCount;
    private float m_Timer;

    protected abstract int Pulses { get; }

    protected abstract float Interval { get; }

    /// <summary>Of each pulse; negative is damage.</summary>
    protected abstract float DeltaHP { get; }

    protected abstract Template? AreaEffect { get; }

    protected abstract Template? HitEffect { get; }

    public abstract List<Unit> GetTargets(Vector3 position);

    /// <summary>It can be placed ahead of those who will walk into it.</summary>
    public override bool IsWastedAt(Vector3 position) => false;

    protected override bool IsSpellDone() => m_PulseCount >= Pulses;

    protected override bool OnBegin()
    {
        m_PulseCount = 0;
        m_Timer = 0;
        m_FXObj = ShowAtCast(AreaEffect, autoLifetime: false);
        return true;
    }

    protected override void OnUpdate()
    {
        m_Timer += Time.Step;
        if (m_Timer <= Interval)
            return;

        m_PulseCount += 1;
        m_Timer -= Interval;
        foreach (Unit unit in GetTargets(Transform.Position).ToArray().Where(unit => DeltaHP < 0 || BraskUtil.CanHeal(unit)))
        {
            ApplyHit(null, unit, new AttackInfo(DeltaHP, heal: true));
            ShowOn(unit, HitEffect);
        }
    }

    protected override void OnEnd() => m_FXObj?.Stop(kill: false);
}
