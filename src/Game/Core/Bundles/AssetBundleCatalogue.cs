namespace Ironvale.Game;

/// <summary>Tells in which bundle an asset lies. The content tool writes it, the bundle managers read it.</summary>
public sealed class AssetBundleCatalogue
{
    public Dictionary<string, string> m_Catalogue = [];

    /// <summary>False when the name is taken; the first bundle keeps it.</summary>
    public bool Add(string asset, string bundle) => m_Catalogue.TryAdd(asset, bundle);

    public bool TryGetBundleName(string asset, out string bundle)
    {
        bool found = m_Catalogue.TryGetValue(asset, out string? name);
        bundle = name ?? "";
        return found;
    }
}
