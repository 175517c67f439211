namespace Ironvale.Game;

/// <summary>Maps asset names to bundles. The first bundle that lists a name wins.</summary>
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
