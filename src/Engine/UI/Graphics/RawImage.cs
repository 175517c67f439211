namespace Ironvale.Engine;

/// <summary>Draws any texture, including render textures, and nothing without one.</summary>
public sealed class RawImage : Graphic
{
    private Texture? m_Texture;
    private Rect m_Part = new(0, 0, 1, 1);

    [Authored]
    public Texture? SourceTexture
    {
        get => m_Texture;
        set => Change(ref m_Texture, value);
    }

    /// <summary>The visible region of the texture, in uv coordinates.</summary>
    [Authored]
    public Rect Part
    {
        get => m_Part;
        set => Change(ref m_Part, value);
    }

    internal override Texture? Texture => m_Texture;

    /// <summary>Shows what a camera draws onto a transparent background, with smooth edges.</summary>
    public void ShowView(RenderTexture view)
    {
        if (m_Texture is not RenderTexture)
            Material = new Material("UI/View");
        SourceTexture = view;
    }

    protected override void Build(CanvasMesh mesh, float scale)
    {
        if (m_Texture != null)
            mesh.Add(Rect.Rect, m_Part, Color, new Rect(0, 0, 1, 1));
    }
}
