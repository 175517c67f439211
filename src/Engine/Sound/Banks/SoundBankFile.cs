/*
 * Saves a bank as a mark, its name and counted lists of clips, buses, snapshots and groups, and
 * reads them back in the same order. Each clip is cut into parts that SamplePacker packs
 * separately. Open loads the descriptions and only notes where each part lies; the clips it makes
 * share a file handle and unpack a part when asked for it. The file has no field names to find the
 * way by, so each Write method and its Read counterpart must change together.
 */
using System.Buffers;
using Microsoft.Win32.SafeHandles;

namespace Ironvale.Engine;

/// <summary>The packed format of a sound bank: its groups and their distinct clips, whose samples are read while they play.</summary>
public static class SoundBankFile
{
    private const int MARK = 0x334B4253;

    /// <summary>About half a second of music, which takes about a millisecond to unpack.</summary>
    private const int PART_FRAMES = 1 << 14;

    public static void Write(SoundBank bank, Stream stream)
    {
        using var file = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        // Variations that share a clip store it once, and those without one add nothing. The order
        // here gives the indexes that WriteVariation stores.
        SoundClip[] clips = [.. bank.Groups.SelectMany(group => group.Variations).Select(variation => variation.Clip).OfType<SoundClip>().Distinct()];
        file.Write(MARK);
        file.Write(bank.Name);
        Write(file, clips, WriteClip);
        Write(file, bank.Buses, WriteBus);
        Write(file, bank.Snapshots, WriteSnapshot);
        Write(file, bank.Groups, (to, group) => WriteGroup(to, group, clips));
    }

    /// <summary>Reads everything but the samples. The file stays open, but may be replaced.</summary>
    public static SoundBank Open(string path)
    {
        // Stays open after this method for ReadPart, while the reader below closes on return.
        // FileShare.Delete lets the file be replaced meanwhile.
        SafeFileHandle samples = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        using var file = new BinaryReader(File.OpenRead(path));
        if (file.ReadInt32() != MARK)
            throw new InvalidDataException("Not a sound bank.");

        string name = file.ReadString();
        // Clips come before the groups, because ReadVariation looks them up by index.
        SoundClip[] clips = Read(file, from => ReadClip(from, samples));
        return new SoundBank
        {
            Name = name,
            Buses = Read(file, ReadBus),
            Snapshots = Read(file, ReadSnapshot),
            Groups = Read(file, from => ReadGroup(from, clips)),
        };
    }

    /// <summary>
    /// The count goes first, so that Read can size its array; an empty list is just a zero.
    /// </summary>
    private static void Write<T>(BinaryWriter file, IReadOnlyCollection<T> items, Action<BinaryWriter, T> write)
    {
        file.Write(items.Count);
        foreach (T item in items)
            write(file, item);
    }

    private static T[] Read<T>(BinaryReader file, Func<BinaryReader, T> read)
    {
        var items = new T[file.ReadInt32()];
        for (int i = 0; i < items.Length; i++)
            items[i] = read(file);

        return items;
    }

    private static void WriteClip(BinaryWriter file, SoundClip clip)
    {
        file.Write(clip.Name);
        file.Write(clip.Channels);
        file.Write(clip.Rate);
        file.Write(clip.Frames);
        // Part 0 must hold the whole clip with its padding, since the slice of the last part ends
        // LEAD + TAIL frames after clip.Frames.
        short[] samples = clip.GetPart(0);
        // Parts are packed in parallel, but AsOrdered keeps their order, by which ReadPart finds
        // them.
        Write(file, [.. ParallelEnumerable.Range(0, CountParts(clip.Frames)).AsOrdered().Select(Pack)], static (to, part) =>
        {
            to.Write(part.Length);
            to.Write(part);
        });

        byte[] Pack(int part) =>
            SamplePacker.Pack(samples.AsSpan(part * PART_FRAMES * clip.Channels, CountPadded(clip.Frames, part) * clip.Channels), clip.Channels);
    }

    private static SoundClip ReadClip(BinaryReader file, SafeFileHandle samples)
    {
        string name = file.ReadString();
        int channels = file.ReadInt32();
        int rate = file.ReadInt32();
        int frames = file.ReadInt32();
        (long Position, int Size)[] parts = Read(file, SkipPart);
        // PART_FRAMES isn't stored in the file, so a bank written with another value would be cut
        // at the wrong places.
        return new SoundClip(frames, channels, rate, PART_FRAMES, ReadPart) { Name = name };

        short[] ReadPart(int part)
        {
            var padded = new short[CountPadded(frames, part) * channels];
            Unpack(samples, parts[part], padded, channels);
            return padded;
        }
    }

    /// <summary>
    /// Rounds up: 40000 frames make (40000 + 16383) / 16384 = 3 parts, and 0 frames make none.
    /// </summary>
    private static int CountParts(int frames) => (frames + PART_FRAMES - 1) / PART_FRAMES;

