namespace Ironvale.Engine;

/// <summary>
/// A sound that was started. The value stays safe to ask after the sound has ended; the default value stands for
/// "nothing was played".
/// </summary>
public readonly struct Voice
{
    private readonly PlayingSound? m_Sound;
    private readonly long m_Use;

    internal Voice(PlayingSound sound)
    {
        m_Sound = sound;
        m_Use = sound.Use;
    }

    /// <summary>Whether something was played at all.</summary>
    public bool Exists => m_Sound != null;

    public bool Playing => Current != null;

    public bool Loops => Current?.Variation.Loop ?? false;

    /// <summary>Name of the group it came from; empty once it has ended.</summary>
    public string Group => Current?.Group.Name ?? "";

    /// <summary>Where it sounds. Setting it ends the following of an object.</summary>
    public Vector3 Position
    {
        get => Current?.Place.Point ?? Vector3.Zero;
        set => Current?.Place = SoundPlace.At(value);
    }

    public float Volume
    {
        get => Current?.Volume ?? 0;
        set => Current?.Volume = value;
    }

    private PlayingSound? Current => m_Sound is { Active: true } sound && sound.Use == m_Use ? sound : null;

    /// <summary>Ends it over some seconds, or over the time its recording asks for when negative.</summary>
    public void FadeOut(float seconds = -1) => Current?.FadeOut(seconds);
}
