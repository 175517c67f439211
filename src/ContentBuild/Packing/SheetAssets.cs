/*
 * Reads each sheet's bytes at once and uses their hash as the version, so a sheet's version
 * changes only with its content; the callback returns the bytes already read.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Packing;

/// <summary>The design tables as raw assets, one for each sheet.</summary>
internal static class SheetAssets
{
    private const string BUNDLE = "bin";

    public static IEnumerable<AssetFile> Of(SheetSet sheets)
    {
        foreach (string name in sheets.Names)
        {
            byte[] bytes = sheets.Read(name);
            yield return new AssetFile(BUNDLE, $"{name}.bytes", BundleCache.HashOf(bytes), () => bytes)
            {
                Source = $"the sheet {name}",
                IsCheap = true,
            };
        }
    }
}
