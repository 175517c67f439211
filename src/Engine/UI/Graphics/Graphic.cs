namespace Ironvale.Engine;

/// <summary>Something that is seen on a canvas and can take the pointer. Its triangles are made anew only when it changed.</summary>
public abstract class Graphic : Behaviour, IUiComponent
{
    private readonly CanvasMesh m_Mesh = new();
    private Color m_Color = Color.White;
    private Material? m_Material;
    private bool m_IsStale = true;
    private Vector2 m_BuiltSize;
    private float m_BuiltScale;
    private int m_BuiltGeneration;

    [Authored]
    public Color Color
    {
        get => m_Color;
        set => Change(ref m_Color, value);
    }

    /// <summary>Whether the pointer meets it or goes through.</summary>
    [Authored]
    public bool TouchTarget { get; set; } = true;

    /// <summary>The asset that other graphics use, too; none draws plainly.</summary>
    [Authored]
    public Material? SharedMaterial
    {
        get => m_Material;
        set => m_Material = value;
    }

    /// <summary>Its own copy, made at the first access.</summary>
    public Material Material
    {
        get => OwnMaterial ??= m_Material?.Copy() ?? new Material("UI/Default");
        set => OwnMaterial = value;
    }

    public RectTransform Rect => (RectTransform)Transform;

    internal Material? DrawnMaterial => OwnMaterial ?? m_Material;

    internal CanvasMesh Mesh => m_Mesh;

    internal abstract Texture? Texture { get; }

    /// <summary>Stands on whole pixels, so that letters stay sharp.</summary>
    internal virtual bool IsSharp => false;

    /// <summary>Rises when textures have moved under the graphic.</summary>
    private protected virtual int Generation => Sprite.Changes;

    private Material? OwnMaterial { get; set; }

    protected internal override void WhenEnabled() => Rect.Graphic = this;

    protected internal override void WhenDisabled()
    {
        if (Rect.Graphic == this)
            Rect.Graphic = null;
    }

    /// <summary>Makes it look again at everything it depends on.</summary>
    protected internal void Invalidate() => m_IsStale = true;

    /// <summary>Fills the empty mesh.</summary>
    /// <param name="mesh">Takes the triangles.</param>
    /// <param name="scale">Pixels in a canvas unit.</param>
    protected abstract void Build(CanvasMesh mesh, float scale);

    internal void Refresh(float scale)
    {
        Vector2 size = Rect.Size;
        int generation = Generation;
        if (!m_IsStale && m_BuiltSize == size && m_BuiltScale == scale && m_BuiltGeneration == generation)
            return;
        m_IsStale = false;

        // Building may itself begin the letters' picture anew: then the mesh is out of date already.
        (m_BuiltSize, m_BuiltScale, m_BuiltGeneration) = (size, scale, generation);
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
