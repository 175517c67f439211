namespace Ironvale.Engine;

/// <summary>Shows something in the world. What it looks like is up to its materials.</summary>
public abstract class Renderer : Behaviour
{
    private static Material[] s_Standard = [];

    private Material[] m_Shared = [];
    private Material[]? m_Own;

    /// <summary>What renderers are drawn with that have no material.</summary>
    public static Material? Standard
    {
        get => s_Standard.FirstOrDefault();
        set => s_Standard = value == null ? [] : [value];
    }

    /// <summary>See-through things with a higher one cover those with a lower one.</summary>
    [Authored]
    public int SortingOrder { get; set; }

    [Authored]
    public bool CastShadows { get; set; } = true;

    [Authored]
    public bool ReceiveShadows { get; set; } = true;

    /// <summary>Scenery: its shadow is drawn once and kept until something that stands comes, goes or is moved.</summary>
    [Authored]
    public bool IsStatic { get; set; }

    /// <summary>Its place in <see cref="Lightmaps.List"/>; −1 is none.</summary>
    [Authored]
    public int LightmapIndex { get; set; } = -1;

    [Authored]
    public Vector4 LightmapScaleOffset { get; set; } = new(1, 1, 0, 0);

    /// <summary>A box around everything it shows, in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>The assets, one for each part of the mesh; what comes after draws the last part once more.</summary>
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

    /// <summary>This renderer's own copies, made when they are first asked for.</summary>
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

    private protected bool HasMaterials => (m_Own ?? m_Shared).Length > 0;

    /// <summary>What it is drawn with.</summary>
    internal Material[] ActiveMaterials => m_Own ?? (m_Shared.Length > 0 ? m_Shared : s_Standard);

    protected internal override void WhenEnabled() => WorldRenderer.Add(this);

    protected internal override void WhenDisabled() => WorldRenderer.Remove(this);

    /// <summary>Hands over what is to be drawn. Only called when it lies in the view, and never without a window.</summary>
    internal abstract void Collect(DrawList list);

    protected override void Release()
    {
        foreach (Material material in m_Own ?? [])
            World.DestroyNow(material);
    }
}
