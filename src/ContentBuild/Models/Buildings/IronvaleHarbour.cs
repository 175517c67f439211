/*
 * Builds the meshes of a camp hut that grows with its level, of two wall pieces and of a set of
 * harbour props. Models pairs each model name with a method that adds shapes to the MeshBuilder it
 * is handed, and that builder is all the state the steps share. The hut borrows LanternStorey and
 * Tower from IronvaleHeadquarters, while decks, roofs, crates, casks and wheels come from
 * IronvaleParts. Each At scope shifts what is drawn inside it, so a shape moved out of its using
 * block lands elsewhere.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Ironvale's camp hut, wall segment and decorations.</summary>
internal sealed class IronvaleHarbour : IModelSource
{
    /// <summary>The size of the storey that lifts the winch of a camp, compared with that of a headquarters.</summary>
    private const float LANTERN = .82f;

    /// <summary>
    /// The camp's wheel standard ignores the level and keeps one height, whereas WinchHut takes it.
    /// RowingBoat and Flag need more arguments than a builder alone, so lambdas settle their
    /// colours and sizes here.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Headquarters("BBuild_Outpost", WinchHut, static (m, _) => WheelStandard(m, 2.05f, 5.20f)),
        WallSegment("BDef_TrapWall", Wall),
        WallGate("BDef_TrapGate", Gate),
        Dressing("Harbour_Pier", Pier),
        Dressing("Harbour_LampPost", LampPost),
        Dressing("Harbour_Stack", Stack),
        Dressing("Harbour_NetRack", NetRack),
        Dressing("Harbour_Table", Table),
        Dressing("Harbour_Signpost", Signpost),
        Dressing("Harbour_RowingBoat", static m => RowingBoat(m, Teal, Cream)),
        Dressing("Harbour_Buoy", Buoy),
        Dressing("Harbour_FlagPole", m => Flag(m, 0, 0, 0, 2.6f, Teal, Orange)),
        Dressing("Harbour_Fence", Fence),
    ];

    /// <summary>A small version of the headquarters, for camps.</summary>
    private static void WinchHut(MeshBuilder m, int level)
    {
        m.PaintHeight = 4.2f;
        // Inside this scope y = 0 is the top of the deck, so feet and locators below need no
        // allowance for the stone.
        using (StoneDeck(m, 5))
        {
            m.Drum(0, 0, -.20f, 1.92f, .30f, DarkOlive, 14, .06f, Olive, .04f);
            m.Drum(0, .28f, -.20f, 1.72f, 1.04f, Cream, 14, .03f, Sand, .04f);
            m.Drum(0, .48f, -.20f, 1.73f, .13f, Teal, 14, 0);
            // TentRoof is always built round the axis of the current scope and has no x or z of
            // its own, hence the shift to the centre of the drum.
            using (m.At(0, 0, -.20f))
                TentRoof(m, 1.32f, 2.16f, 2.12f, .80f, 14, Orange * .97f, Orange * .90f);
            // One storey up to level 9, two from 10 and three from 15. The winch below is raised
            // by the same count, so the two must stay in step.
            int storeys = level >= 15 ? 3 : level >= 10 ? 2 : 1;
            for (int i = 0; i < storeys; i++)
            {
                // The scale shrinks each storey, so the step must shrink too: .98 × .82 = .80.
                // Three storeys thus start at 2.10, 2.90 and 3.71, each on the roof tip of the one
                // beneath.
                using (m.At(0, 2.10f + i * LANTERN * IronvaleHeadquarters.LANTERN_HEIGHT, -.20f, 0, LANTERN))
                    IronvaleHeadquarters.LanternStorey(m, 0);
            }

            // Lifts the winch by the full height of the storeys. The last roof ends at 2.10 +
            // storeys × .80 and the plank drum starts at .22 + 1.90 = 2.12 plus the same lift,
            // just above it at every level.
            using (m.At(0, .22f + storeys * LANTERN * IronvaleHeadquarters.LANTERN_HEIGHT, -.20f))
            {
                m.Drum(0, 1.90f, 0, .62f, .20f, Plank, 10, .04f, Wood);
                foreach (int side in BothSides)
                {
                    m.Rod(V(-.45f, 2.05f, side * .34f), V(0, 2.72f, side * .32f), .09f, Teal, 4);
                    m.Rod(V(.45f, 2.05f, side * .34f), V(0, 2.72f, side * .32f), .09f, Teal, 4);
                }

                // Moving to the axle before opening the joint puts the wheel's centre at the
                // origin of what the joint carries. The four struts stay outside and so don't move
                // with it.
                using (m.At(0, 2.72f, 0))
                using (m.Joint("bn_wheel01"))
                {
                    m.Rod(V(0, 0, -.30f), V(0, 0, .42f), .26f, Wood, 10);
                    using (m.At(0, 0, .50f))
                        HandWheel(m, .66f, .085f, 5, level >= 14 ? Brass : Steel, Plank, Orange);
                }
            }

            m.Box(0, 0, 1.50f, .72f, .98f, .14f, Wood, .02f);
            m.Box(0, .02f, 1.56f, .58f, .88f, .06f, Teal, .02f);
            foreach (int side in BothSides)
                Window(m, side * .78f, .66f, 1.26f, .32f, .26f);
            m.Locator("loc_spawn01", V(0, 0, 2));
            m.Locator("loc_slot01", V(-1.65f, .30f, 1.60f));
            Washing(m, V(-2.10f, .85f, .35f), V(-1.90f, .85f, 2.00f));
            Crate(m, 1.70f, 0, 1.75f, .42f, 14, Olive);
            Cask(m, 1.25f, 0, 1.95f, Orange);
            WinchHutGrows(m, level);
        }
    }

    /// <summary>Late camps have these levels in quick succession, so most steps are late.</summary>
    private static void WinchHutGrows(MeshBuilder m, int level)
    {
        // From level 12 both towers gain a whole metre: the front one goes from 2.10 to 3.10, the
        // rear one from 2.80 to 3.80. Flags and turrets follow, because Tower measures them from
        // the height.
        float growth = level >= 12 ? 1.00f : 0;
        Vector3 roof = level >= 19 ? Brass : Orange;
        if (level >= 2)
            IronvaleHeadquarters.Tower(m, V(1.82f, 0, 1.30f), .54f, 2.10f + growth, roof, hasFlag: level >= 7, hasTurret: level >= 16);
        if (level >= 3)
            CrookedChimney(m, V(1.10f, 1.55f, -.85f), .95f);
        if (level >= 4)
            IronvaleHeadquarters.Tower(m, V(-1.75f, 0, -1.70f), .60f, 2.80f + growth, roof, hasFlag: level >= 7, hasTurret: level >= 18);
        if (level >= 14)
            m.Lathe([(2.12f, 1.16f), (2.22f, 1.17f), (2.22f, 1.28f), (2.12f, 1.29f)], 14, Brass);
    }

    /// <summary>Masonry under one long coping. Every other piece is turned, so that two halves make a post every two metres.</summary>
    private static void Wall(MeshBuilder m)
    {
        m.PaintHeight = 1.1f;
        m.Box(0, 0, 0, 1, .16f, .46f, Stone * .8f, 0, Stone * .9f);
        using MeshBuilder.Scope raised = m.Joint("bn_wall01");
        // The joint opened above stays open to the end of the method, so everything from here on
        // rises with it while the footing stays put. This block starts at .14, inside the .16 high
        // footing, which leaves no slit between them.
        m.Box(0, .14f, 0, 1, .72f, .30f, Stone * 1.15f, 0);
        m.Box(0, .84f, 0, 1, .10f, .40f, Wood * .85f, 0, Cream);
        // The half post reaches from x = .32 to .50, exactly the edge of the one metre piece,
        // where it meets the half post of a turned neighbour.
        m.Box(.41f, .10f, 0, .18f, 1.06f, .44f, Stone, 0, Sand);
    }

    /// <summary>Half of the gate in a gap of a wall: a spar beside the post, fully raised.</summary>
    private static void Gate(MeshBuilder m)
    {
        m.PaintHeight = 2.4f;
        m.Box(.56f, 0, 0, .26f, .9f, .32f, Wood * .8f, 0, Plank);
        // Starts at .8, inside the .9 high block, and leans outwards by .16 on its way up to 2.4,
        // thinning from .1 to .07.
        m.Rod(V(.56f, .8f, 0), V(.72f, 2.4f, 0), .1f, Orange, 5, .07f, 0);
    }

    /// <summary>A landing stage with a hoist, its open end at −x.</summary>
    private static void Pier(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        for (int i = 0; i < 10; i++)
        {
            // Integer division and remainder turn one counter into five pairs of piles: i = 0 and
            // 1 give x = −2.3 with z = −.85 and .85, i = 8 and 9 give x = 2.3. Writing i / 2f
            // would break the pairs.
            float x = i / 2 * 1.15f - 2.3f, z = i % 2 * 1.7f - .85f;
            m.Rod(V(x, -2.2f, z), V(x, .22f, z), .13f, Wood * .75f, 7);
        }

        for (int i = 0; i < 17; i++)
            m.Box(i * .3f - 2.4f, 0, 0, .3f, .1f, 2.05f, Mix(Plank * .9f, Sand, i % 2 * .25f + Chance(i, 2) * .3f), 0);

        m.Box(1.5f, .1f, -.3f, 1.1f, .80f, 1.0f, Cream, .06f, Sand);
        // The front of the hut is at z = −.3 + 1.0 / 2 = .2, so at .19 the window frame is bedded
        // in the wall and its face still stands clear.
        Window(m, 1.5f, .42f, .19f, .5f, .22f);
        using (m.At(1.5f, 0, -.3f))
            VaultRoof(m, 1.3f, 1.2f, .88f, .42f, 5, Orange, Sailcloth);

        m.Rod(V(-1.2f, .1f, -.6f), V(-1.2f, 1.9f, -.6f), .10f, Teal, 8);
        // The vector is the point the crane turns about, at the head of the mast. Coordinates
        // inside stay those of the pier: the boom passes x = −1.2 at about y = 1.81, and the rope
        // starts on the boom at x = −2.6.
        using (m.Joint("bn_crane01", V(-1.2f, 1.8f, -.6f)))
        {
            m.Rod(V(-.7f, 1.72f, -.6f), V(-2.8f, 2.1f, -.4f), .07f, Orange, 6);
            m.Rod(V(-2.6f, 2.06f, -.42f), V(-2.6f, 1.05f, -.42f), .012f, Dark, 4);
            // Hangs in the air on purpose: with a size of .40 its top comes to just under 1.05,
            // where the rope ends.
            Crate(m, -2.6f, .70f, -.42f, .40f, 10, Plank);
        }

        Cask(m, .2f, .1f, .6f, Orange);
        Crate(m, -.3f, .1f, .5f, .36f, 30, Olive);
    }

    private static void LampPost(MeshBuilder m)
    {
        m.Drum(0, 0, 0, .13f, .16f, DarkStone, 8, .03f);
        m.Rod(V(0, .1f, 0), V(0, 1.30f, 0), .038f, Teal * .8f, 6);
        m.Pipe(.028f, Teal * .8f, V(0, 1.28f, 0), V(.10f, 1.46f, 0), V(.28f, 1.44f, 0));
        m.Drum(.29f, 1.38f, 0, .07f, .05f, Orange, 8, .02f, lean: .03f);
        // The globe's top, 1.27 + .13 = 1.40, is tucked into the shade that starts at 1.38. Only
        // the globe is drawn in the glowing scope, so post and shade stay unlit.
        using (m.Glowing(1))
            m.Ball(V(.29f, 1.27f, 0), .13f, Warm, 7, 4);
    }

    /// <summary>Crates, casks and a coil of rope.</summary>
    private static void Stack(MeshBuilder m)
    {
        Crate(m, 0, 0, 0, .42f, 10, Olive);
        Crate(m, .46f, 0, .1f, .38f, -12, Plank);
        // Rests on the first crate, whose boards end at .42 × .8 = .336. A new size for that crate
        // means a new height here.
        Crate(m, .16f, .34f, .02f, .34f, 30, Sand);
        Cask(m, -.42f, 0, .14f, Orange);
        Cask(m, -.30f, 0, -.26f, Teal);
        // The profile ends on the point where it began, which closes the coil into a solid ring.
        // Its five points make four strips, one for each colour.
        using (m.At(.42f, 0, -.40f))
            m.Lathe([(.10f, 0), (.22f, .02f), (.22f, .13f), (.10f, .15f), (.10f, 0)], 10, Rope, Rope * 1.1f, Rope, Wood);
    }

    /// <summary>A rack with drying nets and two fish.</summary>
    private static void NetRack(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            m.Rod(V(side * .9f, 0, -.18f), V(side * .9f, 1.15f, 0), .04f, Wood, 5);
            m.Rod(V(side * .9f, 0, .18f), V(side * .9f, 1.15f, 0), .04f, Wood, 5);
        }

        m.Rod(V(-1.0f, 1.12f, 0), V(1.0f, 1.12f, 0), .035f, Plank, 5);
        // Remembers where the nets begin, so that the sway set below leaves the poles alone. The
        // fish are added after that call and hang still.
        int from = m.Corners.Count;
        for (int i = 0; i < 5; i++)
        {
            float x = i * .34f - .82f, drop = .62f + .18f * Chance(i, 6);
            m.Sheet(V(x, 1.1f - drop, .06f), V(x + .30f, 1.1f - drop * .9f, .02f), V(x + .34f, 1.1f, 0), V(x, 1.1f, 0), i % 2 == 0 ? Teal * .8f : Rope * .9f);
        }

        // Zero at the rail, where y = 1.1, and growing by as much as a corner hangs below it, so
        // the nets stay tied on while their lower edges move.
        m.SwayFrom(from, p => MathF.Max(0, 1.1f - p.Y));
        foreach (float x in (ReadOnlySpan<float>)[-.35f, .42f])
            m.Pebble(V(x, .92f, .12f), V(.05f, .17f, .03f), LightTeal, 2, 6, 4, Cream);
    }

    private static void Table(MeshBuilder m)
    {
        m.Box(0, .42f, 0, 1.30f, .06f, .56f, Plank, .01f, closed: true);
        foreach (int side in BothSides)
        {
            // One loop serves both axes: side picks the left or right leg here, the front or back
            // bench in the next line, and then one end of both benches. Legs reach .01 into the
            // boards they carry.
            m.Box(side * .48f, 0, 0, .09f, .43f, .44f, Wood, 0);
            m.Box(0, .24f, side * .52f, 1.20f, .05f, .22f, Plank * .92f, .01f, closed: true);
            m.Box(side * .42f, 0, .52f, .07f, .25f, .16f, Wood, 0);
            m.Box(side * .42f, 0, -.52f, .07f, .25f, .16f, Wood, 0);
            m.Drum(side * .34f, .48f, .08f, .085f, .05f, side > 0 ? Teal : White, 7, .01f, Warm);
        }

        m.Drum(0, .48f, -.04f, .12f, .14f, Copper, 8, .02f, Orange);
    }

    private static void Signpost(MeshBuilder m)
    {
        m.Rod(V(0, 0, 0), V(.03f, 1.45f, 0), .045f, Wood, 6);
        foreach ((float y, float yaw, Vector3 colour) in new[] { (1.18f, -12f, Teal), (.94f, 24f, Orange), (.70f, -40f, Cream) })
        {
            using (m.At(0, y, 0, yaw))
            {
                m.Box(.26f, 0, .06f, .62f, .17f, .04f, colour, .01f, closed: true);
                // The board's face is at z = .06 + .02 = .08, and this strip covers .08 to .09, so
                // it lies on the face without sharing its plane. On the cream board it turns to
                // wood, or it would vanish.
                m.Box(.20f, .06f, .085f, .34f, .05f, .01f, colour == Cream ? Wood : Cream, 0);
            }
        }
    }

    /// <summary>The water line is at its origin.</summary>
    internal static void RowingBoat(MeshBuilder m, Vector3 hull, Vector3 gunwale)
    {
        // Lists half of a cross-section, from the keel up the outside, over the gunwale and down
        // to the floor inside. Depths are fixed while the width scales, so the narrow last rib, at
        // .05, pinches into the bow.
        Vector3[] Rib(float z, float width, float deck) =>
            Outline.Section(z, (0, -.14f), (width * .7f, -.10f), (width, deck), (width * .84f, deck), (width * .6f, .06f), (0, .05f));
        // The ten colours are five strips for one side and the same five in reverse for the other.
        // Change them in mirrored pairs or the boat gets two different sides.
        m.Loft([Rib(-.80f, .26f, .24f), Rib(-.30f, .40f, .20f), Rib(.30f, .38f, .22f), Rib(.86f, .05f, .34f)], Wood, hull, gunwale, Wood, Plank,
            Plank, Wood, gunwale, hull, Wood);
        m.Box(0, .12f, -.20f, .66f, .04f, .18f, Plank, 0, closed: true);
        foreach (int side in BothSides)
            m.Rod(V(side * .20f, .20f, -.45f), V(side * .75f, .12f, .45f), .022f, Orange, 5);
    }

    private static void Buoy(MeshBuilder m)
    {
        // Starts at −.30, below the origin, and ends at radius 0, which closes the top at the
        // height where the lamp stands.
        m.Lathe([(.18f, -.30f), (.34f, -.08f), (.34f, .08f), (.12f, .50f), (.08f, .52f), (0, .52f)], 9, Dark, Orange, Cream, Orange, Orange);
        Lamp(m, 0, .52f, 0, .07f);
    }

    private static void Fence(MeshBuilder m)
    {
        // Pickets stand at −.75, −.25, .25 and .75 on a piece two metres long, so the half metre
        // spacing carries on across the joint with the next piece.
        for (int i = 0; i < 4; i++)
            m.Box(i * .5f - .75f, 0, 0, .11f, .46f + .10f * Chance(i, 9), .09f, i == 1 ? Teal : Plank, .01f);
        m.Rod(V(-1, .32f, .06f), V(1, .34f, .06f), .03f, Rope, 5);
        m.Rod(V(-1, .16f, .06f), V(1, .14f, .06f), .03f, Rope, 5);
    }
}
