using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>The heap inside a ruin: earth, and a few chunks of wall in the building's colours.</summary>
internal static class RuinHeap
{
    /// <summary>The colours of the resources, by a part of their stores' names.</summary>
    private static readonly (string Store, Vector3 Colour)[] s_Goods =
        [("OilStor", Hex(0xF08A2C)), ("MetalStor", Hex(0x9CC4E6)), ("IntelStor", Hex(0x35B58A))];

    private static readonly Vector3 s_Ash = Hex(0x858078);

    /// <summary>Built like any model, with +z towards the viewer.</summary>
    /// <param name="floor">The height of the ground.</param>
    public static MeshBuilder Build(Model intact, float floor)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        float width = MathF.Max(intact.Whole.Bounds.Size.X, intact.Whole.Bounds.Size.Z);
        int seed = intact.Name.Sum(static letter => letter);
        (Color first, Color second) = ModelColors.Find(intact);
        Vector3 main = V(first.R, first.G, first.B), other = V(second.R, second.G, second.B), middle = V(width * .07f, floor, -width * .1f);
        m.Blob(middle, V(width * .29f, .10f + width * .025f, width * .27f), s_Ash, Mix(s_Ash, main, .35f), seed, .2f, 0);

        int chunks = 1 + (int)(width * .35f);
        for (int i = 0; i < chunks; i++)
        {
            float far = MathF.Sqrt(Chance(i, seed)), size = .18f + .05f * width * (.5f + Chance(i, seed + 1));
            Vector3 place = middle + Around(i * 137 + seed, width * .34f * far, (1 - far) * (.1f + width * .04f));
            using (m.At(TurnX(50 * Chance(i, 2) - 25) * TurnZ(50 * Chance(i, 3) - 25) * TurnY(i * 67) * Move(place)))
                m.Box(0, -size * .3f, 0, size * 1.7f, size * .85f, size * 1.1f, Mix(i % 3 == 0 ? other : main, s_Ash, .75f * Chance(i, 4)), 0);
        }

        if (s_Goods.FirstOrDefault(goods => intact.Name.Contains(goods.Store, StringComparison.Ordinal)) is { Store: not null } spilled)
            AddGoods(m, spilled.Colour, middle, width, seed);
        return m;
    }

    /// <summary>Bundles of what a store held lie on its heap. Its pale walls alone would leave nothing to recognise.</summary>
    private static void AddGoods(MeshBuilder m, Vector3 colour, Vector3 middle, float width, int seed)
    {
        const int BUNDLES = 4;
        float size = width * .12f;
        for (int i = 0; i < BUNDLES; i++)
        {
            // In front of the heap, and one on top of the others.
            Vector3 place = i < BUNDLES - 1
                ? V((i - .9f) * size * 1.9f, size * .25f, width * (.36f - .05f * (i % 2)))
                : V(0, size * 1.1f, width * .34f);
            using (m.At(TurnX(16 * Chance(i, seed + 7) - 8) * TurnY(40 * Chance(i, seed) - 20) * Move(middle with { X = 0, Z = 0 } + place)))
            {
                m.Box(0, -size * .3f, 0, size * 1.9f, size * .9f, size * 1.1f, colour * .8f, 0, colour);
                m.Box(0, -size * .3f, 0, size * .3f, size * .94f, size * 1.14f, colour * .5f, 0);
            }
        }
    }
}
