using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Ironvale.Server;

/// <summary>The version in the content URL. It follows from the content itself, so that running games notice every change.</summary>
internal static class ContentVersion
{
    private const int NO_CONTENT = 1;

    /// <summary>Each set of bundles has a manifest of its own name with the hashes of all others.</summary>
    public static int Of(string? folder)
    {
        if (folder == null)
            return NO_CONTENT;

        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string set in Directory.GetDirectories(folder).SelectMany(Directory.GetDirectories).Order(StringComparer.Ordinal))
        {
            string manifest = Path.Combine(set, Path.GetFileName(set));
            if (File.Exists(manifest))
                hash.AppendData(File.ReadAllBytes(manifest));
        }

        return Math.Max(NO_CONTENT, BinaryPrimitives.ReadInt32LittleEndian(hash.GetHashAndReset()) & int.MaxValue);
    }
}
