namespace Ironvale.Engine;

/// <summary>
/// Draws text. Text that doesn't fit is shrunk, then wrapped, then truncated with an ellipsis, as far as its settings allow.
/// </summary>
public sealed class Text : Graphic, ILayoutSize
{
    /// <summary>The smallest scale to which fitted text is shrunk.</summary>
    private const float SMALLEST = .82f;

    /// <summary>A value that changes again within these seconds counts as running.</summary>
    private const double RUNNING = 1.5;

    /// <summary>A text that keeps its scale for these seconds is rasterized for it. Animations would fill the atlas with sizes.</summary>
    private const double SETTLING = .25;

    private static readonly TextLayout s_Probe = new();

    private readonly TextLayout m_Layout = new();
    private string m_Value = "";
    private string m_Style = "";
    private float m_Size = 16;
    private Align m_Align = Align.Left;
    private bool m_Wrap;
    private bool m_Balanced;
    private bool m_Fit;
    private bool m_Rich;
    private float m_LineSpacing = 1;
    private double m_ChangedAt = double.MinValue;
    private double m_RunsUntil = double.MinValue;
    private float m_DrawnScale;
    private double m_ScaledAt = double.MinValue;

    [Authored]
    public string Value
    {
        get => m_Value;
        set
        {
            if (value != m_Value)
                NoteChange();
            ChangeLayout(ref m_Value, value ?? "");
        }
    }

    /// <summary>The name of its style, see <see cref="TypeStyles"/>.</summary>
    [Authored]
    public string Style
    {
        get => m_Style;
        set => ChangeLayout(ref m_Style, value);
    }

    /// <summary>In canvas units.</summary>
    [Authored]
    public float Size
    {
        get => m_Size;
        set => ChangeLayout(ref m_Size, value);
    }

    [Authored]
    public Align Align
    {
        get => m_Align;
        set => Change(ref m_Align, value);
    }

    /// <summary>Wraps lines at the rectangle's edge; otherwise they overflow.</summary>
    [Authored]
    public bool Wrap
    {
        get => m_Wrap;
        set => ChangeLayout(ref m_Wrap, value);
    }

    /// <summary>Makes wrapped lines about equally long, also where none ends in a single word. Not in Chinese and Japanese.</summary>
    [Authored]
    public bool Balanced
    {
        get => m_Balanced;
        set => Change(ref m_Balanced, value);
    }

    /// <summary>Shrinks, wraps and truncates the text as needed to fit the rectangle.</summary>
    [Authored]
    public bool Fit
    {
        get => m_Fit;
        set => Change(ref m_Fit, value);
    }

    /// <summary>Enables rich text tags. Never enable it for text that players wrote.</summary>
    [Authored]
    public bool Rich
    {
        get => m_Rich;
        set => ChangeLayout(ref m_Rich, value);
    }

    /// <summary>A multiple of the normal line spacing.</summary>
    [Authored]
    public float LineSpacing
    {
        get => m_LineSpacing;
        set => ChangeLayout(ref m_LineSpacing, value);
    }

    public float PreferredWidth => Measure(float.PositiveInfinity).X;

    public float PreferredHeight => PreferredHeightFor(Rect.Size.X);

    internal override Texture Texture => GlyphAtlas.Texture;

    internal override bool IsSharp => true;

    private protected override int Generation => HashCode.Combine(GlyphAtlas.Generation, TypeStyles.Changes, IsRunningNumber);

    /// <summary>Only a running number needs digits of equal width; in one at rest, they would leave a gap beside each 1.</summary>
    private bool IsRunningNumber => Time.RealNow < m_RunsUntil;

    private float CanvasScale => Rect.Canvas is { } canvas ? canvas.ScaleFactor : 1;

    /// <summary>True if the text overflows its rectangle, or had to be truncated to fit.</summary>
    public bool IsClipped()
    {
        float scale = CanvasScale;
        Vector2 room = Rect.Size * scale;
        Arrange(TypeStyles.Find(m_Style), room, scale);
        return m_Layout.IsCut || m_Layout.Size.X > room.X + 1 || (m_Layout.Lines.Count > 1 && m_Layout.Size.Y > room.Y + (m_Layout.LineHeight / 4));
    }

