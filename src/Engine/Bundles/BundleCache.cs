using System.Security.Cryptography;

namespace Ironvale.Engine;

/// <summary>The disk cache of downloaded bundles, keyed by content hash. A corrupt file counts as missing.</summary>
public static class BundleCache
{
    private const string FOLDER = "bundles";
    private const int HASH_SIZE = 16;

    private static readonly TimeSpan s_MaxUnusedTime = TimeSpan.FromDays(60);

    /// <summary>Whether this version of a bundle is cached.</summary>
    public static bool Has(string hash) => hash.Length > 0 && File.Exists(PathOf(hash));

    /// <summary>Returns a 128-bit content hash.</summary>
    public static string HashOf(byte[] bytes) => ToName(SHA256.HashData(bytes));

    public static string HashOf(Stream bytes) => ToName(SHA256.HashData(bytes));

    /// <summary>Deletes bundles that have not been used for a long time.</summary>
    internal static void Clean()
    {
        string folder = Files.Resolve(FOLDER);
        if (!Directory.Exists(folder))
            return;
        foreach (string file in Directory.GetFiles(folder))
        {
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > s_MaxUnusedTime)
                File.Delete(file);
        }
    }

    /// <summary>Opens a cached bundle file; returns null if it is missing.</summary>
    internal static Stream? Open(string hash)
    {
        if (!Has(hash))
            return null;
        string path = PathOf(hash);
        FileStream? file = null;
        try
        {
            file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
            if (HashOf(file) == hash)
            {
                NoteUse(path);
                return file;
            }

            file.Dispose();
            File.Delete(path);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            file?.Dispose();
            Log.Warning($"A cached bundle can't be read: {problem.Message}");
        }

        return null;
    }

    /// <summary>Caches a download if it matches the hash.</summary>
    internal static bool Store(string hash, byte[] bytes)
    {
        if (HashOf(bytes) != hash)
            return false;
        SafeFile.Write(PathOf(hash), bytes);
        return true;
    }

    /// <summary>Some systems let only the owner of a file change its time. The bundle is then cached for a limited time, but can be used.</summary>
    private static void NoteUse(string path)
    {
        try
        {
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
        }
    }

    /// <summary>Hashes come from a server, so they must not escape the cache folder.</summary>
    private static string PathOf(string hash) => Files.Resolve(Path.Combine(FOLDER, Path.GetFileName(hash)));

    private static string ToName(byte[] hash) => Convert.ToHexStringLower(hash.AsSpan(0, HASH_SIZE));
}
