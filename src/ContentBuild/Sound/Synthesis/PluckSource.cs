/*
 * Fills a delay line with a burst of noise and then reads it round and round, so its length sets
 * the pitch. Next softens and weakens each sample before writing it back, so high tones die first.
 * The step is ignored, as the pitch is fixed at construction.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>A plucked string: a short burst that circulates in a delay line and is damped on each pass.</summary>
internal sealed class PluckSource : Source
{
    private const float PLUCKED_AT = 0.18f;

    private readonly float[] m_String;
    private readonly float m_Between;
    private readonly float m_Loss;
    private readonly float m_Softness;
    private int m_Place;
    private float m_Last;
    private float m_Passed;

    public PluckSource(float hz, float bright, int rate, Random random)
    {
        m_Softness = 0.5f - 0.42f * bright;
        // Shortened to allow roughly for the delay of the softening; 441 Hz at 44100 with bright
        // 0.5 gives 99.71, so 99 samples and 0.71 between.
        float period = rate / hz - m_Softness;
        m_String = new float[(int)period];
        m_Between = period - m_String.Length;
        // A sample passes hz times a second, so this loss alone takes 60 dB off in 0.6 + 3.5 *
        // bright seconds at 220 Hz, and sooner at higher pitches.
        m_Loss = MathF.Exp(-6.9f / (hz * (0.6f + 3.5f * bright) * MathF.Pow(220 / hz, 0.4f)));
        Excite(bright, random);
    }

    public override float Next(float step)
    {
        float here = m_String[m_Place];
        float delayed = here + (m_Last - here) * m_Between;
        m_Last = here;
        m_Passed = delayed + (m_Passed - delayed) * m_Softness;
        m_String[m_Place] = m_Passed * m_Loss;
        m_Place = (m_Place + 1) % m_String.Length;
        return delayed;
    }

    /// <summary>Soft noise, comb-filtered by the pluck position.</summary>
    private void Excite(float bright, Random random)
    {
        var burst = new float[m_String.Length];
        float smooth = 0;
        for (int i = 0; i < burst.Length; i++)
            burst[i] = smooth += (2 * random.NextSingle() - 1 - smooth) * (0.15f + 0.6f * bright);

        int apart = Math.Max(1, (int)(burst.Length * PLUCKED_AT));
        float mean = 0;
        for (int i = 0; i < burst.Length; i++)
        {
            m_String[i] = burst[i] - burst[(i + apart) % burst.Length];
            mean += m_String[i] / burst.Length;
        }

        // A constant offset would pass the softening untouched and outlast the tone.
        for (int i = 0; i < burst.Length; i++)
            m_String[i] -= mean;
    }
}
