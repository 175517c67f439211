/*
 * Builds the meshes of Skarn's gun turrets from the ground up. A typical method opens its scopes
 * in a fixed order: slab, terraces, a transform with the resting yaw, turret, then barrel. What is
 * added inside the turret turns with it, and what is added inside the barrel also pitches with it,
 * so moving a shape across a closing brace changes how it moves in the game. The look number
 * lengthens, doubles or gilds parts, and the small helpers draw barrels that a gun may need more
 * than once. Muzzles are placed inside the barrel scope, just ahead of the visible mouth.
 */
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Skarn's guns, shaped like office equipment: a crimson machine with thick iron barrels on a dark foot.</summary>
public sealed class SkarnGuns : IModelSource
{
    /// <summary>Of all barrels. No kind of building repaints it.</summary>
    private static readonly Vector3 s_Iron = Hex(0x2E2C32);

    public IEnumerable<ModelRecipe> Models =>
    [
        .. Building("SDef_MGTurret", 20, StampTurret),
        .. Building("SDef_Cannon", 20, LedgerGun),
        .. Building("SDef_Sprayer", 20, WaxNozzle),
        .. Building("SDef_Flak", 20, AirspaceMeter),
        .. Building("SDef_Mortar", 20, ParcelMortar),
        .. Building("SDef_Lamp", 20, InterviewLamp),
        .. Building("SDef_SeaGun", 20, TollBuoy),
    ];

    /// <summary>Two arms with rubber stamps.</summary>
    private static void StampTurret(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.8f;
        using (Slab(m, 2))
        using (Terraces(m, look, 1.62f, .18f))
        {
            m.Box(0, 0, 0, 1.22f, .46f, 1.22f, Slate, .06f, LightSlate * .9f, .07f);
            Numbers(m, 1, 1.12f, 1.12f, .10f, .10f);
            m.Drum(0, .46f, 0, .46f, .10f, s_Iron, 8, .02f);
            // The drum ends at .56, so the turret sinks .01 into it. The yaw comes before the
            // turret scope and is therefore its resting direction, not a part of its shape.
            using (m.At(0, .55f, 0, WATCH))
            using (Turret(m))
            {
                m.Box(0, 0, -.14f, 1.04f, .50f, .88f, Slate * 1.05f, .09f, LightSlate, .04f);
                m.Box(0, .49f, -.14f, .34f, .07f, .56f, Bone, .02f);
                // The vector is the point the arms pitch about. Shapes inside the scope still use
                // the turret's coordinates.
                using (Barrel(m, V(0, .16f, .20f)))
                {
                    StampArm(m, -.21f, .16f, 1, look);
                    StampArm(m, .21f, .16f, 2, look);
                    // The third arm sits between and above the others: their blocks end at .16 +
                    // .17 = .33, which is where its block begins at .50 - .17. Its own number
                    // keeps its muzzle apart from the other two.
                    if (look >= 3)
                        StampArm(m, 0, .50f, 3, look);
                }
            }
        }
    }

    private static void StampArm(MeshBuilder m, float x, float y, int number, int look)
    {
        m.Rod(V(x, y, .24f), V(x, y + .02f, .76f), .12f, s_Iron, 8);
        // The block spans z .73 to .85, the rubber reaches .885 and the muzzle ends at .90.
        // Whoever lengthens the arm must move all of them, or the shot starts inside the stamp.
        m.Box(x, y - .17f, .79f, .38f, .34f, .12f, look >= 4 ? Gold : Bone, .03f, closed: true);
        m.Box(x, y - .11f, .86f, .29f, .26f, .05f, s_Iron, 0, closed: true);
        Muzzle(m, V(x, y + .02f, .30f), V(x, y + .02f, .90f), number);
    }

