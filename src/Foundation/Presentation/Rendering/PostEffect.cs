namespace Ironvale.Game;

/// <summary>Applies a material to a camera's image, on devices that are fast enough.</summary>
public sealed class PostEffect : Behaviour, IImagePass
{
    public Material? m_Material;

    public void ImagePass(RenderTexture from, RenderTexture to) => Graphics.Blit(from, to, m_Material);

    protected override void WhenStarted() => Enabled = QualityManager.GetQuality() > DeviceQuality.Low;
}
