using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>Breaks a building's model down to its ruin: stumps of the walls, the roof on top of them, and the rest scattered about.</summary>
internal sealed class ModelRuin(Model intact, ModelPieces pieces)
{
    /// <summary>Metres. What lies lower than the deck stays where it is, and nothing may be higher than a soldier's knee.</summary>
    private const float DECK = .3f, ROOF = .14f, HIGHEST = .5f;

    /// <summary>Shares of the building's width: what counts as a roof or wall, and what is too small to be left.</summary>
    private const float LARGE = .42f, TINY = .13f;

    /// <summary>The remnant keeps most of its colours.</summary>
    private const float REMNANT_SOOT = .3f;

    /// <summary>Faces are hidden if they are turned away further than this from everywhere on the screen.</summary>
    private const float HIDDEN = -.22f;

    private static readonly Vector3 s_Char = Hex(0x2A2626), s_Dust = Hex(0xAEB0BC);

    private readonly Mesh m_Mesh = intact.Whole;
    private readonly float m_Width = MathF.Max(intact.Whole.Bounds.Size.X, intact.Whole.Bounds.Size.Z);
    private readonly ModelRemnant m_Remnant = new(intact, pieces, DECK, HIGHEST);
    private readonly Bounds m_Plate = Bounds.Of(intact.Whole.Vertices.Where(static place => place.Y < DECK));

    private readonly Dictionary<int, Matrix4x4> m_Falls = [];
    private readonly List<Vector3> m_Places = [], m_Normals = [];
    private readonly List<Color> m_Colors = [];

    /// <summary>Metres that walls stay standing.</summary>
    private float Stump => Math.Clamp(m_Mesh.Bounds.Size.Y * .15f, .24f, .36f);

    public Model Make()
    {
        AddFaces(isSeen: true);
        int seen = m_Places.Count / 3;
        AddFaces(isSeen: false);
        var mesh = new Mesh
        {
            Name = m_Mesh.Name, Vertices = [.. m_Places], Normals = [.. m_Normals], Colors = [.. m_Colors],
            Uv = new Vector2[m_Places.Count], Uv2 = new Vector2[m_Places.Count],
        };
        mesh.SetTriangles([.. Enumerable.Range(0, m_Places.Count)]);
        mesh.Upload();
        return new Model(intact.Name, [intact.Joints[0]], mesh, seen, []);
    }

    /// <param name="isSeen">Adds the faces that the game's camera can see, or only the others.</param>
    private void AddFaces(bool isSeen)
    {
        foreach (int[] face in m_Mesh.Triangles().Chunk(3))
        {
            int piece = pieces.Of(face[0]);
            Bounds bounds = pieces.BoundsOf(piece);
            if (m_Remnant.Has(piece))
                Add(face, isSeen, m_Remnant.Move, REMNANT_SOOT);
            else if (bounds.Size.Length() < m_Width * TINY)
                continue;
            else if (bounds.Max.Y < DECK)
                Add(face, isSeen, static place => place);
            else if (bounds.Min.Y < DECK && bounds.Size.Y > DECK)
                Add(face, isSeen, Cut);
            else
                Add(face, isSeen, place => Vector3.Transform(place, Fall(piece, bounds)));
        }
    }

    /// <summary>Leaves a jagged stump of the outer walls; the middle has caved in.</summary>
    private Vector3 Cut(Vector3 place)
    {
        float noise = Chance((int)MathF.Round(place.X * 9), (int)MathF.Round(place.Z * 9));
        float outside = Maths.Smooth(.3f, .6f, MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)) / m_Width * 2);
        return place with { Y = MathF.Min(place.Y, float.Lerp(DECK * .8f, Stump, outside * (.35f + .65f * noise))) };
    }

    private Matrix4x4 Fall(int piece, Bounds bounds)
    {
        if (m_Falls.TryGetValue(piece, out Matrix4x4 known))
            return known;
        Vector3 size = bounds.Size, center = bounds.Center * .85f;
        bool isRoof = MathF.Max(size.X, size.Z) > m_Width * LARGE;
        Matrix4x4 fall = Matrix4x4.CreateTranslation(-bounds.Center)
            * Matrix4x4.CreateScale(.9f, MathF.Min(1, (isRoof ? ROOF : Stump) / size.Y), .9f)
            * (isRoof ? Tilt(piece) : Topple(piece, size));
        Bounds fallen = bounds.Transform(fall);
        float height = MathF.Min((isRoof ? Stump * .4f : .05f) - fallen.Min.Y, HIGHEST - fallen.Max.Y);
        Vector3 aside = isRoof ? Vector3.Zero : Around(piece * 137, m_Width * .06f);
        return m_Falls[piece] = fall * Move(aside + center with { Y = height });
    }

    /// <summary>Wide roofs would reach too high if they were tilted as much as others.</summary>
    private Matrix4x4 Tilt(int piece)
    {
        float turn = Chance(piece, 1) - .5f, share = MathF.Min(1, 1.2f / m_Width);
        return TurnX(12 * share * MathF.Sign(turn)) * TurnZ(24 * share * turn);
    }

    /// <summary>What was upright lies down.</summary>
    private static Matrix4x4 Topple(int piece, Vector3 size)
    {
        float turn = Chance(piece, 1) - .5f;
        return TurnX(size.Y > MathF.Max(size.X, size.Z) ? 90 : 30 * turn) * TurnY(360 * turn);
    }

    /// <param name="sootiness">How far its colours are lost.</param>
    private void Add(int[] face, bool isSeen, Func<Vector3, Vector3> move, float sootiness = 1)
    {
        Vector3 a = Keep(move(m_Mesh.Vertices[face[0]])), b = Keep(move(m_Mesh.Vertices[face[1]])), c = Keep(move(m_Mesh.Vertices[face[2]]));
        Vector3 normal = Vector3.Cross(b - a, c - a);
        if (normal.Length() < 1e-4f)
            return;
        normal = Vector3.Normalize(normal);
        if (Vector3.Dot(normal, GameView.TowardsCamera) > HIDDEN != isSeen)
            return;
        AddCorner(face[0], a, normal, sootiness);
        AddCorner(face[1], b, normal, sootiness);
        AddCorner(face[2], c, normal, sootiness);
    }

    /// <summary>Nothing sticks out beyond the plate that the building stood on, or from under it.</summary>
    private Vector3 Keep(Vector3 place) => Vector3.Clamp(place, m_Plate.Min, m_Plate.Max with { Y = float.MaxValue });

    private void AddCorner(int source, Vector3 place, Vector3 normal, float sootiness)
    {
        Color own = m_Mesh.Colors[source];
        var color = new Vector3(own.R, own.G, own.B);
        float grey = (color.X + color.Y + color.Z) / 3, soot = Chance((int)MathF.Round(place.X * 7), (int)MathF.Round(place.Z * 7) + (int)(place.Y * 5));
        bool wasLit = m_Mesh.Uv[source].X > 0;
        Vector3 burnt = Mix(Mix(color, new Vector3(grey), .45f) * (1 - .4f * grey), s_Char, .08f + .4f * soot);

        // Dust shows on what is dark and cold, and would hide wood.
        float cold = Maths.Clamp01(.5f + (color.Z - color.X) * 8) * Maths.Smooth(.75f, .35f, grey);
        color = wasLit ? Mix(s_Char, s_Dust, .3f) : Mix(color, Mix(burnt, s_Dust, cold * (.62f - .4f * soot)), sootiness);
        m_Places.Add(place);
        m_Normals.Add(normal);
        m_Colors.Add(new Color(color.X, color.Y, color.Z, MathF.Max(own.A, .6f)));
    }
}
