using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What is seen of diggers while they are under the ground, for a unit with a radius of 1 m.</summary>
internal sealed class Diggings : IModelSource
{
    private static readonly Vector3 s_Soil = Hex(0x6B4630), s_DrySoil = Hex(0xA87B4E);

    public IEnumerable<ModelRecipe> Models => [new("FX_Burrow", Burrow), new("FX_Pick", Pick)];

    /// <summary>A ring of clods around the digger's helmet, and beside it a lamp on a pole.</summary>
    private static void Burrow(MeshBuilder m)
    {
        const int CLODS = 9;
        m.Lathe([(1, 0), (.9f, .2f), (.68f, .32f), (.5f, .1f)], 11, s_Soil, (s_Soil + s_DrySoil) / 2, s_Soil * .7f);
        for (int i = 0; i < CLODS; i++)
        {
            float size = i % 2 == 0 ? .22f : .16f;
            m.Blob(Around(i * 360f / CLODS, i % 3 == 0 ? .92f : .76f) + V(0, .24f, 0), V(size, size * .8f, size), s_Soil, s_DrySoil, i, .2f, 0);
        }

        m.Rod(V(-.78f, .1f, 0), V(-.95f, 1.15f, 0), .07f, Wood);
        m.Drum(-.95f, 1.1f, 0, .24f, .1f, Gold, 6);
        m.Drum(-.95f, 1.5f, 0, .24f, .12f, Gold, 6);
        using (m.Glowing(.95f))
            m.Drum(-.95f, 1.18f, 0, .2f, .34f, Warm, 6, 0);
    }

    /// <summary>Turns round the end of its handle: half of the time it is in the ground.</summary>
    private static void Pick(MeshBuilder m)
    {
        m.Rod(V(0, 0, 0), V(0, 1.5f, 0), .09f, Plank);
        m.Rod(V(0, 1.4f, 0), V(0, 1.2f, .7f), .13f, Steel, 6, .04f);
        m.Rod(V(0, 1.4f, 0), V(0, 1.2f, -.7f), .13f, Steel, 6, .04f);
    }
}
