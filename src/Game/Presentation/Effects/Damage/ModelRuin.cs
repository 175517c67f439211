using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// Breaks a building's model down to its ruin: the gun that has fallen off its foot or, if nothing large moved, the walls that are left in the corner
/// furthest from the camera, with the roof before them. There is no other rubble, and nothing is left of the plate, or all ruins would look alike.
/// </summary>
internal sealed class ModelRuin
{
    /// <summary>Metres. What lies lower than the deck belongs to the plate.</summary>
    private const float DECK = .3f;

    /// <summary>Metres between both sides of broken walls and roofs.</summary>
    private const float WALL = .13f, ROOFING = .05f;

    /// <summary>Shares of the building's width: what is large enough to fall in one piece, or to be left at all.</summary>
    private const float LARGE = .42f, TINY = .26f;

    /// <summary>How many of the large pieces are still recognised, besides the remnant.</summary>
    private const int FALLEN = 2;

    /// <summary>How far paint loses its colour, and how far dust covers it: on most pieces, and on the roof that tells the ruin.</summary>
    private const float FADED = .3f, DUSTY = .12f, ROOF_FADED = .3f, ROOF_DUSTY = .08f;

    /// <summary>How far machines lose their colour and are charred: the colours of guns belong to those that still shoot.</summary>
    private const float MACHINE_FADED = .9f, MACHINE_CHARRED = .55f;

    /// <summary>How far the paint is gone where something broke off.</summary>
    private const float BURNT = .85f;

    private static readonly Vector3 s_Char = Hex(0x5E5854), s_Dust = Hex(0xB8B2A8);

    private readonly Model m_Intact;
    private readonly Mesh m_Mesh;
    private readonly ModelPieces m_Pieces;
    private readonly ModelRemnant m_Remnant;
    private readonly BreakLine m_Line;
    private readonly RuinMesh m_Ruin = new();
    private readonly Bounds m_Plate;
    private readonly float m_Width;
    private readonly Dictionary<int, Matrix4x4> m_Falls;

    public ModelRuin(Model intact, ModelPieces pieces)
    {
        m_Intact = intact;
        m_Mesh = intact.Whole;
        m_Pieces = pieces;
        m_Width = MathF.Max(m_Mesh.Bounds.Size.X, m_Mesh.Bounds.Size.Z);
        m_Line = new BreakLine(intact.Name, m_Mesh.Bounds);
        m_Plate = Bounds.Of(m_Mesh.Vertices.Where(static place => place.Y < DECK));
        m_Remnant = new ModelRemnant(intact, pieces, m_Plate.Max.Y, m_Line.HighestFallen);
        m_Falls = Enumerable.Range(0, m_Mesh.Vertices.Length).Select(pieces.Of).Distinct()
            .Where(piece => !m_Remnant.Has(piece) && pieces.BoundsOf(piece).Min.Y > m_Line.Highest && pieces.BoundsOf(piece).Size.Length() > m_Width * LARGE)
            .OrderByDescending(piece => pieces.BoundsOf(piece).Size.Length()).Take(m_Remnant.IsMachine ? 0 : FALLEN)
            .ToDictionary(static piece => piece, Fall);
    }

    public Model Make()
    {
        foreach (int[] face in m_Mesh.Triangles().Chunk(3))
        {
            int piece = m_Pieces.Of(face[0]);
            Bounds bounds = m_Pieces.BoundsOf(piece);
            if (bounds.Size.Length() < m_Width * TINY && !m_Remnant.Has(piece))
                continue;
            if (m_Remnant.Has(piece))
                Add(face, .25f, m_Remnant.IsRoof(piece) ? new Tear(bounds, piece) : null, ROOFING, m_Remnant.Move);
            else if (m_Falls.TryGetValue(piece, out Matrix4x4 fall))
                Add(face, .4f, new Tear(bounds, piece), ROOFING, place => Vector3.Transform(place, fall));
            else if (bounds.Max.Y >= DECK && !m_Remnant.IsMachine)
                Add(face, .12f, m_Line, MathF.Max(bounds.Size.X, bounds.Size.Z) > m_Width * LARGE ? WALL : 0);
        }

        m_Ruin.Add(SpilledGoods.Build(m_Intact, m_Plate.Max.Y), Keep);
        return m_Ruin.Bake(m_Intact, m_Plate.Max.Y);
    }

