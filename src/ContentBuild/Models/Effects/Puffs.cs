using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>Balls of smoke and fire, and bits of scrap. They shrink instead of fading, so they can be opaque.</summary>
internal sealed class Puffs : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        Cloud("FX_DarkSmoke", 0x3A3030, 0x7C767C, 3),
        Cloud("FX_GreySmoke", 0x7A747A, 0xD0CAC4, 5),
        Cloud("FX_Steam", 0xC8CCD2, 0xFFFFFF, 13),
        Puff("FX_SoupDrop", 0xB8641C, 0xFFB45A, 17),
        Puff("FX_Dust", 0xA08458, 0xE0C898, 15),
        Puff("FX_Earth", 0x4A3020, 0x8A6238, 21),
        Puff("FX_Fire", 0xB8320F, 0xFF8A22, 7, .40f),
        Puff("FX_HotFire", 0xFF8A1E, 0xFFE27A, 9, .55f),
        Puff("FX_Scrap", 0x2A2D38, 0x7A88A0, 11),
        Puff("FX_Brine", 0x6FA82C, 0xD8F878, 19),
        Puff("FX_Wax", 0xFF6A1E, 0xFFB060, 21, .5f),
        Puff("FX_Water", 0x8FD4E0, 0xFFFFFF, 23),
        new("FX_Coin", m => m.Drum(0, -.06f, 0, .42f, .12f, Palette.Gold, 9, .03f, Palette.Brass, closed: true)),
        new("FX_TaxBag", TaxBag),
        new("FX_Paper", m => m.Sheet(V(-.36f, 0, -.5f), V(.36f, 0, -.5f), V(.36f, 0, .5f), V(-.36f, 0, .5f), Palette.Paper)),
    ];

    /// <summary>Open at the foot, where the coins go in.</summary>
    private static void TaxBag(MeshBuilder m)
    {
        m.Blob(V(0, .1f, 0), V(.44f, .40f, .40f), Palette.DarkCrimson, Palette.Crimson, 31, .05f);
        m.Drum(0, .44f, 0, .17f, .12f, Palette.Gold, 9, .02f, closed: true);
        m.Blob(V(0, .64f, 0), V(.24f, .14f, .22f), Palette.DarkCrimson, Palette.Crimson, 33, .10f, 0);
        m.Drum(0, -.34f, 0, .26f, .08f, Palette.Gold, 10, .02f, closed: true);
    }

    /// <summary>About a metre across.</summary>
    private static ModelRecipe Puff(string name, int low, int high, int seed, float glow = 0) => new(name, m =>
    {
        using (m.Glowing(glow))
            m.Blob(Vector3.Zero, V(.5f, .5f, .5f), Hex(low), Hex(high), seed, .13f, 0);
    });

    /// <summary>
    /// Smoke in billows, which hardly take on the sun: evenly lit balls with facets in a stony colour would pass for boulders.
    /// </summary>
    private static ModelRecipe Cloud(string name, int low, int high, int seed) => new(name, m =>
    {
        using (m.Glowing(.27f))
        {
            m.Blob(V(0, -.04f, 0), V(.40f, .32f, .38f), Hex(low), Hex(high), seed, .03f, 0);
            m.Blob(V(.24f, .12f, .12f), V(.25f, .21f, .25f), Hex(low), Hex(high), seed + 1, .04f, 0);
            m.Blob(V(-.22f, .14f, -.06f), V(.27f, .22f, .26f), Hex(low), Hex(high), seed + 2, .04f, 0);
        }
    });
}
