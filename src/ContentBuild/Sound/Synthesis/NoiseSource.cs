/*
 * Draws a white sample between -1 and 1 per call and colours it with leaky running sums, or lets
 * through a random few as grains.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>White, pink and brown noise, or single grains.</summary>
internal sealed class NoiseSource(Wave wave, Random random) : Source
{
    private float m_Slow;
    private float m_Middle;
    private float m_Fast;

    public override float Next(float step)
    {
        float white = 2 * random.NextSingle() - 1;
        switch (wave)
        {
            case Wave.Pink:
                // Three low-passes of different speed, added up, approximate a fall of 3 dB per
                // octave.
                m_Slow = 0.99765f * m_Slow + white * 0.099046f;
                m_Middle = 0.963f * m_Middle + white * 0.2965164f;
                m_Fast = 0.57f * m_Fast + white * 1.0526913f;
                return 0.25f * (m_Slow + m_Middle + m_Fast + white * 0.1848f);
            case Wave.Brown:
                m_Slow = 0.996f * m_Slow + white * 0.06f;
                return m_Slow * 1.5f;
            case Wave.Grains:
                // The step is the chance per sample, so 200 Hz gives about 200 grains a second.
                return random.NextSingle() < step ? 3 * white : 0;
            default:
                return white;
        }
    }
}
