namespace Ironvale.Engine;

/// <summary>Base class of visible UI elements, which can also be pointer targets. The mesh is rebuilt only when it changes.</summary>
public abstract class Graphic : Behaviour, IUiComponent
{
    private readonly CanvasMesh m_Mesh = new();
    private Color m_Color = Color.White;
    private Material? m_Material;
    private bool m_IsStale = true;
    private Rect m_BuiltRect;
    private float m_BuiltScale;
    private int m_BuiltGeneration;

    [Authored]
    public Color Color
    {
        get => m_Color;
        set => Change(ref m_Color, value);
    }

    /// <summary>Whether it receives pointer events or lets them pass through.</summary>
    [Authored]
    public bool TouchTarget { get; set; } = true;

    /// <summary>The material asset shared with other graphics; null uses the default.</summary>
    [Authored]
    public Material? SharedMaterial
    {
        get => m_Material;
        set => m_Material = value;
    }

    /// <summary>Its own copy, created on first access.</summary>
    public Material Material
    {
        get => OwnMaterial ??= m_Material?.Copy() ?? new Material("UI/Default");
        set => OwnMaterial = value;
    }

    public RectTransform Rect => (RectTransform)Transform;

    internal Material? DrawnMaterial => OwnMaterial ?? m_Material;

    internal CanvasMesh Mesh => m_Mesh;

    internal abstract Texture? Texture { get; }

    /// <summary>Whether it snaps to whole pixels, to keep text sharp.</summary>
    internal virtual bool IsSharp => false;

    /// <summary>The scale to build the mesh for, in pixels per unit.</summary>
    /// <param name="matrix">How it is drawn now.</param>
    /// <param name="scale">The canvas's scale.</param>
    internal virtual float SharpScale(in Matrix4x4 matrix, float scale) => scale;

    /// <summary>Changes when the texture regions it uses have moved.</summary>
    private protected virtual int Generation => Sprite.Changes;

    private Material? OwnMaterial { get; set; }

    protected internal override void WhenEnabled() => Rect.Graphic = this;

    protected internal override void WhenDisabled()
    {
        if (Rect.Graphic == this)
            Rect.Graphic = null;
    }

    /// <summary>Schedules a rebuild of the mesh.</summary>
    protected internal void Invalidate() => m_IsStale = true;

    /// <summary>Fills the empty mesh.</summary>
    /// <param name="mesh">Receives the triangles.</param>
    /// <param name="scale">Pixels per canvas unit.</param>
    protected abstract void Build(CanvasMesh mesh, float scale);

    internal void Refresh(float scale)
    {
        Rect rect = Rect.Rect;
        int generation = Generation;
        if (!m_IsStale && m_BuiltRect == rect && m_BuiltScale == scale && m_BuiltGeneration == generation)
            return;
        m_IsStale = false;

        // Building may itself reset the glyph atlas, in which case the mesh is already stale.
        m_BuiltRect = rect;
        m_BuiltScale = scale;
        m_BuiltGeneration = generation;
        m_Mesh.Clear();
        Build(m_Mesh, scale);
        if (Get<Shadow>() is { IsRunning: true } shadow)
            m_Mesh.AddShadow(shadow.Offset, shadow.Color);
        m_Mesh.Measure();
    }

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        m_IsStale = true;
    }
}
