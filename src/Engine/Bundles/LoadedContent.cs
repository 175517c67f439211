namespace Ironvale.Engine;

/// <summary>Indexes the assets of all loaded bundles by name, to resolve references in templates.</summary>
internal sealed class LoadedContent : IContent
{
    private static readonly Dictionary<string, List<BundledAsset>> s_Assets = new(StringComparer.OrdinalIgnoreCase);

    public static AssetMaker Maker { get; private set; } = new(new LoadedContent());

    /// <summary>Returns the first file with this name that provides the given type.</summary>
    public static BundledAsset? Find(string name, Type kind) =>
        s_Assets.TryGetValue(name, out List<BundledAsset>? assets) ? assets.Find(asset => asset.Format.Gives(kind)) : null;

    public static string[] NamesOf(Type kind) =>
        [.. s_Assets.Values.SelectMany(assets => assets)
            .Where(asset => asset.Format.Gives(kind)).Select(asset => asset.Entry.Name).Order(StringComparer.Ordinal)];

    public static BundledAsset? FindScene(string name) =>
        s_Assets.TryGetValue(name, out List<BundledAsset>? assets) ? assets.Find(asset => asset.Entry.Format == AssetFormats.SCENE) : null;

    public static void Add(BundledAsset asset)
    {
        if (!s_Assets.TryGetValue(asset.Entry.Name, out List<BundledAsset>? sameName))
            s_Assets[asset.Entry.Name] = sameName = [];
        sameName.Add(asset);
    }

    public static void Remove(BundledAsset asset) => s_Assets[asset.Entry.Name].Remove(asset);

    /// <summary>Decodes an asset and its dependencies in the background.</summary>
    public static Task Prepare(BundledAsset asset)
    {
        HashSet<BundledAsset> needed = [];
        Collect(asset, needed);
        return Task.Run(() => Parallel.ForEach(needed, static one => one.Decode()));
    }

    public bool TryFind(ContentNode name, Type kind, out EngineObject? asset)
    {
        // The content build has verified that the asset exists, so if it is missing its bundle isn't loaded.
        asset = kind == typeof(Sprite) && Sprites.Find(name.Text) is { } sprite ? sprite : Find(name.Text, kind)?.Get(kind);
        return true;
    }

    public ContentNode? TemplateText(ContentNode name) => Find(name.AsText(), typeof(Template))?.ReadText();

    public void Report(ContentException problem) => Log.Error(problem.Message);

    internal static void Reset()
    {
        s_Assets.Clear();
        Maker = new AssetMaker(new LoadedContent());
    }

    private static void Collect(BundledAsset asset, HashSet<BundledAsset> needed)
    {
        if (asset.Created.Count > 0 || !needed.Add(asset))
            return;
        foreach (string name in asset.Entry.Needs)
        {
            foreach (BundledAsset other in s_Assets.GetValueOrDefault(name) ?? [])
                Collect(other, needed);
        }
    }
}
