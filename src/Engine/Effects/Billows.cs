namespace Ironvale.Engine;

/// <summary>Balls that have grown into each other, as in a cauliflower: the relief of smoke and clouds. The sun shines on them from the upper left.</summary>
public sealed class Billows
{
    /// <summary>How far the outlines of the balls melt into each other.</summary>
    private const float OUTLINE_MELT = .04f;

    /// <summary>How much the form of the whole counts against that of each ball.</summary>
    private const float WHOLE = .9f;

    /// <summary>The depth within the outline above which all looks alike.</summary>
    private const float DEEPEST = .42f;

    /// <summary>Balls that are farther away have no influence on a point.</summary>
    private const float FAR = .2f;

    private readonly List<(Vector3 Middle, float Radius, float Warmth)> m_Balls = [];
    private readonly Vector3 m_Sun;
    private readonly float m_Melt, m_Crease;

    /// <param name="sun">Towards it; z points at the viewer.</param>
    /// <param name="melt">How far the balls melt into each other.</param>
    /// <param name="crease">How dark the creases between them are.</param>
    public Billows(Vector3 sun, float melt = .05f, float crease = .15f) => (m_Sun, m_Melt, m_Crease) = (Vector3.Normalize(sun), melt, crease);

    public void Add(Vector3 middle, float radius, float warmth = 0) => m_Balls.Add((middle, radius, warmth));

    /// <summary>
    /// Returns how light a point is, and how deep it lies within the outline, both from 0 to 1, and how warm the balls are that one sees there.
    /// </summary>
    /// <param name="outwards">The direction in which the whole bulges there.</param>
    public (float Light, float Depth, float Warmth) At(Vector2 point, Vector3 outwards)
    {
        float top = float.MinValue, edge = 0;
        foreach ((Vector3 middle, float radius, _) in m_Balls)
        {
            if (MathF.Abs(point.X - middle.X) > radius + FAR)
                continue;
            float away = Vector2.Distance(point, new Vector2(middle.X, middle.Y));
            edge += MathF.Exp((radius - away) / OUTLINE_MELT);
            if (away < radius)
                top = MathF.Max(top, HeightOf(middle, radius, away));
        }

        (float light, float warmth) = SurfaceAt(point, outwards, top);
        return (light, Maths.Clamp01(OUTLINE_MELT * MathF.Log(edge + 1e-30f) / DEEPEST), warmth);
    }

    /// <summary>Moves a point by blots of two sizes, so that what is looked up there has torn edges.</summary>
    /// <param name="by">How far at most.</param>
    public static Vector2 Fray(Vector2 point, float by, int seed)
    {
        const float COARSE = 5, FINE = 13;
        return point + by * (Blots(point * COARSE, seed) + .6f * Blots(point * FINE, seed + 1));
    }

    /// <summary>Returns how early smoke wears away at a point, from 0 to 1, so that it tears into wisps.</summary>
    /// <param name="average">Of all points.</param>
    /// <param name="range">How much they differ.</param>
    public static float WispAt(Vector2 point, float average, float range, int seed) =>
        Maths.Clamp01(average + range * (Fray(point, 1, seed) - point).X);

    /// <summary>Returns one of some directions that are spread evenly.</summary>
    public static Vector3 WayOf(int index, int count, float turned)
    {
        const float GOLDEN = 2.399963f;
        float front = 1 - (index + .5f) * 1.5f / count;
        (float sin, float cos) = MathF.SinCos(index * GOLDEN + turned);
        return new Vector3(new Vector2(cos, sin) * MathF.Sqrt(1 - front * front), front);
    }

    /// <summary>Two numbers from -1 to 1 that change smoothly with the point.</summary>
    private static Vector2 Blots(Vector2 point, int seed)
    {
        int column = (int)MathF.Floor(point.X), row = (int)MathF.Floor(point.Y);
        float across = Maths.Smooth(0, 1, point.X - column), up = Maths.Smooth(0, 1, point.Y - row);
        return Vector2.Lerp(Vector2.Lerp(Spot(0, 0), Spot(1, 0), across), Vector2.Lerp(Spot(0, 1), Spot(1, 1), across), up);

        Vector2 Spot(int x, int y) =>
            new Vector2(ModelMaths.Chance(column + x + seed * 101, row + y), ModelMaths.Chance(row + y, column + x + seed * 103)) * 2 - Vector2.One;
    }

    private (float Light, float Warmth) SurfaceAt(Vector2 point, Vector3 outwards, float top)
    {
        float sum = 0, warm = 0;
        Vector3 normal = outwards * 1e-6f;
        foreach ((Vector3 middle, float radius, float warmth) in m_Balls)
        {
            if (MathF.Abs(point.X - middle.X) >= radius)
                continue;
            float away = Vector2.Distance(point, new Vector2(middle.X, middle.Y));
            if (away >= radius)
                continue;
            float height = HeightOf(middle, radius, away), share = MathF.Exp((height - top) / m_Melt);
            normal += (new Vector3(point, height) - middle) / radius * share;
            sum += share;
            warm += warmth * share;
        }

        normal = Vector3.Normalize(Vector3.Normalize(normal) + outwards * WHOLE);
        float crease = m_Crease * MathF.Log(MathF.Max(sum, 1));
        return (Maths.Clamp01(.5f + .5f * Vector3.Dot(normal, m_Sun) - crease), warm / MathF.Max(sum, 1e-6f));
    }

    private static float HeightOf(Vector3 middle, float radius, float away) => middle.Z + MathF.Sqrt(radius * radius - away * away);
}
