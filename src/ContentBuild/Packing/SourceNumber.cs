/*
 * Turns the source text of the listed projects into one positive number, so equal sources give
 * equal numbers. Of gathers the files through ListSource, which leaves out each project's bin and
 * obj folders, and feeds path and text of each into one SHA-256 hash.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Ironvale.ContentBuild.Packing;

/// <summary>Numbers a build by the source of the game, the same on every computer.</summary>
public static class SourceNumber
{
    private static readonly string[] s_Projects = ["Common", "Engine", "Rules", "Foundation", "Game"];

    public static int Of(string sourceFolder)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        // Files of all projects are sorted together by ordinal value, since the file system's own
        // order would otherwise change the hash.
        foreach (string file in s_Projects.SelectMany(project => ListSource(sourceFolder, project)).Order(StringComparer.Ordinal))
        {
            // The line ends depend on the system that checked the source out.
            string text = File.ReadAllText(Path.Combine(sourceFolder, file)).ReplaceLineEndings("\n");
            hash.AppendData(Encoding.UTF8.GetBytes($"{file}\n{text}\n"));
        }

        // The mask clears the sign bit of the first four bytes and Max lifts 0 to 1, so the result
        // lies between 1 and int.MaxValue.
        return Math.Max(1, BinaryPrimitives.ReadInt32LittleEndian(hash.GetHashAndReset()) & int.MaxValue);
    }

    private static IEnumerable<string> ListSource(string sourceFolder, string project) =>
        from path in Directory.EnumerateFiles(Path.Combine(sourceFolder, project), "*", SearchOption.AllDirectories)
        let file = Path.GetRelativePath(sourceFolder, path).Replace('\\', '/')
        where !file.StartsWith(project + "/bin/", StringComparison.Ordinal) && !file.StartsWith(project + "/obj/", StringComparison.Ordinal)
        select file;
}
