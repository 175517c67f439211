/*
 * Derives bundle names, folders and server addresses from the platform and a manager name, and
 * turns raw assets into records. GetManifestBundleName supplies the part that the manager's names
 * and paths share, so a change there moves its folders, addresses, sizes bundle and catalogue
 * bundle together.
 */
using System.Runtime.Serialization;

namespace Ironvale.Game;

/// <summary>Bundle naming conventions and record parsing for content sets.</summary>
public static class AssetBundleUtil
{
    public const string OUTPUT_PATH = "AssetBundles";

    public static string GetPlatformName() => App.Platform;

    /// <summary>The folder of this platform's bundles, relative to the content folder.</summary>
    public static string GetAssetBundlePlatformPath() => Path.Combine(OUTPUT_PATH, GetPlatformName());

    public static string GetAssetBundleBuildPath(string manager) => Path.Combine(GetAssetBundlePlatformPath(), GetManifestBundleName(manager));

    /// <summary>
    /// The name serves as both folder and file: on Android, manager "ABM" gives
    /// AssetBundles/Android/AndroidABM/AndroidABM.manifest.
    /// </summary>
    public static string GetAssetBundleBuildManifestPath(string manager) =>
        Path.Combine(GetAssetBundleBuildPath(manager), GetManifestBundleName(manager) + ".manifest");

    /// <summary>The folder of the bundles that the game ships with and its server provides, relative to the content folder.</summary>
    public static string GetPackedPath(string manager) => Path.Combine("bundles", GetPlatformName(), GetManifestBundleName(manager));

    public static string GetManifestBundleName(string manager) => GetPlatformName() + manager;

    /// <summary>Ends in "/".</summary>
    public static string GetBaseURL(string location, string manager) =>
        $"{location.TrimEnd('/')}/{GetPlatformName()}/{GetManifestBundleName(manager)}/";

    public static string GetSizesAssetName(string manager) => GetManifestBundleName(manager) + "Sizes";

    /// <summary>
    /// The bundle name is the asset name in lower case: asset AndroidABMSizes belongs to bundle
    /// androidabmsizes. The catalogue follows the same rule.
    /// </summary>
    public static string GetSizesBundleName(string manager) => GetSizesAssetName(manager).ToLowerInvariant();

    public static string GetCatalogueAssetName(string manager) => GetManifestBundleName(manager) + "Catalogue";

    public static string GetCatalogueBundleName(string manager) => GetCatalogueAssetName(manager).ToLowerInvariant();

    /// <summary>
    /// Returns null, after logging, for the four exception types in the filter; other exceptions
    /// reach the caller.
    /// </summary>
    public static T? Deserialize<T>(RawAsset asset)
        where T : class
    {
        try
        {
            return Nrbf.Read<T>(asset.Bytes);
        }
        catch (Exception problem) when (problem is FormatException or InvalidDataException or SerializationException or EndOfStreamException)
        {
            Log.Error($"AssetBundleUtil.Deserialize() Exception {problem.Message} trying to deserialize asset to type {typeof(T).Name}");
            return null;
        }
    }
}
