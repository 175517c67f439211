namespace Ironvale.Engine;

/// <summary>Nobody listens; sounds run and end all the same.</summary>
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
