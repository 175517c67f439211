using System.IO.Compression;

namespace Ironvale.Engine;

/// <summary>The form of bundles on disk: a ZIP file with an index. The same content always gives the same bytes.</summary>
public static class BundleFile
{
    private static readonly DateTimeOffset s_Date = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
    private static readonly string[] s_Packed = [".png", ".jpg", ".ogg"];

    /// <param name="index">Names the files in the order in which they are written.</param>
    /// <param name="read">Gives the bytes of a file.</param>
    public static byte[] Write(BundleIndex index, Func<AssetEntry, byte[]> read)
    {
        var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            Add(archive, BundleIndex.FILE, System.Text.Encoding.UTF8.GetBytes(Json.Write(index)));
            foreach (AssetEntry entry in index.Assets)
                Add(archive, entry.File, read(entry));
        }

        return stream.ToArray();
    }

    private static void Add(ZipArchive archive, string name, byte[] bytes)
    {
        ZipArchiveEntry entry = archive.CreateEntry(
            name, s_Packed.Contains(Path.GetExtension(name)) ? CompressionLevel.NoCompression : CompressionLevel.Fastest);
        entry.LastWriteTime = s_Date;
        using Stream stream = entry.Open();
        stream.Write(bytes);
    }

    internal static byte[] Read(ZipArchive archive, string name)
    {
        ZipArchiveEntry entry = archive.GetEntry(name) ?? throw new InvalidDataException($"The bundle lacks {name}");
        byte[] bytes = new byte[entry.Length];
        using Stream stream = entry.Open();
        stream.ReadExactly(bytes);
        return bytes;
    }
}
