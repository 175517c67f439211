namespace Ironvale.Game;

/// <summary>Tells which bundle holds an asset. The first bundle of a name wins.</summary>
public sealed class AssetBundleCatalogue
{
    public Dictionary<string, string> m_Catalogue = [];

    public bool Add(string assetName, string bundleName) => m_Catalogue.TryAdd(assetName, bundleName);

    public bool TryGetBundleName(string assetName, out string bundleName)
    {
        bool found = m_Catalogue.TryGetValue(assetName, out string? name);
        bundleName = name ?? "";
        return found;
    }
}
