using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>Bundles of what a store held lie in its ruin. Its pale walls alone would leave nothing to recognise.</summary>
internal static class SpilledGoods
{
    /// <summary>All have the same number of faces.</summary>
    public const int BUNDLES = 4;

    /// <summary>The colours of the resources, by the first word of their stores' names.</summary>
    private static readonly (string Resource, Vector3 Colour)[] s_Goods =
        [("Oil", Hex(0xF08A2C)), ("Metal", Hex(0x9CC4E6)), ("Intel", Hex(0x35B58A))];

    /// <summary>Built like any model, with +z towards the viewer. Empty for other buildings.</summary>
    public static MeshBuilder Build(Model intact)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        if (!BuildingData.IsStore(intact.Name))
            return m;
        Vector3 colour = Array.Find(s_Goods, goods => intact.Name.Contains(goods.Resource, StringComparison.Ordinal)).Colour;
        float width = MathF.Max(intact.Whole.Bounds.Size.X, intact.Whole.Bounds.Size.Z), size = width * .14f;
        int seed = intact.Name.Sum(static letter => letter);
        for (int i = 0; i < BUNDLES; i++)
        {
            // In front of the walls, and one on top of the others.
            Vector3 place = i < BUNDLES - 1
                ? V((i - .9f) * size * 1.9f, size * .25f, width * (.34f - .05f * (i % 2)))
                : V(0, size * 1.1f, width * .32f);
            using (m.At(TurnX(16 * Chance(i, seed + 7) - 8) * TurnY(40 * Chance(i, seed) - 20) * Move(place)))
            {
                m.Box(0, -size * .3f, 0, size * 1.9f, size * .9f, size * 1.1f, colour * .8f, 0, colour);
                m.Box(0, -size * .3f, 0, size * .3f, size * .94f, size * 1.14f, colour * .5f, 0);
            }
        }

        return m;
    }
}
