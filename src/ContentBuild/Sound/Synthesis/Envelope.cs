/*
 * Gives the gain of a note at a time in seconds, and the length to render. Steady layers fade at
 * both ends, layers with sustain hold until the gate and then release, and others just die away.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>The amplitude envelope of one note of a layer.</summary>
internal sealed class Envelope
{
    /// <summary>Seconds of cross-fade at the loop point of a steady sound.</summary>
    private const float SEAM = 2;
    /// <summary>
    /// Exp(-6.9) is about 0.001, so a fall takes its stated time to drop by 60 dB.
    /// </summary>
    private const float FALL = -6.9f;

    private readonly Layer m_Layer;
    private readonly float m_Gate;

    public Envelope(Layer layer, float noteLength)
    {
        m_Layer = layer;
        m_Gate = noteLength;
        Length = layer.Steady ? noteLength + SEAM
            : layer.Sustain > 0 ? noteLength + layer.Release
            : layer.Attack + layer.Hold + layer.Decay;
    }

    public float Length { get; }

    public float At(float time)
    {
        // Laid over the start, the tail keeps the power constant, since sin² + cos² = 1.
        if (m_Layer.Steady)
            return MathF.Sin(MathF.PI / 2 * Math.Clamp(Math.Min(time, Length - time) / SEAM, 0, 1));

        float loudness = time < m_Layer.Attack ? MathF.Sin(MathF.PI / 2 * time / m_Layer.Attack) : Fall(time);
        if (m_Layer.Sustain > 0 && time > m_Gate)
            loudness *= MathF.Exp(FALL * (time - m_Gate) / m_Layer.Release);

        return loudness;
    }

    private float Fall(float time)
    {
        float falling = Math.Max(0, time - m_Layer.Attack - m_Layer.Hold);
        return m_Layer.Sustain + (1 - m_Layer.Sustain) * MathF.Exp(FALL * falling / m_Layer.Decay);
    }
}
