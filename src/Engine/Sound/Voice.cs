namespace Ironvale.Engine;

/// <summary>
/// A handle to a started sound. It stays safe to use after the sound has ended; the default value means that no sound was played.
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

    /// <summary>Whether a sound was started.</summary>
    public bool Exists => m_Sound != null;

    public bool Playing => Current != null;

    public bool Loops => Current?.Variation.Loop ?? false;

    /// <summary>The name of its group; empty once it has ended.</summary>
    public string Group => Current?.Group.Name ?? "";

    /// <summary>Setting it stops following an object.</summary>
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

    /// <summary>Fades out over some seconds; a negative time uses the variation's own fade time.</summary>
    public void FadeOut(float seconds = -1) => Current?.FadeOut(seconds);
}
