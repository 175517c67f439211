using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Flat strips for weapon ranges. Their shader gives them the same width at every scale.</summary>
internal sealed class RangeMarkers : IModelSource
{
    /// <summary>The shader relies on this value.</summary>
    private const float HALF_WIDTH = .1f;

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Marker_Range_Ring", Ring),
        new("Marker_Range_Bar", Bar),
    ];

    /// <summary>Has a radius of one metre.</summary>
    private static void Ring(MeshBuilder m)
    {
        const int SEGMENTS = 96;
        for (int i = 0; i < SEGMENTS; i++)
        {
            float from = i * 360f / SEGMENTS, to = (i + 1) * 360f / SEGMENTS;
            m.Sheet(Around(from, 1 - HALF_WIDTH), Around(from, 1 + HALF_WIDTH), Around(to, 1 + HALF_WIDTH), Around(to, 1 - HALF_WIDTH), White);
        }
    }

    /// <summary>A diameter of the ring.</summary>
    private static void Bar(MeshBuilder m) =>
        m.Sheet(V(-1, 0, -HALF_WIDTH), V(-1, 0, HALF_WIDTH), V(1, 0, HALF_WIDTH), V(1, 0, -HALF_WIDTH), White);
}
