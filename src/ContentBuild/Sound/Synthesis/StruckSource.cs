/*
 * Sums one decaying sine per partial, computing each from its last two samples instead of calling
 * a sine function. The constructor fixes pitch and decay, so Next ignores its step.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>Partials excited by a single strike, each with its own decay.</summary>
internal sealed class StruckSource : Source
{
    private readonly float[] m_Turn;
    private readonly float[] m_Loss;
    private readonly float[] m_Now;
    private readonly float[] m_Before;

    public StruckSource(float[][] partials, float hz, int rate)
    {
        // Drops partials close to or beyond half the sample rate, where they would alias: from
        // 21600 Hz at a rate of 48000.
        float[][] heard = [.. partials.Where(partial => partial[0] * hz < 0.45f * rate)];
        m_Turn = new float[heard.Length];
        m_Loss = new float[heard.Length];
        m_Now = new float[heard.Length];
        m_Before = new float[heard.Length];
        for (int i = 0; i < heard.Length; i++)
        {
            float angle = MathF.Tau * heard[i][0] * hz / rate;
            // e^-6.9 is about 0.001, so a partial falls by 60 dB in heard[i][2] seconds.
            float loss = MathF.Exp(-6.9f / (heard[i][2] * rate));
            m_Turn[i] = 2 * MathF.Cos(angle) * loss;
            m_Loss[i] = loss * loss;
            m_Now[i] = MathF.Pow(10, heard[i][1] / 20) * MathF.Sin(angle);
        }
    }

    public override float Next(float step)
    {
        float sum = 0;
        for (int i = 0; i < m_Now.Length; i++)
        {
            float next = m_Turn[i] * m_Now[i] - m_Loss[i] * m_Before[i];
            m_Before[i] = m_Now[i];
            m_Now[i] = next;
            sum += next;
        }

        return sum;
    }
}
