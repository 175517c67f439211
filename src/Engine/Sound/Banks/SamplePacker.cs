/*
 * Turns interleaved samples into the deflated stream that SampleCodec reads, one whole channel
 * after another. Pack separates the channels, PackChannel stores the ends exactly and fits a
 * predictor to each block, and PackRun searches for a step size with which TryPack can store each
 * difference of a run in a signed byte. Beside the input it keeps a copy of what the decoder will
 * produce and predicts from that copy, so rounding errors don't pile up.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Ironvale.Engine;

/// <summary>Packs samples for <see cref="SampleCodec"/>.</summary>
internal static class SamplePacker
{
    /// <summary>A step is <c>COARSENESS * pow(difference, GROWTH)</c>, by what the predictor typically misses in a run.</summary>
    private const double COARSENESS = 1.25, GROWTH = .6;

    /// <summary>How closely the spectrum of the error follows that of the sound, which hides it: from 0 for white noise to 1.</summary>
    private const double SHAPING = .5;

    /// <summary>Samples don't repeat.</summary>
    private static readonly ZLibCompressionOptions s_Options = new() { CompressionStrategy = ZLibCompressionStrategy.HuffmanOnly };

    public static byte[] Pack(ReadOnlySpan<short> samples, int channels)
    {
        using var packed = new MemoryStream();
        // Disposing the writer also ends the deflate stream, which flushes its last bytes; ToArray
        // must come after that.
        using (var file = new BinaryWriter(new DeflateStream(packed, s_Options)))
        {
            var line = new int[samples.Length / channels];
            for (int channel = 0; channel < channels; channel++)
            {
                for (int i = 0; i < line.Length; i++)
                    line[i] = samples[i * channels + channel];
                PackChannel(file, line);
            }
        }

        return packed.ToArray();
    }

    private static void PackChannel(BinaryWriter file, int[] line)
    {
        (int start, int end) = SampleCodec.FindPredicted(line.Length);
        WriteExact(file, line.AsSpan(0, start));
        WriteExact(file, line.AsSpan(end));
        // The ends stay as they are, being stored exactly. PackRun overwrites the rest, and each
        // run is predicted from the end of the one before, so runs must be packed in order.
        int[] unpacked = [.. line];
        for (int block = start; block < end; block += SampleCodec.BLOCK)
        {
            int blockEnd = Math.Min(end, block + SampleCodec.BLOCK);
            int[] taps = LinearPrediction.Fit(line.AsSpan((block - SampleCodec.TAPS)..blockEnd), SampleCodec.TAPS, SampleCodec.PRECISION);
            WriteExact(file, taps);
            for (int run = block; run < blockEnd; run += SampleCodec.RUN)
            {
                Range range = (run - SampleCodec.TAPS)..Math.Min(blockEnd, run + SampleCodec.RUN);
                PackRun(file, line.AsSpan(range), unpacked.AsSpan(range), taps);
            }
        }
    }

    private static void WriteExact(BinaryWriter file, ReadOnlySpan<int> values)
    {
        foreach (int value in values)
            file.Write((short)value);
    }

    /// <param name="file">The channel, before it is deflated.</param>
    /// <param name="line">The run and the samples before it.</param>
    /// <param name="unpacked">The same as the game will hear it; receives the run.</param>
    /// <param name="taps">The predictor.</param>
    private static void PackRun(BinaryWriter file, ReadOnlySpan<int> line, Span<int> unpacked, int[] taps)
    {
        var steps = new sbyte[line.Length - taps.Length];
        int size = ChooseSize(line, taps);
        // Each retry takes a larger size until the differences fit. A failed try leaves part of
        // the run in unpacked, but the next one rewrites each sample before reading it.
        while (!TryPack(line, unpacked, taps, SampleCodec.StepOf(size), steps))
            size++;
        file.Write((byte)size);
        file.Write(MemoryMarshal.AsBytes(steps.AsSpan()));
    }

    private static int ChooseSize(ReadOnlySpan<int> line, int[] taps)
    {
        var predictor = Vector512.Create(taps);
        double missed = 0;
        for (int i = taps.Length; i < line.Length; i++)
            missed += Math.Pow(line[i] - SampleCodec.Predict(predictor, line.Slice(i - taps.Length, taps.Length)), 2);

        // The mean of missed is a square, so half of GROWTH applies to its root. A typical miss of
        // 100 gives 1.25 * pow(100, .6), about 19.8; size 16 has a step of 16 and size 17 one of
        // 20, so 16 is chosen.
        double step = COARSENESS * Math.Pow(missed / (line.Length - taps.Length), GROWTH / 2);
        int size = 0;
        while (SampleCodec.StepOf(size + 1) <= step)
            size++;
        return size;
    }

    /// <returns>False if a difference has too many steps.</returns>
    private static bool TryPack(ReadOnlySpan<int> line, Span<int> unpacked, int[] taps, int step, sbyte[] steps)
    {
        var predictor = Vector512.Create(taps);
        // A step of 1 restores the run exactly, so there is no error to shape. Otherwise the
        // weight of the nearest sample is halved, and that of each older one is halved once more.
        double[] shape = [.. taps.Select((tap, i) => step == 1 ? 0 : tap * Math.Pow(SHAPING, taps.Length - i) / (1 << SampleCodec.PRECISION))];
        for (int i = 0; i < steps.Length; i++)
        {
            double wanted = line[taps.Length + i];
            for (int tap = 0; tap < taps.Length; tap++)
                wanted += shape[tap] * (unpacked[i + tap] - line[i + tap]);

            int predicted = SampleCodec.Predict(predictor, unpacked.Slice(i, taps.Length));
            double difference = Math.Round((wanted - predicted) / step);
            if (Math.Abs(difference) > sbyte.MaxValue)
                return false;
            steps[i] = (sbyte)difference;
            unpacked[taps.Length + i] = SampleCodec.Limit(predicted + steps[i] * step);
        }

        return true;
    }
}
