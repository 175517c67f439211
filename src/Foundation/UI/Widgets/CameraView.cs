namespace Ironvale.Game.UI;

/// <summary>Shows what a camera sees on the raw image of the same object, through a texture that follows the image's size.</summary>
public sealed class CameraView : Behaviour
{
    /// <summary>Render textures get no anti-aliasing pass, so small images are rendered larger and scaled down.</summary>
    private const int SUPERSAMPLING = 2, LARGEST_SUPERSAMPLED_HEIGHT = 1080;

    private RenderTexture? m_Texture;

    [Authored] public Camera? Camera { get; set; }

    /// <summary>The camera may draw before the next <see cref="AfterFrame"/>. Without a texture it would draw over the window.</summary>
    protected override void WhenEnabled() => Follow();

    protected override void AfterFrame() => Follow();

    protected override void WhenDisabled() => m_Texture?.Free();

    protected override void WhenDestroyed() => World.DestroyNow(m_Texture);

    private void Follow()
    {
        if (!Camera.Exists())
            return;
        RawImage image = Get<RawImage>()!;
        Vector2 size = Vector2.Max(image.Rect.ScreenRect.Size, Vector2.One);
        if (size.Y <= LARGEST_SUPERSAMPLED_HEIGHT)
            size *= SUPERSAMPLING;
        m_Texture ??= new RenderTexture(1, 1, name: "Camera view");
        m_Texture.Resize(Maths.Round(size.X), Maths.Round(size.Y));
        Camera.Target = m_Texture;
        image.ShowView(m_Texture);
    }
}
