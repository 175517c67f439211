using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// The floor on which a building stood, cracked into a few slabs. It gives the ruin a clear outline and a calm ground, on which one sees what
/// is left.
/// </summary>
internal static class BrokenFloor
{
    /// <summary>Metres. Nobody stumbles over it.</summary>
    private const float THICKNESS = .07f, CRACK = .05f;

    /// <summary>What lies lower belongs to the plate.</summary>
    private const float DECK = .3f;

    private static readonly Vector3 s_Dust = Hex(0xD8CCB4);

    /// <summary>Built like any model, with +z towards the viewer and the ground at 0.</summary>
    public static MeshBuilder Build(Mesh intact, Bounds plate, int seed)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        Vector3 colour = Mix(FindColour(intact), s_Dust, .5f);
        float half = MathF.Min(plate.Size.X, plate.Size.Z) / 2;
        Vector2 middle = V(Chance(seed, 1) - .5f, Chance(seed, 2) - .5f) * (half * .5f);
        Vector2[] cracks = [.. Enumerable.Range(0, 4).Select(i => Turn(V(half * .6f * (Chance(i, seed + 3) - .5f), half), i))];
        for (int i = 0; i < cracks.Length; i++)
        {
            // From the corner between two cracks, more or less has broken off.
            float missing = half * (.24f + .5f * Chance(i, seed + 4) * Chance(i, seed + 5));
            Vector2[] slab =
            [
                middle, cracks[i], Turn(V(half - missing, half), i), Turn(V(half, half - missing * (.6f + .4f * Chance(i, seed + 6))), i),
                cracks[(i + 1) % cracks.Length],
            ];
            Vector3 paint = colour * (.94f + .12f * Chance(i, seed + 7));
            m.Prism(Outline.Inset(Outline.Wind(slab), CRACK / 2), -.02f, THICKNESS, .02f, paint * .72f, paint);
        }

        return m;
    }

    /// <summary>Turns a place on the first side of the floor to another one.</summary>
    private static Vector2 Turn(Vector2 place, int side) => side switch
    {
        0 => place,
        1 => V(place.Y, -place.X),
        2 => -place,
        _ => V(-place.Y, place.X),
    };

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
