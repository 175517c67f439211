using System.Buffers;
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Ironvale.Engine;

/// <summary>
/// Unpacks the samples of sounds, which <see cref="SamplePacker"/> packs to a fifth of their size. Each sample is predicted from those before
/// it; the file has only the difference, in steps too small to be heard at that moment.
/// </summary>
/// <remarks>
/// A channel begins with the exact samples of its ends. Blocks follow, each with its predictor, and in them runs: the size of the steps, and
/// their number for each sample. All of this is computed in integers, so that every machine gets the same samples.
/// </remarks>
internal static class SampleCodec
{
    /// <summary>How many samples the next is predicted from.</summary>
    public const int TAPS = 16;

    /// <summary>The fraction bits of a predictor.</summary>
    public const int PRECISION = 11;

    public const int BLOCK = 4096;

    /// <summary>Short, because the coarse steps of a bang would be heard in the silence before it.</summary>
    public const int RUN = 256;

    /// <summary>Exact at the end, because parts overlap by as many samples, and what follows them is exact, too.</summary>
    private const int SEAM = SoundClip.LEAD + SoundClip.TAIL;

    public static void Unpack(Stream packed, Span<short> samples, int channels)
    {
        using var file = new DeflateStream(packed, CompressionMode.Decompress);
        int frames = samples.Length / channels;
        int[] line = ArrayPool<int>.Shared.Rent(frames);
        for (int channel = 0; channel < channels; channel++)
        {
            UnpackChannel(file, line.AsSpan(0, frames));
            for (int i = 0; i < frames; i++)
                samples[i * channels + channel] = (short)line[i];
        }

        ArrayPool<int>.Shared.Return(line);
    }

    /// <summary>Returns which samples of a channel are predicted.</summary>
    public static (int Start, int End) FindPredicted(int frames)
    {
        int start = Math.Min(TAPS, frames);
        return (start, Math.Max(start, frames - SEAM));
    }

    /// <summary>Four sizes double the step.</summary>
    public static int StepOf(int size) => ((4 + (size & 3)) << (size >> 2)) >> 2;

    public static int Predict(Vector512<int> predictor, ReadOnlySpan<int> before) => Limit(Vector512.Dot(predictor, Vector512.Create(before)) >> PRECISION);

    public static int Limit(int sample) => Math.Clamp(sample, short.MinValue, short.MaxValue);

    private static void UnpackChannel(Stream file, Span<int> line)
    {
        (int start, int end) = FindPredicted(line.Length);
        ReadExact(file, line[..start]);
        ReadExact(file, line[end..]);
        Span<int> taps = stackalloc int[TAPS];
        for (int block = start; block < end; block += BLOCK)
        {
            ReadExact(file, taps);
            var predictor = Vector512.Create<int>(taps);
            int blockEnd = Math.Min(end, block + BLOCK);
            for (int run = block; run < blockEnd; run += RUN)
                UnpackRun(file, line[(run - TAPS)..Math.Min(blockEnd, run + RUN)], predictor);
        }
    }

    /// <param name="file">The channel, inflated.</param>
    /// <param name="line">The run and the samples before it.</param>
    /// <param name="predictor">The weights of the samples before each.</param>
    private static void UnpackRun(Stream file, Span<int> line, Vector512<int> predictor)
    {
        Span<sbyte> steps = stackalloc sbyte[RUN];
        steps = steps[..(line.Length - TAPS)];
        int step = StepOf(file.ReadByte());
        file.ReadExactly(MemoryMarshal.AsBytes(steps));
        for (int i = 0; i < steps.Length; i++)
            line[TAPS + i] = Limit(Predict(predictor, line.Slice(i, TAPS)) + steps[i] * step);
    }

    private static void ReadExact(Stream file, Span<int> values)
    {
        Span<short> exact = stackalloc short[TAPS];
        exact = exact[..values.Length];
        file.ReadExactly(MemoryMarshal.AsBytes(exact));
        for (int i = 0; i < values.Length; i++)
            values[i] = exact[i];
    }
}
