namespace Ironvale.Engine;

/// <summary>One sound, ready to be mixed. Of clips in a bank file, only the parts that are playing are in memory.</summary>
public sealed class SoundClip : EngineObject
{
    /// <summary>Padding frames around the ends of the clip and of each part, so that the mixer can read past them when it interpolates.</summary>
    internal const int LEAD = 1;
    internal const int TAIL = 2;

    private readonly Func<int, short[]> m_Read;

    /// <summary>Sounds are often repeated before the memory is reclaimed.</summary>
    private readonly WeakReference<short[]>[] m_Parts;

    /// <param name="partFrames">The length of each part but the last.</param>
    /// <param name="read">Returns the padded samples of a part, on any thread.</param>
    internal SoundClip(int frames, int channels, int rate, int partFrames, Func<int, short[]> read)
    {
        Frames = frames;
        Channels = channels;
        Rate = rate;
        PartFrames = partFrames;
        m_Read = read;
        m_Parts = [.. Enumerable.Range(0, (frames + partFrames - 1) / partFrames).Select(static _ => new WeakReference<short[]>(null!))];
    }

    public int Channels { get; }

    public int Rate { get; }

    public int Frames { get; }

    public float Length => (float)Frames / Rate;

    internal int PartFrames { get; }

    internal int Parts => m_Parts.Length;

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

        return new SoundClip(frames, channels, rate, frames, _ => padded);
    }

    /// <summary>Returns the original samples, channels interleaved.</summary>
    public short[] GetSamples() =>
        [.. Enumerable.Range(0, Parts).SelectMany(part => GetPart(part)[(LEAD * Channels)..^(TAIL * Channels)])];

    /// <summary>Returns the samples of a part with their padding; may have to read them from the disk.</summary>
    internal short[] GetPart(int part)
    {
        if (m_Parts[part].TryGetTarget(out short[]? samples))
            return samples;
        samples = m_Read(part);
        m_Parts[part].SetTarget(samples);
        return samples;
    }
}
