namespace Ironvale.Engine;

/// <summary>Converts time steps to whole sample frames, carrying the remainder.</summary>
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
