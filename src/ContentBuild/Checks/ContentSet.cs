namespace Ironvale.ContentBuild.Checks;

/// <summary>Everything that is about to be packed, for checks to walk through.</summary>
/// <param name="Tables">The design tables as game and server will read them.</param>
/// <param name="Assets">All assets by name; the case doesn't count. Different kinds of assets may share a name.</param>
/// <param name="Sounds">The names of all sounds.</param>
public sealed record ContentSet(DesignTables Tables, ILookup<string, AssetSource> Assets, IReadOnlySet<string> Sounds)
{
    /// <summary>The assets of a class, read as the game reads them.</summary>
    public IEnumerable<(AssetSource Source, T Asset)> All<T>() where T : EngineObject =>
        from sameName in Assets
        from source in sameName
        let asset = source.As<T>()
        where asset != null
        select (source, asset);

    /// <summary>An asset by name, or none when there is none of that class.</summary>
    public T? Find<T>(string name) where T : EngineObject =>
        Assets[name].Select(source => source.As<T>()).FirstOrDefault(asset => asset != null);
}
