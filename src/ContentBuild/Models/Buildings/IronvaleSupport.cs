/*
 * Builds the meshes of four Ironvale buildings: a radar, a generator, a house for heroes and a
 * landing deck. Models pairs each name with a method that draws one look of the building into a
 * MeshBuilder. Such a method opens a deck scope, draws the main shapes and adds extras once look
 * reaches 2, 3 or 4, either in place or in a method of its own. The tests are look >= n, so extras
 * add up and later ones may lean on earlier ones. Shapes land in the frame and joint whose using
 * scope is open, so moving a line across a brace changes its place or movement.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Ironvale's support buildings: radar, power, and quarters for heroes and flyers.</summary>
public sealed class IronvaleSupport : IModelSource
{
    /// <summary>
    /// KindColours.Of finds its colours by such names. The dynamo, hero post and helipad have
    /// entries of their own there, while the radar has none and gets the general support colours. A
    /// renamed building would lose its entry without an error.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("BBuild_Radar", 20, TideGlass),
        .. Building("BBuild_Dynamo", 10, TideDynamo),
        .. Building("BBuild_HeroPost", 10, MessHall),
        .. Building("BBuild_Helipad", 10, KiteDeck),
    ];

    /// <summary>A spyglass over a tide pool.</summary>
    private static void TideGlass(MeshBuilder m, int look)
    {
        m.PaintHeight = 3;
        using (StoneDeck(m, 4))
        {
            // Lathe turns a profile of radius and height pairs, with one colour for each stretch
            // between two points: six points, five colours. This profile climbs the outer wall,
            // crosses the rim and drops to .14, where the last stretch runs to the centre as the
            // water.
            m.Lathe([(1.68f, 0), (1.68f, .30f), (1.52f, .34f), (1.40f, .30f), (1.38f, .14f), (0, .14f)], 18, Sand, Cream, Cream, Teal * .8f, LightTeal * .8f);
            m.Drum(0, .10f, 0, .70f, .62f, Cream, 12, .06f, Sand, .08f);
            m.Drum(0, .30f, 0, .68f, .12f, Orange, 12, 0);
            // The head is built round its own origin. Everything down to the seat and its strut
            // belongs to bn_dish01, so it moves as one piece while the pool stays still.
            using (m.At(0, .74f, 0, -22))
            using (m.Joint("bn_dish01"))
            {
                m.Drum(0, 0, 0, .50f, .14f, Dark, 12, .03f);
                foreach (int side in BothSides)
                    m.Box(side * .44f, .08f, 0, .13f, .95f, .40f, Teal, .04f, null, .03f);

                // The matrices apply from left to right: the tube, built along y, is tilted by 62
                // degrees and then lifted to .82. In the other order the lift would be tilted too.
                // The leather end, 1.10 from the pivot, comes down to .82 − 1.10 × cos 62° = .30,
                // near the seat.
                using (m.At(TurnX(62) * Move(0, .82f, 0)))
                    Spyglass(m, look);

                m.Box(0, .06f, -.86f, .50f, .10f, .40f, Wood, .03f, closed: true);
                m.Rod(V(0, .06f, -.40f), V(0, .10f, -.86f), .05f, Dark, 5);
            }

            // Five blocks of .26 make a post 1.30 high. The lamp on it and the bunting of look 4
            // have that height written out, so they must follow a change here.
            for (int i = 0; i < 5; i++)
                m.Box(-1.22f, i * .26f, 1.22f, .15f, .26f, .15f, i % 2 == 0 ? Orange : White, 0);

            Lamp(m, -1.22f, 1.30f, 1.22f, .08f);
            TideGlassGrows(m, look);
        }
    }

    private static void TideGlassGrows(MeshBuilder m, int look)
    {
        if (look >= 2)
        {
            Ladder(m, V(.95f, .10f, .55f), V(.42f, .78f, .25f));
            // The cast gives the list a type, without which foreach can't run over it.
            foreach (float angle in (ReadOnlySpan<float>)[100, 160, 205])
                m.Ball(Around(angle, 1.12f, .20f), .12f, Orange, 8, 5);
        }

        if (look >= 3)
            RoundHut(m, 1.42f, 1.42f, .38f, .80f, Orange, Teal);
        if (look >= 4)
        {
            m.Lathe([(1.60f, .32f), (1.70f, .30f), (1.70f, .38f), (1.58f, .39f)], 18, Brass);
            RoundHut(m, -1.42f, -1.42f, .38f, 1.10f, Teal, Orange);
            // Runs from the striped post to the hut of look 3, which is there because look 4
            // passes that test as well.
            Bunting(m, V(-1.22f, 1.32f, 1.22f), V(1.42f, 1.12f, 1.42f), 8);
        }

        LookPole(m, look, 1.70f, -1.70f);
    }

    /// <summary>Three brass tubes that slide into each other, along +y.</summary>
    private static void Spyglass(MeshBuilder m, int look)
    {
        if (look >= 3)
        {
            m.Rod(V(.30f, -.60f, .22f), V(.30f, .40f, .22f), .10f, Teal, 9);
            m.Rod(V(.30f, .36f, .22f), V(.30f, .72f, .22f), .14f, Brass, 9);
        }

        // Each tube starts .05 before the last one ends (−.30 against −.25, .50 against .55), so
        // no gap shows at the steps in width.
        m.Rod(V(0, -1.10f, 0), V(0, -.25f, 0), .20f, Leather, 12);
        m.Rod(V(0, -.30f, 0), V(0, .55f, 0), .27f, Copper, 12);
        m.Rod(V(0, .50f, 0), V(0, 1.32f, 0), .35f, Brass, 14);
        // A collar hides the lower end of each tube, and a fourth frames the lens. Each radius is
        // a little larger than that of its tube, or the collar would vanish inside.
        foreach ((float y, float r) in new[] { (-1.14f, .235f), (-.32f, .31f), (.48f, .39f), (1.26f, .43f) })
            m.Rod(V(0, y, 0), V(0, y + .11f, 0), r, Brass * 1.12f, 14);

        using (m.Glowing(.35f))
            m.Dome(V(0, 1.36f, 0), .33f, .09f, 12, Teal, LightTeal, LightTeal * 1.15f);
    }

    /// <summary>A water wheel that drives a copper coil.</summary>
    private static void TideDynamo(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.2f;
        using (StoneDeck(m, 3))
        {
            using (m.At(.42f, 0, -.18f))
            {
                m.Drum(0, 0, 0, .82f, .28f, DarkOlive, 12, .05f, Olive);
                // KindColours.Paint skips corners that glow, so the core stays warm whatever the
                // building's colour.
                using (m.Glowing(.70f))
                    m.Drum(0, .28f, 0, .46f, .98f, Warm, 12, 0);

                // Rings are .16 high and .23 apart, so the core glows through gaps of .07. The
                // last ring ends at .50 + .69 = 1.19, below the cap at 1.24.
                for (int i = 0; i < 4; i++)
                    m.Lathe([(.48f, .34f + i * .23f), (.62f, .37f + i * .23f), (.62f, .47f + i * .23f), (.48f, .50f + i * .23f)], 14, Copper,
                        Copper * 1.15f, Copper * 1.2f);

                m.Lathe([(.74f, 1.24f), (.76f, 1.36f), (.52f, 1.50f), (.18f, 1.58f), (0, 1.58f)], 12, Cream, Oilskin * .95f, Oilskin, Oilskin * 1.08f);
                m.Rod(V(0, 1.54f, 0), V(0, 1.92f, 0), .045f, Copper, 7);
                Lamp(m, 0, 1.90f, 0, .10f);
            }

            // the water wheel in its trough
            m.Box(-1.02f, 0, 0, .66f, .20f, 2.50f, Plank, .03f, LightTeal * .85f);
            // The wheel is built flat in x and y round a z axle. The turn lays that axle along x
            // before the move carries it to the trough.
            using (m.At(TurnY(90) * Move(-1.02f, .84f, 0)))
            using (m.Joint("bn_fan01"))
            {
                // Eight steps of 45 degrees close the circle, and each rim rod runs from its own
                // spoke to the next, so the count and both uses of 45 change together. A paddle
                // reaches .79 from an axle at .84, so the lowest one dips into the trough, whose
                // sides are .20 high.
                for (int i = 0; i < 8; i++)
                {
                    using (m.At(TurnZ(i * 45)))
                    {
                        m.Box(.62f, -.05f, 0, .34f, .06f, .40f, Wood, 0, closed: true);
                        foreach (int side in BothSides)
                        {
                            m.Rod(V(0, 0, side * .17f), V(.70f, 0, side * .17f), .035f, Plank, 5);
                            m.Rod(V(.70f, 0, side * .17f), V(Cos(45) * .70f, Sin(45) * .70f, side * .17f), .045f, Teal, 5);
                        }
                    }
                }

                // The long end reaches x −1.02 + .95 = −.07, inside the copper rings, whose edge
                // is at .42 − .62 = −.20.
                m.Rod(V(0, 0, -.30f), V(0, 0, .95f), .085f, Dark, 8);
            }
            TideDynamoGrows(m, look);
        }
    }

    private static void TideDynamoGrows(MeshBuilder m, int look)
    {
        if (look >= 2)
            m.Lathe([(.80f, .27f), (.90f, .28f), (.90f, .36f), (.78f, .37f)], 12, Brass);
        if (look >= 3)
            Coil(m, 1.12f, 1.10f, .26f);
        if (look >= 4)
            Coil(m, -.28f, 1.12f, .26f);
        LookPole(m, look, 1.26f, -1.26f);
    }

    /// <summary>A smaller copper column.</summary>
    private static void Coil(MeshBuilder m, float x, float z, float radius)
    {
        // Only widths follow the radius. Heights are fixed, so a larger radius makes a squatter
        // coil, not a larger copy.
        m.Drum(x, 0, z, radius * 1.25f, .14f, DarkOlive, 10, .03f, Olive);
        using (m.Glowing(.70f))
            m.Drum(x, .12f, z, radius * .8f, .62f, Warm, 8, 0);
        for (int i = 0; i < 3; i++)
            m.Drum(x, .18f + i * .19f, z, radius * 1.1f, .10f, Copper, 10, .02f, Copper * 1.2f, closed: true);
        m.Dome(V(x, .74f, z), radius * 1.2f, .20f, 10, Oilskin * .95f, Oilskin * 1.08f);
        Lamp(m, x, .92f, z, .07f);
    }

    /// <summary>A long canvas roof and a cooking pot; the heroes' building.</summary>
    private static void MessHall(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.4f;
        using (PlankDeck(m, 4))
        {
            // Inside this frame z counts from the middle of the house.
            using (m.At(0, 0, -.62f))
            {
                m.Box(0, 0, 0, 3.40f, .58f, 2.05f, Cream, .05f, Sand);
                m.Box(0, .14f, 0, 3.44f, .10f, 2.09f, Teal, 0);
                VaultRoof(m, 3.60f, 2.25f, .56f, 1.02f, 7, Sailcloth, Orange * .97f);
                // A quarter turn makes the end wall face the viewer of this frame: x now runs
                // along the wall, and the door and its two windows look out to −x.
                using (m.At(-1.74f, 0, 0, -90))
                {
                    m.Box(0, 0, 0, .60f, .98f, .10f, Wood, .02f);
                    Window(m, -.64f, .40f, .0f, .30f, .24f);
                    Window(m, .64f, .40f, .0f, .30f, .24f);
                }

                for (int i = 0; i < 4; i++)
                    Window(m, -1.20f + i * .80f, .28f, 1.02f, .32f, .18f);

                CrookedChimney(m, V(1.05f, 1.25f, -.30f), .95f);
            }

            SoupPot(m, 1.18f, 1.22f, look >= 2 ? .54f : .46f);

            // Both points keep clear of the table, which covers z 1.09 to 1.51: one lies between
            // it and the house, the other in front of it.
            m.Locator("loc_spawn01", V(-1.2f, 0, .85f));
            m.Locator("loc_post01", V(-.4f, 0, 1.8f));
            m.Box(-.45f, .28f, 1.30f, 1.50f, .06f, .42f, Plank, .02f, closed: true);
            m.Box(-1.0f, 0, 1.30f, .10f, .29f, .34f, Wood, 0);
            m.Box(.10f, 0, 1.30f, .10f, .29f, .34f, Wood, 0);
            for (int i = 0; i < 3; i++)
                m.Drum(-.95f + i * .48f, .34f, 1.30f, .085f, .05f, i == 1 ? Teal : White, 8, .01f, Warm);

            Cask(m, -1.62f, 0, 1.62f, Teal);
            MessHallGrows(m, look);
        }
    }

    /// <summary>
    /// The frame of the house is closed by now, so positions count from the middle of the deck: z
    /// −.62 is the middle of the house, and its front wall is at .405.
    /// </summary>
    private static void MessHallGrows(MeshBuilder m, int look)
    {
        if (look >= 2)
            CrookedChimney(m, V(-.95f, 1.30f, -.95f), .70f);
        if (look >= 3)
            Awning(m, -.45f, .48f, 1.90f, 1.20f, 1.05f, Teal);
        if (look >= 4)
        {
            m.Box(-.45f, 1.62f, -.62f, 1.10f, .42f, .10f, Teal, .02f, Brass, closed: true);
            m.Box(-.45f, 1.74f, -.56f, .70f, .10f, .03f, Cream, 0);
            Bunting(m, V(-1.75f, 1.30f, .55f), V(1.75f, 1.30f, .55f), 9);
        }

        LookPole(m, look, 1.72f, .60f);
    }

    /// <summary>
    /// The radius scales the width of the pot and the ring of stones. Heights, the two lumps in the
    /// soup and the spoon keep their size.
    /// </summary>
    private static void SoupPot(MeshBuilder m, float x, float z, float radius)
    {
        using (m.At(x, 0, z))
        {
            for (int i = 0; i < 6; i++)
                m.Blob(Around(i * 60, radius * .95f, .06f), V(.14f, .10f, .12f), DarkStone * .8f, Stone, i, .12f, 0);

            // The profile goes up the outside, over the rim and down the inside to .60, where it
            // stops. The soup closes it: at .85 of the radius it is slightly wider than the inner
            // wall at .84, so no slit is left.
            m.Lathe([(radius * .62f, .10f), (radius * .96f, .22f), (radius, .46f), (radius * .90f, .60f), (radius * 1.02f, .64f), (radius * 1.02f, .70f),
                (radius * .86f, .70f), (radius * .84f, .60f)], 14,
                Dark, Copper, Copper, Copper * 1.05f, Brass, Brass, Dark);
            using (m.Glowing(.55f))
                m.Drum(0, .58f, 0, radius * .85f, .03f, Orange * 1.1f, 12, 0);

            m.Ball(V(.12f, .62f, .05f), .06f, Olive * 1.3f, 6, 4);
            m.Ball(V(-.14f, .62f, -.08f), .07f, Warm, 6, 4);
            SmokeSpot(m, V(0, .75f, 0));
            using (m.Joint("bn_turn01"))
                m.Rod(V(.10f, .60f, -.12f), V(.42f, 1.22f, -.34f), .030f, Wood, 6);
        }
    }

    /// <summary>A round deck on posts, with kites.</summary>
    private static void KiteDeck(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.2f;
        using (StoneDeck(m, 4))
        {
            for (int i = 0; i < 10; i++)
                m.Rod(Around(i * 36, 1.62f, 0), Around(i * 36, 1.62f, .30f), .10f, Wood, 6);

            m.Drum(0, .24f, 0, 1.84f, .14f, Wood, 20, .03f, Plank);
            for (int i = -5; i <= 5; i++)
            {
                // Each seam is a chord of a circle of 1.74, just inside the deck's 1.84, and i * i
                // * .09 is the square of i * .30. The middle seam is 3.48 long and the outermost,
                // at 1.50, 2 × √(3.03 − 2.25) = 1.76. An i of 6 would lie outside the circle and
                // give NaN.
                float half = MathF.Sqrt(1.74f * 1.74f - i * i * .09f);
                m.Box(i * .30f, .378f, 0, .015f, .004f, half * 2, Wood * .65f, 0);
            }

            // The deck's top is at .24 + .14 = .38. Markings rise .016 above it and the seams only
            // .002, so the markings cover them.
            using (m.At(0, .38f, 0))
            {
                m.Lathe([(1.42f, 0), (1.42f, .016f), (1.24f, .016f), (1.24f, 0)], 24, Orange);
                m.Lathe([(.62f, 0), (.62f, .016f), (.50f, .016f), (.50f, 0)], 16, Cream);
                m.Drum(0, 0, 0, .20f, .016f, Teal, 10, 0);
            }

            // At look 1 the condition fails at once and no lamp is built. The 18 degrees keep the
            // lamps off the posts, which stand every 36.
            for (int i = 0; i < 6 && look >= 2; i++)
                Lamp(m, Cos(i * 60 + 18) * 1.72f, .38f, Sin(i * 60 + 18) * 1.72f, .08f);
            if (look >= 3)
                RoundHut(m, 1.52f, 1.52f, .36f, .90f, Teal, Orange);
            if (look >= 4)
            {
                m.Lathe([(1.80f, .26f), (1.90f, .27f), (1.90f, .36f), (1.80f, .37f)], 20, Brass);
                // Both strings end just below the tips of the kite poles built further down, such
                // as 2.05 on the pole of 2.1, so these heights belong together.
                Bunting(m, V(-1.66f, 1.80f, -1.66f), V(1.66f, 2.05f, -1.66f), 9);
                Bunting(m, V(-1.66f, 1.75f, -1.66f), V(-1.66f, 1.40f, 1.66f), 9);
            }

            m.Locator("loc_spawn01", V(0, .42f, 0));
            KitePole(m, -1.66f, 1.66f, 1.45f, Orange, Cream);
            KitePole(m, 1.66f, -1.66f, 2.1f, Teal, Oilskin);
            KitePole(m, -1.66f, -1.66f, 1.8f, Cream, Orange);
            // From look 3 the hut takes this corner, so the cask makes way.
            if (look < 3)
                Cask(m, 1.62f, 0, 1.62f, Orange);
        }
    }

    private static void KitePole(MeshBuilder m, float x, float z, float height, Vector3 colour, Vector3 other)
    {
        m.Rod(V(x, 0, z), V(x, height, z), .035f, Wood, 6);
        // Remembers where the kite's corners begin. SwayFrom then reaches only what was added
        // since, so the pole must come before this line and the string after that call, or they
        // would sway too.
        int from = m.Corners.Count;
        // The kite is tilted, turned and only then moved, so it spins about its own origin. The
        // string ends .02 below that point.
        using (m.At(TurnX(-34) * TurnY(-30) * Move(x + .14f, height + .42f, z + .05f)))
            Kite(m, .60f, colour, other);
        m.SwayFrom(from, _ => .8f);

        m.Rod(V(x, height, z), V(x + .14f, height + .40f, z + .05f), .008f, Rope, 4);
    }
}