    /// <summary>A heavy book that fires from its spine.</summary>
    private static void LedgerGun(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using MeshBuilder.Scope slab = Slab(m, 3);
        // Files piled on the slab, three at look 1 and one more for each further look. They come
        // before the terraces, so they stay on the ground when the gun is raised.
        for (int i = 0; i < look + 2; i++)
            m.Box(-1.06f, i * .12f, 1.06f, .46f, .11f, .34f, i == 1 ? Crimson : Slate, 0, Paper);

        using (Terraces(m, look, 2.40f, .70f, rise: .6f))
        {
            m.Prism(m.Polygon(8, 1.02f), 0, .40f, .07f, Crimson * 1.2f, Slate, .08f);

            using (m.At(0, .40f, 0, WATCH))
            using (Turret(m))
            {
                using MeshBuilder.Scope barrel = Barrel(m, V(0, .10f, -.10f));

                // two covers lean against each other, pages between them
                foreach (int side in BothSides)
                {
                    // Tilting comes before moving, so a cover leans about its own foot. The right
                    // one starts at x .34 and its top moves inward by .95 * sin 24, about .39, so
                    // the two covers meet near the middle at a height of about .97.
                    using (m.At(TurnZ(side * 24) * Move(side * .34f, .10f, -.12f)))
                    {
                        m.Box(0, 0, 0, .11f, .95f, 1.35f, Crimson, .03f, Crimson * 1.15f, closed: true);
                        // Multiplying by side mirrors the pair: positive offsets lie on the outer
                        // face of a cover, and the negative one below puts the pages on its inner
                        // face.
                        m.Box(side * .062f, .18f, 0, .02f, .50f, .72f, DarkCrimson * 1.5f, 0);
                        m.Box(side * .07f, .36f, 0, .02f, .14f, .40f, Gold, 0);
                        m.Box(side * -.10f, .05f, 0, .10f, .82f, 1.20f, Paper, 0, closed: true);
                    }
                }

                m.Rod(V(0, .48f, .10f), V(0, .60f, 1.02f), .30f, s_Iron, 10, .27f);
                // The collar grows at look 2 and turns to gold at look 4. It must stay wider than
                // the barrel, which has narrowed to .27 here.
                m.Rod(V(0, .585f, .90f), V(0, .615f, 1.16f), look >= 2 ? .37f : .35f, look >= 4 ? Gold : Bone, 10);
                // A dark disc plays the bore. It ends at z 1.17, .01 ahead of the collar, since
                // otherwise the collar's closed end would hide it.
                m.Rod(V(0, .615f, 1.15f), V(0, .616f, 1.17f), .28f, s_Iron * .5f, 10, bevel: 0);
                Muzzle(m, V(0, .48f, .10f), V(0, .616f, 1.18f));
                m.Sheet(V(-.05f, .95f, -.45f), V(.05f, .95f, -.45f), V(.05f, .40f, -.98f), V(-.05f, .40f, -.98f), Gold);
            }
        }
    }

    /// <summary>A pear-shaped tank of hot wax with a nozzle.</summary>
    private static void WaxNozzle(MeshBuilder m, int look)
    {
        m.PaintHeight = 1.8f;
        using (Slab(m, 2))
        using (Terraces(m, look, 1.62f, .18f, rise: 1.5f, corners: 6))
        {
            m.Prism(m.Polygon(6, .76f), 0, .26f, .05f, DarkSlate * 1.15f, Slate, .05f);
            using (m.At(0, .26f, 0, WATCH))
            using (Turret(m))
            {
                // The pairs are radius and height from the bottom up. Eight points make seven
                // bands, and the seven colours belong to them in that order, so a new point needs
                // a new colour. The last radius of 0 closes the top.
                m.Lathe([(.36f, 0), (.55f, .08f), (.58f, .30f), (.47f, .58f), (.28f, .82f), (.20f, 1.02f), (.10f, 1.12f), (0, 1.13f)], 12,
                    DarkCrimson * 1.3f, Crimson * .95f, Crimson, Crimson, Gunmetal * 1.8f, LightSlate, Crimson);
                // The wax band is a second skin around the tank. Its radius of about .60 has to
                // exceed the tank's .58 there, or the glow would vanish inside.
                using (m.Glowing(.9f))
                    m.Lathe([(.54f, .17f), (.595f, .18f), (.60f, .29f), (.55f, .30f)], 12, Wax);

                m.Lathe([(.55f, .30f), (.605f, .31f), (.585f, .37f), (.52f, .38f)], 12, s_Iron);
                foreach (int side in BothSides)
                    m.Pipe(.035f, LightSlate, V(side * .56f, .05f, -.10f), V(side * .60f, .50f, -.10f), V(side * .20f, 1.00f, -.04f));

                if (look >= 3)
                    m.Lathe([(.40f, .60f), (.46f, .61f), (.42f, .70f), (.34f, .71f)], 12, s_Iron);
                using MeshBuilder.Scope barrel = Barrel(m, V(0, .52f, .34f));
                Muzzle(m, V(0, .65f, .78f), V(0, .70f, 1.08f));
                // The pipe starts at the barrel's pivot, so it pitches about its root and doesn't
                // pull out of the tank.
                m.Rod(V(0, .52f, .34f), V(0, .66f, .82f), look >= 2 ? .18f : .15f, s_Iron, 8);
                m.Rod(V(0, .65f, .78f), V(0, .70f, .98f), .14f, s_Iron, 10, .26f);
                using (m.Glowing(1))
                {
                    // The ball's radius of .20 fits into the funnel, which has opened to .26 at
                    // this point.
                    m.Ball(V(0, .70f, .97f), .20f, Wax, 9, 5);
                    m.Ball(V(0, .42f, 1.00f), .06f, Wax, 6, 4);
                }
            }
        }
    }

