namespace Ironvale.Game;

/// <summary>Sends a camera's picture through a material, on devices that can afford it.</summary>
public sealed class PostEffect : Behaviour, IImagePass
{
    public Material? m_Material;

    public void ImagePass(RenderTexture from, RenderTexture to) => Graphics.Blit(from, to, m_Material);

    protected override void WhenStarted() => Enabled = QualityManager.GetQuality() > DeviceQuality.Low;
}
