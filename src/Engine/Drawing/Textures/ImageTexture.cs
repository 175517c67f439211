using System.Buffers.Binary;
using StbImageSharp;

namespace Ironvale.Engine;

/// <summary>
/// A texture whose file is read and decoded only while the pixels are needed. A mode loads hundreds of sprites and shows few of them, and a player
/// rarely sees the other side's interface.
/// </summary>
internal sealed class ImageTexture : Texture
{
    private readonly Func<byte[]> m_Decode;
    private Task<byte[]>? m_Decoding;

    /// <param name="decode">Returns the pixels on any thread.</param>
    public ImageTexture(int width, int height, Func<byte[]> decode) : base(width, height, TextureFormat.Rgba, []) => m_Decode = decode;

    public override byte[] Pixels => Decode().Result;

    /// <param name="file">Reads a PNG or JPEG file on any thread.</param>
    public static ImageTexture Open(Func<byte[]> file)
    {
        (int width, int height) = Measure(file());
        return new ImageTexture(width, height, () => Decode(file()).Pixels);
    }

    /// <summary>The new sprites of a screen are decoded at the same time, on all cores.</summary>
    internal override void Prepare()
    {
        if (Window.IsOpen && Gpu == null)
            Decode();
    }

    internal override void ReleasePixels() => m_Decoding = null;

    /// <summary>Hundreds of images are opened at once, and the library would first prepare to decode each PNG file as a JPEG.</summary>
    private static (int Width, int Height) Measure(byte[] file)
    {
        const int WIDTH = 16, HEIGHT = 20, HEADER = 24;
        if (file.Length >= HEADER && file.AsSpan(1).StartsWith("PNG\r\n"u8))
            return (BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(WIDTH)), BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(HEIGHT)));
        ImageInfo image = ImageInfo.FromStream(new MemoryStream(file)) ?? throw new InvalidDataException("The image has an unknown format");
        return (image.Width, image.Height);
    }

    private Task<byte[]> Decode() => m_Decoding ??= Task.Run(m_Decode);
}
