/*
 * A state-variable filter: Tune sets the coefficients, and Low, High and Band each push one sample
 * through the same two integrators. Tune must come first, as a default instance has zero
 * coefficients. Call one output per sample, because each call advances the state, and don't work
 * on a copy of the struct.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>A second-order filter whose frequency may change at any time.</summary>
internal struct Filter
{
    private float m_Band;
    private float m_Low;
    private float m_Pitch;
    private float m_Damping;
    private float m_Scale;

    public void Tune(float hz, float focus, int rate)
    {
        // The tangent runs to infinity at half the rate, so the cutoff stops at 0.46 of the rate.
        m_Pitch = MathF.Tan(MathF.PI * Math.Clamp(hz, 10, 0.46f * rate) / rate);
        m_Damping = 1 / focus;
        m_Scale = 1 / (1 + m_Pitch * (m_Pitch + m_Damping));
    }

    public float Low(float sample)
    {
        Step(sample, out _, out float low);
        return low;
    }

    public float High(float sample)
    {
        Step(sample, out float band, out float low);
        return sample - m_Damping * band - low;
    }

    /// <summary>Band-pass with unity gain at the centre frequency.</summary>
    public float Band(float sample)
    {
        Step(sample, out float band, out _);
        return m_Damping * band;
    }

    private void Step(float sample, out float band, out float low)
    {
        float rest = sample - m_Low;
        band = m_Scale * (m_Band + m_Pitch * rest);
        low = m_Low + m_Pitch * band;
        m_Band = 2 * band - m_Band;
        m_Low = 2 * low - m_Low;
    }
}
