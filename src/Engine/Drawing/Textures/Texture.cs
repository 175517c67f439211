using System.Runtime.InteropServices;
using StbImageSharp;

namespace Ironvale.Engine;

/// <summary>
/// A picture. Rows run upwards: the first pixel is the lower left one, where uv is (0, 0).
/// Change pixels, then call <see cref="Apply"/>.
/// </summary>
public class Texture : EngineObject
{
    private (int From, int To) m_ChangedRows;

    public Texture(int width, int height, TextureFormat format = TextureFormat.Rgba, string name = "")
        : this(width, height, format, new byte[width * height * Size(format)]) => Name = name;

    private protected Texture(int width, int height, TextureFormat format, byte[] pixels)
    {
        Width = Math.Max(width, 1);
        Height = Math.Max(height, 1);
        Format = format;
        Pixels = pixels;
        m_ChangedRows = (0, Height);
    }

    /// <summary>A single white pixel: what every texture reads as that was never set.</summary>
    public static Texture White { get; } = Plain(Color.White);

    public int Width { get; private protected set; }

    public int Height { get; private protected set; }

    public TextureFormat Format { get; }

    public TextureFilter Filter { get; set; } = TextureFilter.Linear;

    public TextureWrap Wrap { get; set; }

    /// <summary>All pixels, row by row from below. Empty when only the graphics card has them.</summary>
    public byte[] Pixels { get; }

    /// <summary>Its copy on the graphics card, once it was drawn.</summary>
    internal GpuTexture? Gpu { get; set; }

    /// <summary>Reads a PNG or JPEG file.</summary>
    public static Texture Decode(byte[] file, string name = "")
    {
        ImageResult image = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
        var texture = new Texture(image.Width, image.Height, TextureFormat.Rgba, name);
        int row = image.Width * 4;
        for (int y = 0; y < image.Height; y++)
            image.Data.AsSpan(y * row, row).CopyTo(texture.Pixels.AsSpan((image.Height - 1 - y) * row));
        return texture;
    }

    /// <summary>Sends it to the graphics card ahead of its first use, which then takes less time.</summary>
    public void Send()
    {
        if (Window.IsOpen)
            GpuTexture.Of(this);
    }

    public static Texture Plain(Color color)
    {
        var texture = new Texture(1, 1);
        texture.SetPixel(0, 0, color);
        return texture;
    }

    public void SetPixel(int x, int y, Color color)
    {
        int at = (y * Width + x) * Size(Format);
        switch (Format)
        {
            case TextureFormat.Rgba:
                MemoryMarshal.Write(Pixels.AsSpan(at), color.Packed);
                break;
            case TextureFormat.Alpha:
                Pixels[at] = (byte)(color.Packed >> 24);
                break;
            case TextureFormat.Grey:
                Pixels[at] = (byte)color.Packed;
                break;
            case TextureFormat.Float:
                MemoryMarshal.Write(Pixels.AsSpan(at), color.R);
                break;
        }

        MarkRows(y, y + 1);
    }

    /// <summary>Puts a block of finished pixels, rows from below, at a place.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        int size = Size(Format), row = width * size;
        for (int i = 0; i < height; i++)
            pixels.Slice(i * row, row).CopyTo(Pixels.AsSpan(((y + i) * Width + x) * size));
        MarkRows(y, y + height);
    }

    /// <summary>Sends what has changed to the graphics card before the texture is drawn next.</summary>
    public void Apply() => Gpu?.Refresh(this);

    /// <summary>The rows changed since the last call.</summary>
    internal (int From, int To) TakeChangedRows()
    {
        (int From, int To) rows = m_ChangedRows;
        m_ChangedRows = (0, 0);
        return rows;
    }

    private void MarkRows(int from, int to) =>
        m_ChangedRows = m_ChangedRows.To == 0 ? (from, to) : (Math.Min(m_ChangedRows.From, from), Math.Max(m_ChangedRows.To, to));

    protected override void Release()
    {
        Gpu?.Delete();
        Gpu = null;
    }

    private static int Size(TextureFormat format) => format is TextureFormat.Rgba or TextureFormat.Float ? 4 : 1;
}
