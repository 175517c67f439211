namespace Ironvale.Engine;

/// <summary>Draws a polyline: beams, borders, routes.</summary>
public sealed class LineRenderer : DynamicRenderer
{
    private const float MOST_TAPER = 1.3f;

    /// <summary>Radians per second and per metre, and how many pieces a metre needs to show them.</summary>
    private const float PULSES = 30, PULSES_ALONG = 2.2f, PULSE_PIECES = 1.7f;

    [Authored]
    public Vector3[] Points { get; set; } = [];

    /// <summary>When false, the points are relative to the object.</summary>
    [Authored]
    public bool InWorld { get; set; } = true;

    [Authored]
    public float Width { get; set; } = .1f;

    [Authored]
    public float EndWidth { get; set; } = .1f;

    /// <summary>The share of its width and opacity by which it swells and shrinks, in pulses that run from its start to its end.</summary>
    [Authored]
    public float Pulse { get; set; }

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
        EffectStamp whole = Style == EffectStyle.Comet ? Stamp : Stamp.Ribbon;
        float halfWidth = (InWorld ? 1 : Transform.LossyScale.X) / 2, length = Pulse > 0 ? Vector3.Distance(At(0), At(Points.Length - 1)) : 0;
        float beat = (float)(Time.Now * PULSES % MathF.Tau);
        int pieces = Math.Max(PiecesPerSegment, (int)(length * PULSE_PIECES / (Points.Length - 1)));
        for (int i = 1; i < Points.Length; i++)
        {
            Vector3 start = At(i - 1), end = At(i), startSide = Side(view, i - 1), endSide = Side(view, i);
            for (int piece = 0; piece < pieces; piece++)
                Add((float)piece / pieces, (piece + 1f) / pieces);

            void Add(float from, float to)
            {
                Vector3 a = Vector3.Lerp(start, end, from), b = Vector3.Lerp(start, end, to);
                float near = (i - 1 + from) / (Points.Length - 1), far = (i - 1 + to) / (Points.Length - 1);
                float nearPulse = Pulse * MathF.Sin(near * length * PULSES_ALONG - beat), farPulse = Pulse * MathF.Sin(far * length * PULSES_ALONG - beat);
                Vector3 aside = Vector3.Lerp(startSide, endSide, from) * float.Lerp(Width, EndWidth, near) * halfWidth * (1 + nearPulse);
                Vector3 bside = Vector3.Lerp(startSide, endSide, to) * float.Lerp(Width, EndWidth, far) * halfWidth * (1 + farPulse);
                EffectStamp stamp = whole.Part(new Rect(near, 0, far - near, 1));
                Color first = Lit(Color.Lerp(Color, EndColor, near), nearPulse), last = Lit(Color.Lerp(Color, EndColor, far), farPulse);
                if (pieces == 1)
                {
                    Quads.Add(a - aside, a + aside, b + bside, b - bside, first, last, stamp);
                    return;
                }

                // Split along its middle, which stays straight however much the halves bend.
                Quads.Add(a - aside, a, b, b - bside, first, last, stamp.Part(new Rect(0, 0, 1, .5f)));
                Quads.Add(a, a + aside, b + bside, b, first, last, stamp.Part(new Rect(0, .5f, 1, .5f)));
            }
        }
    }

    private Color Lit(Color color, float pulse) => color with { A = color.A * (1 + (pulse - Pulse) / 2) };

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
        if (!IsFlat)
            return Quads.SideOf(view, At(point), way);
        Vector3 side = Vector3.Cross(Vector3.UnitY, way);
        return side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) : Vector3.Zero;
    }
}
