/*
 * Builds the large round headquarters and its sign for a given level. WinchHouse draws on a stone
 * deck from the ground up: walls, canvas roof, lantern storeys, the winch on top of them, and then
 * the extras that each level unlocks. WinchStoreys is the one source for how far the winch is
 * lifted, and the roof loop, the winch, its chain and the sign all ask it. Nothing is kept between
 * calls except what is added to the MeshBuilder, so a level must be drawn in full each time.
 * LanternStorey, Tower and LANTERN_HEIGHT are shared with the smaller camp hut.
 */
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>The Winch House: a round house under a great winch wheel.</summary>
public sealed class IronvaleHeadquarters : IModelSource
{
    /// <summary>
    /// The distance from the foot of one lantern storey to the tip of its roof, and so the step at
    /// which storeys stack and the winch climbs. The camp hut multiplies it by its own scale.
    /// </summary>
    internal const float LANTERN_HEIGHT = .98f;

    public IEnumerable<ModelRecipe> Models => BuildingLooks.Headquarters("BBuild_HQ", WinchHouse, Sign);

    private static void WinchHouse(MeshBuilder m, int level)
    {
        m.PaintHeight = 4.6f;
        using (StoneDeck(m, 6))
        {
            // Shifts the round house back by .15, which leaves room for the porch. Door, towers,
            // kitchen and locators are placed outside this scope, in the coordinates of the deck.
            using (m.At(0, 0, -.15f))
            {
                RoundWalls(m);
                TentRoof(m, 1.46f, 2.52f, 2.30f, .98f, 16, Orange * .97f, Orange * .90f);
                RoofPatches(m);
                // The first storey starts at 2.30, the tip of the main roof. With three of them
                // the last ends at 2.30 + 3 × .98 = 5.24.
                for (int i = 0; i < WinchStoreys(level); i++)
                    LanternStorey(m, 2.30f + i * LANTERN_HEIGHT);
                // Lifts platform and winch together; with no storeys this does nothing and the
                // platform sits at 2.32, right on the main roof.
                using (m.At(0, WinchStoreys(level) * LANTERN_HEIGHT, 0))
                {
                    m.Drum(0, 2.32f, 0, .92f, .26f, Plank, 12, .04f, Wood);
                    Winch(m, level);
                }

                // Stays outside the lifted scope because its two ends, at the eaves and on the
                // ground, are the same for every level.
                Chain(m, V(2.44f, 1.66f, .10f), V(2.62f, .10f, .16f), .25f, Steel * .78f);
                m.Drum(2.62f, 0, .16f, .28f, .14f, Dark, 10, .03f, Ink);
                if (level >= 6)
                    RoofGuns(m);
                if (level >= 11)
                    m.Lathe([(2.50f, 1.30f), (2.60f, 1.31f), (2.60f, 1.42f), (2.50f, 1.43f)], 16, Brass);
                if (level >= 13)
                    Dormers(m);
            }

            FrontDoor(m, 2.02f);
            Cask(m, 1.90f, 0, -2.52f, Orange);
            Vector3 towers = level >= 20 ? Brass : Orange;
            if (level >= 2)
                Tower(m, V(-2.16f, 0, -1.96f), .74f, level >= 9 ? 4.00f : 3.10f, towers, hasFlag: level >= 7, hasTurret: level >= 15);
            if (level >= 3)
                Tower(m, V(2.26f, 0, 2.06f), .66f, level >= 9 ? 3.10f : 2.00f, towers, hasFlag: level >= 7, hasTurret: level >= 16);
            // Kitchen and washing line share one corner of the deck, so the line makes way from
            // level 5. The height is a whole number of metres, which Kitchen turns into one window
            // per metre.
            if (level >= 5)
                Kitchen(m, level >= 17 ? 3.00f : level >= 10 ? 2.00f : 1.00f, level >= 19 ? Brass : Orange);
            else
                Washing(m, V(-2.60f, .95f, .9f), V(-2.55f, .95f, 2.45f));
            m.Locator("loc_slot01", V(1.50f, 1.98f, .87f));
            // Given in deck coordinates, so the shift of the house is already counted: the roof
            // gun at z = −1.05 stands at −1.05 − .15 = −1.20.
            m.Locator("loc_slot02", V(-1.62f, 1.98f, -1.20f));
        }
    }

    /// <summary>
    /// Drawn apart from the house, so it asks for the storeys itself. The pole grows by .80 for
    /// each, from 4.60 at level 1 to 7.00 from level 14.
    /// </summary>
    private static void Sign(MeshBuilder m, int level) =>
        WheelStandard(m, 2.45f, 4.60f + WinchStoreys(level) * .80f);

    /// <summary>How many storeys lift the winch above the roof.</summary>
    private static int WinchStoreys(int level) => level >= 14 ? 3 : level >= 8 ? 2 : level >= 4 ? 1 : 0;

