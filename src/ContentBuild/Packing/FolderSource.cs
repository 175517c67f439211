/*
 * Walks two folders below the content folder and yields their files in ordinal order, with forward
 * slashes in the names; a missing folder yields nothing.
 */
namespace Ironvale.ContentBuild.Packing;

/// <summary>
/// Provides files that are packed unchanged: each folder below <c>bundles</c> is a bundle, and everything below <c>resources</c> ships with
/// the program.
/// </summary>
public sealed class FolderSource : IAssetSource
{
    private const string BUNDLES = "bundles";

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        foreach (string path in FilesOf(Path.Combine(content, BUNDLES)))
        {
            string source = Relative(content, path), folder = Path.GetDirectoryName(source)!.Replace('\\', '/');
            // "bundles/ui/icons/a.png" has the folder "bundles/ui/icons", which gives the bundle
            // "ui/icons". A file directly in bundles belongs to no bundle and is skipped.
            if (folder.Length > BUNDLES.Length)
                yield return AssetFile.Of(folder[(BUNDLES.Length + 1)..], Path.GetFileName(path), path, source);
        }

        // Here the file name keeps its subfolders, so "resources/fonts/a.ttf" becomes
        // "fonts/a.ttf".
        foreach (string path in FilesOf(Path.Combine(content, PackedNames.RESOURCES)))
            yield return AssetFile.Of(PackedNames.RESOURCES, Relative(Path.Combine(content, PackedNames.RESOURCES), path), path, Relative(content, path));
    }

    private static string Relative(string folder, string path) => Path.GetRelativePath(folder, path).Replace('\\', '/');

    /// <summary>
    /// Leaves out files whose name starts with a dot.
    /// </summary>
    private static IEnumerable<string> FilesOf(string folder) => Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Where(path => !Path.GetFileName(path).StartsWith('.')).Order(StringComparer.Ordinal)
        : [];
}
