using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// The ruin of a headquarters: its roof with all that stands on it has come down in one piece and lies askew in the embers of the house. Its towers
/// have broken in two, and the flag lies in front. It is far larger than other ruins, because its fall ends the battle, and nobody has to cross it.
/// Few, thick parts that keep their colours show what stood there.
/// </summary>
internal sealed class FallenHeadquarters
{
    /// <summary>Metres above the ground, at most.</summary>
    private const float HEIGHT = 4.8f;

    /// <summary>Metres above its floor at which the roof of the lowest storey begins.</summary>
    private const float EAVES = .9f;

    /// <summary>Metres from the middle to the towers, and around their middle.</summary>
    private const float TOWERS = 2.2f, TOWER_RADIUS = 1;

    /// <summary>The part of a tower's height that still stands.</summary>
    private const float STUMP = .42f;

    /// <summary>Metres. What is more slender is lost.</summary>
    private const float TINY = .16f;

    /// <summary>Degrees by which the roof and what is left of the towers lean, and by how much more with each metre up there.</summary>
    private const float ASKEW = 17, KEELED = 8, BENT = 2;

    /// <summary>How far from the middle the roof is torn off, in metres.</summary>
    private const float TORN = 1.6f;

    /// <summary>The size of the flag, which would hide the rest.</summary>
    private const float FLAG = .72f;

    /// <summary>The share of the paint that is burnt, and by how much patches differ.</summary>
    private const float SINGED = .42f, PATCHES = .5f;

    /// <summary>The share of soot at the ground, and the metres above it where that ends.</summary>
    private const float SMOKED = .75f, SMOKE = 2.2f;

    /// <summary>How much of the way from its middle to its upper corner is left of the flag.</summary>
    private const float BURNT_OFF = .3f;

    /// <summary>How brightly embers glow.</summary>
    private const float EMBERS = .3f;

    private static readonly Vector3 s_Char = Hex(0x4A4442), s_Burnt = Hex(0x2C2422), s_Dust = Hex(0xB8B2A8);
    private static readonly Vector3 s_Away = V(GameView.Away.X, 0, GameView.Away.Y), s_Right = V(GameView.Away.Y, 0, -GameView.Away.X);

    private readonly Mesh m_Mesh;
    private readonly ModelPieces m_Pieces;
    private readonly Bounds m_Plate;
    private readonly RuinMesh m_Ruin = new();
    private readonly int m_Flag;

    private FallenHeadquarters(Model intact, ModelPieces pieces)
    {
        m_Mesh = intact.Whole;
        m_Pieces = pieces;
        m_Plate = Bounds.Of(m_Mesh.Vertices.Where(static place => place.Y < BrokenFloor.DECK));
        m_Flag = intact.Joints.ToList().FindIndex(static joint => joint.Name == FlagFurling.JOINT);
    }

    private float Floor => m_Plate.Max.Y;

    public static bool Fits(Model intact) => BuildingData.IsHeadquarters(intact.Name);

    public static Model Make(Model intact, ModelPieces pieces)
    {
        var ruin = new FallenHeadquarters(intact, pieces);
        ruin.Break();
        return ruin.m_Ruin.Bake(intact, ruin.Floor);
    }

