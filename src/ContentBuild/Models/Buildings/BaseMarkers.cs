using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Base editing markers: the arrows around a selected building, the upgrade badge, the three-cell frame of a free slot, the spot for another
/// tank trap, the plate under a building that doesn't fit, and the range of a power building.
/// </summary>
internal sealed class BaseMarkers : IModelSource
{
    private static readonly Vector3 s_Ready = Hex(0x0A7D6D);

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Marker_FrameArrow", Arrow) { Animator = "FrameArrow" },
        new("Marker_Peg", Peg),
        new("Marker_Upgrade", Upgrade),
        new("Marker_UpgradeIronvale", static m => Inlay(m, Mix(Brass, DarkStone, .7f) * .85f)),
        new("Marker_UpgradeSkarn", static m => Inlay(m, Plinth * .66f)),
        new("Marker_Slot", Slot),
        new("Marker_WallRoom", WallRoom),
        new("Marker_Blocked", Blocked),
        new("Marker_PowerRange", PowerRange),
    ];

    /// <summary>Flat, with a dark border; points up and is about one metre high around its origin.</summary>
    private static void Arrow(MeshBuilder m)
    {
        using (m.Glowing(1))
        using (m.Joint("bn_arrow01"))
        {
            m.Sheet(V(0, .5f, 0), V(-.56f, -.42f, 0), V(0, -.20f, 0), V(.56f, -.42f, 0), Ink, Ink);
            m.Sheet(V(0, .28f, -.03f), V(-.34f, -.22f, -.03f), V(0, -.08f, -.03f), V(.34f, -.22f, -.03f), White, White);
        }
    }

    /// <summary>A surveyor's peg, low enough for squads to step over.</summary>
    private static void Peg(MeshBuilder m)
    {
        m.Rod(V(0, -.1f, 0), V(.03f, .42f, 0), .05f, Plank, 4);
        m.Sheet(V(.03f, .42f, 0), V(.36f, .36f, 0), V(.36f, .28f, 0), V(.03f, .22f, 0), Orange);
    }

    /// <summary>A round badge with a pale rim and an arrow that points up. Turquoise means ready, as on the HUD.</summary>
    private static void Upgrade(MeshBuilder m)
    {
        const float RADIUS = .56f, LAYER = -.02f;
        using (m.Glowing(1))
        {
            Disc(m, RADIUS, 0, Ink);
            Disc(m, RADIUS * .86f, LAYER, White);
            Disc(m, RADIUS * .72f, LAYER * 2, s_Ready);
            UpArrow(m, 1.2f, LAYER * 3, White);
        }
    }

    /// <summary>A small arrow inlaid in a plinth, which points to +z like the one on the badge. Most buildings have one, so it is quiet.</summary>
    private static void Inlay(MeshBuilder m, Vector3 paint)
    {
        const float HALF = .2f, TIP = .2f, HEAD = 0, STEM = .075f, END = -.18f;
        m.Sheet(V(0, 0, TIP), V(-HALF, 0, HEAD), V(0, 0, HEAD), V(HALF, 0, HEAD), paint, paint);
        m.Sheet(V(-STEM, 0, HEAD), V(-STEM, 0, END), V(STEM, 0, END), V(STEM, 0, HEAD), paint, paint);
    }

    private static void UpArrow(MeshBuilder m, float size, float z, Vector3 colour)
    {
        m.Sheet(P(0, .25f), P(-.23f, 0), P(0, 0), P(.23f, 0), colour, colour);
        m.Sheet(P(-.09f, .02f), P(-.09f, -.21f), P(.09f, -.21f), P(.09f, .02f), colour, colour);

        Vector3 P(float x, float y) => V(x * size, y * size, z);
    }

    private static void Disc(MeshBuilder m, float radius, float z, Vector3 colour)
    {
        const int SIDES = 16;
        for (int i = 0; i < SIDES; i += 2)
            m.Sheet(V(0, 0, z), Rim(i), Rim(i + 1), Rim(i + 2), colour, colour);

        Vector3 Rim(int side)
        {
            (float y, float x) = MathF.SinCos(side * MathF.Tau / SIDES);
            return V(x * radius, y * radius, z);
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
}
