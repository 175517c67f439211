/*
 * Scales each block by a gain that drops within the block's first samples but recovers slowly over
 * many blocks, then bends what still exceeds the knee.
 */
namespace Ironvale.Engine;

/// <summary>Lowers the gain while many loud sounds overlap, and soft-clips the remaining peaks.</summary>
internal sealed class Limiter
{
    private const float CEILING = 0.9f;
    private const float KNEE = 0.8f;
    private const float RECOVERY = 0.01f;
    private const int ATTACK = 64;

    private float m_Gain = 1;

    public void Limit(Span<float> block)
    {
        float peak = 0;
        foreach (float sample in block)
            peak = Math.Max(peak, Math.Abs(sample));

        // A peak of 1.8 asks for a gain of 0.5; peaks up to the ceiling ask for 1, reached by at
        // most 0.01 per block.
        float wanted = Math.Min(CEILING / Math.Max(peak, CEILING), m_Gain + RECOVERY);
        int slide = wanted < m_Gain ? Math.Min(ATTACK, block.Length) : block.Length;
        float step = (wanted - m_Gain) / slide;
        for (int i = 0; i < block.Length; i++)
            block[i] = Bend(block[i] * (i < slide ? m_Gain += step : wanted));

        m_Gain = wanted;
    }

    private static float Bend(float sample)
    {
        float over = Math.Abs(sample) - KNEE;
        return over <= 0 ? sample : MathF.CopySign(KNEE + (1 - KNEE) * MathF.Tanh(over / (1 - KNEE)), sample);
    }
}