    /// <summary>A ring of lit windows under a small roof of its own.</summary>
    internal static void LanternStorey(MeshBuilder m, float y)
    {
        m.Drum(0, y, 0, 1.02f, .70f, Cream, 12, .03f, Sand);
        for (int i = 0; i < 4; i++)
        {
            // Yaws of −105, −60, −15 and 30 degrees; the rest of the ring has no windows.
            using (m.At(0, 0, 0, i * 45 - 105))
                Window(m, 0, y + .22f, .98f, .36f, .28f);
        }

        // The roof must end at exactly y + LANTERN_HEIGHT, since the next storey or the winch
        // starts there.
        TentRoof(m, y + .66f, 1.40f, y + LANTERN_HEIGHT, .94f, 12, Orange * .97f, Orange * .90f);
    }

    private static void RoundWalls(MeshBuilder m)
    {
        m.Drum(0, 0, 0, 2.30f, .34f, DarkOlive, 16, .08f, Olive, .04f);
        m.Drum(0, .30f, 0, 2.12f, 1.12f, Cream, 16, .03f, Sand, .05f);
        m.Drum(0, .50f, 0, 2.13f, .12f, Teal, 16, 0, lean: .01f);
        // Sixteen steps of 22.5 degrees. Step 0 faces +z, where the front door stands, so it is
        // left out; even steps get a window and odd ones a post.
        for (int i = 1; i < 16; i++)
        {
            using (m.At(0, 0, 0, i * 22.5f))
            {
                if (i % 2 == 0)
                    Window(m, 0, .82f, 2.03f, .34f, .26f);
                else
                    m.Box(0, .30f, 2.02f, .16f, 1.10f, .14f, Plank, .03f);
            }
        }
    }

    /// <summary>Mismatched patches on the canvas.</summary>
    private static void RoofPatches(MeshBuilder m)
    {
        foreach ((float angle, float along, Vector3 colour) in new[]
        {
            (118f, .30f, Teal), (152f, .62f, Sailcloth), (62f, .58f, Olive), (196f, .25f, Sailcloth),
        })
        {
            // Follows the lower slope of the main roof from the eaves inwards, raised by .02 so
            // that the patch lies on the canvas. For along = .30 that gives a radius of 2.27 at y
            // = 1.58. These numbers repeat those of the TentRoof call in WinchHouse and must
            // change with them.
            Vector3 place = Around(angle, float.Lerp(2.52f, 1.69f, along), float.Lerp(1.46f, 1.80f, along) + .02f);
            // The matrices apply from left to right: the upright patch is tilted back, turned
            // outwards and only then moved. An angle of 62 becomes a yaw of 28.
            using (m.At(TurnX(-62) * TurnY(90 - angle) * Move(place)))
                m.Box(0, -.17f, 0, .46f, .36f, .035f, colour, 0, closed: true);
        }
    }

    /// <summary>Two heavy frames, a chain drum between them, and the wheel.</summary>
    private static void Winch(MeshBuilder m, int level)
    {
        Vector3 axle = V(0, 3.42f, 0);
        foreach (int side in BothSides)
        {
            m.Rod(V(-.66f, 2.46f, side * .50f), axle + V(0, 0, side * .46f), .13f, Teal, 4, .12f);
            m.Rod(V(.66f, 2.46f, side * .50f), axle + V(0, 0, side * .46f), .13f, Teal, 4, .12f);
            m.Ball(axle + V(0, 0, side * .50f), .20f, Brass, 8, 5);
        }

        // The axle becomes the origin before the spinning scope opens, so drum and wheel turn
        // round their own centre. The frames are drawn outside and stand still.
        using (m.At(axle))
        using (m.Spinning("bn_wheel01"))
        {
            ChainDrum(m);
            using (m.At(0, 0, .74f))
                HandWheel(m, level >= 18 ? 1.30f : .98f, level >= 12 ? .165f : .115f, 6, level >= 12 ? Brass : Steel * 1.05f, Plank, Orange);
        }

        // the chain runs over the eaves and into the ground
        Chain(m, V(.48f, 3.40f, -.05f), V(2.34f, 1.74f - WinchStoreys(level) * LANTERN_HEIGHT, .10f), .25f, Steel * .78f);
    }

    private static void ChainDrum(MeshBuilder m)
    {
        // Drums and lathes are built upright; the quarter turn lays them along z, the direction of
        // the axle.
        using (m.At(TurnX(90)))
        {
            m.Drum(0, -.40f, 0, .38f, .80f, Wood, 12, .02f, closed: true);
            for (int i = 0; i < 4; i++)
            {
                float y = i * .17f - .32f;
                m.Lathe([(.36f, y), (.50f, y + .02f), (.50f, y + .12f), (.36f, y + .14f)], 10, Dark, Steel * .85f, Dark * 1.3f);
            }
        }
    }

