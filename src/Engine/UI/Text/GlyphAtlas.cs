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
    private static bool s_Changed;

    public static Texture Texture => s_Texture ??= new Texture(SIZE, SIZE, TextureFormat.Alpha, name: "Letters");

    /// <summary>Incremented when the atlas overflows and is reset; every text must then request its glyphs again.</summary>
    public static int Generation { get; private set; }

    public static Glyph Get(FontFace face, int glyph, GlyphStyle look)
    {
        if (!s_Glyphs.TryGetValue((face, glyph, look), out Glyph found))
            s_Glyphs[(face, glyph, look)] = found = face.Draw(glyph, look) is { } image ? Add(image) : default;
        return found;
    }

    /// <summary>Uploads new glyphs to the GPU.</summary>
    public static void Apply()
    {
        if (!s_Changed)
            return;
        s_Changed = false;
        Texture.Apply();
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
        s_Changed = true;
        var uv = new Rect((float)x / SIZE, (float)y / SIZE, (float)image.Width / SIZE, (float)image.Height / SIZE);
        return new Glyph(uv, image.Left, image.Top, image.Width, image.Height);
    }

    /// <summary>Glyph rows run top-down and texture rows bottom-up. Overwrites the previous content.</summary>
    private static void Copy(GlyphBitmap image, int x, int y)
    {
        Span<byte> row = stackalloc byte[SIZE];
        int width = Math.Min(image.Width + PADDING, SIZE - x);
        for (int i = 0; i < image.Height + PADDING && y + i < SIZE; i++)
        {
            row.Clear();
            if (i < image.Height)
                image.Alpha.AsSpan((image.Height - 1 - i) * image.Width, image.Width).CopyTo(row);
            Texture.SetPixels(x, y + i, width, 1, row[..width]);
        }
    }
}
