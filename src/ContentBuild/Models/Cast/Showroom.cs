using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The stages on which the unit room presents a card. Their tops are at height 0.</summary>
internal sealed class Showroom : IModelSource
{
    private const float RADIUS = 1.5f;

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Showroom_Ironvale", Sandbank),
        new("Showroom_Skarn", Podium) { IsSkarn = true },
        new("Showroom_Water", Pool),
    ];

    private static void Sandbank(MeshBuilder m)
    {
        m.PaintHeight = 0;
        m.Drum(0, -.52f, 0, RADIUS + .09f, .24f, Olive, sides: 24, bevel: .06f);
        m.Drum(0, -.3f, 0, RADIUS, .3f, Sand, sides: 24, bevel: .07f);
    }

    private static void Podium(MeshBuilder m)
    {
        m.PaintHeight = 0;
        m.Drum(0, -.46f, 0, RADIUS + .16f, .18f, DarkSlate, sides: 8, bevel: .05f);
        using (m.Glowing())
            m.Drum(0, -.3f, 0, RADIUS + .08f, .08f, Ice, sides: 8, bevel: .01f);
        m.Drum(0, -.22f, 0, RADIUS + .06f, .22f, Plinth, sides: 8, bevel: .05f);
    }

    private static void Pool(MeshBuilder m)
    {
        m.PaintHeight = 0;
        m.Drum(0, -.05f, 0, RADIUS - .13f, .07f, Hex(0x238CA3), sides: 24, bevel: .01f);
    }
}
