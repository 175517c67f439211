using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>Balls of smoke and fire, and bits of scrap. They shrink instead of fading, so they can be opaque.</summary>
internal sealed class Puffs : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        Puff("FX_DarkSmoke", 0x2C2A30, 0x6A6468, 3),
        Puff("FX_GreySmoke", 0x77737A, 0xC4BEB8, 5),
        Puff("FX_Steam", 0xCFC9C4, 0xFFFFFF, 13),
        Puff("FX_SoupDrop", 0xB8641C, 0xFFB45A, 17),
        Puff("FX_Dust", 0xA08458, 0xE0C898, 15),
        Puff("FX_Earth", 0x4A3020, 0x8A6238, 21),
        Puff("FX_Fire", 0xB8320F, 0xFF8A22, 7, .40f),
        Puff("FX_HotFire", 0xFF8A1E, 0xFFE27A, 9, .55f),
        Puff("FX_Scrap", 0x2A2D38, 0x7A88A0, 11),
        Puff("FX_Brine", 0x6FA82C, 0xD8F878, 19),
        Puff("FX_Wax", 0xFF6A1E, 0xFFB060, 21, .5f),
        Puff("FX_Water", 0x8FD4E0, 0xFFFFFF, 23),
        new("FX_Paper", m => m.Sheet(V(-.36f, 0, -.5f), V(.36f, 0, -.5f), V(.36f, 0, .5f), V(-.36f, 0, .5f), Palette.Paper)),
    ];

    /// <summary>About a metre across.</summary>
    private static ModelRecipe Puff(string name, int low, int high, int seed, float glow = 0) => new(name, m =>
    {
        using (m.Glowing(glow))
            m.Blob(Vector3.Zero, V(.5f, .5f, .5f), Hex(low), Hex(high), seed, .13f, 0);
    });
}
