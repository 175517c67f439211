/*
 * Computes a wave directly from a phase that runs from 0 to 1 once per period. The jumps of saw
 * and pulse are smoothed by Corner over one sample on either side, while a sine can be
 * phase-modulated by a second sine.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>The four basic waveforms, band-limited to avoid aliasing.</summary>
internal sealed class ToneSource(Layer layer, int rate) : Source
{
    private float m_Phase;
    private float m_RingPhase;
    private float m_RingDepth = layer.Ring?[1] ?? 0;

    /// <summary>
    /// The optional third value is the time in seconds in which the depth falls to about a
    /// thousandth; without it the depth stays.
    /// </summary>
    private readonly float m_RingFade = layer.Ring is { Length: > 2 } ring ? MathF.Exp(-6.9f / (ring[2] * rate)) : 1;

    public override float Next(float step)
    {
        m_Phase = Maths.Fraction(m_Phase + step);
        return layer.Wave switch
        {
            Wave.Triangle => 4 * Math.Abs(m_Phase - 0.5f) - 1,
            Wave.Saw => 2 * m_Phase - 1 - Corner(m_Phase, step),
            Wave.Pulse => Pulse(step),
            _ => MathF.Sin(MathF.Tau * m_Phase + Ring(step)),
        };
    }

    /// <summary>
    /// The second corner is shifted so that its phase is 0 where the pulse falls, at Width.
    /// </summary>
    private float Pulse(float step) =>
        (m_Phase < layer.Width ? 1 : -1) + Corner(m_Phase, step) - Corner(Maths.Fraction(m_Phase + 1 - layer.Width), step);

    private float Ring(float step)
    {
        if (layer.Ring == null)
            return 0;

        m_RingPhase = Maths.Fraction(m_RingPhase + step * layer.Ring[0]);
        m_RingDepth *= m_RingFade;
        return m_RingDepth * MathF.Sin(MathF.Tau * m_RingPhase);
    }

    /// <summary>The correction for the discontinuity at the start of a period.</summary>
    private static float Corner(float phase, float step)
    {
        // At a phase of 0.005 and a step of 0.01 the correction is -0.25, which lifts a saw from
        // -0.99 to -0.74.
        if (phase < step)
        {
            float after = phase / step;
            return 2 * after - after * after - 1;
        }

        if (phase > 1 - step)
        {
            float before = (phase - 1) / step;
            return before * before + 2 * before + 1;
        }

        return 0;
    }
}
