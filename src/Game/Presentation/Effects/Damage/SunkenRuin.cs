using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// The ruin of a headquarters: the lower storeys have sunk into the ground, and the upper ones lean out of it, cracked in two and with one side torn
/// off. It is far larger than other ruins, because its fall ends the battle, and nobody has to cross it.
/// </summary>
internal static class SunkenRuin
{
    /// <summary>Metres that are left above the ground.</summary>
    private const float HEIGHT = 5;

    /// <summary>The part of its width that is left, so that it doesn't lean beyond its plate.</summary>
    private const float WIDTH = .9f;

    /// <summary>The part of the height that the storeys have kept, before they sank.</summary>
    private const float CRUSHED = .8f;

    /// <summary>Degrees, towards the camera and to the side.</summary>
    private const float LEAN = 9, TILT = 15;

    /// <summary>How far from the middle it is torn off, as shares of the width of its plate and of the height that is left.</summary>
    private const float TORN_WIDTH = .24f, TORN_HEIGHT = .5f;

    /// <summary>
    /// It has cracked from top to bottom: so far from the middle, as a share of its width, large parts a bit elsewhere and aslant. The outer half
    /// leans away from the other by some degrees, and has slid aside and down by some metres.
    /// </summary>
    private const float CRACK = -.03f, RAGGED = .015f, SLANT = .12f, PARTED = 12, GAP = .25f, SUNK = .35f;

    /// <summary>Metres. Only what is larger than the one breaks unevenly, and what is more slender than the other falls down from roofs.</summary>
    private const float LARGE = 2, SLENDER = .45f;

    /// <summary>Chunks of wall around the place where it sank.</summary>
    private const int CHUNKS = 13;

    private const int RIBS = 6;

    /// <summary>How far paint is burnt: at the ground, as far more at the top, and by how much patches differ.</summary>
    private const float SOOT = .66f, SOOT_ABOVE = .25f, SOOT_PATCHES = .3f, MOST_SOOT = .93f;

    private static readonly Vector3 s_Char = Hex(0x4A4442), s_Burnt = Hex(0x2C2422), s_Dust = Hex(0xB8B2A8);

    public static bool Fits(Model intact) => BuildingData.IsHeadquarters(intact.Name);

    public static Model Make(Model intact, ModelPieces pieces)
    {
        Mesh mesh = intact.Whole;
        Bounds plate = Bounds.Of(mesh.Vertices.Where(static place => place.Y < BrokenFloor.DECK));
        float floor = plate.Max.Y, top = intact.Joints.First(static joint => joint.Name == "loc_top01").Position.Y;
        Matrix4x4 fall = Matrix4x4.CreateScale(WIDTH, CRUSHED, WIDTH) * TurnX(-LEAN) * TurnZ(TILT) * Move(0, floor + HEIGHT - top * CRUSHED, 0);
        int flag = intact.Joints.ToList().FindIndex(static joint => joint.Name == FlagFurling.JOINT);
        var ruin = new RuinMesh();
        Vector3 right = V(GameView.Away.Y, 0, -GameView.Away.X), tornOff = Vector3.Normalize(right + V(0, 2.2f, 0));
        var tear = new Plane(tornOff, -Vector3.Dot(tornOff, right * (plate.Size.X * TORN_WIDTH) + V(0, floor + HEIGHT * TORN_HEIGHT, 0)));
        Vector3 away = V(GameView.Away.X, 0, GameView.Away.Y);
        Matrix4x4 parted = Matrix4x4.CreateFromAxisAngle(away, -float.DegreesToRadians(PARTED)) * Move(right * GAP - V(0, SUNK, 0));
        foreach (IGrouping<int, int[]> solid in mesh.Triangles().Chunk(3).GroupBy(face => pieces.Of(face[0])))
        {
            // The mast and all that is slender up there has fallen, and the flag is gone.
            Bounds piece = pieces.BoundsOf(solid.Key);
            bool isSlender = MathF.Max(piece.Size.X, piece.Size.Z) < SLENDER && piece.Max.Y > top / 2;
            if (isSlender || piece.Max.Y > top || piece.Max.Y < BrokenFloor.DECK || (int)mesh.Uv2[solid.First()[0]].X == flag)
                continue;
            List<RuinCorner[]> faces = [.. solid.Select(face => face.Select(Fall).ToArray())];
            (List<RuinCorner[]> half, List<RuinCorner[]> other) = SolidCut.Cut(faces, CrackOf(solid.Key, piece.Size.Length() > LARGE ? 1 : 0));
            IEnumerable<RuinCorner[]> left = SolidCut.Cut(other, tear).Before.Select(face => face.Select(Part).ToArray()).Concat(half);
            foreach (RuinCorner[] face in left.Where(face => face.Any(corner => corner.Place.Y > floor)))
                ruin.Add(Keep(face[0]), Keep(face[1]), Keep(face[2]));
        }

        foreach (RuinCorner[] face in RuinMesh.Convert(BuildRubble(plate.Size, floor)))
            ruin.Add(face[0], face[1], face[2]);
        return ruin.Bake(intact, floor);

        RuinCorner Fall(int vertex) => Burn(mesh, vertex, Vector3.Transform(mesh.Vertices[vertex], fall), mesh.Vertices[vertex].Y / top);
        Plane CrackOf(int piece, float raggedness)
        {
            float aslant = raggedness * SLANT * (2 * Chance(piece, 1) - 1), leaning = raggedness * SLANT * (2 * Chance(piece, 2) - 1);
            float shift = raggedness * RAGGED * (2 * Chance(piece, 3) - 1);
            Vector3 across = Vector3.Normalize(right + away * aslant + Vector3.UnitY * leaning);
            return new Plane(across, -Vector3.Dot(across, right * (plate.Size.X * (CRACK + shift)) + V(0, floor + HEIGHT / 2, 0)));
        }

        RuinCorner Part(RuinCorner corner) => corner with { Place = Vector3.Transform(corner.Place, parted) };
        RuinCorner Keep(RuinCorner corner) => corner with
        {
            Place = Vector3.Clamp(corner.Place, plate.Min with { Y = floor - 1 }, plate.Max with { Y = floor + HEIGHT + .15f }),
        };
    }

