/*
 * Draws three storage buildings out of simple solids; Models lists them as recipes that name the
 * method drawing each. Such a method gets a builder and the number look, and as look grows it adds
 * parts or makes them larger, keeping what the smaller numbers gave. Goods are drawn inside Filled
 * scopes numbered 1 to 3, so each third of the contents is a group of its own. Boxes are placed by
 * the middle of their foot, so heights add up from the ground and parts that touch share numbers.
 * FileRoom has to create the joint bn_drawer02 before Files goes back to it by name.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Skarn's storage buildings: house-sized safes, drawers and cabinets.</summary>
public sealed class SkarnStores : IModelSource
{
    /// <summary>
    /// Building returns a sequence, so its recipes are spread into one flat list, which is built
    /// anew at each read.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("SBuild_OilStor", 20, OilVault),
        .. Building("SBuild_MetalStor", 20, MetalVault),
        .. Building("SBuild_IntelStor", 20, FileRoom),
    ];

    /// <summary>A safe with a wheel on its door.</summary>
    private static void OilVault(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.8f;
        using (Slab(m, 4))
        {
            m.Box(-.15f, 0, -.30f, 2.75f, 2.05f, 2.55f, Slate, .12f, LightSlate * .85f, .04f);
            SafesOnTop(m, look);
            SafeDoor(m, -.15f, 1.00f, .98f, .80f);
            // Turned by 90 degrees about the middle of the safe, z points out of a side wall. That
            // wall is at half the width, 2.75 / 2 = 1.375, where the number is put.
            using (m.At(-.15f, 0, -.30f, -90))
            {
                Number(m, 2, -.70f, .90f, 1.375f, .26f, Crimson);
                m.Box(.45f, .38f, 1.34f, .56f, 1.22f, .05f, Gunmetal, 0);
                // A gauge of three panes, one for each third. They are .38 apart and .33 high, so
                // .05 of the dark plate shows between them, and the last ends at 1.53, below the
                // plate's end at 1.60.
                for (int i = 0; i < 3; i++)
                {
                    using (Filled(m, i + 1, V(.45f, .42f, 1.36f)))
                        m.Pane(.45f, .44f + i * .38f, 1.36f, .46f, .33f, .05f, Ice, .8f);
                }
            }

            // Starts at x = 1.20, just inside the wall at -.15 + 1.375 = 1.225, so no gap shows
            // where it leaves the safe.
            m.Pipe(.085f, Crimson, V(1.20f, 1.40f, -.60f), V(1.62f, 1.40f, -.60f), V(1.62f, .05f, -.60f));
            if (look >= 2)
                Tank(m, 1.56f, -1.30f, .42f, 1.10f + look * .45f, Slate);
            Tank(m, 1.52f, 1.30f, .30f, .90f, Slate);
            Tank(m, 1.52f, .60f, .26f, .70f, LightSlate * .85f);
            Hedge(m, -1.55f, 1.55f);
        }
    }

    /// <summary>A flat lid at first, later one and two smaller safes.</summary>
    private static void SafesOnTop(MeshBuilder m, int look)
    {
        using MeshBuilder.Scope roof = m.At(-.15f, 2.05f, -.30f);
        // Holds the height reached so far, counted from the roof at 2.05. What follows has to
        // stand on it: the drum starts at .13 for look 1 and 2, at .59 for 3 and at 1.09 for 4.
        float top = look >= 3 ? .60f : .14f;
        m.Box(0, 0, 0, 1.80f, top, 1.70f, DarkSlate * 1.2f, look >= 3 ? .10f : .04f, Crimson);
        if (look >= 4)
        {
            m.Box(0, top, 0, 1.20f, .50f, 1.15f, Slate, .08f, Crimson);
            top += .50f;
        }

        m.Drum(0, top - .01f, 0, .34f, .16f, Bone, 6, .04f);
    }

    /// <summary>An eight-sided door with hinges and a crimson wheel.</summary>
    private static void SafeDoor(MeshBuilder m, float x, float y, float z, float radius)
    {
        // Turns first and moves afterwards, so the door's own y axis becomes the z axis of the
        // building: heights in this scope are distances out of the wall.
        using (m.At(TurnX(90) * Move(x, y, z)))
        {
            m.Prism(m.Polygon(8, radius), 0, .12f, .04f, Gunmetal * 1.7f, LightSlate);
            m.Prism(m.Polygon(8, radius * .74f), .10f, .18f, .03f, DarkSlate * 1.25f, Slate);
            // Each bar runs through the centre, so three of them, 60 degrees apart, make six
            // spokes.
            for (int i = 0; i < 3; i++)
            {
                using (m.At(0, .21f, 0, i * 60))
                    m.Box(0, 0, 0, radius * .98f, .06f, .075f, Crimson * 1.15f, .01f, closed: true);
            }

            m.Drum(0, .17f, 0, radius * .17f, .14f, Gold, 8, .02f);
        }

        m.Box(x + radius * .98f, y - .42f, z, .10f, .22f, .20f, Gunmetal * 1.6f, .02f);
        m.Box(x + radius * .98f, y + .22f, z, .10f, .22f, .20f, Gunmetal * 1.6f, .02f);
    }

    /// <summary>Two drawers full of ingots, one of them always open.</summary>
    private static void MetalVault(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.8f;
        using (Slab(m, 4))
        {
            // The body grows by .34 for each look, the same step as the closed drawers below. With
            // look 4 it is 2.97 high, and the third closed drawer reaches from 2.60 to 2.88.
            // Change both steps together.
            float top = 1.95f + (look - 1) * .34f;
            m.Box(0, 0, -.72f, 3.10f, top, 1.85f, Slate, .10f, LightSlate * .85f, .03f);
            m.Box(0, top, -.72f, 2.50f, .14f, 1.30f, DarkCrimson, .04f, Crimson);
            for (int i = 0; i < 3; i++)
                m.Box(i * .62f - .62f, top + .14f, -.72f, .46f, .24f, .90f, Bone, .04f, Paper, .06f);
            for (int i = 1; i < look; i++)
                ClosedDrawer(m, 1.58f + i * .34f);
            // The drawer at the bottom right opens widest and takes the first third, then the one
            // below this fills, then this one. The drawer with 0 stays empty.
            Drawer(m, -.76f, 1.06f, .22f, .36f, 3);
            Drawer(m, .76f, 1.06f, .22f, .10f, 0);
            Drawer(m, -.76f, .10f, .22f, .62f, 2);
            Drawer(m, .76f, .10f, .22f, 1.15f, 1);
            using (m.At(0, 0, -.72f, -90))
                Number(m, 3, 0, .80f, 1.555f, .28f, Crimson);

            Hedge(m, -1.58f, 1.58f);
        }
    }

    /// <summary>One of the wide drawers that raise the cabinet with each upgrade stage.</summary>
    private static void ClosedDrawer(MeshBuilder m, float y)
    {
        m.Box(0, y, .24f, 2.90f, .28f, .08f, LightSlate * .92f, .025f);
        m.Box(0, y + .11f, .30f, .90f, .07f, .08f, Crimson, .015f, closed: true);
    }

    private static void Drawer(MeshBuilder m, float x, float y, float z, float open, int third)
    {
        // The floor is centred at half the opening, so its back end stays at z, the cabinet's
        // front, however far the drawer is open.
        m.Box(x, y, z + open / 2, 1.38f, .12f, open, DarkSlate, 0, closed: true);
        foreach (int side in BothSides)
            m.Box(x + side * .66f, y, z + open / 2, .06f, .48f, open, DarkSlate * 1.2f, 0);

        m.Box(x, y, z + open, 1.42f, .78f, .09f, LightSlate * .92f, .025f, closed: true);
        m.Box(x, y + .48f, z + open + .055f, .50f, .16f, .02f, Paper, 0);
        m.Box(x, y + .24f, z + open + .10f, .46f, .07f, .08f, Crimson, .015f, closed: true);
        // There is no third 0, so an empty drawer has to leave before the Filled scope is opened.
        if (third == 0)
            return;

        using MeshBuilder.Scope filled = Filled(m, third, V(x, y + .10f, z));
        for (int i = 0; i < 4; i++)
        {
            // The cast rounds down to whole rows: an opening of .36 holds one row of four ingots,
            // .62 two rows and 1.15 three.
            for (int k = 0; k < (int)(open / .30f); k++)
                m.Box(x - .46f + i * .305f, y + .10f, z + .17f + k * .30f, .26f, .44f + .10f * Chance(i, k), .26f, Mix(LightSlate, Paper, .55f), .03f, Paper);
        }
    }

    /// <summary>A filing cabinet.</summary>
    private static void FileRoom(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.4f;
        using (Slab(m, 3))
        {
            m.Box(0, 0, -.42f, 2.10f, 2.06f, 1.55f, Slate, .06f, LightSlate * .9f);
            for (int i = 0; i < 3; i++)
            {
                // Only the middle drawer moves. The others get a scope that shifts nothing, as the
                // using needs one in either case. Coordinates inside the joint still count from
                // the building, so all three share the code below.
                float open = i == 1 ? .68f : .05f, y = .10f + i * .64f;
                using MeshBuilder.Scope drawer = i == 1 ? m.Joint("bn_drawer02", V(0, y, .36f)) : m.At(0, 0, 0);
                m.Box(0, y, .36f + open / 2, 1.78f, .10f, open, DarkSlate, 0, closed: true);
                foreach (int side in BothSides)
                    m.Box(side * .86f, y, .36f + open / 2, .06f, .40f, open, DarkSlate * 1.2f, 0);

                m.Box(0, y, .36f + open, 1.86f, .56f, .08f, LightSlate, .025f, closed: true);
                m.Box(0, y + .33f, .41f + open, .56f, .15f, .02f, Paper, 0);
                m.Box(0, y + .15f, .45f + open, .50f, .065f, .08f, Crimson, .01f, closed: true);
            }

            // Comes after the loop, which creates the joint that Files draws on.
            for (int third = 1; third <= 3; third++)
                Files(m, third);

            using (m.At(0, 0, -.42f, -90))
                Number(m, 6, 0, .90f, 1.06f, .22f, Crimson);
            FilesOnTop(m, look);
            Hedge(m, -1.15f, 1.15f, .30f, .30f);
        }
    }

    /// <summary>Two boxes that found no room inside, later a tower of them. Neighbours differ in colour, or they would look like one broken box.</summary>
    private static void FilesOnTop(MeshBuilder m, int look)
    {
        float y = 2.06f;
        // Each box is .06 smaller than the one under it and lifts the next by .80 of its size: the
        // second stands at 2.06 + .64 = 2.70.
        for (int i = 0; i < look; i++)
        {
            float size = .80f - i * .06f;
            FileBox(m, .50f, y, -.45f, size, i % 2 == 0 ? 5 : -6, i % 2 == 0 ? Crimson : Bone);
            y += size * .80f;
        }

        FileBox(m, -.50f, 2.06f, -.60f, .48f, -8, LightSlate);
    }

    /// <summary>The drawer fills from the back.</summary>
    private static void Files(MeshBuilder m, int third)
    {
        Vector3[] colours = [Crimson, Paper, Sailcloth];
        using MeshBuilder.Scope drawer = m.On("bn_drawer02"), files = Filled(m, third, V(0, .84f, .44f));
        // Multiplying before dividing shares seven files without gaps or repeats: 0 and 1, then 2
        // and 3, then 4 to 6. Their foot at .84 is the middle drawer's y of .74 plus its floor of
        // .10.
        for (int i = (third - 1) * 7 / 3; i < third * 7 / 3; i++)
            m.Box(0, .84f, .44f + i * .085f, 1.56f, .42f + .07f * Chance(i, 3), .035f, colours[i % 3], 0);
    }
}
