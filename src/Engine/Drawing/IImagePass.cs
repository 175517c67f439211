namespace Ironvale.Engine;

/// <summary>Changes the picture of the camera on the same object, by <see cref="Graphics.Blit"/>. Several run in the order of the components.</summary>
public interface IImagePass
{
    void ImagePass(RenderTexture from, RenderTexture to);
}
