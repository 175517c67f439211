namespace Ironvale.Engine;

/// <summary>Draws a polyline: beams, borders, routes.</summary>
public sealed class LineRenderer : DynamicRenderer
{
    private const float MOST_TAPER = 1.3f;

    /// <summary>Metres along light that its texture covers, and those that it runs in a second.</summary>
    private const float PULSE_LENGTH = 4.2f, PULSE_SPEED = 13;

    /// <summary>Metres in which light widens at its start and narrows at its end, in so many pieces, and the share of its width and opacity there.</summary>
    private const float TIP = 1.5f, TIP_PIECES = 3, NARROWEST = .65f;

    /// <summary>The share of its opacity that light has where a building hides it.</summary>
    private const float GLOW = .55f;

    [Authored]
    public Vector3[] Points { get; set; } = [];

    /// <summary>When false, the points are relative to the object.</summary>
    [Authored]
    public bool InWorld { get; set; } = true;

    [Authored]
    public float Width { get; set; } = .1f;

    [Authored]
    public float EndWidth { get; set; } = .1f;

    /// <summary>A straight beam of light: pulses run along it, and it tapers at both ends.</summary>
    [Authored]
    public bool IsLight { get; set; }

    /// <summary>Metres by which a faint glow of light counts as nearer to the camera: it shows through the buildings that hide the light itself.</summary>
    [Authored]
    public float Pull { get; set; }

    [Authored]
    public Color Color { get; set; } = Color.White;

    [Authored]
    public Color EndColor { get; set; } = Color.White;

    /// <summary>Lies flat on the ground instead of facing the camera.</summary>
    [Authored]
    public bool IsFlat { get; set; }

    public override Bounds Bounds
    {
        get
        {
            Bounds box = Bounds.Empty;
            for (int i = 0; i < Points.Length; i++)
                box = box.With(At(i));
            var rim = new Vector3(MathF.Max(Width, EndWidth));
            return new Bounds(box.Min - rim, box.Max + rim);
        }
    }

    internal override void Fill(in View view)
    {
        float halfWidth = (InWorld ? 1 : Transform.LossyScale.X) / 2;
        if (IsLight)
        {
            FillLight(view, halfWidth, pull: 0, opacity: 1);
            if (Pull > 0)
                FillLight(view, halfWidth, Pull, GLOW);
            return;
        }

        EffectStamp whole = Style is EffectStyle.Comet or EffectStyle.Ember or EffectStyle.Slash ? Stamp : Stamp.Ribbon;
        int pieces = PiecesPerSegment;
        for (int i = 1; i < Points.Length; i++)
        {
            Vector3 start = At(i - 1), end = At(i), startSide = Side(view, i - 1), endSide = Side(view, i);
            for (int piece = 0; piece < pieces; piece++)
                Add((float)piece / pieces, (piece + 1f) / pieces);

            void Add(float from, float to)
            {
                Vector3 a = Vector3.Lerp(start, end, from), b = Vector3.Lerp(start, end, to);
                float near = (i - 1 + from) / (Points.Length - 1), far = (i - 1 + to) / (Points.Length - 1);
                Vector3 aside = Vector3.Lerp(startSide, endSide, from) * float.Lerp(Width, EndWidth, near) * halfWidth;
                Vector3 bside = Vector3.Lerp(startSide, endSide, to) * float.Lerp(Width, EndWidth, far) * halfWidth;
                EffectStamp stamp = whole.Part(new Rect(near, 0, far - near, 1));
                Color first = Color.Lerp(Color, EndColor, near), last = Color.Lerp(Color, EndColor, far);
                if (pieces == 1)
                    Quads.Add(a - aside, a + aside, b + bside, b - bside, first, last, stamp);
                else
                    AddHalves(a, aside, b, bside, first, last, stamp);
            }
        }
    }

    /// <summary>Splits a piece along its middle, which stays straight however much the halves bend.</summary>
    private static void AddHalves(Vector3 a, Vector3 aside, Vector3 b, Vector3 bside, Color first, Color last, in EffectStamp stamp)
    {
        Quads.Add(a - aside, a, b, b - bside, first, last, stamp.Part(new Rect(0, 0, 1, .5f)));
        Quads.Add(a, a + aside, b + bside, b, first, last, stamp.Part(new Rect(0, .5f, 1, .5f)));
    }

    private void FillLight(in View view, float halfWidth, float pull, float opacity)
    {
        const float LEAST = .01f;
        Vector3 start = At(0), end = At(Points.Length - 1), startSide = Side(view, 0) * halfWidth, endSide = Side(view, Points.Length - 1) * halfWidth;
        startSide *= 1 - Quads.PullTo(view, pull, ref start);
        endSide *= 1 - Quads.PullTo(view, pull, ref end);
        float length = Vector3.Distance(start, end), tip = MathF.Min(TIP, length / 2), run = (float)(Time.Now * PULSE_SPEED / PULSE_LENGTH % 1);
        for (float from = 0, to; from < length - LEAST; from = to)
        {
            // A piece ends where the texture does, or a part of the tip.
            float place = from / PULSE_LENGTH + 1 - run, along = place - MathF.Floor(place);
            float most = from < tip - LEAST || from >= length - tip - LEAST ? tip / TIP_PIECES : length - tip - from;
            to = MathF.Min(from + Math.Clamp((1 - along) * PULSE_LENGTH, LEAST, most), length);
            (Vector3 a, Vector3 aside, Color first) = AtDistance(from);
            (Vector3 b, Vector3 bside, Color last) = AtDistance(to);
            AddHalves(a, aside, b, bside, first, last, Stamp.Part(new Rect(along, 0, MathF.Min((to - from) / PULSE_LENGTH, 1 - along), 1)));
        }

        (Vector3 Place, Vector3 Side, Color Color) AtDistance(float distance)
        {
            float share = distance / length, thickness = float.Lerp(NARROWEST, 1, Maths.Smooth(0, tip, MathF.Min(distance, length - distance)));
            Color color = Color.Lerp(Color, EndColor, share);
            return (Vector3.Lerp(start, end, share), Vector3.Lerp(startSide, endSide, share) * (float.Lerp(Width, EndWidth, share) * thickness),
                color with { A = color.A * thickness * opacity });
        }
    }

    /// <summary>The texture bends in a quad whose ends differ much in width, so a tapering line is drawn in short pieces.</summary>
    private int PiecesPerSegment
    {
        get
        {
            float wide = MathF.Max(Width, EndWidth), narrow = MathF.Max(MathF.Min(Width, EndWidth), wide / 8);
            return narrow <= 0 ? 1 : Math.Max(1, (int)MathF.Ceiling(MathF.Log(wide / narrow, MOST_TAPER) / (Points.Length - 1)));
        }
    }

    private Vector3 At(int point) => InWorld ? Points[point] : Transform.ToWorld(Points[point]);

    /// <summary>The sideways vector at a point, averaged over both segments so that corners have no gaps.</summary>
    private Vector3 Side(in View view, int point)
    {
        Vector3 way = At(Math.Min(point + 1, Points.Length - 1)) - At(Math.Max(point - 1, 0));
        return IsFlat ? Quads.FlatSideOf(way) : Quads.SideOf(view, At(point), way);
    }
}
