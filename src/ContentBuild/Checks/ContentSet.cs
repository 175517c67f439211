using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>All content about to be packed, as input for the checks.</summary>
/// <param name="Assets">All assets by name, ignoring case. Assets of different types may share a name.</param>
/// <param name="Sounds">The names of all sounds.</param>
public sealed record ContentSet(DesignSheets Design, ILookup<string, AssetSource> Assets, IReadOnlySet<string> Sounds)
{
    public DesignTables Tables => Design.Tables;

    /// <summary>The values of all fields and constants that are marked as references.</summary>
    public IReadOnlyList<Reference> References => field ??= ReferenceFinder.FindAll(this);

    /// <summary>The root objects of all templates and scenes.</summary>
    public IEnumerable<(AssetSource Source, SceneObject Root)> AllRoots() =>
        All<Template>().Select(found => (found.Source, found.Asset.Root)).Concat(
            from sameName in Assets
            from source in sameName
            from root in source.SceneRoots ?? []
            select (source, root));

    /// <summary>The assets of a type, loaded as the game loads them.</summary>
    public IEnumerable<(AssetSource Source, T Asset)> All<T>() where T : EngineObject =>
        from sameName in Assets
        from source in sameName
        let asset = source.As<T>()
        where asset != null
        select (source, asset);

    /// <summary>Returns the asset with this name and type, or null.</summary>
    public T? Find<T>(string name) where T : EngineObject =>
        Assets[name].Select(source => source.As<T>()).FirstOrDefault(asset => asset != null);
}
