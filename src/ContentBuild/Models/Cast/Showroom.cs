using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The stages on which the unit room presents a card, and those on which crates land. Their tops are at height 0.</summary>
internal sealed class Showroom : IModelSource
{
    private const float RADIUS = 1.5f;

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Showroom_Ironvale", Sandbank),
        new("Showroom_Skarn", Podium) { IsSkarn = true },
        new("Showroom_Water", Pool),
        new("Showroom_Ironvale_Deck", Deck),
        new("Showroom_Skarn_Plate", Plate) { IsSkarn = true },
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

    /// <summary>A round landing stage of planks.</summary>
    private static void Deck(MeshBuilder m)
    {
        const int PLANKS = 11;
        const float LANDING = 1.95f, PITCH = LANDING * 2 / PLANKS;
        m.PaintHeight = 0;
        m.Drum(0, -.42f, 0, LANDING + .02f, .3f, DarkTeal * .7f, sides: 24, bevel: .04f);
        for (int i = 0; i < PLANKS; i++)
        {
            float z = (i - PLANKS / 2) * PITCH, edge = MathF.Max(MathF.Abs(z) - PITCH / 2, 0);
            float length = 2 * MathF.Sqrt(LANDING * LANDING - edge * edge);
            m.Box(0, -.12f, z, length, .12f, PITCH - .03f, Wood * (.62f + .05f * (i * 5 % 3)), .015f);
        }
    }

    /// <summary>A weighing plate of steel.</summary>
    private static void Plate(MeshBuilder m)
    {
        m.PaintHeight = 0;
        m.Drum(0, -.44f, 0, RADIUS + .5f, .2f, DarkSlate * .6f, sides: 8, bevel: .05f);
        using (m.Glowing())
            m.Drum(0, -.26f, 0, RADIUS + .42f, .06f, Ice * .8f, sides: 8, bevel: .01f);
        m.Drum(0, -.2f, 0, RADIUS + .42f, .2f, Slate, sides: 8, bevel: .05f);
    }

    private static void Pool(MeshBuilder m)
    {
        m.PaintHeight = 0;
        m.Drum(0, -.05f, 0, RADIUS - .13f, .07f, Hex(0x238CA3), sides: 24, bevel: .01f);
    }
}
