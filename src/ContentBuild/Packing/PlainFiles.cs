/*
 * Check and Write both parse each island file through FindError: Check reports the errors, and
 * Write leaves out the files that have one. Shaders are copied without being parsed. Files keep
 * their path relative to the content folder.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Ironvale.Game.Island;

namespace Ironvale.ContentBuild.Packing;

/// <summary>Copies islands and shaders next to the program unpacked; the game reads them directly.</summary>
internal static class PlainFiles
{
    private const string ISLANDS = "islands", COASTS = "islands/coasts/", SHADERS = "shaders";

    /// <summary>Without comments, as the game reads them.</summary>
    private static readonly JsonSerializerOptions s_Island = new() { IncludeFields = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    public static void Check(string content, Action<ContentException> report)
    {
        foreach (ContentException error in FilesOf(content, ISLANDS).Select(path => FindError(content, path)).OfType<ContentException>())
            report(error);
    }

    /// <summary>Skips invalid files.</summary>
    public static void Write(string content, string target)
    {
        foreach (string path in FilesOf(content, ISLANDS).Where(path => FindError(content, path) == null).Concat(FilesOf(content, SHADERS)))
            Copy(path, Path.Combine(target, Path.GetRelativePath(content, path)));
    }

    /// <summary>Skips the copy if the target is up to date.</summary>
    public static void Copy(string from, string to)
    {
        // Any difference in time leads to a copy, so a source replaced by an older file is copied
        // too.
        if (File.Exists(to) && File.GetLastWriteTimeUtc(to) == File.GetLastWriteTimeUtc(from))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        File.Copy(from, to, overwrite: true);
        // Gives the copy its source's time, which the test above compares in the next build.
        File.SetLastWriteTimeUtc(to, File.GetLastWriteTimeUtc(from));
    }

    private static ContentException? FindError(string content, string island)
    {
        try
        {
            string name = Path.GetRelativePath(content, island).Replace('\\', '/');
            // The folder decides the type: "islands/coasts/a.json" is read as CoastData,
            // "islands/a.json" as IslandData. Backslashes were replaced above so that the prefix
            // matches on Windows.
            if (name.StartsWith(COASTS, StringComparison.Ordinal))
                JsonRecord.Read<CoastData>(island, name, s_Island);
            else
                JsonRecord.Read<IslandData>(island, name, s_Island);
            return null;
        }
        catch (ContentException error)
        {
            return error;
        }
    }

    /// <summary>
    /// A missing folder counts as empty.
    /// </summary>
    private static string[] FilesOf(string content, string folder) =>
        Directory.Exists(Path.Combine(content, folder)) ? Directory.GetFiles(Path.Combine(content, folder), "*", SearchOption.AllDirectories) : [];
}
