namespace Ironvale.Game;

/// <summary>Passes the rectangle that a highlight frames to the material of the image on the same object.</summary>
/// <remarks>Unused: the tutorial frames things with its own overlay.</remarks>
public sealed class TutorialHighlightFX : Behaviour
{
    private static readonly int s_MaskPos = Shader.Property("_MaskPos"), s_RectProps = Shader.Property("_RectProps");

    [Authored] private RectTransform m_MaskObject = null!;

    protected override void EachFrame()
    {
        Image image = Get<Image>()!;
        image.Material.SetVector(s_MaskPos, new Vector4(m_MaskObject.AnchoredPosition, 0, 0));
        image.Material.SetVector(s_RectProps, new Vector4(m_MaskObject.Size, image.Rect.Size.X, image.Rect.Size.Y));
    }
}
