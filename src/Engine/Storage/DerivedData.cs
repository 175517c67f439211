using System.Buffers.Binary;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Ironvale.Engine;

/// <summary>
/// The disk cache of data that takes long to compute from content. There is one entry for each name; it counts as missing if it is corrupt,
/// or was computed from something else or by another build.
/// </summary>
public static class DerivedData
{
    private const string FOLDER = "derived";
    private const int KEY_SIZE = 16;
    private const long LARGEST_FOLDER = 64 << 20;

    private static readonly Lazy<int> s_Build = new(static () => BuildNumber.Read(Resources.Folder));

    /// <param name="name">The file name of the entry.</param>
    /// <param name="source">All that the data depends on, besides the code.</param>
    /// <param name="compute">Called if the data isn't cached.</param>
    public static byte[] Get(string name, string source, Func<byte[]> compute)
    {
        if (Read(name, source) is { } known)
            return known;
        byte[] data = compute();
        Write(name, source, data);
        return data;
    }

    public static byte[]? Read(string name, string source)
    {
        try
        {
            using var file = new FileStream(PathOf(name), FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
            Span<byte> head = stackalloc byte[KEY_SIZE + sizeof(int)];
            file.ReadExactly(head);
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(head[KEY_SIZE..]);
            if (!head[..KEY_SIZE].SequenceEqual(KeyOf(source)) || size > LARGEST_FOLDER)
                return null;
            byte[] data = new byte[size];
            using var packed = new ZLibStream(file, CompressionMode.Decompress);
            packed.ReadExactly(data);

            // The checksum is verified at the end.
            return packed.ReadByte() < 0 ? data : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return null;
        }
    }

    /// <returns>False if the data can't be written.</returns>
    public static bool Write(string name, string source, byte[] data)
    {
        try
        {
            SafeFile.Write(PathOf(name), file =>
            {
                file.Write(KeyOf(source));
                file.Write(BitConverter.GetBytes(data.Length));
                using var packed = new ZLibStream(file, CompressionLevel.Fastest, leaveOpen: true);
                packed.Write(data);
            });
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} can't be cached: {problem.Message}");
            return false;
        }
    }

    /// <summary>Deletes the oldest entries if the folder has become too large.</summary>
    internal static void Clean()
    {
        var folder = new DirectoryInfo(Files.Resolve(FOLDER));
        if (!folder.Exists)
            return;
        long size = 0;
        foreach (FileInfo file in folder.GetFiles().OrderByDescending(static file => file.LastWriteTimeUtc))
        {
            size += file.Length;
            if (size > LARGEST_FOLDER)
                file.Delete();
        }
    }

    private static string PathOf(string name) => Files.Resolve(Path.Combine(FOLDER, name));

    private static ReadOnlySpan<byte> KeyOf(string source) => SHA256.HashData(Encoding.UTF8.GetBytes($"{s_Build.Value}\n{source}")).AsSpan(0, KEY_SIZE);
}
