using System.IO.Compression;

namespace Ironvale.Engine;

/// <summary>A set of assets and scenes that are downloaded, loaded and unloaded together.</summary>
public sealed class AssetBundle : EngineObject
{
    private static readonly Dictionary<string, AssetBundle> s_Loaded = [];

    private readonly Lock m_Reading = new();
    private ZipArchive m_Archive;
    private readonly List<BundledAsset> m_Assets;

    /// <summary>Images that outlive the bundle still read its file.</summary>
    private bool m_IsFileNeeded;

    private AssetBundle(Stream file)
    {
        m_Archive = new ZipArchive(file);
        BundleIndex index = Json.Read<BundleIndex>(System.Text.Encoding.UTF8.GetString(BundleFile.Read(m_Archive, BundleIndex.FILE)))!;
        Name = index.Name;
        m_Assets = [.. index.Assets.Select(entry => new BundledAsset(this, entry))];
    }

    /// <summary>The paths of its assets, including folders and extension.</summary>
    public IEnumerable<string> AssetPaths => m_Assets.Where(asset => !IsScene(asset)).Select(asset => asset.Entry.File);

    public IEnumerable<string> ScenePaths => m_Assets.Where(IsScene).Select(asset => asset.Entry.File);

    public IEnumerable<EngineObject> CreatedAssets => m_Assets.SelectMany(static asset => asset.Created);

    /// <summary>All loaded bundles.</summary>
    internal static IReadOnlyCollection<AssetBundle> All => s_Loaded.Values;

    /// <summary>The names of the assets that have been used from all loaded bundles.</summary>
    public static IEnumerable<string> UsedNames() =>
        s_Loaded.Values.SelectMany(static bundle => bundle.m_Assets).Where(static asset => asset.IsUsed).Select(static asset => asset.Entry.Name).Distinct();

    /// <summary>Returns the loaded bundle with this name, or null.</summary>
    public static AssetBundle? Find(string name) => s_Loaded.GetValueOrDefault(name);

    /// <summary>Opens a bundle. Returns null if it is corrupt or a bundle with the same name is already loaded.</summary>
    public static AssetBundle? Open(byte[] bytes) => Read(new MemoryStream(bytes, writable: false))?.Enter();

    /// <summary>Opens a bundle file; assets are read into memory on demand.</summary>
    public static AssetBundle? Open(string path) => Peek(path)?.Enter();

    /// <summary>Opens a bundle file on a background thread; assets are read into memory on demand.</summary>
    public static AssetLoad<AssetBundle> OpenAsync(string path)
    {
        var load = new AssetLoad<AssetBundle>();
        Task<AssetBundle?> reading = Task.Run(() => Peek(path));
        BackgroundWork.Track(reading, () => load.Finish(reading.Result?.Enter()));
        return load;
    }

    public bool Contains(string name) => m_Assets.Exists(asset => IsNamed(asset, name));

    /// <summary>Whether the asset has already been created, so that loading it is free.</summary>
    public bool IsCreated(string name) => m_Assets.Exists(asset => IsNamed(asset, name) && asset.Created.Count > 0);

    public T? Load<T>(string name) where T : EngineObject => Find(name, typeof(T))?.Get(typeof(T)) as T;

    /// <summary>Returns null if the bundle has no such asset.</summary>
    public AssetLoad<T>? LoadAsync<T>(string name) where T : EngineObject
    {
        if (Find(name, typeof(T)) is not { } asset)
            return null;
        var load = new AssetLoad<T>();
        BackgroundWork.Track(LoadedContent.Prepare(asset), () => load.Finish(asset.Get(typeof(T)) as T));
        return load;
    }

    /// <summary>Loads all assets of a type, in bundle order.</summary>
    public List<T> LoadAll<T>() where T : EngineObject =>
        [.. m_Assets.Where(asset => asset.Format.Gives(typeof(T))).SelectMany(asset => asset.GetAll()).OfType<T>()];

    /// <summary>Loads an asset with its sub-assets, such as the sprites of a texture.</summary>
    public IReadOnlyList<EngineObject> LoadWithParts(string name) => Find(name, typeof(EngineObject))?.GetAll() ?? [];

