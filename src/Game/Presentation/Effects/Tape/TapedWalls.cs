namespace Ironvale.Game;

/// <summary>The main body of a building's model, around which tape can be wound. Masts, cranes and what stands beside it don't count.</summary>
internal sealed class TapedWalls
{
    /// <summary>How many directions around the building are looked at.</summary>
    public const int WAYS = 96;

    /// <summary>Metres above the ground below which there is only the building's floor.</summary>
    private const float FLOOR = .6f;

    /// <summary>The least width of what belongs to the walls, and the least length of a thin one, as shares of the width of the largest part.</summary>
    private const float BROAD = .18f, LONG = .5f;

    /// <summary>The tape is taut across recesses that are seen within twice so many directions, and goes into wider ones.</summary>
    private const int TAUT = 8;

    /// <summary>The same where there are no walls at all in some directions.</summary>
    private const int TAUT_ACROSS_GAPS = WAYS / 4 - 1;

    private readonly Mesh m_Mesh;
    private readonly int m_First;
    private readonly int[][] m_Faces;
    private readonly Vector2 m_Middle;

    /// <param name="shown">May be damaged: it ends with the same vertices as the intact one, which have moved.</param>
    public TapedWalls(Mesh shown, Model intact)
    {
        m_Mesh = shown;
        m_First = shown.Vertices.Length - intact.Whole.Vertices.Length;
        var pieces = new ModelPieces(intact.Whole);
        HashSet<int> moving = MovingPart.Find(intact, pieces);
        List<IGrouping<int, int[]>> solids = [.. intact.Whole.Triangles().Chunk(3).GroupBy(face => pieces.Of(face[0]))];
        List<IGrouping<int, int[]>> standing =
            [.. solids.Where(solid => !moving.Contains(solid.Key) && pieces.BoundsOf(solid.Key).Max.Y > FLOOR)];
        if (standing.Count == 0)
            standing = solids;
        Bounds trunk = standing.Select(solid => pieces.BoundsOf(solid.Key)).MaxBy(static solid => solid.Size.X * solid.Size.Y * solid.Size.Z);
        m_Faces = [.. standing.Where(solid => Belongs(pieces.BoundsOf(solid.Key), trunk)).SelectMany(static solid => solid)];
        m_Middle = Util.Vector3To2(trunk.Center);
        Foot = MathF.Max(trunk.Min.Y, 0);
        Top = trunk.Max.Y;
        Width = MathF.Max(trunk.Size.X, trunk.Size.Z);
    }

    public float Foot { get; }

    public float Top { get; }

    public float Width { get; }

    /// <summary>The direction of one of the <see cref="WAYS"/>. The first one is that of the wall which the camera sees best.</summary>
    public static Vector3 GetWay(int way)
    {
        (float sine, float cosine) = MathF.SinCos(way * MathF.Tau / WAYS);
        return new Vector3(sine, 0, -cosine);
    }

    /// <summary>Returns the place in a direction from the middle of the building.</summary>
    public Vector3 PlaceAt(int way, float far, float height) => new Vector3(m_Middle.X, height, m_Middle.Y) + GetWay(way) * far;

    /// <summary>Returns how far a tape around the building is from its middle, in each direction.</summary>
    public float[] Measure(float height)
    {
        var far = new float[WAYS];
        foreach (int[] face in m_Faces)
        {
            Vector2? first = null;
            for (int i = 0; i < 3; i++)
            {
                Vector3 from = m_Mesh.Vertices[m_First + face[i]], to = m_Mesh.Vertices[m_First + face[(i + 1) % 3]];
                float below = from.Y - height, above = to.Y - height;
                if (below > 0 == above > 0)
                    continue;
                Vector2 met = Util.Vector3To2(Vector3.Lerp(from, to, below / (below - above))) - m_Middle;
                if (first is { } other)
                    Widen(far, other, met);
                first = met;
            }
        }

        Tighten(far);
        return far;
    }

    private static bool Belongs(Bounds solid, Bounds trunk)
    {
        const float TOUCHING = .15f;
        float width = MathF.Min(trunk.Size.X, trunk.Size.Z);
        trunk = new Bounds(trunk.Min - new Vector3(TOUCHING), trunk.Max + new Vector3(TOUCHING));
        return (MathF.Min(solid.Size.X, solid.Size.Z) > width * BROAD || MathF.Max(solid.Size.X, solid.Size.Z) > width * LONG)
            && solid.Min.X < trunk.Max.X && solid.Max.X > trunk.Min.X && solid.Min.Z < trunk.Max.Z && solid.Max.Z > trunk.Min.Z;
    }

    /// <summary>Moves the tape out of a piece of wall.</summary>
    private static void Widen(float[] far, Vector2 from, Vector2 to)
    {
        for (int i = 0; i < WAYS; i++)
        {
            Vector2 way = Util.Vector3To2(GetWay(i));
            float left = Cross(way, from), right = Cross(way, to);
            if (left > 0 != right > 0)
                far[i] = MathF.Max(far[i], Vector2.Dot(way, Vector2.Lerp(from, to, left / (left - right))));
        }
    }

    private static void Tighten(float[] far)
    {
        for (int apart = far.Contains(0) ? TAUT_ACROSS_GAPS : TAUT; apart > 0; apart--)
        {
            float[] before = [.. far];
            for (int i = 0; i < WAYS; i++)
            {
                float a = before[(i + apart) % WAYS], b = before[(i + WAYS - apart) % WAYS];
                if (a + b > 0)
                    far[i] = MathF.Max(far[i], 2 * a * b / (a + b) * MathF.Cos(apart * MathF.Tau / WAYS));
            }
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
