using StbImageSharp;

namespace Ironvale.Engine;

/// <summary>
/// A texture that decodes its PNG or JPEG file only while the pixels are needed. A mode loads hundreds of sprites and shows few of them.
/// </summary>
internal sealed class ImageTexture : Texture
{
    private readonly byte[] m_File;
    private Task<byte[]>? m_Decoding;

    private ImageTexture(byte[] file, ImageInfo image) : base(image.Width, image.Height, TextureFormat.Rgba, []) => m_File = file;

    public override byte[] Pixels => Decode().Result;

    public static ImageTexture Open(byte[] file) =>
        new(file, ImageInfo.FromStream(new MemoryStream(file)) ?? throw new InvalidDataException("The image has an unknown format"));

    /// <summary>The new sprites of a screen are decoded at the same time, on all cores.</summary>
    internal override void Prepare()
    {
        if (Window.IsOpen && Gpu == null)
            Decode();
    }

    internal override void ReleasePixels() => m_Decoding = null;

    private Task<byte[]> Decode() => m_Decoding ??= Task.Run(() => Decode(m_File).Pixels);
}
