using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// The ruin of a headquarters: its roof with all that stands on it has come down in one piece and lies askew in the embers of the house. Its towers
/// have broken in two, and the flag lies in front. The walls below have folded up and sunk into the ground. It is far larger than other ruins, because its
/// fall ends the battle, and nobody has to cross it. Few, thick parts that keep their colours show what stood there.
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

    /// <summary>The share of the paint that is burnt, that on walls which are soon gone, and by how much patches differ.</summary>
    private const float SINGED = .42f, HARDLY = -.1f, PATCHES = .5f;

    /// <summary>The share of soot at the ground, and the metres above it where that ends.</summary>
    private const float SMOKED = .62f, SMOKE = 1.8f;

    /// <summary>How much of the way from its middle to its upper corner is left of the flag.</summary>
    private const float BURNT_OFF = .3f;

    /// <summary>How far the walls below the roof tip over while they sink, in degrees and metres.</summary>
    private const float FOLDED = 24, PUSHED = .5f;

    /// <summary>Seconds until one sees what burns between the walls.</summary>
    private const float UNCOVERED = .3f;

    /// <summary>How brightly embers glow.</summary>
    private const float EMBERS = .3f;

    private static readonly Vector3 s_Char = Hex(0x4A4442), s_Burnt = Hex(0x2C2422), s_Dust = Hex(0xB8B2A8);
    private static readonly Vector3 s_Away = V(GameView.Away.X, 0, GameView.Away.Y), s_Right = V(GameView.Away.Y, 0, -GameView.Away.X);

    private readonly Mesh m_Mesh;
    private readonly ModelPieces m_Pieces;
    private readonly Bounds m_Plate;
    private readonly RuinMesh m_Ruin = new();
    private readonly List<Fragment> m_Fragments = [];
    private readonly int m_Flag;

    private FallenHeadquarters(Model intact, ModelPieces pieces)
    {
        m_Mesh = intact.Whole;
        m_Pieces = pieces;
        m_Plate = Bounds.Of(m_Mesh.Vertices.Where(static place => place.Y < BrokenFloor.DECK));
        m_Flag = intact.Joints.ToList().FindIndex(static joint => joint.Name == FurlingFlag.JOINT);
    }

    private float Floor => m_Plate.Max.Y;

    public static bool Fits(Model intact) => BuildingData.IsHeadquarters(intact.Name);

    /// <summary>Returns the ruin, and the pieces that fall until they lie as in it.</summary>
    public static (Model Ruin, IReadOnlyList<Fragment> Fragments) Make(Model intact, ModelPieces pieces)
    {
        var ruin = new FallenHeadquarters(intact, pieces);
        ruin.Break();
        return (ruin.m_Ruin.Bake(intact, ruin.Floor), ruin.m_Fragments);
    }

    /// <summary>Turns upright things so that they lean.</summary>
    private static Matrix4x4 Lean(Vector3 towards, float degrees, Vector3 around) => Move(-around)
        * Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, towards)), float.DegreesToRadians(degrees)) * Move(around);

    private void Break()
    {
        List<int[][]> roof = [], walls = [];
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
            else
                walls.Add([.. solid]);
        }

        AddRoof(roof);
        AddTower(left, V(-TOWERS, 0, TOWERS), V(0, 0, -1));
        AddTower(right, V(TOWERS, 0, -TOWERS), V(-1, 0, 0));
        AddFlag(flag);
        FoldWalls(walls);
        Add([.. RuinMesh.Convert(BuildHearth())], Matrix4x4.Identity, toss: 0, delay: UNCOVERED, smoked: 0);
        m_Fragments[^1] = m_Fragments[^1] with { Start = m_Fragments[^1].Center - V(0, HEIGHT, 0) };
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
        float middle = (solids.Max(Top) - foot.Y) / 2;
        Add([.. solids.SelectMany(solid => SolidCut.Cut(Burn(solid), tear).Before).Select(face => Place(face, Fall))],
            Lean(aside, ASKEW + BENT * middle, foot) * sink, toss: .5f, delay: .1f);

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
        Add(Place(stump, keel), keel, toss: 0, delay: 0);
        Add(Place(rest, fall), fall, toss: .3f, delay: .06f);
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
        Add(Place(SolidCut.Cut(Burn(faces), tear).Before.Select(face => face.Select(Singe).ToArray()), fall), fall, toss: .8f, delay: 0, smoked: 0);

        RuinCorner Singe(RuinCorner was) => was with
        {
            Paint = Mix(Redden(was.Paint), s_Burnt, .9f * Maths.Smooth(-reach, 0, Plane.DotCoordinate(tear, was.Place))),
        };
    }

    /// <summary>Gives a teal flag the red that it had on its mast: see "flownBy" in Brask/Surface.glsl.</summary>
    private static Vector3 Redden(Vector3 paint) => MathF.Min(paint.Y, paint.Z) > paint.X ? V(paint.Y * 1.3f, paint.X, paint.Z * .35f) : paint;

    /// <summary>Breaks them into four corners, which tip over outwards and sink below the ground.</summary>
    private void FoldWalls(List<int[][]> solids)
    {
        List<RuinCorner[]> nearLeft = [], nearRight = [], farLeft = [], farRight = [];
        foreach (int[][] solid in solids)
        {
            (List<RuinCorner[]> near, List<RuinCorner[]> far) = SolidCut.Cut(Burn(solid, HARDLY), new Plane(s_Away, 0));
            Divide(near, nearLeft, nearRight);
            Divide(far, farLeft, farRight);
        }

        Sink(nearLeft, -s_Away - s_Right);
        Sink(nearRight, s_Right - s_Away);
        Sink(farLeft, s_Away - s_Right);
        Sink(farRight, s_Away + s_Right);

        static void Divide(List<RuinCorner[]> half, List<RuinCorner[]> left, List<RuinCorner[]> right)
        {
            (List<RuinCorner[]> before, List<RuinCorner[]> beyond) = SolidCut.Cut(half, new Plane(s_Right, 0));
            left.AddRange(before);
            right.AddRange(beyond);
        }

        void Sink(List<RuinCorner[]> corner, Vector3 way)
        {
            if (corner.Count == 0)
                return;
            Vector3 aside = Vector3.Normalize(way);
            float height = corner.Max(static face => face.Max(static corner => corner.Place.Y));
            Matrix4x4 fall = Lean(aside, FOLDED, aside * TOWERS) * Move(aside * PUSHED - V(0, height + PUSHED, 0));
            Add(Place(corner, fall), fall, toss: .05f, delay: .04f, smoked: 0);
        }
    }

    /// <param name="faces">Where they come to lie.</param>
    /// <param name="fall">How they get there from the place where they stood.</param>
    /// <param name="toss">Metres by which the blast throws them up.</param>
    /// <param name="delay">Seconds until they start to fall.</param>
    /// <param name="smoked">The share of soot at the ground. It gets lighter upwards.</param>
    private void Add(IReadOnlyList<RuinCorner[]> faces, Matrix4x4 fall, float toss, float delay, float smoked = SMOKED)
    {
        List<RuinCorner[]> smoky = [.. faces.Select(face => face.Select(Smoke).ToArray())];
        foreach (RuinCorner[] face in smoky.Where(face => face.Any(corner => corner.Place.Y > Floor)))
            m_Ruin.Add(Keep(face[0]), Keep(face[1]), Keep(face[2]));

        Matrix4x4.Invert(fall, out Matrix4x4 back);
        List<RuinCorner[]> standing = Place(smoky, back);
        Vector3 center = Bounds.Of(standing.SelectMany(static face => face).Select(static corner => corner.Place)).Center;
        Matrix4x4.Decompose(fall, out Vector3 scale, out Quaternion turn, out _);
        m_Fragments.Add(new Fragment(standing, center, Vector3.Transform(center, fall) - V(0, Floor, 0), turn, scale.X, toss, delay));

        RuinCorner Smoke(RuinCorner corner) =>
            corner with { Paint = Mix(corner.Paint, s_Burnt, smoked * Maths.Smooth(SMOKE, 0, corner.Place.Y - Floor)) };

        RuinCorner Keep(RuinCorner corner) =>
            corner with { Place = Vector3.Clamp(corner.Place, m_Plate.Min - Vector3.UnitY, m_Plate.Max + V(0, HEIGHT, 0)) };
    }

    private float Top(IEnumerable<int[]> faces) => faces.Max(face => face.Max(corner => m_Mesh.Vertices[corner].Y));

    private static List<RuinCorner[]> Place(IEnumerable<RuinCorner[]> faces, Matrix4x4 fall) =>
        [.. faces.Select(face => Place(face, place => Vector3.Transform(place, fall)))];

    private static RuinCorner[] Place(RuinCorner[] face, Func<Vector3, Vector3> fall) =>
        [.. face.Select(corner => corner with { Place = fall(corner.Place) })];

    /// <summary>Everything that was lit is dark. The rest is charred in large patches.</summary>
    private List<RuinCorner[]> Burn(IEnumerable<int[]> faces, float singed = SINGED) => [.. faces.Select(face => face.Select(vertex =>
    {
        Vector3 was = m_Mesh.Vertices[vertex];
        Color own = m_Mesh.Colors[vertex];
        float blotch = Chance((int)MathF.Round(was.X), (int)MathF.Round(was.Z + was.Y));
        float soot = m_Mesh.Uv[vertex].X > 0 ? .8f : Math.Clamp(singed + PATCHES * (2 * blotch - 1), 0, 1);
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
