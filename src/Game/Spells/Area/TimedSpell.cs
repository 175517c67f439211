namespace Ironvale.Game;

/// <summary>A spell that stays active for a fixed time and shows an effect at the cast point meanwhile.</summary>
public abstract class TimedSpell : BaseSpell
{
    public Template? m_FXPrefab;

    private FXInstance? m_FXObj;
    private float m_Timer = -1;

    protected abstract float Duration { get; }

    public override float GetRemainingShare() => Maths.Clamp01(m_Timer / Duration);

    protected override bool IsSpellDone() => m_Timer < 0;

    protected override bool OnBegin()
    {
        m_Timer = Duration;
        m_FXObj = ShowAtCast(m_FXPrefab, autoLifetime: false);
        return true;
    }

    protected override void OnUpdate() => m_Timer -= Time.Step;

    protected override void OnEnd() => m_FXObj?.Stop(kill: false);
}
