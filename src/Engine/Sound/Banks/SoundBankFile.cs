using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Ironvale.Engine;

/// <summary>The packed format of a sound bank: its groups and their distinct clips, whose samples are read while they play.</summary>
public static class SoundBankFile
{
    private const int MARK = 0x324B4253;

    /// <summary>About two seconds of music.</summary>
    private const int PART_FRAMES = 1 << 16;

    public static void Write(SoundBank bank, Stream stream)
    {
        using var file = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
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
        SafeFileHandle samples = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        using var file = new BinaryReader(File.OpenRead(path));
        if (file.ReadInt32() != MARK)
            throw new InvalidDataException("Not a sound bank.");

        string name = file.ReadString();
        SoundClip[] clips = Read(file, from => ReadClip(from, samples));
        return new SoundBank
        {
            Name = name,
            Buses = Read(file, ReadBus),
            Snapshots = Read(file, ReadSnapshot),
            Groups = Read(file, from => ReadGroup(from, clips)),
        };
    }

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
        file.Write(MemoryMarshal.AsBytes(clip.GetPart(0).AsSpan()));
    }

    private static SoundClip ReadClip(BinaryReader file, SafeFileHandle samples)
    {
        string name = file.ReadString();
        int channels = file.ReadInt32();
        int rate = file.ReadInt32();
        int frames = file.ReadInt32();
        int frameSize = channels * sizeof(short);
        long start = file.BaseStream.Position;
        file.BaseStream.Position += (frames + SoundClip.LEAD + SoundClip.TAIL) * frameSize;
        return new SoundClip(frames, channels, rate, PART_FRAMES, ReadPart) { Name = name };

        short[] ReadPart(int part)
        {
            int from = part * PART_FRAMES;
            var padded = new short[(Math.Min(PART_FRAMES, frames - from) + SoundClip.LEAD + SoundClip.TAIL) * channels];
            Fill(MemoryMarshal.AsBytes(padded.AsSpan()), samples, start + from * frameSize);
            return padded;
        }
    }

    /// <summary>What can't be read stays silent, because an error would end the thread that plays the sounds.</summary>
    private static void Fill(Span<byte> part, SafeFileHandle samples, long position)
    {
        try
        {
            while (!part.IsEmpty && RandomAccess.Read(samples, part, position) is > 0 and var count)
            {
                part = part[count..];
                position += count;
            }
        }
        catch (IOException problem)
        {
            Host.Post(() => Log.Warning($"A sound can't be read: {problem.Message}"));
        }
    }

    private static void WriteBus(BinaryWriter file, SoundBus bus)
    {
        file.Write(bus.Name);
        Write(file, bus.Volumes, static (to, parameter) => to.Write(parameter));
        file.Write(bus.Cutoff);
    }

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
