/*
 * Stores sheets as zip entries named after them: Write builds the file from another source, and
 * Read serves single sheets from the opened archive until Dispose.
 */
using System.IO.Compression;

namespace Ironvale.Rules;

/// <summary>All sheets in one compressed file.</summary>
public sealed class SheetPack : ISheetSource, IDisposable
{
    private readonly ZipArchive m_Archive;
    private readonly Lock m_Reading = new();

    public SheetPack(string path) => m_Archive = ZipFile.OpenRead(path);

    public byte[]? Read(string sheetName)
    {
        // ZipArchive is not thread-safe, so the lookup and the decompression both need the lock.
        lock (m_Reading)
        {
            if (m_Archive.GetEntry(sheetName) is not { } entry)
                return null;

            using Stream stream = entry.Open();
            byte[] bytes = new byte[entry.Length];
            stream.ReadExactly(bytes);
            return bytes;
        }
    }

    public void Dispose() => m_Archive.Dispose();

    public static void Write(string path, IEnumerable<string> sheetNames, ISheetSource source) => SafeFile.Write(path, file =>
    {
        // Disposing the archive writes its directory, so that must happen before the file is
        // closed.
        using var archive = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true);
        foreach (string name in sheetNames)
        {
            // A sheet that the source lacks gets no entry, so Read returns null for it.
            if (source.Read(name) is not { } bytes)
                continue;
            using Stream stream = archive.CreateEntry(name).Open();
            stream.Write(bytes);
        }
    });
}
