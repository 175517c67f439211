using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Ironvale.Engine;

/// <summary>Lays out a string as glyphs and lines. All measurements are in screen pixels.</summary>
internal sealed class TextLayout
{
    /// <summary>Asian characters fill their em square and look larger than Latin letters of the same size.</summary>
    private const float ASIAN_SIZE = .92f;

    private const float ASIAN_LINE = 1.4f;

    private readonly RichTags m_Tags = new();
    private readonly List<Letter> m_Letters = [];
    private readonly List<TextLine> m_Lines = [];
    private readonly StringBuilder m_Capitals = new();
    private bool m_HasEvenDigits;

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(m_Letters);

    public IReadOnlyList<TextLine> Lines => m_Lines;

    /// <summary>The width of the widest line and the total height.</summary>
    public Vector2 Size { get; private set; }

    public float LineHeight { get; private set; }

    /// <summary>True if the text was truncated since it was last broken into lines.</summary>
    public bool IsCut { get; private set; }

    /// <summary>Whether a wrapped paragraph ends in a line with a single word.</summary>
    public bool HasLoneWord
    {
        get
        {
            for (int i = 1; i < m_Lines.Count; i++)
            {
                TextLine line = m_Lines[i];
                bool isWrapped = m_Letters[line.Start - 1].Joint != LineBreak.End;
                bool endsParagraph = line.End == m_Letters.Count || m_Letters[line.End - 1].Joint == LineBreak.End;
                if (isWrapped && endsParagraph && !HasBlank(line))
                    return true;
            }

            return false;
        }
    }

    /// <summary>Whether a word is longer than a line and therefore continues in the next one.</summary>
    public bool SplitsWord { get; private set; }

    /// <summary>The distance from the top of a line to its baseline.</summary>
    public float Baseline { get; private set; }

    /// <summary>Converts the text to glyphs. Call <see cref="Break"/> before positioning them.</summary>
    /// <param name="text">The string to lay out.</param>
    /// <param name="style">The type style.</param>
    /// <param name="size">The font size in pixels.</param>
    /// <param name="scale">Pixels per canvas unit; sizes in tags are in units.</param>
    /// <param name="spacing">A multiple of the normal line spacing.</param>
    /// <param name="rich">Enables tags. Never for text that players wrote.</param>
    /// <param name="isRunning">Applies <see cref="TypeStyle.EvenDigits"/>.</param>
    public void Read(string text, TypeStyle style, float size, float scale, float spacing, bool rich, bool isRunning)
    {
        m_HasEvenDigits = style.EvenDigits && isRunning;
        m_Letters.Clear();
        m_Tags.Start();
        if (style.Capitals)
            text = Capitalise(text, rich);
        bool isAsian = false;
        Rune before = default;
        for (int i = 0; i < text.Length;)
        {
            if (rich && text[i] == '<' && m_Tags.Read(text.AsSpan(i)) is > 0 and int length)
            {
                i += length;
                continue;
            }

            Rune.DecodeFromUtf16(text.AsSpan(i), out Rune rune, out int used);
            Rune next = default;
            if (i + used < text.Length)
                Rune.DecodeFromUtf16(text.AsSpan(i + used), out next, out _);
            Letter letter = Make(rune, LineBreaking.After(before, rune, next), style, size, scale, i);
            isAsian |= letter.Face is { IsAsian: true };
            m_Letters.Add(letter);
            i += used;
            before = rune;
        }

        FontFace face = Fonts.Latin(style.Weight);
        LineHeight = MathF.Round((isAsian ? MathF.Max(style.Line, ASIAN_LINE * ASIAN_SIZE) : style.Line) * size * spacing);
        Baseline = MathF.Round((LineHeight + (face.Ascent - face.Descent) * size) / 2);
    }

    private Letter Make(Rune rune, LineBreak joint, TypeStyle style, float size, float scale, int source)
    {
        if (rune.Value is '\n' or '\r' || IsInvisible(rune))
            return new Letter(null, 0, default, 0, 0, null, source, joint);
        FontWeight weight = m_Tags.IsBold ? FontWeight.Bold : style.Weight;
        FontFace face = Fonts.Find(rune, weight);
        int glyph = face.Glyph(rune.Value);
        float pixels = m_Tags.Size * scale ?? size;
        GlyphStyle look = face.IsAsian
            ? new GlyphStyle(pixels * ASIAN_SIZE, 1, 0, 0, 0)
            : new GlyphStyle(pixels, style.Squeeze, style.Slant + m_Tags.Slant, 0, 0);
        float own = face.Advance(glyph), advance = m_HasEvenDigits && Rune.IsDigit(rune) ? WidestDigit(face) : own, unit = look.Size * look.Squeeze;
        if (m_Letters.Count > 0 && m_Letters[^1] is { } left && left.Face == face && !m_HasEvenDigits)
            m_Letters[^1] = left with { Advance = left.Advance + face.Kerning(left.Glyph, glyph) * unit };
        return new Letter(face, glyph, look, advance * unit, (advance - own) / 2 * unit, m_Tags.Color, source, joint);
    }