    /// <summary>An anti-air gun shaped like a parking meter.</summary>
    private static void AirspaceMeter(MeshBuilder m, int look)
    {
        m.PaintHeight = 2.4f;
        using (Slab(m, 2))
        using (Terraces(m, look, 1.40f, .18f, rise: 2.2f, corners: 8))
        {
            m.Box(0, 0, 0, .80f, .24f, .80f, DarkSlate * 1.2f, .05f, Slate);
            m.Rod(V(0, .20f, 0), V(0, 1.12f, 0), .16f, s_Iron, 8, .13f);
            // The default vector is zero, so the whole head pitches about the top of the pole. The
            // further turn by -30 is built into the shape and points the barrels, drawn along z,
            // upwards at rest.
            using (m.At(0, 1.10f, 0, -30))
            using (Turret(m))
            using (Barrel(m, default))
            using (m.At(TurnX(-30)))
            {
                Muzzle(m, V(0, .55f, 0), V(0, .55f, .30f));
                foreach (int side in BothSides)
                    FlakBarrel(m, side * .54f, look);

                // Two equal sections make a straight body from z -.22 to .20. The points describe
                // the right half: mirrored, with the two on the middle line counted once, they
                // give eight sides, hence eight colours in a symmetrical order.
                m.Loft(
                    [
                        Outline.Section(-.22f, (0, -.02f), (.36f, 0), (.42f, .40f), (.30f, .78f), (0, .90f)),
                        Outline.Section(.20f, (0, -.02f), (.36f, 0), (.42f, .40f), (.30f, .78f), (0, .90f)),
                    ],
                    Slate, Slate, LightSlate, LightSlate, LightSlate, LightSlate, Slate, Slate);
                m.Box(0, .36f, .21f, .60f, .36f, .04f, Gunmetal, .01f);
                m.Pane(0, .40f, .225f, .50f, .28f, .03f, Ice * .85f, .6f);
                // The needle's box stands on its own origin, so turning it first makes it swing
                // about its foot on the dial.
                using (m.At(TurnZ(-35) * Move(0, .42f, .25f)))
                    m.Box(0, 0, 0, .035f, .22f, .02f, Crimson, 0);

                m.Box(0, .10f, .21f, .30f, .10f, .05f, Gold, .01f);
                m.Box(0, .13f, .24f, .15f, .025f, .02f, Ink, 0);
                m.Rod(V(0, .86f, 0), V(0, 1.08f, 0), .05f, Crimson, 7, .03f);
                using (m.Glowing(1))
                    m.Ball(V(0, 1.14f, 0), .09f, Ice, 8, 5);
            }
        }
    }

    private static void FlakBarrel(MeshBuilder m, float x, int look)
    {
        // The barrels grow with the look: .76 at look 1, .94 at look 4. The collar is placed from
        // the same value and overlaps the end by .04, so it follows along.
        float reach = .70f + look * .06f;
        m.Box(x, .24f, -.02f, .22f, .32f, .50f, Slate, .04f, closed: true);
        m.Rod(V(x, .40f, .10f), V(x, .40f, reach), .095f, s_Iron, 7);
        m.Rod(V(x, .40f, reach - .04f), V(x, .40f, reach + .12f), .14f, look >= 4 ? Gold : Bone, 7);
    }

