using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>Slabs that are left of the plate on which a building stood. They frame its ruin, with gaps.</summary>
internal static class BrokenRim
{
    /// <summary>Metres.</summary>
    private const float SLAB = .95f, THICKNESS = .13f, DECK = .3f;

    /// <summary>The share of the slabs that are left.</summary>
    private const float LEFT = .62f;

    private static readonly Vector3 s_Char = Hex(0x5A5048);

    /// <summary>Built like any model, with +z towards the viewer and the ground at 0.</summary>
    public static MeshBuilder Build(Mesh intact, Bounds plate, int seed)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        Vector3 colour = FindColour(intact);
        float half = MathF.Min(plate.Size.X, plate.Size.Z) / 2;
        int count = Math.Max(2, (int)MathF.Round(2 * half / SLAB));
        float length = 2 * half / count;
        for (int i = 0; i < 4 * count; i++)
        {
            if (Chance(i, seed) > LEFT)
                continue;
            float along = (i % count + .5f) * length - half, width = length * (.34f + .22f * Chance(i, seed + 1));
            Vector3 paint = Mix(colour, s_Char, .15f + .4f * Chance(i, seed + 2));
            using (m.At(TurnZ(8 * Chance(i, seed + 3) - 4) * TurnX(4 + 7 * Chance(i, seed + 4)) * TurnY(14 * Chance(i, seed + 5) - 7)
                * Move(along * .94f, 0, half - width / 2 - .08f) * TurnY(i / count * 90)))
                m.Prism(Outline(length * .47f, width / 2, i + seed), -.02f, THICKNESS, 0, paint * .7f, paint);
        }

        return m;
    }

    /// <summary>A slab with a corner broken off.</summary>
    private static Vector2[] Outline(float x, float y, int seed)
    {
        float missing = .3f + .8f * Chance(seed, 9);
        return [V(-x, -y), V(x, -y * .8f), V(x * .92f, y * (1 - missing)), V(x * (1 - missing), y), V(-x * .95f, y * .9f)];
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

        return count == 0 ? s_Char : sum / count;
    }
}
