using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What winds around those whom Ironvale's spells hold or help.</summary>
internal sealed class IronvaleWhirls : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        // Endless paper with printed lines
        new("FX_PaperWhirl", static m =>
        {
            foreach (int side in BothSides)
                new Spiral(side * 90, 300, 1.02f, .86f, .15f, 1.5f).Wind(m, .2f, static t => (int)(t * 26) % 5 == 0 ? Crimson * 1.3f : Hex(0xFFF8E8));
        }),
    ];
}
