using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What is left of the floor on which a building stood: a few broken blocks on it and beside it, as the scorched ground below is painted. That of a headquarters has burnt
/// to a bed of char.
/// </summary>
internal static class BrokenFloor
{
    /// <summary>Metres. What lies lower belongs to the plate on which a building stands.</summary>
    internal const float DECK = .3f;

    private const int BLOCKS = 5;

    /// <summary>Metres: the height of the scorched ground, and how far its rim is singed.</summary>
    private const float BED = .045f, SINGED = .09f;

    /// <summary>Corners of the scorched ground, the share of the plate that it covers, and by how much of that it is torn.</summary>
    private const int TEARS = 24;
    private const float COVERED = .86f, TORN = .2f;

    /// <summary>How far its corners reach, in halves of the width: pointed ones would look like a kite.</summary>
    private const float CORNERS = 1.28f;

    private static readonly Vector3 s_Dust = Hex(0xB9AC97);

    /// <summary>Built like any model, with +z towards the viewer and the ground at 0.</summary>
    public static MeshBuilder Build(Mesh intact, Bounds plate, int seed)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        Vector3 colour = Mix(FindColour(intact), s_Dust, .4f);
        float half = MathF.Min(plate.Size.X, plate.Size.Z) / 2;
        for (int i = 0; i < BLOCKS; i++)
        {
            Vector3 place = Around(i * 137 + seed * 31, half * (.55f + .55f * Chance(i, seed + 8)));
            AddBlock(m, place, half * (.08f + .1f * Chance(i, seed + 9)), i + seed, colour);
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

    private static void AddBlock(MeshBuilder m, Vector3 place, float size, int seed, Vector3 colour)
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
