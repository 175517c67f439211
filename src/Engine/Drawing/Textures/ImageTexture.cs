using StbImageSharp;

namespace Ironvale.Engine;

/// <summary>
/// A texture that decodes its PNG or JPEG file only when the pixels are needed. A mode loads hundreds of sprites and shows few of them, so
/// loading doesn't wait for that.
/// </summary>
internal sealed class ImageTexture : Texture
{
    private static Task s_Decoding = Task.CompletedTask;

    private readonly Lazy<byte[]> m_Pixels;
    private volatile bool m_IsReleased;

    private ImageTexture(byte[] file, ImageInfo image) : base(image.Width, image.Height, TextureFormat.Rgba, []) =>
        m_Pixels = new Lazy<byte[]>(() => Decode(file).Pixels);

    public override byte[] Pixels => m_Pixels.Value;

    public static ImageTexture Open(byte[] file) =>
        new(file, ImageInfo.FromStream(new MemoryStream(file)) ?? throw new InvalidDataException("The image has an unknown format"));

    /// <summary>Decodes in the background, one texture after the other, so that a screen full of new sprites doesn't stall a frame.</summary>
    public void DecodeAhead() => s_Decoding = s_Decoding.ContinueWith(_ => m_IsReleased ? null : Pixels, TaskScheduler.Default);

    protected override void Release()
    {
        m_IsReleased = true;
        base.Release();
    }
}
