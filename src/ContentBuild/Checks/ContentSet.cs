namespace Ironvale.ContentBuild.Checks;

/// <summary>Everything that is about to be packed, for checks to walk through.</summary>
/// <param name="Tables">The design tables as game and server will read them.</param>
/// <param name="Assets">All assets by name; the case doesn't count.</param>
public sealed record ContentSet(DesignTables Tables, IReadOnlyDictionary<string, AssetSource> Assets)
{
    /// <summary>The assets of a class, read as the game reads them.</summary>
    public IEnumerable<T> All<T>() where T : EngineObject =>
        Assets.Values.Select(asset => asset.Content).OfType<T>();

    /// <summary>An asset by name, or none when there is none of that class.</summary>
    public T? Find<T>(string name) where T : EngineObject => Assets.GetValueOrDefault(name)?.Content as T;
}
