/*
 * Draws three producer buildings as meshes: an oil pump, a screw press and a mast of ear trumpets.
 * `Models` hands a draw method for each to `Building`, and a draw method takes a `MeshBuilder` and
 * a `look` number whose higher steps add or enlarge parts. It opens a deck scope and adds shapes
 * inside nested `using` scopes, so where a call stands among the scopes decides which transform
 * and joint it gets. The class keeps no state; the output goes into the builder.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Ironvale's resource producers.</summary>
public sealed class IronvaleProducers : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("BBuild_OilProd", 20, NoddingPump),
        .. Building("BBuild_MetalProd", 20, ScrapPress),
        .. Building("BBuild_IntelProd", 20, GossipMast),
    ];

    /// <summary>A pumpjack with a face.</summary>
    private static void NoddingPump(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.4f;
        using (PlankDeck(m, 3))
        {
            // The posts, axle and beam are placed from this point. The rod and casing at the front
            // repeat its x of -.15 as a literal, so move them by hand with it.
            Vector3 pivot = V(-.15f, 1.62f, -.10f);
            foreach (int side in BothSides)
            {
                m.Rod(V(pivot.X + side * .36f, 0, .42f), pivot + V(side * .10f, 0, 0), .075f, Orange, 7, .06f);
                m.Rod(V(pivot.X + side * .36f, 0, -.62f), pivot + V(side * .10f, 0, 0), .075f, Orange, 7, .06f);
            }

            m.Rod(pivot - V(.24f, 0, 0), pivot + V(.24f, 0, 0), .12f, Brass, 9);
            // The beam is modelled round zero, tilted by 12 degrees and only then moved to just
            // above the pivot. Swapping the turn and the move would swing it away from the axle.
            using (m.Joint("bn_arm01", pivot))
            using (m.At(TurnX(12) * Move(pivot + V(0, .12f, 0))))
            {
                m.Box(0, -.08f, 0, .22f, .22f, 2.05f, Teal, .04f, LightTeal, closed: true);
                if (look >= 3)
                    m.Box(0, -.09f, -.42f, .25f, .24f, .14f, Brass, .01f, closed: true);
                PumpHead(m, look);
                m.Box(0, -.34f, -1.02f, .46f, .62f, .36f, Dark, .07f, Steel, closed: true);
            }

            // The arm's scope has closed, so the rod has a joint of its own. Its foot at .20 sits
            // inside the casing, which is .34 high.
            using (m.Joint("bn_rod01", V(-.15f, .20f, 1.10f)))
                m.Rod(V(-.15f, .20f, 1.10f), V(-.15f, 1.10f, 1.12f), .025f, Steel, 5);
            m.Drum(-.15f, 0, 1.08f, .22f, .34f, Copper, 10, .05f, Orange);
            m.Pipe(.06f, Copper, V(.05f, .18f, 1.08f), V(.85f, .18f, 1.08f), V(.85f, .18f, -.10f));
            Tank(m, .80f, -.74f, .64f, look);
        }
    }

    private static void PumpHead(MeshBuilder m, int look)
    {
        using (m.At(0, .02f, 1.10f))
        {
            if (look >= 4)
                m.Lathe([(.20f, .34f), (.21f, .41f), (.25f, .49f), (0, .54f)], 9, Orange, Teal, LightTeal);

            m.Pebble(Vector3.Zero, V(.21f, .40f, .30f), Cream, 2.4f, 10, 7, White);
            m.Rod(V(0, -.06f, .22f), V(0, -.16f, .52f), .12f, Orange, 8, .045f);
            foreach (int side in BothSides)
            {
                m.Pebble(V(side * .175f, .14f, .10f), V(.05f, .085f, .08f), White, 2, 8, 5);
                m.Pebble(V(side * .212f, .14f, .125f), V(.025f, .045f, .042f), Ink, 2, 7, 4);
            }
        }
    }

    /// <summary>A large screw press with cubes of scrap.</summary>
    private static void ScrapPress(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.6f;
        using (StoneDeck(m, 3))
        {
            using (m.At(-.15f, 0, -.30f))
            {
                MachineHouse(m, 1.30f + look * .45f);
                m.Box(0, 0, .10f, 1.72f, .34f, 1.20f, Dark, .06f, Steel);
                foreach (int side in BothSides)
                    m.Box(side * .72f, .30f, 0, .24f, 1.46f, .42f, Teal, .05f);

                m.Box(0, 1.72f, 0, 1.86f, .32f, .56f, Teal, .07f, LightTeal, closed: true);
                using (m.Joint("bn_press01", V(0, .98f, 0)))
                {
                    m.Rod(V(0, .98f, 0), V(0, 2.34f, 0), .105f, Steel, 10);
                    for (int i = 0; i < 4; i++)
                        m.Drum(0, 1.06f + i * .15f, 0, .135f, .06f, Steel * 1.2f, 10, 0);

                    m.Box(0, .86f, 0, 1.14f, .18f, .96f, Dark, .04f, look >= 3 ? Brass : Steel, closed: true);
                    using (m.Joint("bn_wheel01", V(0, 2.38f, 0)))
                        ValveWheel(m, V(0, 2.38f, 0), look >= 2 ? .60f : .50f, Brass);
                }

                Vector3[] metals = [Copper, Steel, Brass];
                for (int i = 0; i < 7; i++)
                {
                    // As Chance goes from 0 to 1, the height goes from .40 to .66, which keeps the
                    // centres of the pieces between the bed's top at .34 and the plate's underside
                    // at .86.
                    using (m.At(TurnX(Chance(i, 2) * 40 - 20) * TurnY(i * 51) * Move(
                        (Chance(i, 4) - .5f) * .72f, .40f + Chance(i, 6) * .26f, (Chance(i, 9) - .5f) * .6f)))
                        m.Box(0, 0, 0, .38f, .08f, .26f, metals[i % 3], 0, closed: true);
                }
            }

            Crate(m, -.92f, 0, 1.02f, .42f, 8, Copper);
            Crate(m, -.40f, 0, 1.08f, .42f, -10, Steel * 1.1f);
            // The height follows the one given to MachineHouse. At look 2 the house is 2.20 high
            // and the chimney starts at 2.26, just under the roof, so change both sums together.
            if (look >= 2)
                CrookedChimney(m, V(.55f, 1.36f + look * .45f, -1.05f), .60f);
        }
    }

    /// <summary>A tall plain shed behind the press, with a roof that slopes towards the viewer.</summary>
    private static void MachineHouse(MeshBuilder m, float height)
    {
        m.Box(.10f, 0, -.80f, 2.20f, height, .72f, Teal, .06f, Teal);
        m.Box(.10f, height * .62f, -.80f, 2.22f, .16f, .74f, Cream, 0);
        // The lift of .08 makes up for the slope. The front wall is .32 before the roof's centre,
        // where 14 degrees lowers the underside by about .08, so it meets the wall's top.
        using (m.At(TurnX(14) * Move(.10f, height + .08f, -.76f)))
            m.Box(0, 0, 0, 2.44f, .12f, 1.0f, LightTeal, .04f, LightTeal * 1.05f, closed: true);
    }

    /// <summary>Three ear trumpets on a mast.</summary>
    private static void GossipMast(MeshBuilder m, int look)
    {
        m.PaintHeight = 3.2f;
        using MeshBuilder.Scope deck = PlankDeck(m, 3);
        // The ropes are drawn outside the platform's scope so that their ends stay on the deck.
        // Their top must therefore add the platform's height to reach the mast.
        GuyRopes(m, V(0, PlatformHeight(look) + 2.95f, 0));
        using (Platform(m, look, 1.08f))
        {
            m.Drum(0, 0, 0, .74f, .62f, Cream, 10, .05f, Sand, .03f);
            TentRoof(m, .66f, 1.24f, 1.32f, .20f, 10, LightTeal, Teal);
            using (m.At(0, 0, 0, -18))
                Window(m, 0, .26f, .70f, .30f, .20f);

            m.Rod(V(0, 1.0f, 0), V(0, 3.25f, 0), .085f, Wood, 8, .05f);
            m.Box(0, 2.38f, 0, 1.30f, .07f, .07f, Wood, 0, closed: true);
            using (m.Joint("bn_dish01", V(0, 1.92f, 0)))
            {
                Trumpet(m, V(0, 1.92f, .05f), 20, -16, look >= 3 ? 1.25f : 1);
                Trumpet(m, V(-.05f, 2.48f, 0), -75, -10, look >= 2 ? 1.1f : .85f);
                Trumpet(m, V(.05f, 2.62f, 0), 112, -24, .72f);
                // A yaw of -150 falls in the widest gap between the other three, from 112 round to
                // -75.
                if (look >= 2)
                    Trumpet(m, V(0, 2.15f, .05f), -150, -20, .85f);
            }

            m.Drum(0, 3.18f, 0, .15f, .12f, Orange, 8, .03f);
            Lamp(m, 0, 3.30f, 0, .07f);
        }
    }

    /// <summary>Four ropes to the corners.</summary>
    private static void GuyRopes(MeshBuilder m, Vector3 top)
    {
        Vector3[] ends = [V(-1.25f, .10f, 1.25f), V(1.25f, .10f, 1.25f), V(1.25f, .10f, -1.25f), V(-1.25f, .10f, -1.25f)];
        for (int i = 0; i < 4; i++)
        {
            m.Rod(top, ends[i], .010f, Rope, 4);
            m.Drum(ends[i].X, 0, ends[i].Z, .10f, .16f, Stone, 7, .02f);
        }
    }

    private static void Trumpet(MeshBuilder m, Vector3 at, float yaw, float pitch, float size)
    {
        // The lathe's axis points up, so 90 degrees lays it level and a negative pitch lifts the
        // mouth: -16 leaves it 16 degrees above level. The move comes last, which keeps the narrow
        // end on `at`.
        using (m.At(TurnX(90 + pitch) * TurnY(yaw) * Move(at)))
        {
            // The profile climbs the outside to the rim at .80, then turns back down the inside to
            // .50, which makes the horn hollow. Eight points make seven bands, with one colour for
            // each.
            m.Lathe([(0, 0), (.05f * size, .02f), (.065f * size, .34f * size), (.13f * size, .58f * size), (.34f * size, .80f * size),
                (.37f * size, .80f * size), (.30f * size, .78f * size), (.06f * size, .50f * size)],
                12, Brass, Copper, Copper, Copper * 1.1f, Brass, Copper * .75f, Copper * .40f);
        }
    }
}
