/*
 * Draws four support buildings, each by one method that Models names in a recipe. The number look
 * decides how far a building has grown: the methods test it with >=, or compute sizes from it, so
 * a later look keeps the parts of the earlier ones. Parts that move are drawn inside named joints,
 * and the scope around a joint sets where its axis lies. Locators only name places, such as where
 * units appear. Most coordinates are absolute within a building, so a changed height or wall has
 * to be followed by all that stands on it.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Skarn's support buildings: radar, power, and quarters for heroes and flyers.</summary>
public sealed class SkarnSupport : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("SBuild_Radar", 20, SurveyDish),
        .. Building("SBuild_Dynamo", 10, ColdPlant),
        .. Building("SBuild_HeroPost", 10, CornerOffice),
        .. Building("SBuild_Helipad", 10, RoofTerrace),
    ];

    /// <summary>An angular radar dish.</summary>
    private static void SurveyDish(MeshBuilder m, int look)
    {
        m.PaintHeight = 3;
        using (Slab(m, 4))
        {
            Storey(m, 0, 0, -.10f, 2.50f, .80f, 2.30f, Slate, Violet * 1.3f);
            using (m.At(0, 0, -.10f))
                Numbers(m, 8, 2.50f, 2.30f, .14f, .15f, -.80f, -.70f);

            m.Pane(.40f, .12f, 1.055f, .90f, .34f, .03f, Ice * .9f, .5f);
            // The mast rises by .42 for each look after the first, and gets thicker with it: look
            // 4 gives a lift of 1.26 and a radius of .69. The dish adds the same lift, which keeps
            // it on top.
            float lift = (look - 1) * .42f;
            m.Prism(m.Polygon(8, .44f + lift * .2f), .78f, 1.10f + lift, .05f, DarkSlate * 1.2f, Slate, .06f);
            if (look >= 2)
                Storey(m, 1.42f, 0, .10f, .70f, .56f, 1.50f, DarkSlate * 1.3f);
            // Moves to the mast's top before the joint is opened, so the dish is drawn around its
            // own axis. The start at 1.08 is .02 inside the mast, which hides the seam.
            using (m.At(0, 1.08f + lift, -.10f, -32))
            using (m.Joint("bn_dish01"))
            {
                foreach (int side in BothSides)
                    m.Box(side * .40f, 0, -.05f, .11f, .80f, .30f, LightSlate, .02f, null, .02f);

                // The dish is tilted about its own centre and only then raised. In the other
                // order, the tilt would swing it away from the two posts. The minus turns its
                // hollow side, +z, upwards.
                using (m.At(TurnX(-38) * Move(0, .82f, 0)))
                    SquareDish(m);
            }

            Hedge(m, -1.55f, 1.55f);
            Hedge(m, 1.55f, 1.55f);
            Hedge(m, 1.55f, -1.55f);
        }
    }

    /// <summary>A hollow of twelve flat panels with open joints, the receiver on one boom in front of it.</summary>
    private static void SquareDish(MeshBuilder m)
    {
        Vector3 Point(float u, float v)
        {
            // Takes u and v from -1 to 1. The depth grows with the square of the distance from the
            // centre, which gives a bowl open towards +z: 0 in the middle and about .70 at the
            // corners.
            float x = u * 1.22f, y = v * .92f;
            return V(x, y, .30f * (x * x + y * y));
        }

        for (int i = 0; i < 4; i++)
        {
            for (int k = 0; k < 3; k++)
            {
                // Columns start every .5 but are .46 wide, and rows start every .67 but are .62
                // high. What is left over makes the open joints.
                float u0 = i / 2f - 1, u1 = u0 + .46f, v0 = k / 1.5f - 1, v1 = v0 + .62f;
                Vector3 shift = V(0, 0, .05f), colour = (i + k) % 2 == 0 ? Paper * .96f : LightSlate * 1.15f;
                // The front lies .05 before the back. The back lists its corners in the opposite
                // order, so that it faces the other way; with the same order, it would be missing
                // from behind.
                m.Quad(Point(u0, v0) + shift, Point(u1, v0) + shift, Point(u1, v1) + shift, Point(u0, v1) + shift, colour);
                m.Quad(Point(u0, v1), Point(u1, v1), Point(u1, v0), Point(u0, v0), DarkSlate * 1.2f);
            }
        }

        // With i as -1 and 1, one pass makes a lower or upper edge and a left or right one. The
        // long edges take two rods, because a single straight one would cut across the curve.
        for (int i = -1; i <= 1; i += 2)
        {
            m.Rod(Point(-1, i), Point(0, i), .045f, Crimson, 5);
            m.Rod(Point(0, i), Point(.98f, i), .045f, Crimson, 5);
            m.Rod(Point(i * .99f, -1), Point(i * .99f, .95f), .045f, Crimson, 5);
        }

        // The boom begins on the lower edge, about (0, -.92, .25), and ends within the receiver,
        // which reaches from .88 to 1.20.
        m.Pipe(.035f, Gunmetal * 1.8f, Point(0, -1), V(0, -.55f, 1.05f), V(0, 0, 1.10f));
        m.Rod(V(0, 0, 1.20f), V(0, 0, .88f), .12f, Crimson, 8, .16f);
        using (m.Glowing(.95f))
            m.Ball(V(0, 0, .87f), .09f, Ice, 8, 5);
    }

    /// <summary>Cooling fins around a cold core.</summary>
    private static void ColdPlant(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.2f;
        using (Slab(m, 3))
        {
            m.Box(0, 0, 0, 2.20f, .26f, 2.20f, DarkSlate, .05f, DarkSlate * 1.3f);
            using (m.Glowing(.80f))
                m.Box(0, .24f, 0, 1.20f, 1.04f, 1.20f, Ice, 0);

            // Fins are .20 apart and .075 thick, so the glowing core shows through gaps of .125.
            // The smallest is still 1.52 wide, against 1.20 for the core.
            for (int i = 0; i < 5; i++)
                m.Box(0, .34f + i * .20f, 0, 1.72f - i * .05f, .075f, 1.72f - i * .05f, LightSlate, .02f, closed: true);

            // The posts reach from .22 to 1.38 and so end inside the base, whose top is at .26,
            // and inside the lid, which starts at 1.34.
            foreach ((int x, int z) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
                m.Box(x * .86f, .22f, z * .86f, .20f, 1.16f, .20f, Slate, .03f);

            m.Box(0, 1.34f, 0, 1.98f, .14f, 1.98f, LightSlate, .04f, Paper, closed: true);
            m.Lathe([(.62f, 1.48f), (.70f, 1.50f), (.70f, 1.64f), (.60f, 1.66f), (.58f, 1.54f)], 12, Slate, Slate, LightSlate, Gunmetal);
            m.Drum(0, 1.47f, 0, .58f, .03f, Gunmetal, 12, 0);
            // Lays the joint's z axis upright, so the fan spins about z. The blades are turned
            // back by 90 degrees to lie flat, and then spread around that axis.
            using (m.At(TurnX(-90) * Move(0, 1.55f, 0)))
            using (m.Joint("bn_fan01"))
            {
                // Each blade runs through the centre, so four of them at 45 degrees make eight
                // arms. Half their length, .55, stays within the ring's inner radius of .58.
                for (int i = 0; i < 4; i++)
                {
                    using (m.At(TurnX(90) * TurnZ(i * 45 + 12)))
                        m.Box(0, 0, 0, 1.10f, .03f, .14f, LightSlate, 0, closed: true);
                }
            }

            Number(m, 9, -.82f, .56f, .965f, .09f, Gunmetal);
            ColdPlantGrows(m, look);
        }
    }

    private static void ColdPlantGrows(MeshBuilder m, int look)
    {
        // The conditions aren't exclusive: look 4 has the pipes and all three tanks, each .70
        // taller than the one before.
        if (look >= 2)
        {
            foreach (int side in BothSides)
                m.Pipe(.07f, Crimson, V(side * .55f, .75f, .90f), V(side * .55f, .75f, 1.22f), V(side * .55f, 0, 1.22f));
        }

        if (look >= 3)
        {
            Tank(m, -1.16f, .95f, .24f, 1.15f, LightSlate * .85f);
            Tank(m, -1.16f, .30f, .28f, 1.85f, LightSlate * .85f);
        }

        if (look >= 4)
            Tank(m, -1.16f, -.42f, .32f, 2.55f, LightSlate * .85f);
    }

    /// <summary>Two wings, one glass corner and a desk outside.</summary>
    private static void CornerOffice(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.6f;
        using (Slab(m, 4))
        {
            // The back wing ends at z = -1.00 + .75 = -.25, and the other begins there, at .55 -
            // .80. Together they form an L, and the terrace lies in its free corner, left of x =
            // .35.
            Storey(m, .30f, 0, -1.00f, 2.90f, 1.10f, 1.50f, Slate, Violet * 1.3f);
            Storey(m, 1.05f, 0, .55f, 1.40f, 1.10f, 1.60f, DarkSlate * 1.25f);
            CornerGlass(m, .95f, 1.08f, -.85f, 1.30f, .78f);
            m.Pane(-.30f, .16f, -.245f, 1.20f, .50f, .03f, Ice * .9f, .5f);
            using (m.At(.30f, 0, -1.00f, -90))
                Number(m, 2, 0, .26f, 1.45f, .19f);

            // the terrace: carpet, desk, chair, lamp
            m.Box(-.75f, 0, .72f, 1.60f, .020f, 1.50f, DarkCrimson * 1.4f, 0);
            m.Box(-.75f, .36f, .85f, 1.00f, .07f, .50f, Bone, .02f, Paper, closed: true);
            m.Box(-1.14f, 0, .85f, .10f, .37f, .42f, Gunmetal * 1.6f, 0);
            m.Box(-.36f, 0, .85f, .10f, .37f, .42f, Gunmetal * 1.6f, 0);
            // The pivot is below the middle of the seat, so the chair turns on the spot. Its parts
            // keep the coordinates of the building.
            using (m.Joint("bn_turn01", V(-.75f, 0, .32f)))
            {
                m.Box(-.75f, .20f, .32f, .42f, .08f, .34f, Crimson, .02f, closed: true);
                m.Box(-.75f, .22f, .16f, .42f, .62f, .08f, Crimson, .03f, closed: true);
            }

            Promote(m, look, 1.05f, 1.10f, .65f, 1.00f);

            m.Locator("loc_spawn01", V(-.75f, 0, 1.35f));
            m.Locator("loc_post01", V(-.95f, 0, 1.78f));
            // Things on the desk start near .43, which is the desk's .36 plus its thickness of
            // .07.
            m.Box(-.98f, .43f, .85f, .24f, .05f, .18f, Paper, 0);
            m.Rod(V(-.46f, .42f, .78f), V(-.46f, .72f, .74f), .018f, Gold, 5);
            m.Pane(-.46f, .70f, .78f, .16f, .05f, .16f, Ice, .95f);
            Hedge(m, -1.60f, 1.60f);
            Hedge(m, -1.60f, -.05f);
            CornerOfficeGrows(m, look);
        }
    }

    private static void CornerOfficeGrows(MeshBuilder m, int look)
    {
        if (look >= 3)
        {
            m.Drum(-1.45f, 0, .30f, .05f, .42f, Gold, 7, .01f);
            m.Drum(-1.45f, 0, 1.10f, .05f, .42f, Gold, 7, .01f);
            m.Rod(V(-1.45f, .34f, .30f), V(-1.45f, .34f, 1.10f), .035f, Crimson * 1.15f, 4);
        }
    }

    /// <summary>A landing pad with planters.</summary>
    private static void RoofTerrace(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.2f;
        using (Slab(m, 4))
        {
            // The deck's height of .42 is repeated by the chevrons, hedges, parasol, parapet and
            // the later storey. Change it in all of them, or they will float or sink.
            m.Prism(Outline.Rectangle(3.40f, 3.40f, .30f), 0, .42f, .05f, Slate, DarkSlate * 1.25f);
            // The band is .02 wider than the deck, so .01 of it stands out on each side; with the
            // same width, the two surfaces would coincide.
            using (m.Glowing(.62f))
                m.Prism(Outline.Rectangle(3.42f, 3.42f, .30f), .20f, .25f, 0, Ice);

            // Chevrons are drawn upright in x and y. This lays them flat on the deck, with their y
            // running towards -z.
            using (m.At(TurnX(-90) * Move(0, .42f, 0)))
            {
                for (int i = 0; i < 3; i++)
                    Chevron(m, 0, -.62f + i * .42f, 0, 1.00f, i == 1 ? Crimson * 1.1f : Bone);
            }

            foreach ((int x, int z) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
            {
                // Hedge takes no height here, so the scope lifts it onto the deck.
                using (m.At(0, .42f, 0))
                    Hedge(m, x * 1.42f, z * 1.42f, .36f, .36f);
            }

            m.Locator("loc_spawn01", V(0, .45f, 0));

            // a folded parasol
            m.Rod(V(1.42f, .42f, .45f), V(1.42f, 1.70f, .45f), .03f, Bone, 5);
            // The pole stays outside the joint and only the cloth turns. The scope is moved to the
            // pole but not raised, so the profile's heights count from the ground.
            using (m.At(1.42f, 0, .45f))
            using (m.Joint("bn_turn01"))
                m.Lathe([(.52f, 1.44f), (.54f, 1.47f), (.06f, 1.76f), (0, 1.78f)], 8, Crimson * .7f, Crimson, Crimson * 1.1f);

            m.Box(1.42f, .78f, .45f, .44f, .05f, .44f, Bone, .01f, closed: true);
            RoofTerraceGrows(m, look);
        }
    }

    private static void RoofTerraceGrows(MeshBuilder m, int look)
    {
        if (look >= 2)
            Parapet(m);
        if (look >= 3)
            Storey(m, 1.30f, .42f, -.62f, .72f, .80f, .90f, Slate);
        // Stands on the storey of look 3, whose top is at .42 + .80 = 1.22. It relies on that
        // condition being true here as well.
        if (look >= 4)
            CornerGlass(m, 1.30f, 1.22f, -.62f, .66f, .50f);
    }

    /// <summary>A rail on every side.</summary>
    private static void Parapet(MeshBuilder m)
    {
        // One side is drawn at z = 1.62 and repeated in quarter turns. The rails are 2.30 long and
        // end at 1.15, which leaves the corners to the hedges at 1.42.
        for (int i = 0; i < 4; i++)
        {
            using (m.At(0, .42f, 0, i * 90))
            {
                m.Box(0, .20f, 1.62f, 2.30f, .06f, .06f, LightSlate, 0, closed: true);
                foreach (int side in BothSides)
                    m.Box(side * 1.12f, 0, 1.62f, .08f, .30f, .08f, LightSlate, 0);
            }
        }
    }
}
