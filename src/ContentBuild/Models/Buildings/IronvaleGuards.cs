/*
 * Builds the meshes of Ironvale's lookout, barracks, bunker, gull loft, sea mine and wall bastion.
 * Models pairs a model name with the method that draws it, and that method adds shapes to a
 * MeshBuilder which it shares with its helpers. Nested using scopes set the frame, joint or glow
 * of whatever is added while they are open, so a line moved across a brace lands elsewhere or
 * joins another part. Looks build on each other through tests such as look >= 3, and helpers such
 * as BunkhouseGrows and BigFish rely on the scopes that are open where they are called.
 */
using Ironvale.ContentBuild.Models.Cast;
using Ironvale.ContentBuild.Models.Island;
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Ironvale's garrison buildings, mines and wall posts.</summary>
public sealed class IronvaleGuards : IModelSource
{
    /// <summary>
    /// Model names and methods need not match: BDef_Bunker is drawn by BaitShed and BDef_TankTrap
    /// by Bastion. The last row's lambda drops the look, because Bastion has no variants that
    /// depend on it.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("BDef_Lookout", 10, Lookout),
        .. Building("BDef_Barracks", 10, Bunkhouse),
        .. Building("BDef_Bunker", 10, BaitShed),
        .. Building("BDef_Loft", 10, GullLoft),
        .. Building("BDef_Mine", 10, TideMine),
        .. Building("BDef_TankTrap", 1, static (m, _) => Bastion(m)),
    ];

    /// <summary>A barrel on stilts with an umbrella.</summary>
    private static void Lookout(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.8f;
        // Both scopes stay open to the end of the method and close in reverse order, the platform
        // before the deck, so the heights below are measured inside both.
        using (PlankDeck(m, 2))
        using (Platform(m, look, .94f))
        {
            for (int i = 0; i < 4; i++)
            {
                // The posts stand at 45, 135, 225 and 315 degrees; b is the angle of the next
                // post, which the brace below needs.
                float a = i * 90 + 45, b = a + 90;
                Vector3 foot = Around(a, .82f, 0), top = Around(a, .38f, 1.55f);
                m.Rod(foot, top, .065f, Plank, 6);
                // The brace joins the middles of two neighbouring posts, each at radius .60 and
                // height .775. Changing the radii or heights of foot and top means changing them
                // here for b as well.
                m.Rod(Vector3.Lerp(foot, top, .5f), Vector3.Lerp(Around(b, .82f, 0), Around(b, .38f, 1.55f), .5f), .035f, Wood, 5);
            }

            // The profile climbs the outside to 2.06, steps in by .06 and goes down again to a
            // floor at 1.58, which leaves an open barrel with a thick wall. Seven points make six
            // bands, and there is one colour for each.
            m.Lathe([(.40f, 1.46f), (.52f, 1.60f), (.55f, 1.82f), (.50f, 2.06f), (.44f, 2.06f), (.44f, 1.60f), (0, 1.58f)], 12, Wood, Teal, Plank,
                Brass, Wood * .6f, Wood * .6f);
            m.Rod(V(0, 1.58f, -.10f), V(0, 3.02f, -.10f), .030f, Wood, 5);
            using (m.At(0, 0, -.10f))
                TentRoof(m, 2.66f, .92f, 3.02f, .06f, 10, Orange, Cream);
            if (m.Detail > 1)
                Valance(m);

            // Height 2.10 lies just above the rim at 2.06, so the gun clears the barrel. The pivot
            // is default, the origin of this frame, and the gun is drawn from there.
            using (m.At(0, 2.10f, 0, WATCH))
            using (Turret(m))
            using (Barrel(m, default))
            {
                m.Rod(V(0, 0, .20f), V(0, .10f, .80f), .055f, Brass, 8, .08f);
                // The second barrel brings no muzzle of its own; the one below serves every look.
                if (look >= 3)
                    m.Rod(V(.20f, -.04f, .20f), V(.20f, .03f, .78f), .05f, Steel, 8);
                Muzzle(m, V(0, 0, .20f), V(0, .10f, .82f));
            }

            // Five steps climb from .15 to 1.27 while they move inwards from .66 to .32, following
            // the lean of the posts.
            for (int i = 0; i < 5; i++)
                m.Box(0, .15f + i * .28f, .66f - i * .085f, .34f, .035f, .04f, Wood, 0, closed: true);
            if (look >= 4)
            {
                Pennant(m, V(0, 3.40f, -.10f), .60f, Teal);
                m.Rod(V(0, 3.0f, -.10f), V(0, 3.42f, -.10f), .03f, Brass, 5);
            }
        }
    }

    /// <summary>The ribs of the lookout's umbrella, and the flaps that hang from its hem.</summary>
    private static void Valance(MeshBuilder m)
    {
        const int FLAPS = 20;
        using (m.At(0, 0, -.10f))
        {
            // Ten ribs, 36 degrees apart, match the 10 passed to TentRoof. Their ends follow its
            // hem (.92 at 2.66) and its tip (3.02) with a slight offset, so the roof and the ribs
            // must be changed together.
            for (int i = 0; i < FLAPS / 2; i++)
                m.Pipe(.013f, Wood, Around(i * 36, .925f, 2.665f), Around(i * 36, .45f, 2.815f), Around(i * 36, .07f, 3.03f));
        }

        for (int i = 0; i < FLAPS; i++)
        {
            // A flap spans 18 degrees: the first runs from 0 to 18 with its point at 9. Two flaps
            // fill the space between neighbouring ribs.
            float from = i * 360f / FLAPS, to = from + 360f / FLAPS, middle = (from + to) / 2;
            Vector3 pole = V(0, 0, -.10f), low = pole + Around(middle, .935f, 2.53f);
            Vector3 left = pole + Around(to, .925f, 2.67f), right = pole + Around(from, .925f, 2.67f);
            // A flap has five corners but a sheet takes four. This sheet repeats left and so
            // becomes a triangle, and the next one covers the remaining four corners.
            m.Sheet(left, pole + Around(to, .935f, 2.59f), low, left, i % 2 == 0 ? Teal : Cream);
            m.Sheet(left, low, pole + Around(from, .935f, 2.59f), right, i % 2 == 0 ? Teal : Cream);
        }
    }

    /// <summary>Bunks under half a barrel, with a washing line.</summary>
    private static void Bunkhouse(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using (PlankDeck(m, 3))
        {
            using (m.At(.10f, 0, -.30f))
            {
                m.Box(0, 0, 0, 2.40f, .24f, 1.90f, Wood, .03f);
                VaultRoof(m, 2.55f, 1.95f, .22f, 1.10f, 5, Olive * 1.1f, Olive * .88f);
                // The base is 2.40 wide, so -1.22 lies just outside its left end. The turn by -90
                // makes +z point out of that wall, and door, windows and spawn point are placed as
                // if on a front.
                using (m.At(-1.22f, 0, 0, -90))
                {
                    // The joint lies at -.23, the left edge of a door .46 wide, so that the door
                    // swings on its side and not about its middle.
                    using (m.Joint("bn_door01", V(-.23f, 0, .03f)))
                    {
                        m.Box(0, .02f, .03f, .46f, .86f, .07f, Orange, .02f);
                        m.Ball(V(.14f, .44f, .09f), .03f, Brass, 6, 4);
                    }

                    m.Locator("loc_spawn01", V(0, 0, .35f));
                    GuardPosts(m, V(0, 0, .9f), V(.3f, 0, 1.1f));
                    Window(m, -.52f, .42f, .0f, .20f, .20f);
                    Window(m, .52f, .42f, .0f, .20f, .20f);
                }

                for (int i = 0; i < 3; i++)
                {
                    // The vault curves away from the windows, so each gets an upright box to sit
                    // in. Its front is at .78 + .12 = .90, and the window is set at .89.
                    m.Box(-.74f + i * .74f, .56f, .78f, .44f, .40f, .24f, Cream, .04f);
                    Window(m, -.74f + i * .74f, .66f, .89f, .25f, .18f);
                }

                CrookedChimney(m, V(.62f, 1.18f, -.25f), .66f);
            }

            Washing(m, V(-1.30f, .78f, 1.20f), V(.70f, .78f, 1.26f));

            foreach (int side in BothSides)
                m.Pebble(V(.95f + side * .10f, .08f, 1.30f), V(.07f, .08f, .13f), Leather, 3, 7, 4);
            // This runs after the house's own scope has closed, so BunkhouseGrows works in the
            // deck's frame. There the first chimney stands at (.72, 1.18, -.55), in line with the
            // second one at z -.55.
            BunkhouseGrows(m, look);
        }
    }

    private static void BunkhouseGrows(MeshBuilder m, int look)
    {
        if (look >= 2)
            CrookedChimney(m, V(-.30f, 1.25f, -.55f), .55f);
        if (look >= 3)
            RoundHut(m, 1.14f, .98f, .34f, .70f, Orange, Teal);
        if (look >= 4)
        {
            // The board is centred on (.10, -.30), the offset of the house on the deck; moving the
            // house means moving this too.
            m.Box(.10f, 1.34f, -.30f, .95f, .36f, .10f, Teal, .02f, Brass, closed: true);
            m.Box(.10f, 1.44f, -.24f, .60f, .09f, .03f, Cream, 0);
            Bunting(m, V(-1.20f, 1.15f, .62f), V(1.30f, 1.15f, .62f), 7);
        }

        LookPole(m, look, -1.28f, -1.28f);
    }

    /// <summary>Thick walls, one slit and a big fish.</summary>
    private static void BaitShed(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.9f;
        using (StoneDeck(m, 3))
        {
            // The shift by -.12 moves the walls back to make room in front: their outline ends at
            // 2.30 / 2 - .12 = 1.03. The other outlines of the shed repeat the shift and would be
            // off centre without it.
            m.Prism(Outline.Rectangle(2.50f, 2.30f, .50f).Select(p => p + V(0, -.12f)).ToArray(), 0, .80f, .09f, DarkStone, Stone, .14f);
            m.Prism(Outline.Rectangle(2.35f, 2.15f, .45f).Select(p => p + V(0, -.12f)).ToArray(), .78f, .98f, .05f, Wood, Plank);
            // The remainder picks one of three columns and the integer division one of two rows: i
            // = 4 lies at x 0, z .24.
            for (int i = 0; i < 6; i++)
                m.Blob(V(-.68f + i % 3 * .68f, .98f, -.52f + i / 3 * .76f), V(.46f, .11f, .46f), Olive, Hex(0x91AA58), i, .12f);

            using (m.Joint("bn_door01", V(0, .36f, 1.00f)))
                m.Box(0, .36f, 1.00f, 1.30f, .16f, .12f, Ink, .02f);
            m.Locator("loc_spawn01", V(0, 0, 1.30f));
            if (look >= 2)
                CrookedChimney(m, V(-.92f, .95f, -.85f), .75f);
            if (look >= 3)
            {
                // The band is .12 wider and deeper than the walls, so it stands out by .06 on each
                // side instead of sharing their faces.
                m.Prism(Outline.Rectangle(2.62f, 2.42f, .52f).Select(p => p + V(0, -.12f)).ToArray(), .30f, .44f, .02f, Teal, LightTeal);
                foreach (int side in BothSides)
                    Lamp(m, side * .90f, .80f, 1.02f, .09f);
            }

            if (look >= 4)
            {
                m.Rod(V(.95f, .95f, -.85f), V(.95f, 2.35f, -.85f), .035f, Brass, 6);
                Pennant(m, V(.95f, 2.30f, -.85f), .60f, Orange);
                m.Prism(Outline.Rectangle(2.42f, 2.22f, .46f).Select(p => p + V(0, -.12f)).ToArray(), .90f, 1.0f, .02f, Brass);
            }

            m.Box(0, .54f, 1.01f, 1.50f, .07f, .18f, Orange, .02f);
            // The fish is modelled around its own origin, so it is scaled and turned first and
            // moved last; a move before the turns would swing it around the deck. TurnX(-38) tilts
            // the side with the eye upwards.
            using (m.At(Size(1.25f) * TurnX(-38) * TurnZ(8) * TurnY(-30) * Move(0, 1.42f, .05f)))
                BigFish(m, look);

            m.Rod(V(-.35f, .95f, .10f), V(-.35f, 1.42f, .10f), .04f, Wood, 5);
            m.Rod(V(.35f, .95f, .10f), V(.35f, 1.50f, .10f), .04f, Wood, 5);
            Cask(m, -1.16f, 0, 1.18f, Teal, 1.1f);
            Cask(m, 1.18f, 0, 1.18f, Plank, 1.1f);
        }
    }

    private static void BigFish(MeshBuilder m, int look)
    {
        if (look >= 4)
            m.Lathe([(.20f, .26f), (.22f, .36f), (.17f, .36f), (.15f, .26f)], 8, Brass);
        // Four rings run from tail to nose along x. Each lists its corners in the same order, or
        // the skin would twist, and the four colours go to belly, near side, back and far side.
        m.Loft(
            [
                [V(-.62f, 0, -.03f), V(-.62f, 0, .03f), V(-.62f, .10f, .03f), V(-.62f, .10f, -.03f)],
                [V(-.20f, -.22f, -.11f), V(-.20f, -.22f, .11f), V(-.20f, .26f, .11f), V(-.20f, .26f, -.11f)],
                [V(.30f, -.26f, -.14f), V(.30f, -.26f, .14f), V(.30f, .28f, .14f), V(.30f, .28f, -.14f)],
                [V(.78f, -.06f, -.05f), V(.78f, -.06f, .05f), V(.78f, .08f, .05f), V(.78f, .08f, -.05f)],
            ],
            Cream, LightTeal, Teal, LightTeal * .9f);
        m.Sheet(V(-.95f, -.26f, 0), V(-.58f, .0f, 0), V(-.58f, .10f, 0), V(-.95f, .38f, 0), Orange);
        m.Sheet(V(-.10f, .25f, 0), V(.32f, .27f, 0), V(.12f, .48f, 0), V(-.14f, .44f, 0), Orange);
        m.Ball(V(.48f, .10f, .12f), .07f, White, 8, 5);
        m.Ball(V(.50f, .10f, .165f), .038f, Ink, 7, 4);
    }

    /// <summary>A dovecote for gulls.</summary>
    private static void GullLoft(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.8f;
        using (PlankDeck(m, 3))
        {
            for (int i = 0; i < 6; i++)
                m.Rod(Around(i * 60, .80f, 0), Around(i * 60, .70f, .66f), .07f, Wood, 6);

            m.Prism(m.Polygon(6, .98f, 30), .60f, 1.92f, .04f, Cream, Sand, .06f, closed: true);
            m.Prism(m.Polygon(6, 1.04f, 30), .60f, .72f, .03f, Teal, closed: true);
            m.Locator("loc_spawn01", V(0, 1.40f, 1.20f));

            for (int i = 0; i < 6; i++)
            {
                // The holes and perches are laid out once for the side at +z and turned to the six
                // sides of the hexagon.
                using (m.At(0, 0, 0, i * 60))
                {
                    for (int k = 0; k < 2; k++)
                    {
                        using (m.At(TurnX(90) * Move(0, .98f + k * .52f, .80f - k * .02f)))
                        {
                            m.Drum(0, 0, 0, .185f, .05f, Wood, 9, .01f);
                            m.Drum(0, .045f, 0, .135f, .012f, Ink, 9, 0);
                        }

                        // The top of the perch, .76 + .035 = .795, meets the lower edge of the
                        // hole, .98 - .185. Both rows rise by the same .52, which keeps this true
                        // for the upper one.
                        m.Box(0, .76f + k * .52f, .93f, .34f, .035f, .16f, Plank, 0, closed: true);
                    }
                }
            }

            TentRoof(m, 1.96f, 1.26f, 2.66f, .10f, 12, White, LightTeal);
            foreach ((float x, float y, float z, float yaw) in new[] { (0f, 2.70f, 0f, -30f), (-.66f, .80f, .74f, -60f), (.30f, .0f, 1.22f, 30f) })
            {
                using (m.At(x, y, z, yaw, 1.25f))
                    Gull(m);
            }

            Crate(m, -1.10f, 0, 1.12f, .32f, 12, Teal);
            GullLoftGrows(m, look);
        }
    }

    private static void GullLoftGrows(MeshBuilder m, int look)
    {
        if (look >= 2)
            Ladder(m, V(-.95f, 0, 1.05f), V(-.52f, .70f, .62f));
        if (look >= 3)
            RoundHut(m, 1.05f, 1.05f, .34f, .80f, Orange, Teal);
        if (look >= 4)
        {
            m.Prism(m.Polygon(6, 1.06f, 30), 1.24f, 1.32f, .02f, Brass, closed: true);
            Bunting(m, V(0, 2.62f, .12f), V(-1.30f, .10f, 1.30f), 8);
        }

        LookPole(m, look, 1.28f, -1.28f);
    }

    /// <summary>A buoy with contact knobs.</summary>
    private static void TideMine(MeshBuilder m, int look)
    {
        m.PaintHeight = .8f;
        m.Lathe([(.46f, 0), (.46f, .05f), (.38f, .08f), (.34f, .03f), (0, .03f)], 12, Rope * .8f, Rope, Wood, DarkTeal);
        m.Ball(V(0, .22f, 0), .27f, Teal, 12, 7);
        m.Lathe([(.26f, .18f), (.285f, .19f), (.285f, .25f), (.26f, .26f)], 12, Orange);
        if (m.Detail > 1)
            Plating(m);
        // The knobs start .23 from the centre of the ball, inside its radius of .27, and end .35
        // from it, so no gap shows at their feet.
        for (int i = 0; i < 6; i++)
            m.Rod(Around(i * 60, .20f, .33f), Around(i * 60, .28f, .43f), .035f, Brass, 6);

        m.Ball(V(0, .49f, 0), .06f, Brass, 7, 4);
        if (look >= 2)
            m.Lathe([(.18f, .38f), (.22f, .39f), (.18f, .45f), (.14f, .46f)], 12, look >= 4 ? Brass : Cream);
        // The look is tested in the loop's condition, so there are no floats below look 3. Look 4
        // adds none and turns them to brass.
        for (int i = 0; i < 4 && look >= 3; i++)
            m.Ball(Around(i * 90 + 45, .41f, .09f), .055f, look >= 4 ? Brass : Orange, 6, 4);
    }

    /// <summary>The rivets and seams of a buoy, and the ripples around it, for pages.</summary>
    private static void Plating(MeshBuilder m)
    {
        for (int i = 0; i < 24; i++)
            m.Ball(Around(i * 15 + 7, .288f, .22f), .010f, Dark, 5, 3);
        for (int i = 0; i < 6; i++)
        {
            IEnumerable<float> heights = Enumerable.Range(0, 8).Select(static step => 8f + step * 9);
            // A seam follows the ball from 8 to 71 degrees above its middle, at .271 just outside
            // the radius of .27. It starts at the orange band and stops short of the knob on top;
            // the extra 30 degrees keep it between the side knobs.
            m.Tube(DarkTeal, 4, [.. heights.Select(up => (V(0, .22f, 0) + Around(i * 60 + 30, .271f * Cos(up), .271f * Sin(up)), .0065f))]);
        }

        // The crests rise to .037 over the floor at .03, and the widest ripple ends at .332,
        // within the rope's inner radius of .34.
        foreach (float radius in (ReadOnlySpan<float>)[.21f, .27f, .32f])
            m.Lathe([(radius - .012f, .028f), (radius, .037f), (radius + .012f, .028f)], 20, LightTeal);
    }

    /// <summary>A bastion with a lantern under a small roof, at the corners and gates of a wall.</summary>
    private static void Bastion(MeshBuilder m)
    {
        m.PaintHeight = 1.9f;
        if (m.Detail > 1)
            AnchoredStones(m);
        else
            m.Prism(Outline.Rectangle(1, 1, .16f), 0, .98f, .05f, DarkStone * .9f, Stone, .04f);
        // It starts at .94, below the top of either foot (.96 for the masonry, .98 for the plain
        // block), and so hides the joint at both levels of detail.
        m.Prism(Outline.Rectangle(1.04f, 1.04f, .18f), .94f, 1.14f, .04f, Wood * .85f, Cream, closed: true);
        using (m.Glowing(.8f))
            m.Box(0, 1.12f, 0, .34f, .32f, .34f, Warm, 0);
        foreach ((int x, int z) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
            m.Box(x * .24f, 1.12f, z * .24f, .09f, .34f, .09f, Wood, 0);
        m.Prism(Outline.Rectangle(.84f, .84f, .12f), 1.44f, 1.80f, 0, DarkTeal * .8f, DarkTeal, .36f, closed: true);
    }

    /// <summary>The foot of a bastion as pages show it: masonry with an anchor on the sides towards the viewer.</summary>
    private static void AnchoredStones(MeshBuilder m)
    {
        const float WIDTH = .96f, THICKNESS = .26f, COURSE = .24f;
        m.Box(0, 0, 0, WIDTH - .06f, .96f, WIDTH - .06f, DarkStone * .4f, 0);
        // 32 stones are 4 courses of 4 sides with 2 stones each: i = 13 is course 1, side 2,
        // second stone.
        for (int i = 0; i < 32; i++)
        {
            (int course, int side, int half) = (i / 8, i / 2 % 4, i % 2);
            // Both stones of a side must agree on first, so its chance depends on course and side
            // and not on i. Together they are .70 long, which leaves .26 at one end for the
            // thickness of the neighbouring side; mirror swaps that end in odd courses, so corners
            // interlock.
            float mirror = course % 2 == 0 ? 1 : -1, first = .36f + .1f * Chance(course, side), length = half == 0 ? first : WIDTH - THICKNESS - first;
            // With first = .41 the stones are centred at -.275 and .075 and fill the run from -.48
            // to .22.
            float middle = -WIDTH / 2 + (half == 0 ? first / 2 : first + length / 2);
            using (m.At(0, course * COURSE, 0, side * 90))
            {
                Vector3 stone = Stone * (.70f + .22f * Chance(i, 5));
                // Stones are .012 short in length and height, and the dark core .03 behind their
                // faces shows through as joints.
                m.Box(mirror * middle, 0, (WIDTH - THICKNESS) / 2, length - .012f, COURSE - .012f, THICKNESS, stone, .03f, closed: true);
            }
        }

        foreach (float yaw in (ReadOnlySpan<float>)[0, -90])
        {
            // Here the move comes before the turn, so the anchor swings around the bastion to the
            // other side. Its distance of .51 is .03 in front of the stones.
            using (m.At(Size(.46f) * Move(0, .10f, WIDTH / 2 + .03f) * TurnY(yaw)))
            using (m.Made(Fabric.Iron))
                Flotsam.Iron(m, Brass);
        }
    }
}
