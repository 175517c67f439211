/*
 * Builds boats by stretching a skin through cross-sections, listed from stern to bow, and then
 * adding their fittings. Rib, Whale and Cut give one half of a section from the keel to the middle
 * of the deck; the skin's colours follow the same strips up one side and down the other, so points
 * and colours have to be changed together. Apart from the landing barge, each boat opens its hull
 * joint first and draws everything within it, so turrets, barrels and lids nest under the hull and
 * move with it. Locators mark seats, muzzles and smoke at places that are written out by hand, and
 * have to follow when the parts around them are moved.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Boat models. The water line is y = 0 and the bow faces +z.</summary>
internal static class Boats
{
    /// <summary>One cross-section of a hull with a rail and a sunken deck.</summary>
    private static Vector3[] Rib(float z, float width, float keel, float deck) => Outline.Section(
        z, (0, keel), (width * .62f, keel + .12f), (width * 1.08f, .08f), (width * 1.12f, deck - .15f), (width * .96f, deck), (width * .82f, deck),
        (width * .80f, deck - .10f), (0, deck - .08f));

    /// <summary>Bottom, side, stripe, rail and deck, mirrored. Above the stripe, the side leans inwards, so it is seen from above as well.</summary>
    private static Vector3[] Paint(Vector3 bottom, Vector3 side, Vector3 stripe, Vector3 rail, Vector3 deck) =>
        [bottom, side, stripe, side, rail, deck * .8f, deck, deck, deck * .8f, rail, side, stripe, side, bottom];

    /// <summary>Fat hull, tall funnel, tyres all round.</summary>
    public static void Tug(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        using (m.Joint(Bones.HULL))
        {
            TugHull(m);
            FlareRack(m);
            m.Locator(Bones.SEAT, V(0, .36f, -.85f));
        }
    }

    private static void TugHull(MeshBuilder m)
    {
        // Rib's eight points make seven strips on each side, and Paint returns 14 colours in that
        // order: bottom, side, stripe, side, rail, the deck's edge, deck, and back again. A
        // further point in Rib would need one more colour in both halves of Paint.
        m.Loft(
            [Rib(-1.15f, .46f, -.16f, .40f), Rib(-.85f, .66f, -.28f, .40f), Rib(.10f, .74f, -.32f, .42f), Rib(.80f, .56f, -.26f, .54f),
                Rib(1.14f, .30f, -.16f, .64f), Rib(1.30f, .03f, .02f, .72f)],
            Paint(Dark, Teal, Orange, Cream, Wood));
        foreach (int side in BothSides)
        {
            Fender(m, V(side * .74f, .20f, -.62f), side * 82);
            Fender(m, V(side * .80f, .20f, -.10f), side * 90);
            Fender(m, V(side * .74f, .22f, .42f), side * 74);
        }

        m.Pebble(V(0, .58f, 1.30f), V(.14f, .20f, .11f), Rope * .75f, 2.2f, 8, 6, Rope);

        // wheelhouse with a round roof
        m.Box(0, .34f, .10f, .74f, .22f, .84f, Cream, .04f);
        // The storeys overlap by .01 or .02, so that no slit shows: the base ends at .56 and this
        // starts at .54, then ends at .92 where the roof starts at .91.
        m.Box(0, .54f, .18f, .60f, .38f, .54f, Cream, .05f);
        m.Pane(0, .66f, .46f, .44f, .16f, .04f, LightTeal * .8f, .35f);
        foreach (int side in BothSides)
            m.Pane(side * .30f, .66f, .18f, .04f, .16f, .34f, LightTeal * .8f, .35f);

        m.Box(0, .91f, .18f, .74f, .07f, .70f, Orange, .03f);
        Drivers.WithCap(m, V(0, 1.26f, .20f), Tan, White * .9f, Cream, DarkTeal, DarkTeal, 8);
        Machine.Funnel(m, 0, .50f, -.34f, .17f, 1.02f, Orange, Cream);
        // The funnel starts at .50 and is 1.02 high, so smoke begins .06 above its mouth at 1.52.
        m.Locator("loc_smoke01", V(0, 1.58f, -.34f));
    }

    /// <summary>An old tyre.</summary>
    private static void Fender(MeshBuilder m, Vector3 place, float yaw)
    {
        // Read from left to right: the first turn points the ring's axis at the bow, the yaw then
        // turns it to the side, where 90 is straight outwards, and the move comes last so that
        // neither turn shifts the place. The profile ends on its first point, which closes the
        // tube around a hole of radius .07.
        using (m.At(TurnX(90) * TurnY(yaw) * Move(place)))
            m.Lathe([(.07f, -.045f), (.13f, -.045f), (.14f, 0), (.13f, .045f), (.07f, .045f), (.07f, -.045f)], 10, Rubber, Rubber * 1.2f,
                Rubber * 1.3f, Rubber * 1.1f);
    }

    private static void FlareRack(MeshBuilder m)
    {
        // Tilts the rack by 34 degrees towards the bow before the joint is opened. Inside, y
        // therefore runs along the flares, and the joint's own axes are tilted as well.
        using (m.At(TurnX(34) * Move(0, .46f, .76f)))
        using (m.Joint(Bones.BARREL))
        {
            m.Box(0, -.02f, 0, .46f, .07f, .20f, Dark, .01f, closed: true);
            for (int i = -1; i <= 1; i++)
            {
                m.Rod(V(i * .15f, .03f, 0), V(i * .15f, .34f, 0), .055f, Orange, 8);
                m.Rod(V(i * .15f, .33f, 0), V(i * .15f, .42f, 0), .055f, White, 8, .012f);
                // The turn makes the locator's z axis point out of the flare, along which it
                // flies. With i from -1 to 1, the names are loc_muzzle01 to loc_muzzle03.
                using (m.At(TurnX(-90) * Move(i * .15f, .44f, 0)))
                    m.Locator($"loc_muzzle{i + 2:00}");
            }
        }
    }

    /// <summary>A paddle steamer with three funnels of different sizes.</summary>
    public static void Kettle(MeshBuilder m)
    {
        m.PaintHeight = 2.4f;
        using (m.Joint(Bones.HULL))
        {
            m.Loft(
                [Rib(-2.35f, .50f, -.14f, .62f), Rib(-1.9f, .74f, -.34f, .56f), Rib(-.6f, .86f, -.40f, .52f), Rib(.8f, .82f, -.40f, .54f),
                    Rib(1.7f, .54f, -.30f, .68f), Rib(2.45f, .08f, .02f, .92f)],
                Paint(DarkTeal, Cream, Teal, Orange, Plank));
            Paddles(m);
            KettleDecks(m);
            Machine.Funnel(m, 0, 1.22f, .12f, .24f, 1.30f, Orange, Cream);
            Machine.Funnel(m, .10f, .88f, -.72f, .19f, 1.12f, Copper, Teal);
            Machine.Funnel(m, -.08f, .88f, -1.22f, .13f, .76f, Teal, Orange);
            // Only the tallest funnel has a place for smoke, .06 above its mouth at 1.22 + 1.30 =
            // 2.52.
            m.Locator("loc_smoke01", V(0, 2.58f, .12f));
            SoupCannon(m);
            GreatBoiler(m);
            m.Rod(V(0, .80f, 1.95f), V(0, 1.9f, 1.85f), .028f, Wood, 6);
            m.Sheet(V(0, 1.60f, 1.88f), V(0, 1.52f, 1.46f), V(0, 1.76f, 1.46f), V(0, 1.86f, 1.86f), Oilskin);
            m.Locator(Bones.SEAT, V(.30f, .90f, -1.0f));
            m.Locator(Bones.SECOND_SEAT, V(-.30f, .90f, -.55f));
        }
    }

    /// <summary>Two decks, each a bit shorter and a bit more crooked.</summary>
    private static void KettleDecks(MeshBuilder m)
    {
        m.Box(0, .46f, -.30f, 1.26f, .44f, 2.50f, Cream, .06f, Plank);
        // Windows run from z = -1.35 to .75 and stay within the deck, which reaches from -1.55 to
        // .95. Their x of .63 is half its width.
        for (int i = 0; i < 6; i++)
        {
            foreach (int side in BothSides)
                m.Pane(side * .63f, .62f, -1.35f + i * .42f, .03f, .13f, .20f, Warm, .55f);
        }

        // Each storey starts at the top of the one below: .46 + .44 = .90, then .90 + .36 = 1.26.
        // A change of one height moves all that follows.
        m.Box(0, .90f, .10f, .94f, .36f, 1.30f, Sand, .05f, Sailcloth);
        m.Box(0, 1.26f, .62f, .74f, .34f, .46f, Cream, .05f);
        m.Pane(0, 1.36f, .86f, .56f, .15f, .03f, LightTeal * .85f, .4f);
        m.Pane(-.37f, 1.36f, .62f, .03f, .15f, .30f, LightTeal * .85f, .4f);
        m.Box(0, 1.59f, .62f, .88f, .07f, .60f, Orange, .03f);
    }

    private static void Paddles(MeshBuilder m)
    {
        // Both wheels hang on one joint and turn together. The pivot's height and z have to equal
        // those of the wheels below, or they would swing around the axle instead of spinning on
        // it.
        using (m.Spinning(Bones.Wheel(1), V(0, .32f, -.25f)))
        {
            foreach (int side in BothSides)
            {
                // Lays the wheel's axis across the boat. One turn serves both sides, because
                // Paddle reaches equally far above and below its own zero.
                using (m.At(TurnZ(90) * Move(side * 1.06f, .32f, -.25f)))
                    Paddle(m);
            }
        }
    }

    private static void Paddle(MeshBuilder m)
    {
        m.Prism(m.Polygon(14, .66f), -.15f, .15f, .04f, Cream, Cream, closed: true);
        m.Prism(m.Polygon(14, .50f), -.165f, .165f, .01f, Teal, Teal, closed: true);
        m.Prism(m.Polygon(10, .17f), -.20f, .20f, .02f, Orange, Brass, closed: true);
        for (int i = 0; i < 6; i++)
        {
            // The boards reach from .17, the rim of the hub, to .47, just inside the teal disc.
            // They are .18 deep on either side against the disc's .165, so they stand out by .015.
            using (m.At(0, 0, 0, i * 60))
                m.Box(.32f, -.18f, 0, .30f, .36f, .05f, Cream, 0, closed: true);
        }
    }

    private static void SoupCannon(MeshBuilder m)
    {
        using (m.At(0, .56f, 1.50f))
        using (m.Joint(Bones.TURRET))
        {
            m.Drum(0, 0, 0, .26f, .12f, Dark, 12, .02f);
            m.Pebble(V(0, .24f, 0), V(.26f, .21f, .28f), Copper, 2.2f, 12, 7, Copper * 1.15f);
            // The barrel's joint is nested in the turret's: it follows when the turret turns, and
            // can still be raised about its own pivot at the front of the copper body.
            using (m.Joint(Bones.BARREL, V(0, .26f, .18f)))
            {
                m.Rod(V(0, .26f, .18f), V(0, .36f, .74f), .095f, Steel, 10, .085f);
                m.Rod(V(0, .35f, .68f), V(0, .37f, .82f), .125f, Orange, 10);
                // A thin dark disc stands for the bore. It ends at .825, just before the orange
                // ring's end at .82, or the ring would cover it; the muzzle lies a little further
                // out.
                m.Rod(V(0, .372f, .815f), V(0, .372f, .825f), .085f, Ink, 10, bevel: 0);
                m.Locator(Bones.MUZZLE, V(0, .372f, .83f));
            }
        }
    }

    /// <summary>Its lid lifts for the big shot.</summary>
    private static void GreatBoiler(MeshBuilder m)
    {
        using (m.At(TurnX(-12) * Move(0, .88f, -1.72f)))
        {
            m.Drum(0, -.36f, 0, .34f, .40f, Copper, 12, .03f);
            // Placed outside the lid's joint, so the point of fire stays where it is while the lid
            // lifts.
            m.Locator(Bones.SECOND_MUZZLE, V(0, .1f, 0));
            // The hinge is at z = -.34, the drum's radius, so the lid opens from its rear edge
            // rather than about its middle.
            using (m.Joint("bn_lid01", V(0, .06f, -.34f)))
            {
                m.Dome(V(0, .06f, 0), .36f, .17f, 12, Copper * 1.1f, Copper * 1.2f, Brass);
                m.Ball(V(0, .25f, 0), .06f, Dark, 7, 4);
            }
        }
    }

    /// <summary>A fat, half-submerged hull with the face of a shark: it collects loans.</summary>
    public static void Lien(MeshBuilder m)
    {
        m.PaintHeight = 1.3f;
        using (m.Joint(Bones.HULL))
        {
            // Whale has six points and thus five strips a side, which the ten colours match:
            // Gunmetal below, then Bone, and three shades of Ledger up to the back.
            m.Loft(
                [Whale(-1.90f, .07f, .02f, .30f), Whale(-1.40f, .36f, -.18f, .38f), Whale(-.55f, .60f, -.30f, .46f), Whale(.55f, .66f, -.32f, .48f),
                    Whale(1.25f, .56f, -.26f, .44f), Whale(1.70f, .34f, -.12f, .34f), Whale(1.90f, .08f, .04f, .20f)],
                Gunmetal, Bone, Ledger * .8f, Ledger * .9f, Ledger, Ledger, Ledger * .9f, Ledger * .8f, Bone, Gunmetal);
            // A narrow ridge along the back. It rises a little above the hull's top, so only its
            // upper part is seen.
            m.Loft(
                [Whale(-1.70f, .10f, .34f, .42f), Whale(-.4f, .17f, .42f, .53f), Whale(.75f, .15f, .44f, .53f), Whale(1.45f, .05f, .36f, .44f)],
                Crimson);
            SharkFace(m);
            // The tower is drawn in its own measures and stretched here before it is moved, so the
            // move isn't scaled. Its width of .40 becomes .58, while heights stay as they are and
            // are only raised by .20.
            using (m.At(Matrix4x4.CreateScale(1.45f, 1, 1.05f) * Move(0, .20f, -.10f)))
                CollectionOffice(m);
            foreach (int side in BothSides)
            {
                m.Rod(V(side * .62f, .12f, -.20f), V(side * .60f, .13f, .80f), .11f, Gunmetal * 1.7f, 8);
                m.Rod(V(side * .60f, .13f, .78f), V(side * .595f, .135f, 1.00f), .11f, Crimson, 8, .03f);
                m.Horn(V(side * .22f, .24f, -1.30f), V(.07f, .40f), V(side * .74f, .62f, -1.86f), V(.03f, .14f), Crimson);
                // The two sides need different names, so the sign chooses the locator.
                m.Locator(side < 0 ? Bones.MUZZLE : Bones.SECOND_MUZZLE, V(side * .275f, .05f, 1.30f));
            }

            m.Locator(Bones.SEAT, V(0, .46f, -.85f));
        }
    }

    /// <summary>One cross-section of a round hull.</summary>
    private static Vector3[] Whale(float z, float width, float keel, float top) => Outline.Section(
        z, (0, keel), (width * .72f, keel + .08f), (width, float.Lerp(keel, top, .52f)), (width * .86f, float.Lerp(keel, top, .82f)),
        (width * .46f, top), (0, top + .02f));

    /// <summary>Eyes that look up, and a grin that runs around the bow and juts out, so that one sees it from above.</summary>
    private static void SharkFace(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            // Scales and turns the eye about its own centre, and moves it last, so the place is
            // neither scaled nor turned. The eye looks up by 42 degrees and outwards by 28.
            using (m.At(Size(1.35f) * TurnX(-42) * TurnY(side * 28) * Move(side * .30f, .43f, 1.18f)))
            {
                m.Pebble(Vector3.Zero, V(.155f, .165f, .10f), White, 2, 12, 6);
                // The shift of -.03 times side moves both pupils towards the nose.
                using (m.Glowing(.1f))
                    m.Pebble(V(side * -.03f, -.025f, .075f), V(.070f, .085f, .045f), Ink, 2, 10, 5);
                // Turning by the side's sign lifts the outer ends of the brows and lowers the
                // inner ones, for an angry look.
                using (m.At(TurnZ(side * 20)))
                    m.Box(0, .085f, .02f, .34f, .075f, .17f, Ledger * .6f, .02f, closed: true);
            }
        }

        const int teeth = 9;
        // Nine teeth share an arc of 150 degrees, about 16.7 each: the first spans -75 to -58.3
        // and the last ends at 75. The casts matter, since whole numbers would divide to 0 for
        // nearly all of them.
        for (int i = 0; i < teeth; i++)
        {
            (float from, float to) = (150 * (i / (float)teeth - .5f), 150 * ((i + 1) / (float)teeth - .5f));
            // OnBow takes an angle in degrees and a share of the way down, 0 at the upper lip and
            // 1 at the lower. The lower lip is .13 deeper and further out, and the squared angle
            // raises the corners of the mouth by about .08.
            m.Quad(OnBow(from, 1), OnBow(to, 1), OnBow(to, 0), OnBow(from, 0), DarkCrimson);
            // Moves the tooth up and forwards by .012, so that it doesn't lie in the same surface
            // as the dark mouth behind it.
            using (m.At(0, .012f, .012f))
                m.Triangle(OnBow(from, 0), OnBow((from + to) / 2, .85f), OnBow(to, 0), White);
        }

        // From the upper lip to the lower one.
        static Vector3 OnBow(float angle, float down) =>
            V(Sin(angle) * (.55f + .12f * down), .27f - .13f * down + angle * angle * .000014f, 1.14f + Cos(angle) * (.66f + .20f * down));
    }

    /// <summary>A narrow tower with a counter window, a periscope and a pennant.</summary>
    private static void CollectionOffice(MeshBuilder m)
    {
        // The points are x and z, listed around the outline, and the last two numbers before the
        // bevel are its foot and top. The foot at .24, raised by the caller to .44, is sunk into
        // the hull.
        m.Prism([V(-.10f, -.62f), V(-.20f, -.30f), V(-.14f, .34f), V(.14f, .34f), V(.20f, -.30f), V(.10f, -.62f)], .24f, .84f, .05f,
            DarkSlate * 1.15f, Slate, .04f);
        m.Pane(0, .58f, .25f, .16f, .11f, .12f, Ice, .8f);
        foreach (int side in BothSides)
            m.Pane(side * .155f, .58f, -.05f, .05f, .08f, .34f, Ice, .7f);

        // The pivot lies on the periscope's rod, .02 below the tower's top, so it turns on the
        // spot without opening a gap.
        using (m.Joint(Bones.TURRET, V(0, .82f, -.22f)))
        {
            m.Rod(V(0, .82f, -.22f), V(0, 1.30f, -.24f), .030f, LightSlate, 6);
            m.Box(0, 1.28f, -.19f, .09f, .09f, .15f, LightSlate, .015f, closed: true);
            m.Pane(0, 1.30f, -.11f, .06f, .05f, .02f, Ice, .95f);
        }

        // The pennant is drawn after the turret's scope has closed, so it doesn't turn with the
        // periscope.
        m.Rod(V(0, .80f, -.46f), V(0, 1.16f, -.50f), .012f, Bone, 4);
        m.Sheet(V(0, .98f, -.49f), V(0, 1.00f, -.86f), V(0, 1.10f, -.86f), V(0, 1.16f, -.50f), Crimson);
    }

    /// <summary>An open barge that brings squads ashore, with its bow let down.</summary>
    public static void LandingBarge(MeshBuilder m, bool skarn)
    {
        m.PaintHeight = .8f;
        // One shape serves both sides. The flag picks the paints here and again for each fitting,
        // so a new part needs a colour for either case.
        Vector3[] paint = skarn ? Paint(Gunmetal, Slate, Crimson, LightSlate, DarkSlate) : Paint(Dark, Teal, Cream, Orange, Plank);
        m.Loft([Rib(-1.5f, .56f, -.12f, .46f), Rib(-1.1f, .74f, -.24f, .44f), Rib(.5f, .78f, -.24f, .40f), Rib(1.3f, .70f, -.10f, .38f)], paint);
        // The ramp is tilted about its middle and then moved. Half its length, .4, drops or rises
        // by about .16: the inner end meets the last rib's deck at .38, and the outer one ends
        // near .06, just above the water.
        using (m.At(TurnX(24) * Move(V(0, .22f, 1.66f))))
            m.Box(0, 0, 0, 1.16f, .07f, .8f, skarn ? LightSlate : Plank, .01f, closed: true);
        m.Box(0, .30f, -1.18f, .62f, .56f, .42f, skarn ? Crimson : Cream, .04f);
        m.Rod(V(.3f, .8f, -1.3f), V(.3f, 1.4f, -1.34f), .08f, skarn ? Gunmetal : Copper, 7);
        foreach (int side in BothSides)
            m.Box(side * .76f, .05f, -.2f, .12f, .3f, .5f, skarn ? Gunmetal : Dark, .03f);
    }

    /// <summary>A small open boat with a hold full of coins and one rower.</summary>
    public static void BraskCreditBoat(MeshBuilder m)
    {
        m.PaintHeight = 1.2f;
        using (m.Joint(Bones.HULL))
        {
            m.Loft(
                [Rib(-1.0f, .38f, -.10f, .34f), Rib(-.5f, .56f, -.22f, .32f), Rib(.3f, .58f, -.22f, .34f), Rib(.8f, .36f, -.14f, .44f),
                    Rib(1.12f, .04f, .04f, .56f)],
                Paint(Dark, Teal, Cream, Orange, Plank));
            m.Box(0, .24f, .20f, .72f, .16f, .52f, Wood, .03f);
            // The coins stand on top of the hold, at .24 + .16 = .40.
            CoinPile(m, V(0, .40f, .20f), Brass);
            m.Rod(V(0, .2f, -.30f), V(0, 1.34f, -.34f), .030f, Wood, 6);
            m.Rod(V(-.44f, 1.22f, -.33f), V(.44f, 1.22f, -.33f), .020f, Wood, 5);
            // The sail is made of four strips of .21, from x = -.42 to .42. Each begins where the
            // last one ended, so a change of width needs a new start too. The top stays just below
            // the yard at 1.22.
            for (int i = 0; i < 4; i++)
            {
                float a = -.42f + i * .21f, b = a + .21f;
                m.Sheet(V(a, .56f, -.22f), V(b, .56f, -.22f), V(b, 1.20f, -.32f), V(a, 1.20f, -.32f), i % 2 == 0 ? Sailcloth : Orange);
            }

            m.Drum(0, .24f, -.78f, .13f, .20f, Copper, 8, .02f);
        }
    }

    /// <summary>An armoured till with a bow.</summary>
    public static void SkarnCreditBoat(MeshBuilder m)
    {
        m.PaintHeight = 1.2f;
        using (m.Joint(Bones.HULL))
        {
            // Four points make three strips a side, so the loft below takes six colours, the same
            // upwards and downwards.
            static Vector3[] Cut(float z, float width, float top) => Outline.Section(z, (0, -.2f), (width * .8f, -.1f), (width, top), (0, top));
            m.Loft([Cut(-1.05f, .46f, .30f), Cut(.35f, .52f, .30f), Cut(1.15f, .06f, .40f)], Gunmetal, Slate, LightSlate, LightSlate, Slate, Gunmetal);
            m.Box(0, .30f, -.45f, .80f, .46f, .80f, DarkSlate, .05f, Slate, .03f);
            m.Pane(0, .52f, -.06f, .50f, .10f, .06f, Ice, .8f);
            m.Box(0, .76f, -.45f, .40f, .06f, .84f, Crimson, .02f);
            m.Box(0, .30f, .36f, .56f, .10f, .50f, Gunmetal * 1.5f, .02f);
            // Rests on the tray, whose top is at .30 + .10 = .40.
            CoinPile(m, V(0, .40f, .36f), Gold);
            m.Rod(V(.28f, .78f, -.70f), V(.28f, 1.24f, -.72f), .016f, Bone, 5);
            m.Sheet(V(.28f, 1.02f, -.72f), V(.28f, 1.02f, -1.08f), V(.28f, 1.22f, -1.08f), V(.28f, 1.22f, -.72f), Crimson);
        }
    }

    private static void CoinPile(MeshBuilder m, Vector3 place, Vector3 metal)
    {
        for (int i = 0; i < 9; i++)
        {
            // Splits the index into a grid of three by three around the place: i = 5 gives x = .17
            // and z = 0. Height and shift use different second numbers for Chance, so they don't
            // vary in step.
            float x = (i % 3 - 1) * .17f, z = (i / 3 - 1) * .14f, height = .05f + .16f * Chance(i, 41);
            m.Drum(place.X + x + .03f * (Chance(i, 5) - .5f), place.Y, place.Z + z, .082f, height, metal, 8, .012f, metal * 1.1f);
        }
    }
}