    /// <summary>An open box on a spring.</summary>
    private static void ParcelMortar(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        using MeshBuilder.Scope slab = Slab(m, 3);
        (Vector3 Place, float Yaw)[] parcels = [(V(-1.04f, 0, 1.06f), 5), (V(-.62f, 0, 1.12f), -12), (V(-.86f, .32f, 1.08f), 25), (V(-1.08f, 0, .62f), -4)];
        // Look 1 shows three parcels, higher looks four, and the minimum keeps the slice within
        // the array. The order matters: the third parcel lies at .32 on top of the first two and
        // would float without them.
        foreach ((Vector3 place, float yaw) in parcels[..Math.Min(look + 2, 4)])
        {
            using (m.At(place, yaw))
                Parcel(m, .38f);
        }

        using (Terraces(m, look, 2.40f, .70f, rise: .35f))
        {
            m.Box(0, 0, 0, 1.70f, .34f, 1.70f, DarkSlate * 1.15f, .07f, Slate, .06f);
            using (m.At(0, .34f, 0, WATCH))
            using (Turret(m))
            {
                foreach (int side in BothSides)
                    m.Box(side * .66f, 0, 0, .14f, .62f, .56f, s_Iron, .03f, null, .03f);

                // Pivot and move name the same point, so the box pitches about the middle of its
                // bottom. The turn by 32 leans it forward, and from here on local y is the
                // direction of fire.
                using (Barrel(m, V(0, .10f, -.05f)))
                using (m.At(TurnX(32) * Move(0, .10f, -.05f)))
                {
                    // Along that y the rim ends at .80 + .26 = 1.06, so the locator lies just
                    // outside the opening.
                    m.Locator("loc_muzzle01", V(0, 1.10f, 0));
                    m.Box(0, 0, 0, 1.12f, .95f, 1.12f, Slate, .03f, Ink, closed: true);
                    m.Box(0, .30f, 0, 1.14f, .24f, 1.14f, Crimson * 1.2f, 0);
                    // The box is closed. This dark sheet lies .015 above its lid, inside the rim,
                    // and makes it look open.
                    m.Box(0, .965f, 0, 1.00f, .012f, 1.00f, Ink, 0);
                    foreach ((float x, float z, float w, float d) in new[]
                    {
                        (-.56f, 0f, .09f, 1.20f), (.56f, 0f, .09f, 1.20f), (0f, -.56f, 1.20f, .09f), (0f, .56f, 1.20f, .09f),
                    })
                        m.Box(x, .80f, z, w, .26f, d, Bone, .02f);

                    using (m.At(0, .88f, 0, 20))
                        Parcel(m, .62f);
                }
            }
        }
    }

    /// <summary>A desk lamp as tall as a house.</summary>
    private static void InterviewLamp(MeshBuilder m, int look)
    {
        m.PaintHeight = 3;
        using MeshBuilder.Scope slab = Slab(m, 3);
        Chair(m);
        using (Terraces(m, look, 2.00f, .70f, rise: 1.5f, corners: 12))
        {
            m.Prism(m.Polygon(8, .84f), 0, .30f, .07f, DarkSlate * 1.2f, Slate, .05f);
            m.Prism(m.Polygon(8, .50f), .28f, .46f, .04f, s_Iron, LightSlate);
            using (m.At(0, .44f, 0, WATCH))
            using (Turret(m))
            {
                // Both arms, the hinges, the barrel's pivot and the shade are placed from these
                // two points, so the lamp can be reshaped here without pulling it apart.
                Vector3 elbow = V(0, 1.15f, -.72f), head = V(0, 1.95f, .10f);
                foreach (int side in BothSides)
                {
                    m.Rod(V(side * .12f, 0, 0), elbow + V(side * .12f, 0, 0), .08f, s_Iron, 5);
                    m.Rod(elbow + V(side * .10f, 0, 0), head + V(side * .10f, 0, 0), .075f, s_Iron, 5);
                }

                m.Rod(elbow - V(.20f, 0, 0), elbow + V(.20f, 0, 0), .13f, Crimson, 8);
                m.Rod(head - V(.18f, 0, 0), head + V(.18f, 0, 0), .11f, Crimson, 8);
                // Size comes first, so the shade grows about its own origin and its place on the
                // arm stays put. The locator is scaled as well: at look 2 it lies .50 * 1.18 = .59
                // from that origin, still in the mouth.
                using (Barrel(m, head))
                using (m.At((look >= 2 ? Size(1.18f) : Size(1)) * TurnX(72) * Move(head + V(0, -.04f, .10f))))
                {
                    m.Locator("loc_muzzle01", V(0, .50f, 0));
                    // The profile runs up the outside to the rim at .62 and then back down the
                    // inside, which gives the shade a visible lining. Seven points take six
                    // colours.
                    m.Lathe([(0, -.22f), (.16f, -.20f), (.20f, .02f), (.58f, .40f), (.62f, .48f), (.54f, .47f), (.16f, .12f)], 12, Crimson, Crimson,
                        Crimson * 1.05f, LightSlate, LightSlate, LightSlate);
                    using (m.Glowing(.6f))
                        m.Lathe([(.52f, .455f), (.44f, .465f), (.30f, .48f), (0, .49f)], 12, PaleIce, Ice * .75f, PaleIce);
                }
            }

            // Added after the turret scope has closed, so the number stays on the foot while the
            // lamp turns.
            Number(m, 3, .0f, .08f, .815f, .055f);
        }
    }

