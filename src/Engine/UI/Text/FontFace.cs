using System.Runtime.InteropServices;
using StbTrueTypeSharp;
using static StbTrueTypeSharp.StbTrueType;

namespace Ironvale.Engine;

/// <summary>One face of a font file: glyph lookup, metrics and rasterization.</summary>
internal sealed unsafe class FontFace
{
    private readonly stbtt_fontinfo m_Info = new();
    private readonly Dictionary<int, int> m_Glyphs = [];
    private readonly Dictionary<int, float> m_Advances = [];
    private readonly Dictionary<(int, int), float> m_Kerning = [];
    private readonly float m_Unit;

    /// <summary>Fonts put the plus at the height of small letters; before a number, it seems to have slipped down.</summary>
    private readonly int m_Plus;
    private readonly short m_PlusLift;

    /// <param name="file">Kept in memory as long as the face.</param>
    /// <param name="index">Index of the face in a font collection.</param>
    /// <param name="isAsian">Such faces are drawn upright and slightly smaller.</param>
    public FontFace(byte[] file, int index, bool isAsian)
    {
        IsAsian = isAsian;
        var data = (byte*)GCHandle.Alloc(file, GCHandleType.Pinned).AddrOfPinnedObject();
        int offset = stbtt_GetFontOffsetForIndex(data, index);
        if (offset < 0 || stbtt_InitFont(m_Info, data, offset) == 0)
            throw new InvalidDataException("The font file can't be read");
        m_Unit = stbtt_ScaleForMappingEmToPixels(m_Info, 1);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(m_Info, &ascent, &descent, &gap);
        Ascent = ascent * m_Unit;
        Descent = -descent * m_Unit;
        m_Plus = Glyph('+');
        m_PlusLift = (short)(FindMiddle(Glyph('0')) - FindMiddle(m_Plus));
    }

    public bool IsAsian { get; }

    /// <summary>Height above the baseline, as a fraction of the font size.</summary>
    public float Ascent { get; }

    /// <summary>Depth below the baseline, as a fraction of the font size.</summary>
    public float Descent { get; }

    /// <summary>Returns 0 if the face has no glyph for the character.</summary>
    public int Glyph(int letter)
    {
        ref int glyph = ref CollectionsMarshal.GetValueRefOrAddDefault(m_Glyphs, letter, out bool known);
        if (!known)
            glyph = stbtt_FindGlyphIndex(m_Info, letter);
        return glyph;
    }

    /// <summary>The advance width, as a fraction of the font size.</summary>
    public float Advance(int glyph)
    {
        ref float advance = ref CollectionsMarshal.GetValueRefOrAddDefault(m_Advances, glyph, out bool known);
        if (!known)
        {
            int width, bearing;
            stbtt_GetGlyphHMetrics(m_Info, glyph, &width, &bearing);
            advance = width * m_Unit;
        }

        return advance;
    }

    /// <summary>The spacing adjustment between two glyphs, as a fraction of the font size.</summary>
    public float Kerning(int left, int right)
    {
        ref float distance = ref CollectionsMarshal.GetValueRefOrAddDefault(m_Kerning, (left, right), out bool known);
        if (!known)
            distance = stbtt_GetGlyphKernAdvance(m_Info, left, right) * m_Unit;
        return distance;
    }

    /// <summary>Rasterizes a glyph; returns null for whitespace.</summary>
    public GlyphBitmap? Draw(int glyph, GlyphStyle look)
    {
        stbtt_vertex* outline;
        int count = stbtt_GetGlyphShape(m_Info, glyph, &outline);
        if (count == 0)
            return null;
        try
        {
            if (glyph == m_Plus)
                Lift(outline, count, m_PlusLift);
            Slant(outline, count, look.Slant);
            return Draw(outline, count, look);
        }
        finally
        {
            stbtt_FreeShape(m_Info, outline);
        }
    }

    /// <summary>Returns the height of its middle above the baseline, in units of the font.</summary>
    private int FindMiddle(int glyph)
    {
        int left, low, right, high;
        return stbtt_GetGlyphBox(m_Info, glyph, &left, &low, &right, &high) == 0 ? 0 : (low + high) / 2;
    }

    private static void Lift(stbtt_vertex* outline, int count, short height)
    {
        for (int i = 0; i < count; i++)
        {
            ref stbtt_vertex point = ref outline[i];
            point.y += height;
            point.cy += height;
            point.cy1 += height;
        }
    }

    private static void Slant(stbtt_vertex* outline, int count, float degrees)
    {
        float lean = MathF.Tan(degrees * MathF.PI / 180);
        for (int i = 0; lean != 0 && i < count; i++)
        {
            ref stbtt_vertex point = ref outline[i];
            point.x += (short)(point.y * lean);
            point.cx += (short)(point.cy * lean);
            point.cx1 += (short)(point.cy1 * lean);
        }
    }

    private GlyphBitmap Draw(stbtt_vertex* outline, int count, GlyphStyle look)
    {
        Vector2 scale = new Vector2(look.Squeeze, 1) * look.Size * m_Unit;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < count; i++)
        {
            var point = new Vector2(outline[i].x, outline[i].y);
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
            if (outline[i].type <= STBTT_vline)
                continue;
            var control = new Vector2(outline[i].cx, outline[i].cy);
            min = Vector2.Min(min, control);
            max = Vector2.Max(max, control);
        }

        int margin = (int)MathF.Ceiling(look.Stroke) + 1;
        int left = (int)MathF.Floor(min.X * scale.X + look.Shift) - margin, top = (int)MathF.Ceiling(max.Y * scale.Y) + margin;
        int width = (int)MathF.Ceiling(max.X * scale.X + look.Shift) + margin - left;
        int height = top + margin - (int)MathF.Floor(min.Y * scale.Y);
        var alpha = new byte[width * height];
        fixed (byte* pixels = alpha)
        {
            var bitmap = new stbtt__bitmap { w = width, h = height, stride = width, pixels = pixels };
            stbtt_Rasterize(&bitmap, .35f, outline, count, scale.X, scale.Y, look.Shift, 0, left, -top, 1, null, false);
        }

        if (look.Stroke > 0)
            Stroke.Widen(alpha, width, height, look.Stroke);
        return new GlyphBitmap(alpha, width, height, left, top);
    }
}