    private static void FrontDoor(MeshBuilder m, float z)
    {
        m.Box(0, 0, z, 1.30f, 1.28f, .44f, Sand, .06f, Cream);
        m.Box(0, 0, z + .20f, .86f, .98f, .08f, Wood * .8f, .02f);
        m.Box(0, 0, z + .46f, 1.16f, .07f, .44f, Plank, .02f);
        foreach (int side in BothSides)
        {
            // Each leaf ends .02 from the middle, so a dark slit of the wood behind parts the two.
            m.Box(side * .21f, .03f, z + .235f, .38f, .90f, .06f, Teal, .015f);
            m.Rod(V(side * .76f, 0, z + .70f), V(side * .76f, 1.17f, z + .70f), .035f, Wood, 6);
        }

        m.Ball(V(.06f, .48f, z + .28f), .035f, Brass, 6, 4);
        m.Sheet(V(-.78f, 1.16f, z + .72f), V(.78f, 1.16f, z + .72f), V(.72f, 1.42f, z + .16f), V(-.72f, 1.42f, z + .16f), Sailcloth);
        Lamp(m, -.76f, 1.18f, z + .70f);
        m.Locator("loc_spawn01", V(0, 0, z + .8f));
    }

    /// <summary>A small round annex.</summary>
    private static void Kitchen(MeshBuilder m, float height, Vector3 roof)
    {
        using (m.At(-2.02f, 0, 1.72f))
        {
            m.Drum(0, 0, 0, .78f, height, Cream, 12, .04f, Sand, .03f);
            m.Drum(0, .28f, 0, .785f, .10f, Teal, 12, 0);
            TentRoof(m, height + .04f, .98f, height + .62f, .16f, 12, roof * .97f, roof * .90f);
            CrookedChimney(m, V(.30f, height + .22f, -.25f), 1.10f);
            using (m.At(0, 0, 0, -30))
            {
                // Counts down from half a metre below the top in steps of one: a height of 3 gives
                // windows at 2.5, 1.5 and .5, a height of 1 only the one at .5.
                for (float y = height - .50f; y > 0; y--)
                    Window(m, 0, y, .73f, .30f, .22f);
            }
        }
    }

    /// <summary>Two roof guns shaped like pot lids, which aim between the towers.</summary>
    private static void RoofGuns(MeshBuilder m)
    {
        foreach ((float x, float z, float yaw) in new[] { (1.50f, 1.17f, -20f), (-1.62f, -1.05f, -50f) })
        {
            // Everything inside is scaled by 1.5, so the dome with radius .38 comes out at .57.
            using (m.At(x, 1.72f, z, yaw, 1.5f))
            {
                m.Drum(0, 0, 0, .36f, .22f, Dark, 12, .03f);
                m.Dome(V(0, .20f, 0), .38f, .24f, 12, Copper, Copper * 1.1f, Brass);
                m.Rod(V(0, .28f, .28f), V(0, .34f, .78f), .065f, Steel, 8);
                m.Rod(V(0, .335f, .70f), V(0, .345f, .84f), .088f, Orange, 8);
            }
        }
    }

    /// <summary>Lit gables on the main roof, on the sides that the player sees.</summary>
    private static void Dormers(MeshBuilder m)
    {
        foreach (float angle in (ReadOnlySpan<float>)[-75, -30, 15])
        {
            using (m.At(0, 1.52f, 0, angle))
            {
                m.Box(0, 0, 1.86f, .62f, .44f, .60f, Cream, 0);
                Window(m, 0, .10f, 2.15f, .34f, .24f);
                foreach (int side in BothSides)
                    m.Sheet(V(side * .42f, .38f, 2.28f), V(0, .70f, 2.28f), V(0, .70f, 1.30f), V(side * .42f, .38f, 1.30f), Teal);
            }
        }
    }

    /// <summary>A round corner tower. Late ones carry a smaller one.</summary>
    internal static void Tower(MeshBuilder m, Vector3 foot, float radius, float height, Vector3 roof, bool hasFlag, bool hasTurret)
    {
        RoundHut(m, foot.X, foot.Z, radius, height, roof, Teal);
        // The same formula as the tip of the roof in RoundHut; if one changes, the other must too,
        // or the flag floats or sinks.
        float top = height + radius * .78f;
        if (hasTurret)
        {
            using (m.At(0, height + radius * .44f, 0))
                RoundHut(m, foot.X, foot.Z, radius * .62f, 1.05f, roof, Teal);
            // The turret starts at radius × .44 above the wall, is 1.05 high, and its own roof
            // adds .62 × .78 = .48 of the radius, together about .92. For radius .74 and height
            // 4.00 the tip is at 5.73.
            top = height + radius * .92f + 1.05f;
        }

        if (hasFlag)
            Flag(m, foot.X, top - .05f, foot.Z, 1.20f, Orange, Teal);
    }
}
