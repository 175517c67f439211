namespace Ironvale.Engine;

/// <summary>Base class of components that draw something in the world with materials.</summary>
public abstract class Renderer : Behaviour
{
    private static Material[] s_Standard = [];

    private Material[] m_Shared = [];
    private Material[]? m_Own;

    /// <summary>The fallback for renderers without a material.</summary>
    public static Material? Standard
    {
        get => s_Standard.FirstOrDefault();
        set => s_Standard = value == null ? [] : [value];
    }

    /// <summary>Transparent objects with a higher order are drawn over those with a lower one.</summary>
    [Authored]
    public int SortingOrder { get; set; }

    /// <summary>Drawn after smoke and fire, so that they never hide it.</summary>
    public bool IsClearOfSmoke { get; set; }

    [Authored]
    public bool CastShadows { get; set; } = true;

    [Authored]
    public bool ReceiveShadows { get; set; } = true;

    /// <summary>Marks scenery, whose shadow is cached until a static renderer is added, removed or moved.</summary>
    [Authored]
    public bool IsStatic { get; set; }

    /// <summary>Keeps it out of sight whether or not it is enabled, which may be up to an animation or an effect.</summary>
    public bool IsHidden { get; set; }

    /// <summary>Whether it has the holes of <see cref="Cutaways"/>.</summary>
    public bool IsCutAway { get; set; }

    /// <summary>Index into <see cref="Lightmaps.List"/>; −1 for no lightmap.</summary>
    [Authored]
    public int LightmapIndex { get; set; } = -1;

    [Authored]
    public Vector4 LightmapScaleOffset { get; set; } = new(1, 1, 0, 0);

    /// <summary>The world-space bounding box.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>The material assets, one per sub-mesh; each extra one draws the last sub-mesh again.</summary>
    [Authored]
    public Material[] SharedMaterials
    {
        get => m_Shared;
        set
        {
            m_Shared = value;
            m_Own = null;
        }
    }

    public Material? SharedMaterial
    {
        get => m_Shared.FirstOrDefault();
        set => SharedMaterials = value == null ? [] : [value];
    }

    /// <summary>This renderer's own copies, created on first access.</summary>
    public Material[] Materials
    {
        get => m_Own ??= [.. ActiveMaterials.Select(material => material.Copy())];
        set => m_Own = value;
    }

    /// <inheritdoc cref="Materials"/>
    public Material? Material
    {
        get => Materials.FirstOrDefault();
        set => Materials = value == null ? [] : [value];
    }

    /// <summary>Gives up its own copies and draws the shared assets again.</summary>
    public void ShareMaterials()
    {
        foreach (Material material in m_Own ?? [])
            World.DestroyNow(material);
        m_Own = null;
    }

    private protected bool HasMaterials => (m_Own ?? m_Shared).Length > 0;

    /// <summary>The materials it is drawn with.</summary>
    internal Material[] ActiveMaterials => m_Own ?? (m_Shared.Length > 0 ? m_Shared : s_Standard);

    protected internal override void WhenEnabled() => WorldRenderer.Add(this);

    protected internal override void WhenDisabled() => WorldRenderer.Remove(this);

    /// <summary>Adds rectangles that cover it on the screen, from −1 to 1.</summary>
    internal virtual void AddFrames(in View view, List<(Vector2 Min, Vector2 Max)> frames) => frames.Add(view.Frame(Bounds, Matrix4x4.Identity));

    /// <summary>Adds its draws to the list. Called only when it is in view, and never when headless.</summary>
    internal abstract void Collect(DrawList list);

    protected override void Release() => ShareMaterials();
}
