/*
 * Makes a voice-like wave from a running phase: each call advances it by the step in cycles, takes
 * the slope of the flow pulse and adds noise that swells with the flow.
 */
namespace Ironvale.ContentBuild.Sound;

/// <summary>Vocal cords: rounded pulses with slight jitter and breath noise between them.</summary>
internal sealed class CordsSource(Random random) : Source
{
    private const float OPEN = 0.62f;
    private const float TREMBLE = 0.012f;
    private const float BREATH = 0.05f;

    private float m_Phase;
    private float m_Tremble;
    private float m_Last;

    public override float Next(float step)
    {
        m_Phase += step * (1 + m_Tremble);
        if (m_Phase >= 1)
        {
            m_Phase -= 1;
            m_Tremble = TREMBLE * (2 * random.NextSingle() - 1);
        }

        float flow = Flow(m_Phase / OPEN);
        // A slope per cycle, not per sample, keeps the level similar across pitches; the floor
        // prevents division by zero.
        float pressure = (flow - m_Last) / Math.Max(step, 0.0001f);
        m_Last = flow;
        return 0.35f * pressure + BREATH * (0.4f + flow) * (2 * random.NextSingle() - 1);
    }

    /// <summary>Opens slowly and shuts fast.</summary>
    private static float Flow(float share) => share >= 1 ? 0 : 6.75f * share * share * (1 - share);
}
