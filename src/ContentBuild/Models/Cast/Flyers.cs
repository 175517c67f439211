/*
 * Assembles the meshes of the flying units by calls on one MeshBuilder, which is the only changing
 * state the methods share. The unit methods open the hull joint and hand the builder to helpers,
 * which draw into whatever joint, offset and livery are open at that moment. The using blocks
 * close these scopes in reverse order, so the nesting decides what a part moves with. At shifts
 * the origin for the parts inside it; a joint only names a pivot, and its parts keep the
 * coordinates around it. Positive z is the front and positive x the left side.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Hovering units. y = 0 is their lowest point; the game lifts them.</summary>
internal static class Flyers
{
    /// <summary>Without a hue, so that it isn't taken for paint, which is red on enemies.</summary>
    private static readonly Vector3 s_Black = new(.035f);

    /// <summary>A letterbox with a rotor and two nets of parcels.</summary>
    public static void PostCopter(MeshBuilder m)
    {
        using (m.Joint(Bones.HULL, V(0, 1.1f, 0)))
        {
            using (m.At(0, .40f, 0))
            {
                Letterbox(m);
                ParcelCannon(m);

                // tail with a small flag, as on any letterbox
                using (Machine.Thin(m))
                {
                    m.Rod(V(0, .50f, -.36f), V(0, .66f, -1.15f), .15f, Cream, 8, .10f);
                    m.Box(0, .60f, -1.12f, .70f, .08f, .32f, Teal, .01f, closed: true);
                    m.Horn(V(0, .66f, -1.10f), V(.08f, .36f), V(0, 1.10f, -1.28f), V(.07f, .24f), Orange);
                }
            }

            foreach (int side in BothSides)
            {
                // Skids and nets stay outside the .40 lift above, as their heights count from the
                // unit's own zero.
                Skid(m, side);
                Net(m, side);
            }

            // Spinning is given no place, so the move comes first and the rotor is laid out around
            // its own origin.
            using (m.At(0, 1.80f, 0))
            using (m.Spinning(Bones.Rotor(1)))
                PostRotor(m);
        }
    }

    /// <summary>Round top, slot, enamel plate with an envelope.</summary>
    private static void Letterbox(MeshBuilder m)
    {
        // The name says red, but the shade is a slightly darker Orange.
        Vector3 red = Orange * .95f;
        using (m.Livery())
        {
            // Profiles are pairs of radius and height. The body starts at (.44, .12), where the
            // foot ends, and stops at (.44, .80), where the rim begins; the cap takes over from
            // the rim at (.50, .90). Change such a point in both profiles, or a gap opens.
            m.Lathe([(.44f, .12f), (.44f, .80f)], 14, red);
            // Four points make three bands, with one colour for each.
            m.Lathe([(.50f, .90f), (.42f, .98f), (.22f, 1.10f), (0, 1.14f)], 14, red, red * 1.05f, red * 1.1f);
        }

        m.Lathe([(.34f, -.06f), (.46f, .02f), (.47f, .10f), (.44f, .12f)], 14, Dark, Dark, Cream);
        m.Lathe([(.44f, .80f), (.50f, .83f), (.50f, .90f)], 14, Cream, Cream);
        m.Box(0, .62f, .43f, .46f, .08f, .06f, Ink, .015f);
        m.Box(0, .70f, .46f, .52f, .04f, .09f, red * 1.1f, .015f);
        m.Box(0, .20f, .42f, .40f, .30f, .05f, White, .02f);
        // The plate's front is at .42 + .025 = .445, so the flap starts at .455. In the same plane
        // the two would flicker.
        m.Quad(V(-.18f, .48f, .455f), V(0, .34f, .458f), V(.18f, .48f, .455f), V(0, .485f, .456f), Teal);
        m.Drum(0, 1.10f, 0, .07f, .22f, Steel, 8, .02f);
    }

    private static void ParcelCannon(MeshBuilder m)
    {
        // The pivot is the rear end of the first rod, so the barrel swings from its root and takes
        // the muzzle along.
        using (m.Joint(Bones.BARREL, V(0, .02f, .24f)))
        {
            m.Rod(V(0, .02f, .24f), V(0, -.04f, .72f), .10f, Steel, 9);
            m.Rod(V(0, -.035f, .66f), V(0, -.05f, .80f), .135f, Teal, 9);
            // The dark bore ends at .805, just ahead of the cuff's end at .80; otherwise the cuff
            // would cover it.
            m.Rod(V(0, -.05f, .795f), V(0, -.05f, .805f), .095f, Ink, 9, bevel: 0);
            m.Locator(Bones.MUZZLE, V(0, -.05f, .81f));
        }

        // Outside the barrel's joint, so this one keeps still when the barrel turns.
        m.Locator(Bones.SECOND_MUZZLE, V(-.5f, .35f, .1f));
    }

    private static void Skid(MeshBuilder m, int side)
    {
        using MeshBuilder.Scope thin = Machine.Thin(m);
        m.Rod(V(side * .26f, .38f, 0), V(side * .38f, .05f, 0), .07f, Dark, 5);
        m.Rod(V(side * .38f, .06f, -.50f), V(side * .38f, .06f, .50f), .065f, Dark, 6);
    }

    /// <summary>A net of parcels swings from an arm.</summary>
    private static void Net(MeshBuilder m, int side)
    {
        using (Machine.Thin(m))
            m.Rod(V(side * .36f, 1.06f, 0), V(side * .90f, 1.10f, 0), .065f, Dark, 6);
        using (m.Joint(side > 0 ? "bn_netL01" : "bn_netR01", V(side * .88f, 1.16f, 0)))
        {
            // The ropes meet .27 above this origin, at 1.09, which is the height of the arm's end.
            using (m.At(side * .84f, .82f, 0))
                Parcels(m);
        }
    }

    private static void Parcels(MeshBuilder m)
    {
        m.Blob(Vector3.Zero, V(.25f, .25f, .25f), Plank * .9f, Sailcloth, 4, .16f);
        for (int i = 0; i < 3; i++)
        {
            // Turns come before the move, so a parcel tilts around its own middle and isn't swung
            // around the net. For i = 1 it turns by 55 and 18 degrees and then moves to (0, .07,
            // .03).
            using (m.At(TurnY(i * 55) * TurnZ(18 * i) * Move(.10f * (i - 1), .07f * (i % 2), .13f - .10f * i)))
            {
                m.Box(0, -.09f, 0, .22f, .18f, .20f, i == 1 ? Cream : Plank, .02f, closed: true);
                // The strap is .01 taller and deeper than the parcel, so it stands out by .005 on
                // its faces.
                m.Box(0, -.095f, 0, .05f, .19f, .21f, Teal, 0, closed: true);
            }
        }

        for (int i = 0; i < 4; i++)
            m.Rod(V(0, .27f, 0), Around(i * 90 + 45, .25f, .02f), .014f, Rope, 4);
    }

    /// <summary>Two broad blades.</summary>
    private static void PostRotor(MeshBuilder m)
    {
        using MeshBuilder.Scope thin = Machine.Thin(m);
        m.Drum(0, -.03f, 0, .17f, .10f, Teal, 8, .02f, closed: true);
        foreach (int side in BothSides)
        {
            // The blade reaches from .58 - .47 = .11, inside the hub of radius .17, to 1.05, where
            // the tip begins.
            m.Box(side * .58f, -.012f, 0, .94f, .05f, .24f, Cream, 0, closed: true);
            m.Box(side * 1.20f, -.012f, 0, .30f, .05f, .24f, Orange, 0, closed: true);
        }
    }

    /// <summary>A judge's desk that flies, with the hammer underneath.</summary>
    public static void Gavel(MeshBuilder m)
    {
        m.PaintHeight = 2.2f;
        Vector3 wood = Leather * .9f;
        using (m.Joint(Bones.HULL, V(0, 1.1f, 0)))
        {
            using (m.At(0, .92f, 0))
            {
                Desk(m, wood);
                Judge(m);
                int number = 1;
                // Rotors 1 to 4 are front right, front left, rear right and rear left. Odd numbers
                // are thus on the right, and LiftFan chooses the sweep of its blades by that.
                foreach ((int x, int z) in (ReadOnlySpan<(int, int)>)[(-1, 1), (1, 1), (-1, -1), (1, -1)])
                    LiftFan(m, number++, V(x * 1.08f, .12f, z * .62f));
            }

            // The hammer is placed from the unit's zero, not from the desk's. Its pivot at .96 is
            // inside the base board, which spans .92 to 1.04.
            using (m.Joint("bn_hammer01", V(0, .96f, 0)))
            {
                m.Rod(V(0, .96f, 0), V(0, .42f, 0), .06f, Copper, 8);
                m.Rod(V(-.44f, .26f, 0), V(.44f, .26f, 0), .235f, wood * 1.3f, 12);
                foreach (int side in BothSides)
                    m.Rod(V(side * .30f, .26f, 0), V(side * .38f, .26f, 0), .25f, Gold, 12);
                m.Locator(Bones.MUZZLE, V(0, .05f, 0));
            }
        }
    }

    private static void Desk(MeshBuilder m, Vector3 wood)
    {
        // A box's y is its underside, so the desk is stacked by adding heights: the violet slab at
        // .60 + .05 carries the top at .65, and .65 + .06 puts the paper at .71.
        m.Box(0, 0, .05f, 1.50f, .12f, 1.00f, Gunmetal * 1.5f, .03f, closed: true);
        m.Box(0, .12f, .28f, 1.36f, .52f, .46f, wood, .04f);
        // Larger than the top above it, so from above a rim of livery .05 wide shows at the sides
        // and .04 at front and back.
        using (m.Livery())
            m.Box(0, .60f, .30f, 1.56f, .05f, .64f, BandViolet, .01f, closed: true);
        m.Box(0, .65f, .30f, 1.46f, .06f, .56f, Plank * .72f, .03f, Plank * .9f, closed: true);
        m.Box(-.18f, .71f, .30f, .52f, .02f, .36f, Paper, 0);
        m.Drum(.46f, .71f, .28f, .09f, .07f, Gold, 8, .02f);
        // Three panels, .09 apart. Their fronts at .52 stand out from the desk's at .51.
        for (int i = -1; i <= 1; i++)
            m.Box(i * .43f, .20f, .505f, .34f, .34f, .03f, wood * 1.35f, .01f);
        m.Pane(0, .27f, .53f, .16f, .16f, .02f, Ice, .85f);

        // the bench behind it, high and pointed
        m.Loft(
            [
                [V(-.42f, .10f, -.42f), V(-.42f, .10f, -.30f), V(.42f, .10f, -.30f), V(.42f, .10f, -.42f)],
                [V(-.44f, .84f, -.50f), V(-.44f, .84f, -.38f), V(.44f, .84f, -.38f), V(.44f, .84f, -.50f)],
                [V(-.14f, 1.06f, -.52f), V(-.14f, 1.06f, -.42f), V(.14f, 1.06f, -.42f), V(.14f, 1.06f, -.52f)],
            ],
            Gold, Gold * 1.1f, Gold, Gold);
    }

    private static void Judge(MeshBuilder m)
    {
        using (m.Joint(Bones.BODY, V(0, .40f, -.12f)))
        {
            m.Prism(Outline.Shift(Outline.Rectangle(.40f, .26f, .06f), 0, -.12f), .40f, .84f, .06f, Gunmetal * 1.4f, null, -.05f);
            m.Box(0, .76f, .04f, .12f, .12f, .04f, Paper, 0);
            // The origin moves to the middle of the head before the joint opens, so the pivot is
            // at 1.03 - .18 = .85, the neck just above the robe's top at .84.
            using (m.At(0, 1.03f, -.10f))
            using (m.Joint(Bones.HEAD, V(0, -.18f, 0)))
            {
                m.Pebble(Vector3.Zero, V(.175f, .185f, .17f), Pale, 2.8f, 12, 7);
                // Higher than the head, but set back: it ends at z = .14 while the face reaches
                // .17, which keeps the face free.
                m.Pebble(V(0, .06f, -.05f), V(.215f, .165f, .19f), White * .92f, 2.4f, 12, 6, White);
                foreach (int side in BothSides)
                {
                    m.Pebble(V(side * .185f, -.10f, -.01f), V(.065f, .13f, .09f), White * .93f, 2.2f, 8, 5, White);
                    m.Pebble(V(side * .064f, .02f, .150f), V(.025f, .030f, .024f), Ink, 2, 7, 4);
                    m.Box(side * .066f, .06f, .155f, .07f, .018f, .03f, Grey, 0);
                }

                m.Pebble(V(0, -.03f, .175f), V(.034f, .036f, .036f), Pale * .93f, 2, 6, 4);
                m.Box(0, -.10f, .155f, .06f, .012f, .02f, Pale * .55f, 0);
            }
        }
    }

    private static void LiftFan(MeshBuilder m, int number, Vector3 place)
    {
        // Drawn before the scope below, as place is in the desk's coordinates. At .7 of the way, x
        // = .756, the arm starts at the edge of the base board, whose half width is .75.
        m.Rod(place * .7f + V(0, .04f, 0), place + V(0, .06f, 0), .045f, Gunmetal * 1.6f, 5);
        // The size also scales the ring: its radius of .27 becomes .432. Front and rear fans are
        // 1.24 apart, so their rings stay .376 clear of each other.
        using (m.At(place, size: 1.6f))
        {
            m.Lathe([(.21f, 0), (.262f, .03f), (.262f, .10f)], 10, s_Black * 2, Gunmetal * 1.6f);
            using (m.Livery())
                m.Lathe([(.265f, .09f), (.27f, .14f), (.215f, .16f), (.20f, .10f)], 10, BandViolet, BandViolet * 1.2f, BandViolet * .8f);
            m.Drum(0, .04f, 0, .205f, .03f, s_Black * 2, 10, 0);

            using (m.Spinning(Bones.Rotor(number)))
            using (m.At(0, .10f, 0))
            {
                // The radius must stay below the ring's inner .20. The sign depends on the parity
                // of the number, so left and right fans sweep in opposite ways.
                Machine.Sweep(m, 3, 0, .195f, 66, number % 2 == 0 ? -1 : 1, Paper, s_Black * 2);
                m.Drum(0, 0, 0, .045f, .03f, Gold, 6, 0);
            }
        }
    }

    /// <summary>
    /// Livery keeps its default of 0 here; TrainedGull passes 1.
    /// </summary>
    public static void Gull(MeshBuilder m) => Bird(m, White, White, Grey);

    /// <summary>A gull in the yellow of the Hauler that sends it, which can be told from pale sand.</summary>
    public static void TrainedGull(MeshBuilder m) => Bird(m, White, Oilskin, Ink, livery: 1);

    /// <summary>A black variant of the gull, for Skarn.</summary>
    public static void Cormorant(MeshBuilder m) => Bird(m, Gunmetal * 1.5f, Gunmetal * 1.5f, DarkSlate);

    /// <summary>
    /// Only the inner wings take the livery. The tips keep their own colour, which also goes to
    /// BirdBody for the small wings at the flanks.
    /// </summary>
    private static void Bird(MeshBuilder m, Vector3 plumage, Vector3 wings, Vector3 tips, float livery = 0)
    {
        m.PaintHeight = 0;
        using (m.Joint(Bones.HULL, V(0, .12f, 0)))
        {
            BirdBody(m, plumage, tips);
            foreach (int side in BothSides)
            {
                using (m.Joint(side > 0 ? "bn_wingL01" : "bn_wingR01", V(side * .07f, .14f, 0)))
                {
                    using (m.Livery(livery))
                    {
                        m.Sheet(V(side * .07f, .14f, -.10f), V(side * .07f, .14f, .10f), V(side * .30f, .17f, .09f), V(side * .30f, .17f, -.09f),
                            wings, wings * .9f);
                    }

                    // Nested in the wing's joint, so the tip follows the wing and can bend
                    // further. Both sheets share the edge at x = .30, where the pivot is, so that
                    // the bend doesn't open a gap.
                    using (m.Joint(side > 0 ? "bn_wingTipL01" : "bn_wingTipR01", V(side * .30f, .17f, 0)))
                        m.Sheet(V(side * .30f, .17f, -.09f), V(side * .30f, .17f, .09f), V(side * .54f, .15f, -.06f),
                            V(side * .50f, .15f, -.12f), tips, tips);
                }
            }

            m.Sheet(V(-.04f, .13f, -.14f), V(.04f, .13f, -.14f), V(.11f, .14f, -.31f), V(-.11f, .14f, -.31f), plumage, plumage);
            // Within the beak, which has sunk to about .23 at z = .26.
            m.Locator(Bones.MUZZLE, V(0, .23f, .26f));
        }
    }

    /// <summary>
    /// Opens no joint and draws no spread wings, so the body goes into whatever joint the caller
    /// has open.
    /// </summary>
    public static void BirdBody(MeshBuilder m, Vector3 plumage, Vector3 wings)
    {
        m.Pebble(V(0, .12f, -.02f), V(.10f, .10f, .16f), plumage * .95f, 2.1f, 9, 5, plumage);
        m.Ball(V(0, .25f, .09f), .075f, plumage, 8, 5);
        m.Rod(V(0, .245f, .13f), V(0, .225f, .29f), .042f, Orange, 5, .008f);
        foreach (int side in BothSides)
        {
            m.Ball(V(side * .045f, .275f, .145f), .014f, Ink, 5, 3);
            m.Pebble(V(side * .085f, .14f, -.05f), V(.03f, .06f, .13f), wings, 2, 7, 4);
        }
    }

    /// <summary>A fat bead of an abacus between two fans. It stares at debtors and prints their bill as it flies.</summary>
    public static void Tally(MeshBuilder m)
    {
        m.PaintHeight = 0;
        using (m.Joint(Bones.HULL, V(0, .3f, 0)))
        {
            m.Lathe([(.08f, .07f), (.20f, .15f), (.245f, .28f), (.245f, .34f)], 10, s_Black * 2, Gunmetal * 1.2f, Gunmetal * 1.7f);
            // Starts at .32, below the lower shell's end at .34, and is wider, so it covers the
            // seam. The last radius of 0 closes the top.
            m.Lathe([(.262f, .32f), (.268f, .36f), (.215f, .47f), (.10f, .535f), (0, .54f)], 10,
                Gold, LightSlate * .8f, LightSlate, LightSlate * 1.05f);
            TallyTail(m);
            using (m.Essential())
                TallyFace(m);
            m.Box(0, -.02f, .23f, .15f, .21f, .02f, Paper, 0, closed: true);
            m.Locator(Bones.MUZZLE, V(0, .16f, .27f));
            foreach (int side in BothSides)
                SideFan(m, side < 0 ? 1 : 2, V(side * .47f, .37f, -.05f));
        }
    }

    /// <summary>A pale spine that ends in a fin, so that one sees from above where it is going.</summary>
    private static void TallyTail(MeshBuilder m)
    {
        m.Horn(V(0, .50f, .10f), V(.055f, .05f), V(0, .44f, -.30f), V(.05f, .045f), Paper * .95f);
        m.Horn(V(0, .36f, -.18f), V(.10f, .09f), V(0, .42f, -.56f), V(.035f, .035f), Gunmetal * 1.8f);
        using (m.Livery())
        {
            m.Box(0, .40f, -.56f, .035f, .22f, .17f, BandViolet * 1.1f, 0, closed: true);
            // From above the upright fin is only .035 wide; this flat one shows .40.
            m.Box(0, .41f, -.55f, .40f, .035f, .15f, BandViolet * 1.2f, 0, closed: true);
        }
    }

    /// <summary>Two large eyes below a stern brow, turned up to whoever looks from above.</summary>
    private static void TallyFace(MeshBuilder m)
    {
        using MeshBuilder.Scope gaze = m.At(TurnX(-32) * Move(0, .35f, .02f));
        foreach (int side in BothSides)
        {
            m.Pebble(V(side * .105f, .02f, .215f), V(.105f, .115f, .06f), White, 2, 10, 5);
            // Nearer to the middle than the white, so the eyes converge, and .023 further forward,
            // so the white doesn't swallow the pupil.
            m.Pebble(V(side * .088f, .0f, .268f), V(.052f, .068f, .03f), s_Black, 2, 8, 4);
            // Turned around its own middle first, then moved. The angle changes sign with the
            // side, so both inner ends point down in a frown.
            using (m.At(TurnZ(side * 20) * Move(side * .115f, .125f, .25f)))
                m.Box(0, -.025f, 0, .21f, .05f, .07f, s_Black, 0, closed: true);
        }
    }

    /// <summary>Blades before a dark ground, in a ring on an arm.</summary>
    private static void SideFan(MeshBuilder m, int number, Vector3 place)
    {
        // Starts at x = .188, inside the body, so no gap shows at the root.
        m.Rod(place * .4f + V(0, .2f, 0), place, .035f, Gunmetal * 1.5f, 5);
        using (m.At(place))
        {
            using (m.Livery())
            {
                // The last point repeats the first, which closes the ring. The colours go to its
                // underside, outside, top and inside, in this order.
                m.Lathe([(.205f, -.03f), (.245f, -.03f), (.245f, .045f), (.205f, .045f), (.205f, -.03f)], 10,
                    BandViolet * .8f, BandViolet, BandViolet * 1.2f, BandViolet * .7f);
            }

            // Wider than the ring's opening of .205, so no light shows around it, and its top at
            // -.005 stays below the blades at .02.
            m.Drum(0, -.025f, 0, .215f, .02f, s_Black, 10, 0, closed: true);
            using (m.Spinning(Bones.Rotor(number)))
            {
                m.Drum(0, 0, 0, .05f, .06f, Gold, 6, 0);
                using (m.At(0, .02f, 0))
                    Machine.Sweep(m, 3, 0, .2f, 66, number % 2 == 0 ? -1 : 1, Paper, s_Black * 2);
            }
        }
    }
}
