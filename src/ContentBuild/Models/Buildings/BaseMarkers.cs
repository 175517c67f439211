using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Base editing markers: the arrows around a selected building, the upgrade sign, the three-cell frame of a free slot, the spot for another
/// tank trap, the plate under a building that doesn't fit, and the range of a power building.
/// </summary>
internal sealed class BaseMarkers : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        new("Marker_MoveArrow", MoveArrow),
        new("Marker_RoofArrow", RoofArrow),
        new("Marker_Peg", Peg),
        new("Marker_Upgrade", Upgrade) { Facing = ModelFacing.Backward },
        new("Marker_Slot", Slot),
        new("Marker_WallRoom", WallRoom),
        new("Marker_Blocked", Blocked),
        new("Marker_PowerRange", PowerRange),
    ];

    /// <summary>Lies on the ground and points away from the building; north when unrotated.</summary>
    private static void MoveArrow(MeshBuilder m)
    {
        using (m.Glowing(.50f))
            m.Prism([V(-.62f, .35f), V(0, 1.15f), V(.62f, .35f), V(0, .58f)], .10f, .28f, .05f, Grey, White);
    }

    /// <summary>Flat, with a dark border; points down at its origin.</summary>
    private static void RoofArrow(MeshBuilder m)
    {
        using (m.Glowing(.40f))
        {
            m.Sheet(V(0, 0, 0), V(.56f, .68f, 0), V(0, .56f, 0), V(-.56f, .68f, 0), Ink);
            m.Sheet(V(0, .13f, .03f), V(.36f, .56f, .03f), V(0, .48f, .03f), V(-.36f, .56f, .03f), White);
        }
    }

    /// <summary>A surveyor's peg, low enough for squads to step over.</summary>
    private static void Peg(MeshBuilder m)
    {
        m.Rod(V(0, -.1f, 0), V(.03f, .42f, 0), .05f, Plank, 4);
        m.Sheet(V(.03f, .42f, 0), V(.36f, .36f, 0), V(.36f, .28f, 0), V(.03f, .22f, 0), Orange);
    }

    /// <summary>Two steps up.</summary>
    private static void Upgrade(MeshBuilder m)
    {
        using (m.Glowing(.40f))
        {
            foreach (float height in (ReadOnlySpan<float>)[.70f, 1.25f])
            {
                // Rotated to face the game camera.
                using (m.At(0, height, 0, -35))
                {
                    foreach (int side in BothSides)
                        m.Rod(V(side * .50f, 0, 0), V(0, .42f, 0), .13f, Hex(0xFFC21F), 5);
                }
            }
        }
    }

    /// <summary>One metre long from its origin, for the game to stretch.</summary>
    private static void WallRoom(MeshBuilder m)
    {
        const float EDGE = .44f, DASH = .12f;
        using (m.Glowing(.4f))
        {
            foreach (int side in BothSides)
                m.Box(side * EDGE, .05f, .5f, .10f, .05f, 1, Hex(0x8BE04B), 0);
            for (int i = 0; i < 4; i++)
                m.Box(0, .05f, (i + .5f) * .25f, .16f, .04f, DASH, Hex(0xD8F7B0), 0);
        }
    }

    /// <summary>One metre square, for the game to stretch: red with a dashed rim.</summary>
    private static void Blocked(MeshBuilder m)
    {
        const int DASHES = 5;
        const float RIM = .045f;
        using (m.Glowing(.55f))
        {
            m.Box(0, .10f, 0, 1, .02f, 1, Hex(0xD8261C), 0);
            for (int side = 0; side < 4; side++)
            {
                using (m.At(0, 0, 0, side * 90))
                {
                    for (int i = 0; i < DASHES; i++)
                        m.Box(((i + .25f) / DASHES) - .5f, .13f, .5f - (RIM / 2), .5f / DASHES, .02f, RIM, White, 0);
                }
            }
        }
    }

    /// <summary>Has a radius of one metre.</summary>
    private static void PowerRange(MeshBuilder m)
    {
        const int DASHES = 48;
        using (m.Glowing(.55f))
        {
            for (int i = 0; i < DASHES; i++)
            {
                using (m.At(Around(i * 360f / DASHES, .99f), 90 - (i * 360f / DASHES)))
                    m.Box(0, .012f, 0, .085f, .008f, .02f, Hex(0x62D2FF), 0);
            }
        }
    }

    /// <summary>A free producer slot: four corners and a plus sign.</summary>
    private static void Slot(MeshBuilder m)
    {
        const float EDGE = 1.38f;
        Vector3 blue = Hex(0x62D2FF);
        using (m.Glowing(.55f))
        {
            m.Box(0, .05f, 0, 1, .05f, .24f, blue, 0);
            m.Box(0, .05f, 0, .24f, .05f, 1, blue, 0);
            for (int i = 0; i < 4; i++)
            {
                using (m.At(0, 0, 0, i * 90))
                {
                    m.Box(-EDGE + .3f, .05f, EDGE, .8f, .05f, .2f, blue, 0);
                    m.Box(EDGE - .3f, .05f, EDGE, .8f, .05f, .2f, blue, 0);
                }
            }
        }
    }

    private static Vector3 Grey => White * .72f;
}
