namespace Ironvale.Engine;

/// <summary>The runtime state of a bus: its current gain and low-pass filter.</summary>
internal sealed class SoundBusState(SoundBus bus)
{
    private const float OPEN = 20000;
    private const float SAMPLE_RANGE = 32768;

    private readonly float[] m_Memory = new float[4];
    private float m_Loudness = -1;

    public SoundBus Bus { get; } = bus;

    public float Volume { get; set; } = 1;

    /// <summary>The target level in decibels, from the snapshot and the parameters.</summary>
    public float Level { get; set; }

    public float Cutoff { get; set; } = OPEN;

    /// <summary>Adds the bus's samples to the mix, ramping to the current gain.</summary>
    public void MixInto(Span<float> collected, Span<float> mix)
    {
        if (Cutoff < OPEN)
            Muffle(collected);

        float wanted = Volume * Loudness.Factor(Level) / SAMPLE_RANGE;
        float loudness = m_Loudness < 0 ? wanted : m_Loudness;
        float step = (wanted - loudness) / collected.Length;
        for (int i = 0; i < collected.Length; i++)
        {
            loudness += step;
            mix[i] += collected[i] * loudness;
        }

        m_Loudness = wanted;
    }

    /// <summary>A second-order low-pass over both channels.</summary>
    private void Muffle(Span<float> samples)
    {
        float g = MathF.Tan(MathF.PI * Math.Clamp(Cutoff, 20, OPEN) / Mixer.RATE);
        float scale = 1 / (1 + g * (g + MathF.Sqrt(2)));
        for (int i = 0; i < samples.Length; i++)
        {
            ref float band = ref m_Memory[2 * (i & 1)];
            ref float low = ref m_Memory[2 * (i & 1) + 1];
            float rest = samples[i] - low;
            float middle = scale * (band + g * rest);
            float passed = low + g * middle;
            band = 2 * middle - band;
            low = 2 * passed - low;
            samples[i] = passed;
        }
    }
}
