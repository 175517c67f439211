using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What is left of the floor on which a building stood: its scorched outline with the lowest stones of the walls, and a few slabs that lie askew on
/// it, one of them gone. No two have the same outline, or a row of ruins would look like a row of plates.
/// </summary>
internal static class BrokenFloor
{
    /// <summary>Metres. Nobody stumbles over it.</summary>
    private const float THICKNESS = .07f, CRACK = .05f;

    /// <summary>Degrees by which the slabs are tilted, at most.</summary>
    private const float TILT = 4;

    /// <summary>The part of each slab that has broken off in the middle.</summary>
    private const float TIP = .34f;

    /// <summary>Metres. What lies lower belongs to the plate on which a building stands.</summary>
    internal const float DECK = .3f;

    private const int SLABS = 5, CHUNKS = 2;

    /// <summary>Metres: the height of the scorched ground, and how far its rim is singed.</summary>
    private const float BED = .045f, SINGED = .09f;

    /// <summary>Corners of the scorched ground, the share of the plate that it covers, and by how much of that it is torn.</summary>
    private const int TEARS = 24;
    private const float COVERED = .86f, TORN = .2f;

    /// <summary>How far its corners reach, in halves of the width: pointed ones would look like a kite.</summary>
    private const float CORNERS = 1.28f;

    /// <summary>Stones along each side, and the share of them that is left.</summary>
    private const int STONES = 3;
    private const float LEFT = .6f;

    /// <summary>The part of the plate that is still seen: soldiers and what lies on it stand out from a small, pale one.</summary>
    private const float SEEN = .8f;

    /// <summary>The share of char in the colour of the floor.</summary>
    private const float CHARRED = .4f;

    private static readonly Vector3 s_Dust = Hex(0xB9AC97), s_Char = Hex(0x3B312C);

    /// <summary>Built like any model, with +z towards the viewer and the ground at 0.</summary>
    /// <param name="isSimple">Leaves out all but the slabs, for slow devices.</param>
    public static MeshBuilder Build(Mesh intact, Bounds plate, int seed, bool isSimple)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        Vector3 colour = Mix(Mix(FindColour(intact), s_Dust, .6f), s_Char, CHARRED);
        Vector3 seen = plate.Size * (SEEN / 2);
        float half = MathF.Min(seen.X, seen.Z);
        int lost = (int)(Chance(seed, 1) * SLABS);
        AddBed(m, seen, seed, s_Char);
        if (!isSimple)
            AddFoundation(m, seen, seed, colour);
        for (int i = 0; i < SLABS; i++)
        {
            if (i != lost)
                AddSlab(m, i, half, seed, colour * (.9f + .16f * Chance(i, seed + 7)));
        }

        for (int i = 0; i < CHUNKS && !isSimple; i++)
        {
            Vector3 place = Around(i * 137 + seed * 31, half * (.66f + .24f * Chance(i, seed + 8)));
            AddChunk(m, place, half * (.1f + .1f * Chance(i, seed + 9)), i + seed, colour);
        }

