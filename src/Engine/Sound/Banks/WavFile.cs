/*
 * Parses a WAV file held in memory into a SoundClip, and builds such a file from samples. Reading
 * walks the chunks in file order, keeps the channels and rate from the format chunk and returns at
 * the first data chunk. Writing puts a fixed 44-byte header before the raw samples;
 * RecordingOutput takes the header alone, because it streams its samples to disk.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Reads and writes 16-bit WAV files.</summary>
public static class WavFile
{
    private const int HEADER_SIZE = 44;
    private const int PCM = 1;
    private const int EXTENSIBLE = 0xFFFE;

    public static SoundClip Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("Not a WAV file.");

        // Both stay 0 until a format chunk is read, so SoundClip.Of rejects a data chunk that
        // comes before it.
        int channels = 0;
        int rate = 0;
        for (ReadOnlySpan<byte> rest = file[12..]; rest.Length >= 8;)
        {
            ReadOnlySpan<byte> name = rest[..4];
            // A size larger than what is left is cut to the remaining bytes, so a truncated file
            // still yields the samples it has. The comparison is unsigned, so a huge size can't
            // turn negative.
            int size = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]), (uint)rest.Length - 8);
            ReadOnlySpan<byte> body = rest.Slice(8, size);
            if (name.SequenceEqual("fmt "u8))
                (channels, rate) = ReadFormat(body);
            else if (name.SequenceEqual("data"u8))
                return SoundClip.Of(MemoryMarshal.Cast<byte, short>(body), channels, rate);

            // Chunks are aligned to even sizes: a body of 5 bytes moves on by 8 + 5 + 1 = 14. The
            // minimum covers a last chunk without its padding byte.
            rest = rest[Math.Min(rest.Length, 8 + size + (size & 1))..];
        }

        throw new InvalidDataException("The WAV file holds no samples.");
    }

    /// <summary>Returns the complete file.</summary>
    public static byte[] Write(ReadOnlySpan<short> samples, int channels, int rate)
    {
        var file = new byte[HEADER_SIZE + samples.Length * sizeof(short)];
        WriteHeader(file, samples.Length * sizeof(short), channels, rate);
        MemoryMarshal.AsBytes(samples).CopyTo(file.AsSpan(HEADER_SIZE));
        return file;
    }

    /// <summary>Returns the header for <paramref name="dataSize"/> bytes of samples.</summary>
    internal static byte[] Header(int dataSize, int channels, int rate)
    {
        var header = new byte[HEADER_SIZE];
        WriteHeader(header, dataSize, channels, rate);
        return header;
    }

    private static (int Channels, int Rate) ReadFormat(ReadOnlySpan<byte> body)
    {
        if (body.Length < 16)
            throw new InvalidDataException("The WAV file's format is truncated.");

        int kind = BinaryPrimitives.ReadUInt16LittleEndian(body);
        int bits = BinaryPrimitives.ReadUInt16LittleEndian(body[14..]);
        if (kind is not (PCM or EXTENSIBLE) || bits != 16)
            throw new InvalidDataException("Only WAV files with 16-bit samples can be read.");

        return (BinaryPrimitives.ReadUInt16LittleEndian(body[2..]), BinaryPrimitives.ReadInt32LittleEndian(body[4..]));
    }

    private static void WriteHeader(Span<byte> header, int dataSize, int channels, int rate)
    {
        "RIFF"u8.CopyTo(header);
        // The RIFF size leaves out the first 8 bytes of the file: 100 bytes of samples give 136.
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], HEADER_SIZE - 8 + dataSize);
        "WAVEfmt "u8.CopyTo(header[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(header[20..], PCM);
        BinaryPrimitives.WriteInt16LittleEndian(header[22..], (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(header[24..], rate);
        // Bytes per second: 192000 for stereo at 48000 Hz.
        BinaryPrimitives.WriteInt32LittleEndian(header[28..], rate * channels * sizeof(short));
        BinaryPrimitives.WriteInt16LittleEndian(header[32..], (short)(channels * sizeof(short)));
        BinaryPrimitives.WriteInt16LittleEndian(header[34..], 16);
        "data"u8.CopyTo(header[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[40..], dataSize);
    }
}