    /// <summary>Height of the text when its lines are this wide.</summary>
    public float PreferredHeightFor(float width) => Measure(m_Wrap ? width : float.PositiveInfinity).Y;

    /// <summary>Returns the text's preferred size in canvas units.</summary>
    /// <param name="width">The wrap width; infinity disables wrapping.</param>
    public Vector2 Measure(float width)
    {
        float scale = CanvasScale;
        s_Probe.Read(m_Value, TypeStyles.Find(m_Style), m_Size * scale, scale, m_LineSpacing, m_Rich, IsRunningNumber);
        s_Probe.Break(width * scale);
        return s_Probe.Size / scale;
    }

    float ILayoutSize.Minimum(Axis axis) => axis == Axis.Horizontal ? 0 : PreferredHeight;

    float ILayoutSize.Preferred(Axis axis) => axis == Axis.Horizontal ? MathF.Ceiling(PreferredWidth) : PreferredHeight;

    float ILayoutSize.Flexible(Axis axis) => 0;

    internal override float SharpScale(in Matrix4x4 matrix, float scale)
    {
        float drawn = matrix.M11;
        if (MathF.Abs(drawn - scale) < .001f || drawn <= 0 || matrix.M12 != 0 || MathF.Abs(matrix.M22 - drawn) > .001f)
            return scale;
        if (MathF.Abs(drawn - m_DrawnScale) > .002f * scale)
        {
            m_DrawnScale = drawn;
            m_ScaledAt = Time.RealNow;
        }

        return Time.RealNow - m_ScaledAt < SETTLING ? scale : m_DrawnScale;
    }

    protected override void Build(CanvasMesh mesh, float scale)
    {
        if (m_Value.Length == 0)
            return;
        TypeStyle style = TypeStyles.Find(m_Style);
        Vector2 room = Rect.Size * scale;
        Arrange(style, room, scale);
        if (m_Balanced || m_Layout.HasLoneWord)
            m_Layout.Balance();
        var outline = Get<TextOutline>();
        if (outline is { IsRunning: true, Width: > 0 })
            Place(mesh, room, scale, outline.Width * scale, outline.Color);
        if (Get<NumberWheels>() is { IsRunning: true } wheels)
            PlaceOnWheels(mesh, wheels, room, scale);
        else
            Place(mesh, room, scale, 0, null);
    }

    /// <summary>Returns the zero-width local rectangle of a caret before a character.</summary>
    internal Rect CaretAt(int index)
    {
        float scale = CanvasScale;
        Arrange(TypeStyles.Find(m_Style), Rect.Size * scale, scale);
        return CaretAt(index, scale);
    }

    /// <summary>Returns the caret index nearest to a local point.</summary>
    internal int IndexAt(Vector2 point)
    {
        float scale = CanvasScale, min = float.MaxValue;
        Arrange(TypeStyles.Find(m_Style), Rect.Size * scale, scale);
        int best = 0;
        for (int i = 0; i <= m_Value.Length; i++)
        {
            Rect caret = CaretAt(i, scale);
            float distance = MathF.Abs(caret.X - point.X) + MathF.Max(MathF.Abs(caret.Center.Y - point.Y) - caret.Height / 2, 0) * 100;
            if (distance < min)
            {
                best = i;
                min = distance;
            }
        }

        return best;
    }

    private Rect CaretAt(int index, float scale)
    {
        ReadOnlySpan<Letter> letters = m_Layout.Letters;
        int number = 0;
        while (number < m_Layout.Lines.Count - 1 && m_Layout.Lines[number].End < letters.Length && letters[m_Layout.Lines[number].End].Source <= index)
            number++;
        TextLine line = m_Layout.Lines[number];
        Vector2 pen = LineStart(number, Rect.Size * scale);
        for (int i = line.Start; i < line.End && letters[i].Source < index; i++)
            pen.X += letters[i].Advance;
        float bottom = pen.Y + m_Layout.Baseline - m_Layout.LineHeight;
        return new Rect(Rect.Rect.X + pen.X / scale, Rect.Rect.Y + bottom / scale, 0, m_Layout.LineHeight / scale);
    }

