/*
 * Both Write overloads build a BundleIndex and pass it to BundleFile.Write with a callback that
 * returns an entry's bytes, looked up by file name or, for a single file, always the same array.
 */
namespace Ironvale.ContentBuild.Packing;

/// <summary>Writes assets to bundle files.</summary>
internal static class BundleWriter
{
    public static void Write(Stream target, string name, IReadOnlyList<PackedAsset> assets)
    {
        Dictionary<string, PackedAsset> files = assets.ToDictionary(asset => asset.File.File);
        // Fetched in parallel; AsOrdered keeps the order of assets, which the Zip below needs to
        // pair each asset with its own bytes.
        byte[][] bytes = [.. assets.AsParallel().AsOrdered().Select(asset => asset.Bytes)];
        Dictionary<string, byte[]> contents = assets.Zip(bytes).ToDictionary(pair => pair.First.File.File, pair => pair.Second);
        BundleFile.Write(target, Index(name, files.Values.Select(Entry)), entry => contents[entry.File]);
    }

    /// <summary>A bundle with a single file.</summary>
    public static void Write(Stream target, string name, string file, byte[] bytes) =>
        BundleFile.Write(target, Index(name, [Entry(file, Path.GetExtension(file), [])]), _ => bytes);

    private static BundleIndex Index(string name, IEnumerable<AssetEntry> assets) => new() { Name = name, Assets = [.. assets] };

    /// <summary>
    /// Several needed assets may share a name, so the index lists each name once.
    /// </summary>
    private static AssetEntry Entry(PackedAsset asset) =>
        Entry(asset.File.File, asset.Key, [.. asset.Needs.Select(need => need.File.Name).Distinct()]);

    private static AssetEntry Entry(string file, string format, string[] needs) =>
        new() { Name = Path.GetFileNameWithoutExtension(file), File = file, Format = format, Needs = needs };
}
