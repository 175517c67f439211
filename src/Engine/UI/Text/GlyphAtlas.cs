namespace Ironvale.Engine;

/// <summary>One large texture with all glyphs in use, each rasterized at exactly its display size.</summary>
internal static class GlyphAtlas
{
    private const int SIZE = 2048;

    /// <summary>
    /// Empty pixels between glyphs. A text drawn at half its size reads up to two pixels beyond a glyph's edge, where its neighbour would show
    /// as a dashed line.
    /// </summary>
    private const int PADDING = 3;

    private static readonly Dictionary<(FontFace, int, GlyphStyle), Glyph> s_Glyphs = [];
    private static Texture? s_Texture;
    private static int s_X, s_Y, s_RowHeight;

    /// <summary>The pixels end with the window.</summary>
    static GlyphAtlas() => Host.OnReset(static () =>
    {
        if (s_Texture?.Gpu == null)
            return;
        World.DestroyNow(s_Texture);
        s_Texture = null;
        Clear();
    });

    public static Texture Texture => s_Texture ??= new Texture(SIZE, SIZE, TextureFormat.Alpha, name: "Letters") { Readable = false };

    /// <summary>Incremented when the atlas overflows and is reset; every text must then request its glyphs again.</summary>
    public static int Generation { get; private set; }

    public static Glyph Get(FontFace face, int glyph, GlyphStyle look)
    {
        if (!s_Glyphs.TryGetValue((face, glyph, look), out Glyph found))
            s_Glyphs[(face, glyph, look)] = found = face.Draw(glyph, look) is { } image ? Add(image) : default;
        return found;
    }

    public static void Clear()
    {
        s_Glyphs.Clear();
        s_X = s_Y = s_RowHeight = 0;
        Generation++;
    }

    private static Glyph Add(GlyphBitmap image)
    {
        int width = image.Width + PADDING, height = image.Height + PADDING;
        if (width > SIZE || height > SIZE)
            return default;
        if (s_X + width > SIZE)
        {
            s_X = 0;
            s_Y += s_RowHeight;
            s_RowHeight = 0;
        }
        if (s_Y + height > SIZE)
            Clear();
        int x = s_X;
        int y = s_Y;
        s_X += width;
        s_RowHeight = Math.Max(s_RowHeight, height);
        Copy(image, x, y);
        var uv = new Rect((float)x / SIZE, (float)y / SIZE, (float)image.Width / SIZE, (float)image.Height / SIZE);
        return new Glyph(uv, image.Left, image.Top, image.Width, image.Height);
    }

    /// <summary>Glyph rows run top-down and texture rows bottom-up. Overwrites the previous content.</summary>
    private static void Copy(GlyphBitmap image, int x, int y)
    {
        int width = image.Width + PADDING, height = image.Height + PADDING;
        byte[] block = new byte[width * height];
        for (int i = 0; i < image.Height; i++)
            image.Alpha.AsSpan((image.Height - 1 - i) * image.Width, image.Width).CopyTo(block.AsSpan(i * width));
        Texture.SetPixels(x, y, width, height, block);
    }
}
