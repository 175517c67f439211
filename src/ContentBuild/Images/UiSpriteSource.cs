/*
 * Lists one sheet for each skin and one for the icons, each with a version and a function that
 * paints it only when called. The version is a hash over the names and contents of the input
 * files. All skins share one hash, so a change to any skin drawing renews every skin's sheet,
 * while the icons have their own.
 */
using System.Security.Cryptography;
using System.Text;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides the UI sprite sheets, which ship with the program.</summary>
public sealed class UiSpriteSource : IAssetSource
{
    internal const string FOLDER = "pictures";

    /// <summary>Increment when the sheets are made differently, to invalidate the cache.</summary>
    private const string FORMAT_VERSION = "4";

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        string folder = Path.Combine(content, FOLDER);
        string skins = VersionOf(Path.Combine(folder, "skins.json"), Path.Combine(folder, "skin")), icons = VersionOf(Path.Combine(folder, "icons"));
        foreach (string skin in UiSprites.ReadSkins(folder).Skins.Keys)
            yield return new AssetFile(PackedNames.RESOURCES, $"Interface/{skin}.sheet", skins + skin, () => UiSprites.Skin(folder, skin))
            {
                Source = FOLDER + "/skins.json",
            };
        yield return new AssetFile(PackedNames.RESOURCES, "Interface/Icons.sheet", icons, () => UiSprites.Icons(folder)) { Source = FOLDER + "/icons" };
    }

    /// <summary>
    /// Sorted, because the file system guarantees no order and the hash depends on it. A path that
    /// doesn't exist adds nothing.
    /// </summary>
    private static IEnumerable<string> FilesOf(string path) => Directory.Exists(path)
        ? Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        : File.Exists(path) ? [path] : [];

    /// <summary>Returns a hash over these files and the files in these folders.</summary>
    private static string VersionOf(params string[] paths)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in paths.SelectMany(FilesOf))
        {
            // The name is hashed too, so that renaming a drawing changes the version.
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetFileName(file)));
            hash.AppendData(File.ReadAllBytes(file));
        }

        return Convert.ToHexString(hash.GetHashAndReset()) + FORMAT_VERSION;
    }
}
