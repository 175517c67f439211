namespace Ironvale.Engine;

/// <summary>Draws a polyline: beams, borders, routes.</summary>
public sealed class LineRenderer : DynamicRenderer
{
    /// <summary>In world space.</summary>
    public Vector3[] Points { get; set; } = [];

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
            foreach (Vector3 point in Points)
                box = box.With(point);
            var rim = new Vector3(MathF.Max(Width, EndWidth));
            return new Bounds(box.Min - rim, box.Max + rim);
        }
    }

    internal override void Fill(in View view)
    {
        Material material = DrawMaterial;
        for (int i = 1; i < Points.Length; i++)
        {
            float from = (i - 1f) / (Points.Length - 1), to = i / (Points.Length - 1f);
            Vector3 a = Side(view, i - 1) * float.Lerp(Width, EndWidth, from) / 2, b = Side(view, i) * float.Lerp(Width, EndWidth, to) / 2;
            Quads.Add(
                Points[i - 1] - a, Points[i - 1] + a, Points[i] + b, Points[i] - b,
                Color.Lerp(Color, EndColor, from), Color.Lerp(Color, EndColor, to), material, new Rect(.5f, 0, 0, 1));
        }
    }

    /// <summary>The sideways vector at a point, averaged over both segments so that corners have no gaps.</summary>
    private Vector3 Side(in View view, int point)
    {
        Vector3 way = Points[Math.Min(point + 1, Points.Length - 1)] - Points[Math.Max(point - 1, 0)];
        if (!IsFlat)
            return Quads.SideOf(view, Points[point], way);
        Vector3 side = Vector3.Cross(Vector3.UnitY, way);
        return side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) : Vector3.Zero;
    }
}
