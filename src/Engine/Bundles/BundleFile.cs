using System.IO.Compression;

namespace Ironvale.Engine;

/// <summary>The bundle file format: a ZIP archive with an index. The same content always produces the same bytes.</summary>
public static class BundleFile
{
    private static readonly DateTimeOffset s_Date = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
    private static readonly string[] s_Packed = [".png", ".jpg", ".ogg"];

    /// <param name="target">Receives the bundle, so that large ones are never held in memory as a whole.</param>
    /// <param name="index">Lists the files in the order they are written.</param>
    /// <param name="read">Returns the bytes of a file.</param>
    public static void Write(Stream target, BundleIndex index, Func<AssetEntry, byte[]> read)
    {
        using var archive = new ZipArchive(target, ZipArchiveMode.Create, leaveOpen: true);
        Add(archive, BundleIndex.FILE, System.Text.Encoding.UTF8.GetBytes(Json.Write(index)));
        foreach (AssetEntry entry in index.Assets)
            Add(archive, entry.File, read(entry));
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
