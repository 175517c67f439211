namespace Ironvale.Engine;

/// <summary>Produces no output, but sounds still advance and end.</summary>
internal sealed class SilentOutput(Mixer mixer) : ISoundOutput
{
    private FrameClock m_Clock;

    public void Advance(float seconds, bool away)
    {
        if (!away)
            mixer.Skip(m_Clock.Take(seconds));
    }

    public void Dispose()
    {
    }
}
