namespace Ironvale.Game;

/// <summary>The value of the loading bar. One bar runs on over several loads, and its goal never moves back.</summary>
public sealed class LoadingPercent
{
    private const float LAGGY_PERCENT = 0.1f;

    private float m_TargetPercent;
    private float m_CachedPercent;
    private float m_CurrentChunk = 1;

    /// <summary>What the bar shows.</summary>
    public float Percent { get; private set; }

    /// <summary>Takes the progress of the present span; unless it lags, the bar jumps there.</summary>
    public void SetPercent(float percent, bool laggy = true)
    {
        m_TargetPercent = Math.Clamp(m_CachedPercent + (m_CurrentChunk * percent), m_TargetPercent, 1);
        if (!laggy)
            Percent = m_TargetPercent;
    }

    /// <summary>Begins a new span where the bar is heading.</summary>
    public void CachePercent()
    {
        m_CachedPercent = m_TargetPercent;
        m_CurrentChunk = 1 - m_TargetPercent;
    }

    /// <summary>Narrows the span to a part of what is left.</summary>
    public void ReservePercent(float percent) => m_CurrentChunk = (1 - m_CachedPercent) * percent;

    public void ResetPercent()
    {
        m_TargetPercent = 0;
        m_CachedPercent = 0;
        Percent = 0;
        m_CurrentChunk = 1;
    }

    /// <summary>Once a frame.</summary>
    public void Smooth() => Percent += (m_TargetPercent - Percent) * Time.Ease(LAGGY_PERCENT);
}
