namespace Ironvale.Engine;

/// <summary>One file of a loaded bundle: decoded and made at most once, when somebody first asks for it.</summary>
internal sealed class BundledAsset(AssetBundle bundle, AssetEntry entry)
{
    private readonly Lock m_Decoding = new();
    private object? m_Decoded;
    private EngineObject[]? m_Made;

    public AssetEntry Entry { get; private set; } = entry;

    public AssetFormat Format { get; } =
        AssetFormats.Find(entry.Format) ?? throw new InvalidDataException($"{entry.File} is of the unknown kind {entry.Format}");

    public IReadOnlyList<EngineObject> Created => m_Made ?? [];

    /// <summary>Can be called ahead on any thread.</summary>
    public object Decode()
    {
        lock (m_Decoding)
            return m_Decoded ??= Format.Decode($"{bundle.Name}/{Entry.File}", bundle.ReadFile(Entry));
    }

    /// <summary>All assets of this file.</summary>
    public IReadOnlyList<EngineObject> GetAll()
    {
        if (m_Made == null)
            LoadedContent.Maker.Make(Make);
        return m_Made ?? [];
    }

    /// <summary>Those of another bundle that are needed with it are not its own business: see <see cref="LoadedContent.Prepare"/>.</summary>
    public EngineObject? Get(Type kind) => GetAll().FirstOrDefault(kind.IsInstanceOfType);

    /// <summary>Forgets everything and begins anew from another version of the file.</summary>
    /// <returns>What others may still hold of the old version.</returns>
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