        return m;
    }

    /// <summary>Scorched ground in the shape of the plate, torn at its rim.</summary>
    internal static void AddBed(MeshBuilder m, Vector3 half, int seed, Vector3 colour)
    {
        Vector3 singed = Mix(colour, s_Dust, .3f);
        for (int i = 0; i < TEARS; i++)
        {
            Vector3 from = RimAt(i), to = RimAt((i + 1) % TEARS);
            m.Triangle(V(0, BED, 0), to, from, colour, plain: true);
            m.Quad(from, to, Beyond(to, i + 1), Beyond(from, i), singed);
        }

        Vector3 RimAt(int corner)
        {
            Vector3 way = Around(corner * 360f / TEARS, 1);
            float reach = MathF.Min(half.X / MathF.Max(MathF.Abs(way.X), .01f), half.Z / MathF.Max(MathF.Abs(way.Z), .01f));
            reach = MathF.Min(reach, MathF.Min(half.X, half.Z) * CORNERS);
            return way * (reach * (COVERED - TORN * Chance(corner, seed + 13))) + V(0, BED, 0);
        }

        Vector3 Beyond(Vector3 rim, int corner) =>
            rim + Vector3.Normalize(rim with { Y = 0 }) * (SINGED * (.4f + 1.2f * Chance(corner % TEARS, seed + 14))) - V(0, BED / 2, 0);
    }

    /// <summary>The lowest stones of the walls, by which one sees how large it was.</summary>
    internal static void AddFoundation(MeshBuilder m, Vector3 half, int seed, Vector3 colour)
    {
        for (int i = 0; i < 4 * STONES; i++)
        {
            if (Chance(i, seed + 15) > LEFT)
                continue;
            bool isAcross = i / STONES % 2 == 0;
            float side = i / STONES < 2 ? 1 : -1, length = 2 * (isAcross ? half.X : half.Z) / STONES;
            float along = (i % STONES - (STONES - 1) / 2f) * length;
            Vector3 place = isAcross ? V(along, 0, half.Z * .84f * side) : V(half.X * .84f * side, 0, along);
            using (m.At(TurnY((isAcross ? 0 : 90) + 12 * Chance(i, seed + 16) - 6) * Move(place)))
                m.Box(0, 0, 0, length * .84f, .1f + .049f * Chance(i, seed + 17), .17f, colour * (.8f + .3f * Chance(i, seed + 18)), 0);
        }
    }

    private static void AddSlab(MeshBuilder m, int number, float half, int seed, Vector3 paint)
    {
        Vector2 from = CornerAt(number), to = CornerAt((number + 1) % SLABS), middle = V(Chance(seed, 2) - .5f, Chance(seed, 3) - .5f) * (half * .4f);
        Vector2 rim = (from + to) * (.5f + .14f * Chance(number, seed + 4)), centre = (from + to + middle) / 3;
        Vector2[] slab = [Vector2.Lerp(middle, from, TIP), from, rim, to, Vector2.Lerp(middle, to, TIP)];
        float aslant = TILT * (2 * Chance(number, seed + 5) - 1), askew = TILT * (2 * Chance(number, seed + 6) - 1);
        using (m.At(TurnX(aslant) * TurnZ(askew) * TurnY(askew) * Move(centre.X, 0, centre.Y)))
            m.Prism(Outline.Inset(Outline.Wind(Outline.Shift(slab, -centre.X, -centre.Y)), CRACK / 2), -.05f, THICKNESS, 0, paint * .7f, paint);

        Vector2 CornerAt(int corner)
        {
            float angle = (corner + .5f * Chance(corner, seed + 11)) * 360 / SLABS + seed * 47;
            Vector3 place = Around(angle, half * (.62f + .3f * Chance(corner, seed + 12)));
            return V(place.X, place.Z);
        }
    }

    private static void AddChunk(MeshBuilder m, Vector3 place, float size, int seed, Vector3 colour)
    {
        using (m.At(TurnX(50 * Chance(seed, 1) - 25) * TurnZ(50 * Chance(seed, 2) - 25) * TurnY(seed * 67) * Move(place)))
            m.Box(0, -size * .4f, 0, size * 1.3f, size, size, colour * (.72f + .3f * Chance(seed, 3)), 0);
    }

    private static Vector3 FindColour(Mesh intact)
    {
        Vector3 sum = Vector3.Zero;
        int count = 0;
        for (int i = 0; i < intact.Vertices.Length; i++)
        {
            if (intact.Vertices[i].Y > DECK || intact.Normals[i].Y < .7f || intact.Uv[i].X > 0)
                continue;
            sum += V(intact.Colors[i].R, intact.Colors[i].G, intact.Colors[i].B);
            count++;
        }

        return count == 0 ? s_Dust : sum / count;
    }
}