    /// <summary>Adds what is left of a face, with its back where the camera sees it.</summary>
    /// <param name="soot">How far its colours are lost.</param>
    /// <param name="end">Where its piece is broken off; null if it is whole.</param>
    /// <param name="thickness">Metres between both sides; 0 for solid pieces.</param>
    /// <param name="move">Null if it stays in place.</param>
    private void Add(int[] face, float soot, IBreak? end, float thickness, Func<Vector3, Vector3>? move = null)
    {
        RuinCorner[] corners = [.. face.Select(i => GetCorner(i, soot))];
        float[] beyond = [.. corners.Select(corner => end?.GetDistance(corner.Place) ?? -1)];
        if (move != null)
            corners = [.. corners.Select(corner => corner with { Place = Keep(move(corner.Place)) })];
        (List<RuinCorner> left, List<RuinCorner> edge) = Cut(corners, beyond);
        if (left.Count < 3)
            return;
        AddFan(left);
        Vector3 normal = Vector3.Cross(corners[1].Place - corners[0].Place, corners[2].Place - corners[0].Place);
        if (end == null || thickness == 0 || normal.Length() < 1e-5f || (move == null && MathF.Abs(normal.Y) > .8f * normal.Length()))
            return;
        normal = Vector3.Normalize(normal);
        if (!RuinMesh.Sees(normal))
            AddFan([.. left.Select(corner => Shift(corner, normal * -thickness, s_Char, .12f)).Reverse()]);
        if (edge.Count == 2)
        {
            AddFan([Shift(edge[1], default, s_Dust, .25f), Shift(edge[0], default, s_Dust, .25f), Shift(edge[0], normal * -thickness, s_Dust, .25f),
                Shift(edge[1], normal * -thickness, s_Dust, .25f)]);
        }
    }

    /// <summary>Returns what is left of a face, and the edge along which it is broken off.</summary>
    /// <param name="beyond">How far each corner lies beyond the break.</param>
    private static (List<RuinCorner> Left, List<RuinCorner> Edge) Cut(RuinCorner[] corners, float[] beyond)
    {
        List<RuinCorner> left = [], edge = [];
        for (int i = 0; i < 3; i++)
        {
            int next = (i + 1) % 3;
            if (beyond[i] <= 0)
                left.Add(corners[i]);
            if (beyond[i] <= 0 == beyond[next] <= 0)
                continue;
            left.Add(Shift(RuinCorner.Mix(corners[i], corners[next], beyond[i] / (beyond[i] - beyond[next])), default, s_Char, BURNT));
            edge.Insert(beyond[i] <= 0 ? 0 : edge.Count, left[^1]);
        }

        return (left, edge);
    }

    private static RuinCorner Shift(RuinCorner corner, Vector3 by, Vector3 paint, float share) =>
        corner with { Place = corner.Place + by, Paint = Mix(corner.Paint, paint, share) };

    private void AddFan(IReadOnlyList<RuinCorner> corners)
    {
        for (int i = 2; i < corners.Count; i++)
            m_Ruin.Add(corners[0], corners[i - 1], corners[i]);
    }

    /// <summary>Large pieces slide towards the middle and lean on the walls behind them.</summary>
    private Matrix4x4 Fall(int piece)
    {
        Bounds bounds = m_Pieces.BoundsOf(piece);
        Vector3 size = bounds.Size;
        bool isUpright = size.Y > .8f * MathF.Max(size.X, size.Z);
        Matrix4x4 turn = isUpright ? TurnX(90) * TurnY(360 * Chance(piece, 1)) : TurnX(-8 - 14 * Chance(piece, 2)) * TurnZ(8 + 10 * Chance(piece, 3));
        Matrix4x4 fall = ModelMaths.Move(-bounds.Center) * Size(.62f) * turn;
        Bounds fallen = bounds.Transform(fall);
        float squash = MathF.Min(1, m_Line.HighestFallen * .6f / fallen.Size.Y);
        return fall * Matrix4x4.CreateScale(1, squash, 1)
            * ModelMaths.Move(bounds.Center.X * .6f, m_Plate.Max.Y - .05f - fallen.Min.Y * squash, bounds.Center.Z * .6f);
    }

    /// <summary>Nothing sticks out beyond the plate that the building stood on, or from under it.</summary>
    private Vector3 Keep(Vector3 place) => Vector3.Clamp(place, m_Plate.Min, m_Plate.Max with { Y = m_Line.Highest });

    private RuinCorner GetCorner(int source, float soot)
    {
        Color own = m_Mesh.Colors[source];
        Vector3 place = m_Mesh.Vertices[source], color = V(own.R, own.G, own.B);
        float openness = MathF.Max(own.A, .6f), blotch = Chance((int)MathF.Round(place.X * 3), (int)MathF.Round(place.Z * 3));
        bool wasLit = m_Mesh.Uv[source].X > 0;
        Vector3 paint = wasLit
            ? Mix(s_Char, s_Dust, .3f)
            : Mix(Weather(color, m_Remnant.Has(m_Pieces.Of(source))), s_Char, Maths.Clamp01(soot * (.4f + 1.2f * blotch)));
        return new RuinCorner(place, paint, openness);
    }

    /// <summary>Takes the bright colours, which belong to those who still fight.</summary>
    private Vector3 Weather(Vector3 color, bool isRemnant)
    {
        if (isRemnant && m_Remnant.IsMachine)
            return Mix(Fade(color, MACHINE_FADED), s_Char * .8f, MACHINE_CHARRED);
        return isRemnant ? Mix(Fade(color, ROOF_FADED), s_Dust, ROOF_DUSTY) : Mix(Fade(color, FADED), s_Dust, DUSTY);
    }

    private static Vector3 Fade(Vector3 color, float share) => Mix(color, new Vector3(Vector3.Dot(color, V(.3f, .59f, .11f))), share);
}
