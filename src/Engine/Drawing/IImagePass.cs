namespace Ironvale.Engine;

/// <summary>
/// A post-processing effect for the camera on the same object, applied with <see cref="Graphics.Blit"/>. Several run in component order.
/// </summary>
public interface IImagePass
{
    void ImagePass(RenderTexture from, RenderTexture to);
}
