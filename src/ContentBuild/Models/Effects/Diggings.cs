using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What is seen of diggers while they are under the ground, for a unit with a radius of 1 m.</summary>
internal sealed class Diggings : IModelSource
{
    private static readonly Vector3 s_Soil = Hex(0x6B4630), s_DrySoil = Hex(0xA87B4E);

    public IEnumerable<ModelRecipe> Models => [new("FX_Burrow", Burrow), new("FX_Pick", Pick)];

    /// <summary>A dark hole in a high rim of fresh earth, wide enough for a helmet to look out of, and a lamp beside it.</summary>
    private static void Burrow(MeshBuilder m)
    {
        const int CLODS = 9;
        m.Prism(m.Polygon(11, 1.4f), .02f, .07f, 0, s_Soil * .25f);
        m.Lathe([(2.05f, 0), (1.85f, .3f), (1.5f, .42f), (1.28f, .06f)], 11, s_Soil * 1.1f, s_DrySoil, s_Soil * .5f);
        for (int i = 0; i < CLODS; i++)
        {
            float size = i % 2 == 0 ? .34f : .24f;
            Vector3 place = Around(i * 360f / CLODS, i % 3 == 0 ? 1.95f : 1.75f) + V(0, .26f, 0);
            m.Blob(place, V(size, size * .8f, size), s_Soil * 1.2f, s_DrySoil, i, .2f, 0);
        }

        m.Rod(V(-1.7f, .1f, -.5f), V(-1.85f, 1.35f, -.5f), .08f, Wood);
        m.Drum(-1.85f, 1.3f, -.5f, .26f, .1f, Gold, 6);
        m.Drum(-1.85f, 1.74f, -.5f, .26f, .12f, Gold, 6);
        using (m.Glowing(.95f))
            m.Drum(-1.85f, 1.4f, -.5f, .22f, .36f, Warm, 6, 0);
    }

    /// <summary>Turns round the end of its handle: half of the time it is in the ground.</summary>
    private static void Pick(MeshBuilder m)
    {
        m.Rod(V(0, 0, 0), V(0, 1.5f, 0), .09f, Plank);
        m.Rod(V(0, 1.4f, 0), V(0, 1.2f, .7f), .13f, Steel, 6, .04f);
        m.Rod(V(0, 1.4f, 0), V(0, 1.2f, -.7f), .13f, Steel, 6, .04f);
    }
}