    /// <summary>Earth that was pushed up, with chunks of wall on it.</summary>
    private static MeshBuilder BuildRubble(Vector3 plate, float floor)
    {
        float width = plate.X;
        var m = new MeshBuilder { PaintHeight = 0 };
        using (m.At(0, floor, 0))
        {
            BrokenFloor.AddBed(m, plate * .53f, CHUNKS, s_Char * .8f);
            BrokenFloor.AddFoundation(m, plate * .5f, CHUNKS, Mix(s_Char, s_Dust, .3f));
            AddRibs(m, width);
        }

        m.Blob(V(0, floor, 0), V(width * .43f, .34f, width * .43f), s_Char * .8f, s_Char * 1.25f, 3, .2f, 0);
        for (int i = 0; i < CHUNKS; i++)
        {
            float size = .3f + .3f * Chance(i, 5);
            Vector3 place = Around(i * 137, width * (.3f + .13f * Chance(i, 4)), floor + .12f);
            using (m.At(TurnX(60 * Chance(i, 2) - 30) * TurnZ(60 * Chance(i, 3) - 30) * TurnY(i * 67) * Move(place)))
                m.Box(0, -size * .3f, 0, size * 1.7f, size * .8f, size, Mix(s_Char, s_Dust, .7f * Chance(i, 7)), 0);
        }

        return m;
    }

    /// <summary>Charred beams of the side that was torn off lean against the sky.</summary>
    private static void AddRibs(MeshBuilder m, float width)
    {
        for (int i = 0; i < RIBS; i++)
        {
            Vector3 foot = V(width * .46f, 0, width * (.36f - .72f * i / (RIBS - 1)));
            Vector3 tip = foot + V(-.5f, 1.5f + 2.3f * Chance(i, 9), .5f * Chance(i, 8) - .25f);
            Vector3 knee = Vector3.Lerp(foot, tip, .6f) + V(.22f, 0, 0);
            m.Rod(foot, knee, .15f, s_Char * .8f, 5, bevel: 0);
            m.Rod(knee, tip, .13f, s_Char * .6f, 5, .06f, 0);
        }
    }

    /// <summary>Everything that was lit is dark. The rest is charred in large patches, most of all at the top, and keeps a trace of its paint.</summary>
    private static RuinCorner Burn(Mesh mesh, int vertex, Vector3 place, float height)
    {
        Vector3 was = mesh.Vertices[vertex];
        Color own = mesh.Colors[vertex];
        float blotch = Chance((int)MathF.Round(was.X * 1.5f), (int)MathF.Round((was.Z + was.Y) * 1.5f));
        float soot = mesh.Uv[vertex].X > 0 ? 1 : MathF.Min(SOOT + SOOT_ABOVE * height + SOOT_PATCHES * (2 * blotch - 1), MOST_SOOT);
        return new RuinCorner(place, Mix(V(own.R, own.G, own.B), s_Burnt, soot), MathF.Max(own.A, .5f));
    }
}