    /// <summary>
    /// The last part has only the frames that are left, 7232 of 40000. Through the padding, each
    /// part repeats the first LEAD + TAIL frames of the next.
    /// </summary>
    private static int CountPadded(int frames, int part) => Math.Min(PART_FRAMES, frames - part * PART_FRAMES) + SoundClip.LEAD + SoundClip.TAIL;

    private static (long Position, int Size) SkipPart(BinaryReader file)
    {
        // Only the size is read; moving the position past the data keeps Open from loading
        // samples.
        int size = file.ReadInt32();
        long position = file.BaseStream.Position;
        file.BaseStream.Position += size;
        return (position, size);
    }

    /// <summary>What can't be read stays silent, because an error would end the thread that plays the sounds.</summary>
    private static void Unpack(SafeFileHandle samples, (long Position, int Size) part, short[] padded, int channels)
    {
        byte[] packed = ArrayPool<byte>.Shared.Rent(part.Size);
        try
        {
            // One call may return fewer bytes than asked for, so it repeats until the part is
            // complete; 0 means the end of the file. Each call names its position, so parts can be
            // read in any order through one handle.
            for (int read = 0; read < part.Size && RandomAccess.Read(samples, packed.AsSpan(read..part.Size), part.Position + read) is > 0 and var count;)
                read += count;
            SampleCodec.Unpack(new MemoryStream(packed, 0, part.Size), padded, channels);
        }
        catch (Exception problem) when (problem is IOException or InvalidDataException)
        {
            // A stream that ends early lands here as well, as EndOfStreamException is an
            // IOException. Channels finished before the error keep their samples; the others stay
            // zero.
            Host.Post(() => Log.Warning($"A sound can't be read: {problem.Message}"));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(packed);
        }
    }

    private static void WriteBus(BinaryWriter file, SoundBus bus)
    {
        file.Write(bus.Name);
        Write(file, bus.Volumes, static (to, parameter) => to.Write(parameter));
        file.Write(bus.Cutoff);
    }

    /// <summary>
    /// Initialisers run in the order written, which therefore has to be that of WriteBus; the same
    /// goes for the other Read methods below.
    /// </summary>
    private static SoundBus ReadBus(BinaryReader file) => new()
    {
        Name = file.ReadString(),
        Volumes = Read(file, static from => from.ReadString()),
        Cutoff = file.ReadString(),
    };

    private static void WriteSnapshot(BinaryWriter file, SoundSnapshot snapshot)
    {
        file.Write(snapshot.Name);
        Write(file, snapshot.Levels, static (to, level) =>
        {
            to.Write(level.Key);
            to.Write(level.Value);
        });
    }

    private static SoundSnapshot ReadSnapshot(BinaryReader file) => new()
    {
        Name = file.ReadString(),
        Levels = Read(file, static from => (Bus: from.ReadString(), Level: from.ReadSingle())).ToDictionary(level => level.Bus, level => level.Level),
    };

    private static void WriteGroup(BinaryWriter file, SoundGroup group, SoundClip[] clips)
    {
        file.Write(group.Name);
        file.Write(group.Bus);
        file.Write(group.Volume);
        file.Write(group.Voices);
        file.Write(group.Gap);
        Write(file, group.Variations, (to, variation) => WriteVariation(to, variation, clips));
    }

    private static SoundGroup ReadGroup(BinaryReader file, SoundClip[] clips) => new()
    {
        Name = file.ReadString(),
        Bus = file.ReadString(),
        Volume = file.ReadSingle(),
        Voices = file.ReadInt32(),
        Gap = file.ReadSingle(),
        Variations = Read(file, from => ReadVariation(from, clips)),
    };

    private static void WriteVariation(BinaryWriter file, SoundVariation variation, SoundClip[] clips)
    {
        // IndexOf gives -1 for a variation without a clip, which ReadVariation turns back into
        // null.
        file.Write(Array.IndexOf(clips, variation.Clip));
        file.Write(variation.Style);
        file.Write(variation.Weight);
        file.Write(variation.Pitch.X);
        file.Write(variation.Pitch.Y);
        file.Write(variation.Loop);
        file.Write(variation.RandomStart);
        file.Write(variation.FadeIn);
        file.Write(variation.FadeOut);
    }

    private static SoundVariation ReadVariation(BinaryReader file, SoundClip[] clips) => new()
    {
        Clip = file.ReadInt32() is >= 0 and var clip ? clips[clip] : null,
        Style = file.ReadString(),
        Weight = file.ReadSingle(),
        Pitch = new Vector2(file.ReadSingle(), file.ReadSingle()),
        Loop = file.ReadBoolean(),
        RandomStart = file.ReadBoolean(),
        FadeIn = file.ReadSingle(),
        FadeOut = file.ReadSingle(),
    };
}
