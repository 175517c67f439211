/*
 * Offers two sprite sheets, skins and icons, whose bytes are made only when their delegates are
 * called. Both share one version, a hash of everything in the picture folder plus FORM.
 * ComposedPictures uses the same folder name and hash.
 */
using System.Security.Cryptography;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Pictures;

/// <summary>Brings the sprites of the interface into what ships with the program.</summary>
public sealed class InterfacePictureSource : IAssetSource
{
    internal const string FOLDER = "pictures";

    /// <summary>Changes with the form of the files: earlier ones are made anew.</summary>
    private const string FORM = "2";

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        string folder = Path.Combine(content, FOLDER);
        // FORM is added here and not in VersionOf, so raising it leaves the versions of
        // ComposedPictures as they are.
        string version = VersionOf(folder) + FORM;
        yield return new AssetFile(PackedNames.RESOURCES, "Interface/Skins.sheet", version, () => InterfacePictures.Skins(folder)) { Source = FOLDER + "/skins.json" };
        yield return new AssetFile(PackedNames.RESOURCES, "Interface/Icons.sheet", version, () => InterfacePictures.Icons(folder)) { Source = FOLDER + "/icons" };
    }

    /// <summary>
    /// Reads every file below the folder, in ordinal order of paths so that the hash doesn't depend
    /// on the order of listing.
    /// </summary>
    internal static string VersionOf(string folder)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