    /// <summary>Turns upright things so that they lean.</summary>
    private static Matrix4x4 Lean(Vector3 towards, float degrees, Vector3 around) => Move(-around)
        * Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, towards)), float.DegreesToRadians(degrees)) * Move(around);

    private void Break()
    {
        List<int[][]> roof = [];
        List<int[]> left = [], right = [], flag = [];
        foreach (IGrouping<int, int[]> solid in m_Mesh.Triangles().Chunk(3).GroupBy(face => m_Pieces.Of(face[0])))
        {
            Bounds piece = m_Pieces.BoundsOf(solid.Key);
            Vector3 middle = piece.Center with { Y = 0 };
            if ((int)m_Mesh.Uv2[solid.First()[0]].X == m_Flag)
                flag.AddRange(solid);
            else if (piece.Max.Y < BrokenFloor.DECK || MathF.Max(piece.Size.X, piece.Size.Z) < TINY)
                continue;
            else if (Vector3.Distance(middle, V(-TOWERS, 0, TOWERS)) < TOWER_RADIUS)
                left.AddRange(solid);
            else if (Vector3.Distance(middle, V(TOWERS, 0, -TOWERS)) < TOWER_RADIUS)
                right.AddRange(solid);
            else if (piece.Min.Y > Floor + EAVES && middle.Length() < TOWERS)
                roof.Add([.. solid]);
        }

        AddRoof(roof);
        AddTower(left, V(-TOWERS, 0, TOWERS), V(0, 0, -1));
        AddTower(right, V(TOWERS, 0, -TOWERS), V(-1, 0, 0));
        AddFlag(flag);
        foreach (RuinCorner[] face in RuinMesh.Convert(BuildHearth()))
            m_Ruin.Add(face[0], face[1], face[2]);
    }

    /// <summary>It lies on what is left of the walls, lower the higher it was, and gapes where it is torn off.</summary>
    private void AddRoof(List<int[][]> solids)
    {
        Vector3 foot = V(0, Floor + EAVES, 0), open = Vector3.Normalize(s_Right + Vector3.UnitY * .25f);
        var tear = new Plane(open, -Vector3.Dot(open, foot + open * TORN));
        Vector3 aside = Vector3.Normalize(s_Away - s_Right);

        // What is left above the ground stays in the middle.
        float depth = MathF.Max(EAVES * .5f, solids.Max(Top) - Floor - HEIGHT);
        Matrix4x4 sink = Move(s_Right * .2f - aside * (depth * Sin(ASKEW)) - V(0, depth, 0));
        foreach (int[][] solid in solids)
            Add(SolidCut.Cut(Burn(solid), tear).Before.Select(face => Place(face, Fall)));

        Vector3 Fall(Vector3 place) =>
            Vector3.Transform(place, Lean(aside, ASKEW + BENT * MathF.Max(place.Y - foot.Y, 0), foot) * sink);
    }

    /// <param name="aside">Where its upper part has fallen.</param>
    private void AddTower(List<int[]> faces, Vector3 foot, Vector3 aside)
    {
        if (faces.Count == 0)
            return;
        float height = float.Lerp(Floor, Top(faces), STUMP);
        Vector3 broken = foot + V(0, height, 0), slant = Vector3.Normalize(Vector3.UnitY + aside * .4f);
        var crack = new Plane(slant, -Vector3.Dot(slant, broken));
        (List<RuinCorner[]> stump, List<RuinCorner[]> rest) = SolidCut.Cut(Burn(faces), crack);
        Matrix4x4 keel = Lean(-aside, KEELED, foot), fall = Lean(aside, 84, broken) * Move(aside * .7f - V(0, height - Floor - .5f, 0));
        Add(stump.Select(face => Place(face, place => Vector3.Transform(place, keel))));
        Add(rest.Select(face => Place(face, place => Vector3.Transform(place, fall))));
    }

    /// <summary>Its upper corner is burnt off.</summary>
    private void AddFlag(List<int[]> faces)
    {
        if (faces.Count == 0)
            return;
        Vector3 middle = Bounds.Of(faces.SelectMany(static face => face).Select(corner => m_Mesh.Vertices[corner])).Center;
        Matrix4x4 fall = Lean(s_Away, 64, middle) * Move(-middle) * Size(FLAG) * TurnY(-14) * Move(V(0, Floor + 1.05f, 0) - s_Away * 2.55f);
        Vector3 corner = Vector3.Normalize(s_Right + Vector3.UnitY);
        float reach = faces.Max(face => face.Max(vertex => Vector3.Dot(m_Mesh.Vertices[vertex] - middle, corner)));
        var tear = new Plane(corner, -Vector3.Dot(corner, middle + corner * (reach * BURNT_OFF)));
        Add(SolidCut.Cut(Burn(faces), tear).Before.Select(face => Place([.. face.Select(Singe)], place => Vector3.Transform(place, fall))), smoked: 0);

        RuinCorner Singe(RuinCorner was) => was with { Paint = Mix(was.Paint, s_Burnt, .9f * Maths.Smooth(-reach, 0, Plane.DotCoordinate(tear, was.Place))) };
    }

    /// <param name="smoked">The share of soot at the ground. It gets lighter upwards.</param>
    private void Add(IEnumerable<RuinCorner[]> faces, float smoked = SMOKED)
    {
        foreach (RuinCorner[] face in faces.Where(face => face.Any(corner => corner.Place.Y > Floor)))
            m_Ruin.Add(Keep(face[0]), Keep(face[1]), Keep(face[2]));

        RuinCorner Keep(RuinCorner corner) => corner with
        {
            Place = Vector3.Clamp(corner.Place, m_Plate.Min - Vector3.UnitY, m_Plate.Max + V(0, HEIGHT, 0)),
            Paint = Mix(corner.Paint, s_Burnt, smoked * Maths.Smooth(SMOKE, 0, corner.Place.Y - Floor)),
        };
    }

    private float Top(IEnumerable<int[]> faces) => faces.Max(face => face.Max(corner => m_Mesh.Vertices[corner].Y));

    private static RuinCorner[] Place(RuinCorner[] face, Func<Vector3, Vector3> fall) =>
        [.. face.Select(corner => corner with { Place = fall(corner.Place) })];

    /// <summary>Everything that was lit is dark. The rest is charred in large patches.</summary>
    private List<RuinCorner[]> Burn(IEnumerable<int[]> faces) => [.. faces.Select(face => face.Select(vertex =>
    {
        Vector3 was = m_Mesh.Vertices[vertex];
        Color own = m_Mesh.Colors[vertex];
        float blotch = Chance((int)MathF.Round(was.X), (int)MathF.Round(was.Z + was.Y));
        float soot = m_Mesh.Uv[vertex].X > 0 ? .8f : Math.Clamp(SINGED + PATCHES * (2 * blotch - 1), 0, 1);
        return new RuinCorner(was, Mix(V(own.R, own.G, own.B), s_Burnt, soot), MathF.Max(own.A, .5f), Clarity: 1 - SINGED);
    }).ToArray())];

    /// <summary>Stumps of thick walls around a bed of embers.</summary>
    private MeshBuilder BuildHearth()
    {
        const int WALLS = 11;
        float width = m_Plate.Size.X;
        var m = new MeshBuilder { PaintHeight = 0 };
        using (m.At(0, Floor, 0))
        {
            BrokenFloor.AddBed(m, m_Plate.Size * .53f, WALLS, s_Char * .8f);
            using (m.Glowing(1 + EMBERS))
                m.Blob(V(.6f, 0, .4f), V(width * .34f, .6f, width * .34f), Hex(0x701404), Hex(0xE8500E), 3, .2f, 2);
            for (int i = 0; i < WALLS; i++)
            {
                using (m.At(TurnX(8 * Chance(i, 2) - 4) * TurnY(90 - i * 360f / WALLS) * Move(Around(i * 360f / WALLS, width * .35f))))
                    m.Box(0, -.1f, 0, width * (.13f + .06f * Chance(i, 3)), .4f + .6f * Chance(i, 4), .42f, Mix(s_Char, s_Dust, .45f), .05f);
            }
        }

        return m;
    }
}
