namespace Ironvale.Engine;

/// <summary>Turns steps of time into whole sample frames without losing any.</summary>
internal struct FrameClock
{
    private double m_Rest;

    public int Take(double seconds)
    {
        m_Rest += seconds * Mixer.RATE;
        int frames = (int)m_Rest;
        m_Rest -= frames;
        return frames;
    }
}
