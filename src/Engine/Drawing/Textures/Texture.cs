using System.Runtime.InteropServices;
using StbImageSharp;

namespace Ironvale.Engine;

/// <summary>
/// A 2D texture. Rows run bottom to top, so the first pixel is at uv (0, 0). After changing pixels, call <see cref="Apply"/>.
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

    /// <summary>A single white pixel; the default for unset textures.</summary>
    public static Texture White { get; } = Plain(Color.White);

    public int Width { get; private protected set; }

    public int Height { get; private protected set; }

    public TextureFormat Format { get; }

    public TextureFilter Filter { get; set; } = TextureFilter.Linear;

    public TextureWrap Wrap { get; set; }

    /// <summary>If false, the pixels are released once they are on the GPU, and later changes go directly there.</summary>
    public bool Readable { get; init; } = true;

    /// <summary>All pixels, bottom row first. Empty if they exist only on the GPU.</summary>
    public virtual byte[] Pixels { get; private set; }

    /// <summary>Its GPU copy, created on first use.</summary>
    internal GpuTexture? Gpu { get; set; }

    /// <summary>Decodes a PNG or JPEG file.</summary>
    public static Texture Decode(byte[] file, string name = "")
    {
        ImageResult image = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
        var row = new byte[image.Width * 4];
        for (int y = 0; y < image.Height / 2; y++)
        {
            Span<byte> upper = image.Data.AsSpan(y * row.Length, row.Length);
            Span<byte> lower = image.Data.AsSpan((image.Height - 1 - y) * row.Length, row.Length);
            upper.CopyTo(row);
            lower.CopyTo(upper);
            row.CopyTo(lower);
        }

        return new Texture(image.Width, image.Height, TextureFormat.Rgba, image.Data) { Name = name };
    }

    /// <summary>Called while there is still a little time before it is drawn; the pixels may be decoded meanwhile.</summary>
    internal virtual void Prepare()
    {
    }

    /// <summary>Called once the GPU has its copy.</summary>
    internal virtual void ReleasePixels()
    {
        if (!Readable)
            Pixels = [];
    }

    /// <summary>Uploads it in advance, so that its first use is faster.</summary>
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
        }

        MarkRows(y, y + 1);
    }

    /// <summary>Copies a block of raw pixels, bottom row first, to a position.</summary>
    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (!Readable && Gpu != null)
        {
            Gpu.Refresh(this, x, y, width, height, pixels);
            return;
        }

        int size = Size(Format), row = width * size;
        for (int i = 0; i < height; i++)
            pixels.Slice(i * row, row).CopyTo(Pixels.AsSpan(((y + i) * Width + x) * size));
        MarkRows(y, y + height);
    }

    /// <summary>Uploads the changed pixels to the GPU.</summary>
    public void Apply() => Gpu?.Refresh(this);

    /// <summary>Returns the range of rows changed since the last call.</summary>
    internal (int From, int To) TakeChangedRows()
    {
        (int From, int To) rows = m_ChangedRows;
        m_ChangedRows = (0, 0);
        return rows;
    }

    private void MarkRows(int from, int to) =>
        m_ChangedRows = m_ChangedRows.To == 0 ? (from, to) : (Math.Min(m_ChangedRows.From, from), Math.Max(m_ChangedRows.To, to));

    /// <summary>Releases the GPU memory; it is reallocated on next use. Pixels that exist only there are lost.</summary>
    public virtual void Free()
    {
        Gpu?.Delete();
        Gpu = null;
    }

    protected override void Release() => Free();

    private static int Size(TextureFormat format) => format == TextureFormat.Rgba ? 4 : 1;
}
