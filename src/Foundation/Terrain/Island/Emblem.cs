namespace Ironvale.Game.Island;

/// <summary>Paints a large figure that is inlaid in the ground, with a rim, and stands upright before the camera.</summary>
internal sealed class Emblem(FloorData data)
{
    /// <summary>The width of the rim and of the shade outside it, in metres.</summary>
    private const float RIM = .2f, SHADE = .12f;

    /// <summary>How far it takes on the colour of the ground. With more, it would look half transparent.</summary>
    private const float FADED = .2f;

    /// <summary>Straight pieces between two points of a smooth line.</summary>
    private const int PIECES = 5;

    private static readonly Matrix3x2 s_FromView = Matrix3x2.CreateRotation(-GameView.HEADING * MathF.PI / 180);

    private readonly Vector3 m_Color = Soil.Read(data.Color), m_Trim = Soil.Read(data.Trim);
    private readonly CoastStroke[] m_Strokes = [.. data.Lines.SelectMany(line => Draw(line, new Vector2(data.Area[0] + data.Area[2], data.Area[1] + data.Area[3]) / 2))];

    /// <param name="joint">Metres to the next joint between its stones.</param>
    /// <param name="wear">Noise from 0 to 1 that stains the surface.</param>
    public Vector3 Paint(Vector3 below, float x, float z, float joint, float wear)
    {
        const float SOFT = .025f;
        float outside = GetDistance(x, z);
        if (outside > RIM + SHADE)
            return below;
        Vector3 stone = Vector3.Lerp(m_Color, below, FADED) * (.9f + .2f * wear) * (1 - .24f * Maths.Smooth(.06f, .02f, joint));
        Vector3 color = Vector3.Lerp(stone, Vector3.Lerp(m_Trim, below, FADED) * (.92f + .16f * wear), Maths.Smooth(-SOFT, SOFT, outside));
        return Vector3.Lerp(color, below * .9f, Maths.Smooth(RIM - SOFT, RIM + SOFT, outside));
    }

    /// <summary>Furrows with the sand thrown up on both sides. The wind has filled some parts again.</summary>
    /// <param name="wear">Noise from 0 to 1.</param>
    public Vector3 Rake(Vector3 sand, float x, float z, float wear)
    {
        const float BANK = .2f, STEP = .06f;
        float outside = GetDistance(x, z);
        if (outside > BANK)
            return sand;
        float toSun = (GetDistance(x - STEP, z - STEP) - outside) / STEP, left = Maths.Smooth(.74f, .6f, wear);
        float light = outside < 0 ? -.2f - .13f * toSun : .13f * toSun * Maths.Smooth(BANK, BANK / 2, outside);
        return sand * (1 + left * light);
    }

    /// <summary>Metres from the nearest stroke, negative within it.</summary>
    public float GetDistance(float x, float z)
    {
        float distance = float.MaxValue;
        foreach (CoastStroke stroke in m_Strokes)
            distance = MathF.Min(distance, stroke.Distance(x, z));
        return distance;
    }

    private static IEnumerable<CoastStroke> Draw(EmblemLine line, Vector2 middle)
    {
        Vector2[] points = [.. line.Points.Chunk(2).Select(point => middle + Vector2.Transform(new Vector2(point[0], point[1]), s_FromView))];
        Vector2[] path = points.Length < 3 ? points : [.. Enumerable.Range(0, (points.Length - 1) * PIECES + 1).Select(i => At(points, i / (float)PIECES))];
        for (int i = 0; i < Math.Max(path.Length - 1, 1); i++)
        {
            Vector2 end = path[Math.Min(i + 1, path.Length - 1)];
            yield return new CoastStroke { From = [path[i].X, path[i].Y], To = [end.X, end.Y], Radius = line.Width / 2 };
        }
    }

    /// <summary>A place on the smooth line through all points; closed if it ends where it begins.</summary>
    private static Vector2 At(Vector2[] points, float at)
    {
        int last = points.Length - 1, i = Math.Min((int)at, last - 1);
        bool isClosed = points[0] == points[last];
        Vector2 before = i > 0 ? points[i - 1] : isClosed ? points[last - 1] : points[0];
        Vector2 after = i + 2 <= last ? points[i + 2] : isClosed ? points[1] : points[last];
        float t = at - i;
        return .5f * (2 * points[i] + (points[i + 1] - before) * t + (2 * before - 5 * points[i] + 4 * points[i + 1] - after) * t * t
            + (3 * points[i] - before - 3 * points[i + 1] + after) * t * t * t);
    }
}
