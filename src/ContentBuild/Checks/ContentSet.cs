using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Everything that is about to be packed, for checks to walk through.</summary>
/// <param name="Assets">All assets by name; the case doesn't count. Different kinds of assets may share a name.</param>
/// <param name="Sounds">The names of all sounds.</param>
public sealed record ContentSet(DesignSheets Design, ILookup<string, AssetSource> Assets, IReadOnlySet<string> Sounds)
{
    public DesignTables Tables => Design.Tables;

    /// <summary>All values of fields and constants that are marked as naming something.</summary>
    public IReadOnlyList<Reference> References => field ??= ReferenceFinder.FindAll(this);

    /// <summary>The root objects of all templates and scenes.</summary>
    public IEnumerable<(AssetSource Source, SceneObject Root)> AllRoots() =>
        All<Template>().Select(found => (found.Source, found.Asset.Root)).Concat(
            from sameName in Assets
            from source in sameName
            from root in source.SceneRoots ?? []
            select (source, root));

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
