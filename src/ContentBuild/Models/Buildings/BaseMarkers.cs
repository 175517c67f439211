using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// What points at buildings: arrows round and over a selected one, the sign that it can be upgraded, and the frame of
/// a free slot, three cells wide.
/// </summary>
internal sealed class BaseMarkers : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        new("Marker_MoveArrow", MoveArrow),
        new("Marker_TopArrow", TopArrow),
        new("Marker_Upgrade", Upgrade),
        new("Marker_Slot", Slot),
    ];

    /// <summary>Lies on the ground and points away from the building, which is north of nobody yet.</summary>
    private static void MoveArrow(MeshBuilder m)
    {
        using (m.Glowing(.35f))
            m.Prism([V(-.42f, .30f), V(0, .92f), V(.42f, .30f)], .06f, .16f, .04f, White);
    }

    private static void TopArrow(MeshBuilder m)
    {
        using (m.Glowing(.35f))
            m.Lathe([(0, .35f), (.34f, .95f), (.14f, .95f), (.14f, 1.35f), (0, 1.35f)], 4, White);
    }

    /// <summary>Two steps up.</summary>
    private static void Upgrade(MeshBuilder m)
    {
        using (m.Glowing(.45f))
        {
            foreach (float height in (ReadOnlySpan<float>)[.35f, .70f])
            {
                foreach (int side in BothSides)
                    m.Rod(V(side * .30f, height, 0), V(0, height + .24f, 0), .075f, Hex(0x8BE04B), 5);
            }
        }
    }

    private static void Slot(MeshBuilder m)
    {
        const float EDGE = 1.42f;
        using (m.Glowing(.4f))
        {
            for (int i = 0; i < 4; i++)
            {
                using (m.At(0, 0, 0, i * 90))
                {
                    m.Box(-EDGE + .3f, .05f, EDGE, .7f, .05f, .10f, White, 0);
                    m.Box(EDGE - .3f, .05f, EDGE, .7f, .05f, .10f, White, 0);
                }
            }
        }
    }
}
