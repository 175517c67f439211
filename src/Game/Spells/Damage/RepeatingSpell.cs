namespace Ironvale.Game;

/// <summary>Hits the units of an area a number of times, the first time one interval after the cast.</summary>
public abstract class RepeatingSpell : BaseSpell, ISpellTargeting
{
    /// <summary>Seconds between two marks at the feet of those whom the next pulse will reach.</summary>
    private const float MARK_SECONDS = .5f;

    /// <summary>Shown on them until then; lasts a little longer than from one mark to the next.</summary>
    public Template? m_WaitingPrefab;

    private FXInstance? m_FXObj;
    private int m_PulseCount;
    private float m_Timer;
    private float m_MarkTimer;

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
        m_Timer = m_MarkTimer = 0;
        m_FXObj = ShowAtCast(AreaEffect, autoLifetime: false);
        return true;
    }

    protected override void OnUpdate()
    {
        m_Timer += Time.Step;
        if (m_Timer <= Interval)
        {
            MarkWaiting();
            return;
        }

        m_PulseCount += 1;
        m_Timer -= Interval;
        foreach (Unit unit in GetTargets(Transform.Position).ToArray().Where(unit => DeltaHP < 0 || BraskUtil.CanHeal(unit)))
        {
            ApplyHit(null, unit, new AttackInfo(DeltaHP, heal: true));
            ShowOn(unit, HitEffect);
        }
    }

    protected override void OnEnd() => m_FXObj?.Stop(kill: false);

    private void MarkWaiting()
    {
        m_MarkTimer -= Time.Step;
        if (m_MarkTimer > 0 || !m_WaitingPrefab.Exists())
            return;
        m_MarkTimer += MARK_SECONDS;
        foreach (Unit unit in GetTargets(Transform.Position))
            ShowOn(unit, m_WaitingPrefab);
    }
}
