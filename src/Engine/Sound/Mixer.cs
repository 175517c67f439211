namespace Ironvale.Engine;

/// <summary>
/// Mixes all playing sounds into one stereo signal, bus by bus. The game thread starts sounds and sets levels while the output thread pulls
/// samples; neither blocks for longer than one sound takes.
/// </summary>
internal sealed class Mixer
{
    public const int RATE = 48000;

    private const int BLOCK = 256;
    private const int PLACES = 96;

    private readonly PlayingSound[] m_Sounds = new PlayingSound[PLACES];
    private readonly float[] m_Collected = new float[2 * BLOCK];
    private readonly Limiter m_Limiter = new();
    private volatile SoundBusState[] m_Buses = [];

    public Mixer()
    {
        for (int i = 0; i < PLACES; i++)
            m_Sounds[i] = new PlayingSound();
    }

    public ReadOnlySpan<PlayingSound> Sounds => m_Sounds;

    public ReadOnlySpan<SoundBusState> Buses => m_Buses;

    /// <summary>Returns the named bus, creating it if no bank defines it.</summary>
    public SoundBusState Bus(string name)
    {
        foreach (SoundBusState state in m_Buses)
        {
            if (state.Bus.Name == name)
                return state;
        }

        return Add(new SoundBus { Name = name });
    }

    public SoundBusState Add(SoundBus bus)
    {
        var state = new SoundBusState(bus);
        m_Buses = [.. m_Buses, state];
        return state;
    }

    /// <summary>Fills the span with the next frames as interleaved stereo, between -1 and 1.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        for (; !stereo.IsEmpty; stereo = stereo[Math.Min(stereo.Length, 2 * BLOCK)..])
        {
            Span<float> block = stereo[..Math.Min(stereo.Length, 2 * BLOCK)];
            foreach (SoundBusState bus in m_Buses)
                MixBus(bus, block);

            m_Limiter.Limit(block);
        }
    }

    /// <summary>Advances all sounds without producing samples.</summary>
    public void Skip(int frames)
    {
        foreach (PlayingSound sound in m_Sounds)
        {
            if (sound.Active)
                sound.Advance(frames, default);
        }
    }

    private void MixBus(SoundBusState bus, Span<float> block)
    {
        Span<float> collected = m_Collected.AsSpan(0, block.Length);
        collected.Clear();
        foreach (PlayingSound sound in m_Sounds)
        {
            if (sound.Active && sound.Group.Bus == bus)
                sound.Advance(block.Length / 2, collected);
        }

        bus.MixInto(collected, block);
    }
}
