namespace Ironvale.Game;

/// <summary>The value of the loading bar. One bar can span several loads, and its target never decreases.</summary>
public sealed class LoadingPercent
{
    private const float LAGGY_PERCENT = 0.1f;

    /// <summary>The share of the span's remainder by which the bar moves on each second, so that it never stands still.</summary>
    private const float CREEP = 0.06f;

    private float m_TargetPercent;
    private float m_CachedPercent;
    private float m_CurrentChunk = 1;

    /// <summary>The displayed value.</summary>
    public float Percent { get; private set; }

    /// <summary>Sets the progress of the current span; the bar jumps there unless <paramref name="laggy"/> is true.</summary>
    public void SetPercent(float percent, bool laggy = true)
    {
        m_TargetPercent = Math.Clamp(m_CachedPercent + (m_CurrentChunk * percent), m_TargetPercent, 1);
        if (!laggy)
            Percent = m_TargetPercent;
    }

    /// <summary>Begins a new span at the bar's target.</summary>
    public void CachePercent()
    {
        m_CachedPercent = m_TargetPercent;
        m_CurrentChunk = 1 - m_TargetPercent;
    }

    /// <summary>Limits the span to a fraction of the remainder.</summary>
    public void ReservePercent(float percent) => m_CurrentChunk = (1 - m_CachedPercent) * percent;

    public void ResetPercent()
    {
        m_TargetPercent = 0;
        m_CachedPercent = 0;
        Percent = 0;
        m_CurrentChunk = 1;
    }

    /// <summary>Call once per frame.</summary>
    public void Smooth()
    {
        if (m_TargetPercent > 0)
            m_TargetPercent += Math.Max(m_CachedPercent + m_CurrentChunk - m_TargetPercent, 0) * Math.Min(CREEP * Time.RealStep, 1);
        Percent += (m_TargetPercent - Percent) * Time.Ease(LAGGY_PERCENT);
    }
}
