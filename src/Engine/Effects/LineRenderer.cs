namespace Ironvale.Engine;

/// <summary>Draws a polyline: beams, borders, routes.</summary>
public sealed class LineRenderer : DynamicRenderer
{
    [Authored]
    public Vector3[] Points { get; set; } = [];

    /// <summary>When false, the points are relative to the object.</summary>
    [Authored]
    public bool InWorld { get; set; } = true;

    [Authored]
    public float Width { get; set; } = .1f;

    [Authored]
    public float EndWidth { get; set; } = .1f;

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
        EffectStamp stamp = Stamp.Ribbon;
        float halfWidth = (InWorld ? 1 : Transform.LossyScale.X) / 2;
        for (int i = 1; i < Points.Length; i++)
        {
            float from = (i - 1f) / (Points.Length - 1), to = i / (Points.Length - 1f);
            Vector3 a = Side(view, i - 1) * float.Lerp(Width, EndWidth, from) * halfWidth;
            Vector3 b = Side(view, i) * float.Lerp(Width, EndWidth, to) * halfWidth;
            Quads.Add(
                At(i - 1) - a, At(i - 1) + a, At(i) + b, At(i) - b,
                Color.Lerp(Color, EndColor, from), Color.Lerp(Color, EndColor, to), stamp);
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
