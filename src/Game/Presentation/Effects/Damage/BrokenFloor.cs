using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What is left of the floor on which a building stood: a few slabs that lie askew, one of them gone, with chunks of stone and weeds around them.
/// No two have the same outline, or a row of ruins would look like a row of plates.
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

    private const int SLABS = 5, CHUNKS = 2, WEEDS = 4;

    private static readonly Vector3 s_Dust = Hex(0xB9AC97), s_Weed = Hex(0x7E9A48);

    /// <summary>Built like any model, with +z towards the viewer and the ground at 0.</summary>
    /// <param name="isSimple">Leaves out all but the slabs, for slow devices.</param>
    public static MeshBuilder Build(Mesh intact, Bounds plate, int seed, bool isSimple)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        Vector3 colour = Mix(FindColour(intact), s_Dust, .6f) * .9f;
        float half = MathF.Min(plate.Size.X, plate.Size.Z) / 2;
        int lost = (int)(Chance(seed, 1) * SLABS);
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

        for (int i = 0; i < WEEDS && !isSimple; i++)
            AddWeed(m, Around(i * 97 + seed * 53, half * (.8f + .12f * Chance(i, seed + 10))), i + seed);
        return m;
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

    /// <summary>Three blades, of which the camera sees the front.</summary>
    private static void AddWeed(MeshBuilder m, Vector3 place, int seed)
    {
        const float WIDTH = .05f;
        for (int i = -1; i <= 1; i++)
        {
            Vector3 foot = place + V(i * WIDTH, 0, 0), tip = place + V(i * .13f, .2f + .1f * Chance(i, seed), .05f);
            m.Triangle(foot - V(WIDTH, 0, 0), foot + V(WIDTH, 0, 0), tip, s_Weed * (.8f + .3f * Chance(i, seed + 1)));
        }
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
