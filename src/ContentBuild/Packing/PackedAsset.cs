namespace Ironvale.ContentBuild.Packing;

/// <summary>An asset during the build: its file, its dependencies and, once loaded, the asset itself.</summary>
public sealed class PackedAsset
{
    private readonly BuildCache m_Made;
    private readonly Lazy<object> m_Decoded;

    public PackedAsset(AssetFile file, BuildCache made)
    {
        File = file;
        m_Made = made;
        string ending = Path.GetExtension(file.File);
        IsText = ending == AssetFormats.TEXT_ENDING;
        Key = AssetFormats.KeyOf(file.File, IsText ? Bytes : [], file.Source)
            ?? throw new ContentException(
                file.Source, 1, IsText ? "The first field doesn't name a known kind of asset" : $"There is no reader for files that end in {ending}");
        Format = AssetFormats.Find(Key)!;
        m_Decoded = new Lazy<object>(() => Format.Decode(file.Source, () => Bytes));
    }

    public AssetFile File { get; }

    /// <summary>Its format key, see <see cref="AssetFormats"/>.</summary>
    public string Key { get; }

    public AssetFormat Format { get; }

    /// <summary>A hand-written file, which has to be validated.</summary>
    public bool IsText { get; }

    public object Decoded => m_Decoded.Value;

    public HashSet<PackedAsset> Needs { get; } = [];

    public EngineObject[]? Assets { get; set; }

    /// <summary>Set once a scene has been read.</summary>
    public List<SceneObject>? SceneRoots { get; set; }

    public byte[] Bytes => m_Made.Get(File);
}