    private void Arrange(TypeStyle style, Vector2 room, float scale)
    {
        Read(1);
        m_Layout.Break(m_Wrap ? room.X : float.PositiveInfinity);
        if (!m_Fit || Fits())
            return;
        if (m_Layout.SplitsWord)
            m_Layout.Break(float.PositiveInfinity);
        float share = MathF.Max(SMALLEST, MathF.Min(room.X / m_Layout.Size.X, m_Wrap ? room.Y / m_Layout.Size.Y : 1));
        Read(share);
        m_Layout.Break(m_Wrap ? room.X : float.PositiveInfinity);
        if (Fits())
            return;
        m_Layout.Break(room.X);
        m_Layout.Cut(room, style);

        void Read(float part) => m_Layout.Read(m_Value, style, m_Size * part * scale, scale, m_LineSpacing, m_Rich, IsRunningNumber);

        bool Fits() => !m_Layout.SplitsWord && m_Layout.Size.X <= room.X + .5f && (!m_Wrap || m_Layout.Size.Y <= room.Y + .5f);
    }

    /// <summary>The offset in pixels from the rectangle's lower left corner to a line's first character.</summary>
    private Vector2 LineStart(int line, Vector2 room)
    {
        Vector2 share = m_Align.Share();
        float top = room.Y - (room.Y - m_Layout.Size.Y) * (1 - share.Y);
        return new Vector2(
            MathF.Round((room.X - m_Layout.Lines[line].Width) * share.X),
            MathF.Round(top - line * m_Layout.LineHeight - m_Layout.Baseline));
    }

    private void Place(CanvasMesh mesh, Vector2 room, float scale, float stroke, Color? color)
    {
        Rect own = Rect.Rect;
        for (int i = 0; i < m_Layout.Lines.Count; i++)
        {
            TextLine line = m_Layout.Lines[i];
            Vector2 pen = LineStart(i, room);
            foreach (Letter letter in m_Layout.Letters[line.Start..line.End])
            {
                if (letter.Face != null)
                    Place(mesh, letter, pen, stroke, color ?? (letter.Color is { } tag ? tag.WithAlpha(tag.A * Color.A) : Color), own, scale);
                pen.X += letter.Advance;
            }
        }
    }

    private void PlaceOnWheels(CanvasMesh mesh, NumberWheels wheels, Vector2 room, float scale)
    {
        ReadOnlySpan<Letter> digits = m_Layout.Letters;
        int leadingZeros = m_Value.AsSpan(0, m_Value.Length - 1).IndexOfAnyExcept('0');
        if (leadingZeros < 0)
            leadingZeros = m_Value.Length - 1;
        float y = LineStart(0, room).Y;
        for (int i = 0; i < digits.Length; i++)
        {
            float middle = (room.X / 2) + ((i - ((digits.Length - 1) / 2f)) * wheels.Width * scale);
            if (digits[i].Face != null)
                Place(mesh, digits[i], new(middle - (digits[i].Advance / 2), y), 0, i < leadingZeros ? wheels.Color : Color, Rect.Rect, scale);
        }
    }

    private static void Place(CanvasMesh mesh, Letter letter, Vector2 pen, float stroke, Color color, Rect own, float scale)
    {
        // Glyphs snap to quarter pixels: finer than the eye can see, yet with few variants of each in the atlas.
        float left = pen.X + letter.Indent, whole = MathF.Floor(left), shift = MathF.Floor((left - whole) * 4) / 4;
        Glyph glyph = GlyphAtlas.Get(letter.Face!, letter.Glyph, letter.Look with { Shift = shift, Stroke = stroke });
        if (glyph.IsBlank)
            return;
        var place = new Rect(
            own.X + (whole + glyph.Left) / scale,
            own.Y + (pen.Y + glyph.Top - glyph.Height) / scale,
            glyph.Width / scale,
            glyph.Height / scale);
        mesh.Add(place, glyph.Uv, color, new Rect(0, 0, 1, 1));
    }

    private void NoteChange()
    {
        double now = Time.RealNow;
        if (now - m_ChangedAt < RUNNING)
            m_RunsUntil = now + RUNNING;
        m_ChangedAt = now;
    }

    private void ChangeLayout<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
        if (Object != null)
            LayoutPass.Mark(Rect);
    }
}
