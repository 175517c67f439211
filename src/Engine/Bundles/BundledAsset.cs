namespace Ironvale.Engine;

/// <summary>One file of a loaded bundle, decoded and created lazily and at most once.</summary>
internal sealed class BundledAsset(AssetBundle bundle, AssetEntry entry)
{
    private readonly Lock m_Decoding = new();
    private object? m_Decoded;
    private EngineObject[]? m_Made;

    public AssetEntry Entry { get; private set; } = entry;

    public AssetFormat Format { get; } =
        AssetFormats.Find(entry.Format) ?? throw new InvalidDataException($"{entry.File} has the unknown format {entry.Format}");

    public IReadOnlyList<EngineObject> Created => m_Made ?? [];

    /// <summary>True if it was created, or read as a part of a template.</summary>
    public bool IsUsed { get; private set; }

    /// <summary>May be called in advance on any thread.</summary>
    public object Decode()
    {
        lock (m_Decoding)
            return m_Decoded ??= Format.Decode($"{bundle.Name}/{Entry.File}", () => bundle.ReadFile(Entry));
    }

    /// <summary>Returns the text of a template that another one contains or extends; null for other assets.</summary>
    public ContentNode? ReadText()
    {
        IsUsed = true;
        return Decode() as ContentNode;
    }

    /// <summary>Returns all assets created from this file.</summary>
    public IReadOnlyList<EngineObject> GetAll()
    {
        if (m_Made == null)
            LoadedContent.Maker.Make(Make);
        return m_Made ?? [];
    }

    /// <summary>Dependencies in other bundles are handled by <see cref="LoadedContent.Prepare"/>.</summary>
    public EngineObject? Get(Type kind) => GetAll().FirstOrDefault(kind.IsInstanceOfType);

    /// <summary>Discards the cached assets and switches to another version of the file.</summary>
    /// <returns>The old assets, which may still be referenced.</returns>
    public IReadOnlyList<EngineObject> Reload(AssetEntry newer)
    {
        IReadOnlyList<EngineObject> old = Created;
        Entry = newer;
        m_Decoded = null;
        m_Made = null;
        return old;
    }

    private void Make()
    {
        IsUsed = true;
        try
        {
            m_Made = Format.Make(Decode(), LoadedContent.Maker);
            foreach (EngineObject asset in m_Made)
                asset.Name = Entry.Name;
        }
        catch (Exception problem) when (problem is ContentException or InvalidDataException or System.Text.Json.JsonException)
        {
            Log.Error(problem.Message);
            m_Made = [];
        }
    }
}
