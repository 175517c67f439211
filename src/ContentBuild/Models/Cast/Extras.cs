/*
 * Builds small models out of primitive shapes in the MeshBuilder that the caller passes in, and
 * keeps no state of its own. Each public method sets PaintHeight and then opens joint scopes: a
 * shape belongs to the joint whose scope is open when it is added, and a joint opened inside
 * another hangs on that one. Coordinates remain those of the whole model inside a joint, so parts
 * are placed by their height above the ground and not by their distance from the joint. The roof
 * guns nest a barrel in a turret and put the muzzle locator in the barrel's scope.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Units without a card of their own: pets, decoys, dummies and the headquarters' roof guns.</summary>
internal static class Extras
{
    /// <summary>A tortoise in a harness with a lantern on its shell.</summary>
    public static void Dumpling(MeshBuilder m)
    {
        m.PaintHeight = 1;
        Vector3 skin = Hex(0x8FA35A), shell = Hex(0x6B7A3A);
        int number = 1;
        // The order decides the joint names: the front paws become bn_paw01 and bn_paw02, the back
        // ones bn_paw03 and bn_paw04.
        foreach ((int x, int z) in (ReadOnlySpan<(int, int)>)[(-1, 1), (1, 1), (-1, -1), (1, -1)])
        {
            // The joint is at a height of .20 and the middle of the paw at .09, so that the paw
            // swings below its pivot.
            using (m.Joint($"bn_paw{number++:00}", V(x * .22f, .20f, z * .20f)))
                m.Pebble(V(x * .24f, .09f, z * .22f), V(.095f, .105f, .11f), skin * .9f, 2.4f, 8, 4, skin);
        }

        using (m.Joint("bn_shell01", V(0, .15f, 0)))
        {
            // Seven points of radius and height make six bands with a colour each. The third, from
            // .20 up to .30, is the orange harness, so a point added below it would move the
            // colours.
            m.Lathe([(.30f, .13f), (.40f, .15f), (.40f, .20f), (.34f, .30f), (.22f, .40f), (.10f, .445f), (0, .45f)], 10, Sand, Sand, Orange, shell,
                shell * 1.15f, shell * 1.3f);
            using (m.Joint("bn_neck01", V(0, .20f, .26f)))
            {
                m.Pebble(V(0, .28f, .45f), V(.125f, .115f, .13f), skin, 2.2f, 10, 6, skin * 1.1f);
                m.Rod(V(0, .20f, .28f), V(0, .25f, .42f), .08f, skin * .95f, 8);
                foreach (int side in BothSides)
                    m.Pebble(V(side * .068f, .32f, .545f), V(.018f, .025f, .018f), Ink, 2, 7, 4);
            }

            // Called after the scope of the neck has ended but within that of the shell, so the
            // lantern sways with the shell and not with the head.
            Lantern(m);
        }
    }

    private static void Lantern(MeshBuilder m)
    {
        // The parts are stacked by height: this base hides the top of the shell at .45, the light
        // fills .475 to .595, and the brass lid starts at .60. The handle passes over the lid at
        // .64.
        m.Drum(0, .44f, 0, .07f, .03f, Leather, 8, .01f);
        m.Pipe(.012f, Dark, V(-.06f, .46f, 0), V(-.06f, .64f, 0), V(.06f, .64f, 0), V(.06f, .46f, 0));
        m.Drum(0, .60f, 0, .06f, .03f, Brass, 8, .01f);
        using (m.Glowing(.9f))
            m.Drum(0, .475f, 0, .048f, .12f, Warm, 8, .01f);
    }

    /// <summary>A smiling print on cardboard, cut out with a white margin, on a stand.</summary>
    public static void CardboardManager(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        Vector3 board = Hex(0xB58A5A);
        using (m.Joint(Bones.BODY))
        {
            // Body and head are separate pieces, because together they would have notches at the
            // neck, which the triangle fan in Cutout can't fill. They overlap from .96 to 1.06 at
            // the same depth, which doesn't show as both are white.
            Cutout(m, .02f, White, V(-.30f, .02f), V(.30f, .02f), V(.40f, .86f), V(.27f, 1.06f), V(-.27f, 1.06f), V(-.40f, .86f));
            Cutout(m, .02f, White, V(-.17f, .96f), V(.17f, .96f), V(.30f, 1.08f), V(.28f, 1.46f), V(.20f, 1.54f), V(-.19f, 1.55f), V(-.28f, 1.46f), V(-.30f, 1.08f));
            using MeshBuilder.Scope print = m.At(0, 0, .03f);
            // The print is shifted by .03, so its backs are inside the board, whose front is at
            // .042. Its own fronts are staggered to keep overlapping colours apart: trousers at
            // .052, jacket and face at .056, shirt and hair at .062, tie at .068.
            Cutout(m, 0, Gunmetal * 1.4f, V(-.19f, .02f), V(.19f, .02f), V(.20f, .52f), V(-.20f, .52f));
            Cutout(m, .004f, Slate, V(-.20f, .50f), V(.20f, .50f), V(.30f, .88f), V(.22f, .98f), V(-.22f, .98f), V(-.30f, .88f));
            Cutout(m, .010f, Paper, V(0, .60f), V(.09f, .98f), V(-.09f, .98f));
            Cutout(m, .016f, Crimson, V(0, .62f), V(.035f, .68f), V(.02f, .94f), V(-.02f, .94f), V(-.035f, .68f));
            Cutout(m, .004f, Pale, V(-.12f, .97f), V(.12f, .97f), V(.21f, 1.10f), V(.20f, 1.36f), V(-.20f, 1.36f), V(-.21f, 1.10f));
            Cutout(m, .010f, Chestnut, V(-.21f, 1.28f), V(-.06f, 1.33f), V(.20f, 1.28f), V(.18f, 1.44f), V(-.16f, 1.45f));
            foreach (int side in BothSides)
            {
                using (m.Essential())
                    m.Box(side * .08f, 1.16f, .028f, .058f, .09f, .02f, Ink, 0);
            }

            m.Box(0, 1.06f, .028f, .17f, .035f, .008f, White, 0);

            // a prop at the back, and a stand with a label
            m.Rod(V(0, .92f, -.05f), V(0, .01f, -.37f), .03f, board * .8f, 4);
            // The shift of the print still applies here, as its scope lasts until the end of the
            // block. It cancels the -.03, which centres the stand below the figure.
            m.Box(0, 0, -.03f, .84f, .12f, .36f, board, 0);
            m.Box(0, .03f, .16f, .50f, .07f, .01f, Gold, 0);
        }

        // Extrudes an outline from z = 0 to .022 + forward. The corners have to run
        // counterclockwise as seen from the front, or the faces would point inwards, and the whole
        // outline has to be visible from its first corner.
        void Cutout(MeshBuilder mesh, float forward, Vector3 colour, params ReadOnlySpan<Vector2> outline)
        {
            Vector3[] front = new Vector3[outline.Length], back = new Vector3[outline.Length];
            for (int i = 0; i < outline.Length; i++)
            {
                front[i] = V(outline[i].X, outline[i].Y, .022f + forward);
                back[i] = V(outline[i].X, outline[i].Y, 0);
            }

            for (int i = 0; i < outline.Length; i++)
            {
                int next = (i + 1) % outline.Length;
                mesh.Quad(back[i], back[next], front[next], front[i], board);
                // The fan starts at corner 0, so the two edges that touch it would give triangles
                // without area. Six corners leave four triangles on each face, while the rim still
                // gets all six quads.
                if (i is 0 || next is 0)
                    continue;

                mesh.Triangle(front[0], front[i], front[next], colour);
                mesh.Triangle(back[0], back[next], back[i], board * .95f);
            }
        }
    }

    /// <summary>A sack on a post in an old uniform jacket.</summary>
    public static void TrainingDummy(MeshBuilder m)
    {
        m.PaintHeight = 1.3f;
        m.Drum(0, 0, 0, .26f, .08f, Stone, 8, .03f);
        using (m.Joint(Bones.BODY, V(0, .08f, 0)))
        {
            m.Rod(V(0, .06f, 0), V(0, .50f, 0), .045f, Wood, 7);
            m.Rod(V(-.42f, .74f, 0), V(.42f, .74f, 0), .035f, Wood, 7);
            m.Pebble(V(0, .62f, 0), V(.21f, .25f, .18f), Sailcloth * .85f, 2.6f, 10, 6, Sailcloth);
            m.Lathe([(.19f, .50f), (.218f, .51f), (.218f, .57f), (.19f, .58f)], 10, Rope * .8f);
            // Turns the drums to face forwards before moving them to the chest. Each starts inside
            // the one before and ends farther out, at .022, .032 and .040, so the smaller rings
            // stay visible.
            using (m.At(TurnX(90) * Move(0, .66f, .165f)))
            {
                m.Drum(0, 0, 0, .13f, .022f, White, 12, 0);
                m.Drum(0, .012f, 0, .085f, .020f, Orange, 12, 0);
                m.Drum(0, .024f, 0, .036f, .016f, White, 8, 0);
            }

            using (m.Joint(Bones.HEAD, V(0, .86f, 0)))
            {
                m.Pebble(V(0, 1.02f, 0), V(.165f, .175f, .16f), Sailcloth, 2.3f, 10, 6, Sailcloth * 1.05f);
                foreach (int side in BothSides)
                {
                    foreach (int lean in BothSides)
                    {
                        // Two strokes leaning 45 degrees either way make a cross for each eye. The
                        // box starts at -.035 and is .07 high, so it turns about its middle.
                        using (m.At(TurnZ(lean * 45) * Move(side * .062f, 1.05f, .150f)))
                            m.Box(0, -.035f, 0, .016f, .07f, .02f, Ink, 0);
                    }
                }

                using (m.At(TurnZ(-8) * Move(0, 1.12f, 0)))
                    m.Drum(0, 0, 0, .17f, .16f, Steel, 10, .02f, lean: .03f);
            }
        }
    }

    /// <summary>A ship's gun on the roof of the Winch House.</summary>
    public static void WinchHouseGun(MeshBuilder m)
    {
        m.PaintHeight = 1;
        m.Drum(0, 0, 0, .50f, .12f, Stone, 12, .03f);
        using (m.Joint(Bones.TURRET, V(0, .12f, 0)))
        {
            m.Drum(0, .12f, 0, .40f, .14f, Teal, 12, .03f);
            m.Lathe([(.38f, .26f), (.40f, .34f), (.32f, .54f), (.16f, .66f), (0, .68f)], 12, Copper * .85f, Copper, Copper * 1.08f, Copper * 1.15f);
            // Nested in the turret, so the barrel turns with it and can also tilt about its own
            // pivot.
            using (m.Joint(Bones.BARREL, V(0, .44f, .20f)))
            {
                m.Rod(V(0, .44f, .18f), V(0, .52f, .92f), .12f, Steel, 10, .10f);
                m.Rod(V(0, .51f, .82f), V(0, .53f, 1.00f), .15f, Orange, 10);
                // A dark disc that ends .005 in front of the orange ring and looks like the bore.
                // The locator is another .005 ahead of it.
                m.Rod(V(0, .531f, .995f), V(0, .531f, 1.005f), .10f, Ink, 10, bevel: 0);
                m.Locator(Bones.MUZZLE, V(0, .531f, 1.01f));
            }
        }
    }

    /// <summary>A stamp the size of a desk on the roof of the Head Office.</summary>
    public static void HeadOfficeGun(MeshBuilder m)
    {
        m.PaintHeight = 1;
        m.Prism(Outline.Polygon(8, .52f), 0, .12f, .03f, DarkSlate, Slate);
        using (m.Joint(Bones.TURRET, V(0, .12f, 0)))
        {
            m.Prism(Outline.Rectangle(.66f, .62f, .12f), .12f, .56f, .06f, Slate, LightSlate, .06f);
            m.Pane(0, .30f, .30f, .36f, .07f, .04f, Ice, .85f);
            m.Box(0, .56f, -.06f, .40f, .08f, .30f, Crimson, .02f);
            using (m.Joint(Bones.BARREL, V(0, .46f, .20f)))
            {
                m.Rod(V(0, .46f, .18f), V(0, .50f, .74f), .10f, LightSlate, 8, .08f);
                // Plate and pad share the height of the muzzle: .33 + .34 / 2 and .35 + .30 / 2
                // are both .50. The pad starts .005 inside the plate, so there is no gap.
                m.Box(0, .33f, .80f, .42f, .34f, .10f, Copper, .02f, closed: true);
                m.Box(0, .35f, .87f, .36f, .30f, .05f, Crimson * 1.15f, 0, closed: true);
                m.Locator(Bones.MUZZLE, V(0, .50f, .92f));
            }
        }
    }
}
