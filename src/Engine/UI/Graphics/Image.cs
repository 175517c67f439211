namespace Ironvale.Engine;

/// <summary>Draws a sprite, or a plain rectangle if it has no sprite.</summary>
public sealed class Image : Graphic
{
    private Sprite? m_Sprite;
    private ImageKind m_Kind;
    private FillFrom m_FillFrom;
    private float m_Amount = 1;
    private bool m_PreserveAspect;
    private bool m_Stands;
    private Sprite? m_Cover;
    private float m_CoverShare;

    [Authored]
    public Sprite? Sprite
    {
        get => m_Sprite;
        set => Change(ref m_Sprite, value);
    }

    [Authored]
    public ImageKind Kind
    {
        get => m_Kind;
        set => Change(ref m_Kind, value);
    }

    [Authored]
    public FillFrom FillFrom
    {
        get => m_FillFrom;
        set => Change(ref m_FillFrom, value);
    }

    /// <summary>The visible fraction of a filled image, 0 to 1.</summary>
    [Authored]
    public float Amount
    {
        get => m_Amount;
        set => Change(ref m_Amount, Maths.Clamp01(value));
    }

    /// <summary>Keeps the sprite's aspect ratio and leaves the rest of the rectangle empty.</summary>
    [Authored]
    public bool PreserveAspect
    {
        get => m_PreserveAspect;
        set => Change(ref m_PreserveAspect, value);
    }

    /// <summary>With its aspect ratio kept, the sprite rests on the lower edge and fills a square at most.</summary>
    [Authored]
    public bool Stands
    {
        get => m_Stands;
        set => Change(ref m_Stands, value);
    }

    internal override Texture? Texture => m_Sprite?.Texture;

    /// <summary>Resizes the rectangle to the sprite's native size.</summary>
    public void TakeSpriteSize()
    {
        if (m_Sprite == null)
            return;
        Rect.SetSize(Axis.Horizontal, m_Sprite.Size.X);
        Rect.SetSize(Axis.Vertical, m_Sprite.Size.Y);
    }

    /// <summary>Overlays another sprite of the same sheet, to cross-fade between states.</summary>
    internal void Cover(Sprite? sprite, float share)
    {
        Change(ref m_Cover, sprite);
        Change(ref m_CoverShare, share);
    }

    /// <summary>Any stale reference into an unloaded scene reaches all its images, whose sheets are large.</summary>
    protected override void Release() => m_Sprite = m_Cover = null;

    protected override void Build(CanvasMesh mesh, float scale)
    {
        // A picture that is still loading leaves its place empty.
        if (m_Sprite == null && m_PreserveAspect)
            return;
        if (m_Sprite == null)
        {
            ImageShapes.Fill(mesh, Rect.Rect, new Rect(0, 0, 1, 1), Color, m_Kind == ImageKind.Filled ? m_Amount : 1, m_FillFrom);
            return;
        }

        if (m_CoverShare < 1 || m_Cover == null)
            Build(mesh, m_Sprite, Color, scale);
        if (m_Cover != null && m_CoverShare > 0 && m_Cover.Texture == m_Sprite.Texture)
            Build(mesh, m_Cover, Color.WithAlpha(Color.A * m_CoverShare), scale);
    }

    private void Build(CanvasMesh mesh, Sprite sprite, Color color, float scale)
    {
        Rect place = m_PreserveAspect ? Fit(sprite.Size) : Rect.Rect;
        switch (m_Kind)
        {
            case ImageKind.Sliced:
                ImageShapes.Slice(mesh, place, sprite, color);
                break;
            case ImageKind.Tiled:
                ImageShapes.Tile(mesh, place, sprite, color);
                break;
            case ImageKind.Cropped:
                mesh.Add(place, Crop(sprite, place.Size), color, new Rect(0, 0, 1, 1));
                break;
            default:
                Sprite version = sprite.For(place.Width * scale);
                ImageShapes.Fill(mesh, place, version.Uv, color, m_Kind == ImageKind.Filled ? m_Amount : 1, m_FillFrom);
                break;
        }
    }

    /// <summary>The central region of the sprite that has the target's aspect ratio.</summary>
    private static Rect Crop(Sprite sprite, Vector2 place)
    {
        Vector2 share = place / Vector2.Max(sprite.Size, Vector2.One);
        share /= MathF.Max(share.X, share.Y);
        Vector2 size = sprite.Uv.Size * share, corner = sprite.Uv.Center - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    private Rect Fit(Vector2 shape)
    {
        Rect whole = Rect.Rect;
        if (shape.X <= 0 || shape.Y <= 0)
            return whole;
        Vector2 size = shape * (m_Stands
            ? MathF.Min(whole.Width, whole.Height) / MathF.Max(shape.X, shape.Y)
            : MathF.Min(whole.Width / shape.X, whole.Height / shape.Y));
        Vector2 corner = whole.Center - size / 2;
        return new Rect(corner.X, m_Stands ? whole.Y : corner.Y, size.X, size.Y);
    }
}
