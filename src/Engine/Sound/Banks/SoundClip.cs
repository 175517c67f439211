namespace Ironvale.Engine;

/// <summary>Decoded samples of one sound file, ready to be mixed.</summary>
public sealed class SoundClip : EngineObject
{
    /// <summary>Padding frames around the ends, so that the mixer can read past them when it interpolates.</summary>
    internal const int LEAD = 1;
    internal const int TAIL = 2;

    private SoundClip(short[] padded, int channels, int rate)
    {
        Padded = padded;
        Channels = channels;
        Rate = rate;
        Frames = padded.Length / channels - LEAD - TAIL;
    }

    public int Channels { get; }

    public int Rate { get; }

    public int Frames { get; }

    public float Length => (float)Frames / Rate;

    /// <summary>The original samples, channels interleaved.</summary>
    public ReadOnlySpan<short> Samples => Padded.AsSpan(LEAD * Channels, Frames * Channels);

    internal short[] Padded { get; }

    /// <summary>Creates a clip from interleaved samples with one or two channels.</summary>
    public static SoundClip Of(ReadOnlySpan<short> samples, int channels, int rate)
    {
        if (channels is < 1 or > 2 || samples.Length < channels || rate <= 0)
            throw new InvalidDataException("A sound needs one or two channels and at least one sample.");

        int frames = samples.Length / channels;
        var padded = new short[(frames + LEAD + TAIL) * channels];
        for (int frame = -LEAD; frame < frames + TAIL; frame++)
        {
            int from = (frame + frames) % frames;
            samples.Slice(from * channels, channels).CopyTo(padded.AsSpan((frame + LEAD) * channels));
        }

        return new SoundClip(padded, channels, rate);
    }
}