    /// <param name="keepObjects">Keeps the assets loaded from it alive; otherwise they are destroyed.</param>
    public void Unload(bool keepObjects)
    {
        if (!s_Loaded.Remove(Name))
            return;
        m_IsFileNeeded = keepObjects;
        foreach (BundledAsset asset in m_Assets)
        {
            LoadedContent.Remove(asset);
            foreach (EngineObject made in keepObjects ? [] : asset.Created)
                World.DestroyNow(made);
        }

        World.DestroyNow(this);
    }

    /// <summary>Loads an asset by its path without extension.</summary>
    internal T? LoadPath<T>(string path) where T : EngineObject =>
        m_Assets.Find(asset => asset.Format.Gives(typeof(T)) && asset.Entry.File.AsSpan(0, asset.Entry.File.LastIndexOf('.')).SequenceEqual(path))
            ?.Get(typeof(T)) as T;

    /// <summary>Decodes an asset and its dependencies in the background, so that loading it later is faster.</summary>
    internal void Prepare(string path)
    {
        if (m_Assets.Find(asset => Path.ChangeExtension(asset.Entry.File, null) == path) is { } found)
            LoadedContent.Prepare(found);
    }

    /// <summary>Decodes the scenes, the assets that they need from this bundle, and others. Can run on any thread.</summary>
    internal void DecodeScenes(IEnumerable<string> others)
    {
        HashSet<string> needed = [.. m_Assets.Where(IsScene).SelectMany(static scene => scene.Entry.Needs), .. others];
        Decode(m_Assets.Where(asset => IsScene(asset) || needed.Contains(asset.Entry.Name)));
    }

    /// <summary>Decodes some of the templates. Can run on any thread.</summary>
    internal void DecodeTemplates(HashSet<string> names) =>
        Decode(m_Assets.Where(asset => asset.Format.Gives(typeof(Template)) && names.Contains(asset.Entry.Name)));

    /// <summary>Switches to a newer bundle file. Assets present in only one of the two are left as they are.</summary>
    /// <returns>Each asset that was in use, with its old version.</returns>
    internal IEnumerable<(BundledAsset Asset, IReadOnlyList<EngineObject> Old)> Reload(AssetBundle newer)
    {
        lock (m_Reading)
            (m_Archive, newer.m_Archive) = (newer.m_Archive, m_Archive);
        foreach (BundledAsset asset in m_Assets)
        {
            if (newer.m_Assets.Find(other => other.Entry.File == asset.Entry.File) is { } same)
                yield return (asset, asset.Reload(same.Entry));
        }
    }

    internal byte[] ReadFile(AssetEntry entry)
    {
        lock (m_Reading)
            return BundleFile.Read(m_Archive, entry.File);
    }

    internal static void Reset()
    {
        foreach (AssetBundle bundle in s_Loaded.Values.ToList())
            bundle.Unload(keepObjects: false);
        LoadedContent.Reset();
    }

    protected override void Release()
    {
        if (!m_IsFileNeeded)
            m_Archive.Dispose();
    }

    /// <summary>Opens a bundle file without registering it or its assets.</summary>
    internal static AssetBundle? Peek(string path) => Read(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));

    /// <summary>Reads the index on any thread; the bundle can be used after <see cref="Enter"/>.</summary>
    internal static AssetBundle? Read(Stream file)
    {
        try
        {
            return new AssetBundle(file);
        }
        catch (Exception problem) when (problem is InvalidDataException or System.Text.Json.JsonException)
        {
            Log.Error($"A bundle can't be read: {problem.Message}");
            return null;
        }
    }

    private static void Decode(IEnumerable<BundledAsset> assets)
    {
        foreach (BundledAsset asset in assets)
        {
            if (asset.Decode() is ContentNode text)
                AuthoredType.Prepare(text);
        }
    }

    private static bool IsScene(BundledAsset asset) => asset.Entry.Format == AssetFormats.SCENE;

    private static bool IsNamed(BundledAsset asset, string name) => asset.Entry.Name.Equals(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>Registers the bundle and its assets; returns null if one with the same name is already loaded.</summary>
    internal AssetBundle? Enter()
    {
        if (!s_Loaded.TryAdd(Name, this))
        {
            Log.Error($"The bundle {Name} is already loaded");
            return null;
        }

        foreach (BundledAsset asset in m_Assets)
            LoadedContent.Add(asset);
        return this;
    }

    private BundledAsset? Find(string name, Type kind) => m_Assets.Find(asset => IsNamed(asset, name) && asset.Format.Gives(kind));
}