    private static void Chair(MeshBuilder m)
    {
        // Seat and back start at the same height, and the single leg reaches .02 into the seat.
        m.Box(-1.08f, .18f, 1.08f, .30f, .05f, .30f, Bone, .01f, closed: true);
        m.Box(-1.21f, .18f, 1.08f, .05f, .34f, .30f, Bone, .01f);
        m.Box(-1.08f, 0, 1.08f, .08f, .20f, .08f, Gunmetal * 1.6f, 0);
    }

    /// <summary>A buoy with a barrier, placed in the water.</summary>
    private static void TollBuoy(MeshBuilder m, int look)
    {
        m.PaintHeight = 2;
        // Takes the place of a slab: the hull reaches from .55 below the origin to .16 above it,
        // so y 0 acts as the waterline.
        m.Prism(m.Polygon(8, 1.36f), -.55f, .16f, .08f, Gunmetal * 1.4f, DarkSlate * 1.2f);
        // Only .01 wider than the hull, which is enough for the glowing band to show around it.
        using (m.Glowing(.6f))
            m.Prism(m.Polygon(8, 1.37f), .0f, .10f, 0, Ice);

        m.Lathe([(1.08f, .15f), (.98f, .36f), (.90f, .56f), (.82f, .76f), (.60f, .86f), (0, .86f)], 8,
            DarkSlate, Crimson, DarkSlate, DarkSlate * 1.3f, Slate);
        // Lifting and turning are separate steps, so the terraces are raised to the deck but don't
        // take the resting yaw.
        using (m.At(0, .84f, 0))
        using (Terraces(m, look, 1.30f, .34f))
        using (m.At(0, 0, 0, WATCH))
        using (Turret(m))
        {
            m.Box(0, 0, -.05f, .72f, .52f, .74f, Slate, .06f, LightSlate, .03f);
            using (Barrel(m, V(0, .11f, .27f)))
            {
                // One barrel in the middle up to look 2, a pair from look 3. The muzzle blocks are
                // .35 wide, so .19 to each side leaves a gap of .03, and muzzle 1 moves from the
                // middle to the left.
                if (look < 3)
                    TollBarrel(m, 0, 1, look);
                else
                {
                    TollBarrel(m, -.19f, 1, look);
                    TollBarrel(m, .19f, 2, look);
                }
            }

            m.Box(0, .52f, -.05f, .36f, .10f, .36f, Bone, .02f);
            m.Rod(V(.44f, .20f, -.05f), V(.44f, .52f, -.05f), .07f, Gunmetal * 1.6f, 6);
            for (int i = 0; i < 6; i++)
            {
                // The step between pieces equals the length of a piece, .17 up and .09 back, so
                // each one starts where the last ended and the pole is unbroken. Change both lines
                // together. It stands outside the barrel scope and turns with the turret without
                // pitching.
                Vector3 from = V(.44f, .48f + i * .17f, -.05f - i * .09f);
                m.Rod(from, from + V(0, .17f, -.09f), .042f, i % 2 == 0 ? Paper : Crimson * 1.1f, 5, bevel: 0);
            }
        }
    }

    private static void TollBarrel(MeshBuilder m, float x, int number, int look)
    {
        // Box and block are both centred on y .11, the height of the pivot and of the muzzle line.
        // The box starts at z .27, right at the pivot, and the muzzle ends at 1.23, .02 ahead of
        // the block.
        m.Box(x, -.03f, .72f, .26f, .28f, .90f, s_Iron, .04f, closed: true);
        m.Box(x, -.08f, 1.14f, .35f, .38f, .14f, look >= 2 ? Bone : Slate, .04f, closed: true);
        Muzzle(m, V(x, .11f, .27f), V(x, .11f, 1.23f), number);
    }
}