    /// <summary>Joiners, direction marks and variation selectors, for which most fonts would draw the sign of a missing character.</summary>
    private static bool IsInvisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune) == UnicodeCategory.Format || rune.Value is >= 0xFE00 and <= 0xFE0F or >= 0xE0100 and <= 0xE01EF;

    private static float WidestDigit(FontFace face)
    {
        float widest = 0;
        for (char digit = '0'; digit <= '9'; digit++)
            widest = MathF.Max(widest, face.Advance(face.Glyph(digit)));
        return widest;
    }

    /// <summary>Leaves tags unchanged; the sharp s has no capital form in headlines.</summary>
    private string Capitalise(string text, bool rich)
    {
        m_Capitals.Clear();
        for (int i = 0; i < text.Length; i++)
        {
            int tag = rich && text[i] == '<' ? text.IndexOf('>', i) - i + 1 : 0;
            if (tag > 0)
            {
                m_Capitals.Append(text, i, tag);
                i += tag - 1;
            }
            else if (text[i] == 'ß')
            {
                m_Capitals.Append("SS");
            }
            else
            {
                m_Capitals.Append(char.ToUpperInvariant(text[i]));
            }
        }

        return m_Capitals.ToString();
    }

    /// <summary>Wraps the text to a width; infinity breaks only at explicit line breaks.</summary>
    public void Break(float width)
    {
        IsCut = SplitsWord = false;
        m_Lines.Clear();
        int start = 0, lastJoint = -1;
        float pen = 0, solid = 0, solidAtJoint = 0;
        for (int i = 0; i < m_Letters.Count; i++)
        {
            Letter letter = m_Letters[i];
            pen += letter.Advance;
            if (letter.Joint != LineBreak.Blank && letter.Face != null)
            {
                // Tolerate half a pixel, so that text measured to fit doesn't wrap.
                if (pen > width + .5f && i > start)
                {
                    bool hasJoint = lastJoint >= start;
                    SplitsWord |= !hasJoint;
                    int end = hasJoint ? lastJoint + 1 : i;
                    AddLine(start, end, hasJoint ? solidAtJoint : solid);
                    start = end;
                    i = end - 1;
                    lastJoint = -1;
                    pen = 0;
                    solid = 0;
                    continue;
                }

                solid = pen;
            }

            if (letter.Joint == LineBreak.End)
            {
                AddLine(start, i + 1, solid);
                start = i + 1;
                lastJoint = -1;
                pen = 0;
                solid = 0;
            }
            else if (letter.Joint != LineBreak.Closed)
            {
                lastJoint = i;
                solidAtJoint = solid;
            }
        }

        AddLine(start, m_Letters.Count, solid);
        Measure();
    }

    /// <summary>
    /// Breaks the text again, at the smallest width that needs no further line and splits no word. Chinese and Japanese stay as they are:
    /// most of their breaks lie inside words, so a shorter line reads no better.
    /// </summary>
    public void Balance()
    {
        int lines = m_Lines.Count;
        if (lines < 2 || IsCut || SplitsWord || m_Letters.Exists(static letter => letter is { Face.IsAsian: true, Joint: LineBreak.Open }))
            return;
        float narrow = 0, wide = Size.X;
        while (wide - narrow > 1)
        {
            float middle = (narrow + wide) / 2;
            Break(middle);
            if (m_Lines.Count > lines || SplitsWord)
                narrow = middle;
            else
                wide = middle;
        }

        Break(wide);
    }

    private bool HasBlank(TextLine line)
    {
        foreach (Letter letter in Letters[line.Start..line.End])
        {
            if (letter.Joint == LineBreak.Blank)
                return true;
        }

        return false;
    }

    private void AddLine(int start, int end, float width) => m_Lines.Add(new TextLine(start, end, width));

    private void Measure()
    {
        float width = 0;
        foreach (TextLine line in m_Lines)
            width = MathF.Max(width, line.Width);
        Size = new Vector2(width, m_Lines.Count * LineHeight);
    }

    /// <summary>Truncates what doesn't fit and appends an ellipsis.</summary>
    public void Cut(Vector2 extent, TypeStyle style)
    {
        int lines = Math.Clamp((int)((extent.Y + LineHeight * .25f) / LineHeight), 1, m_Lines.Count);
        IsCut = lines < m_Lines.Count || m_Lines[lines - 1].Width > extent.X + .5f;
        m_Lines.RemoveRange(lines, m_Lines.Count - lines);
        if (IsCut)
            m_Lines[^1] = EndWithDots(m_Lines[^1], extent.X, style);
        Measure();
    }

    private TextLine EndWithDots(TextLine line, float width, TypeStyle style)
    {
        FontFace face = Fonts.Latin(style.Weight);
        int glyph = face.Glyph('…'), end = line.End;
        while (end > line.Start && m_Letters[end - 1].Face == null)
            end--;
        if (end == line.Start)
            return line;
        GlyphStyle look = m_Letters[end - 1].Look with { Squeeze = style.Squeeze, Slant = style.Slant };
        float dots = face.Advance(glyph) * look.Size * look.Squeeze, pen = dots;
        for (int i = line.Start; i < end; i++)
            pen += m_Letters[i].Advance;
        while (end > line.Start + 1 && (pen > width || m_Letters[end - 1].Joint == LineBreak.Blank))
            pen -= m_Letters[--end].Advance;
        m_Letters.RemoveRange(end, m_Letters.Count - end);
        m_Letters.Add(new Letter(face, glyph, look, dots, 0, m_Letters[end - 1].Color, m_Letters[end - 1].Source, LineBreak.Closed));
        return new TextLine(line.Start, end + 1, pen);
    }
}
