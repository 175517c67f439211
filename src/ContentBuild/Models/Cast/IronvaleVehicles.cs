/*
 * Builds Ironvale's vehicles into the MeshBuilder it is given: Trundle and Hauler from parts,
 * Runabout by shrinking and repainting a Trundle. Wheels come first, outside the hull; the rest is
 * drawn within the hull's joint, with turret, barrel and load nested in turn so that each carries
 * what lies inside it. A joint only names a pivot and leaves coordinates as they are, whereas At
 * shifts them, so a pivot and the shapes around it must be given in the same coordinates. Private
 * helpers rely on the scope open at the call.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Ironvale's vehicles, converted from civilian machines.</summary>
internal static class IronvaleVehicles
{
    /// <summary>The number of worn places on a roller, by which one sees it turn.</summary>
    private const int SCARS = 9;

    /// <summary>Iron that has rolled over everything.</summary>
    private static readonly Vector3 s_Drum = Hex(0x5A6068);

    /// <summary>A mended road roller: two huge rollers, and a turret like a pot lid.</summary>
    public static void Trundle(MeshBuilder m)
    {
        m.PaintHeight = 1.5f;
        // Front is towards positive z. The rollers differ in radius, and each is given its own,
        // from which Roller sets the height of the axle.
        Roller(m, 1, .80f, .47f);
        Roller(m, 2, -.80f, .43f);
        using (m.Joint(Bones.HULL, V(0, .45f, 0)))
        {
            RollerFrame(m);

            // belly between the rollers
            m.Loft(
                [
                    Outline.Section(-.62f, (0, .50f), (.40f, .50f), (.44f, .80f), (.32f, .92f), (0, .94f)),
                    Outline.Section(-.30f, (0, .20f), (.46f, .24f), (.50f, .84f), (.38f, .98f), (0, 1.00f)),
                    Outline.Section(.30f, (0, .20f), (.46f, .24f), (.50f, .84f), (.38f, .98f), (0, 1.00f)),
                    Outline.Section(.66f, (0, .54f), (.40f, .54f), (.44f, .80f), (.32f, .92f), (0, .94f)),
                ],
                Dark, Teal, Teal, Cream, Cream, Teal, Teal, Dark);
            // A patch is made facing forward, turned by 90 degrees to face sideways and only then
            // moved to the belly's flank at x .50. The next one mirrors this with -90.
            using (m.At(TurnY(90) * Move(.50f, .56f, .08f)))
                Machine.Patch(m, .34f, .26f, Orange);
            using (m.At(TurnY(-90) * Move(-.50f, .58f, -.10f)))
                Machine.Patch(m, .30f, .30f, Olive);

            // chimney, and the lunch box on which the passenger sits
            m.Rod(V(-.30f, .90f, -.42f), V(-.34f, 1.34f, -.46f), .065f, Copper, 9);
            m.Rod(V(-.34f, 1.32f, -.46f), V(-.35f, 1.42f, -.47f), .092f, Dark, 9);
            // The box stands on .98 and is .14 high, which gives the seat its height of 1.12.
            // Change them together, or the passenger floats or sinks.
            m.Box(0, .98f, -.48f, .36f, .14f, .22f, Wood, .03f);
            m.Locator(Bones.SEAT, V(0, 1.12f, -.48f));
            BowGun(m);
            PotLidTurret(m);
        }
    }

    /// <summary>It reaches over the front roller, which its flash would lie on otherwise. Battles count its shots from its foot.</summary>
    private static void BowGun(MeshBuilder m)
    {
        const float ASIDE = -.36f;
        m.Box(ASIDE, .92f, .40f, .16f, .16f, .30f, DarkTeal, .03f, closed: true);
        // The roller beneath reaches 2 * .47 = .94. The barrel's underside starts at about .965
        // and rises, so it clears the roller.
        m.Rod(V(ASIDE, 1.01f, .50f), V(ASIDE, 1.04f, 1.20f), .045f, Steel, 9);
        m.Rod(V(ASIDE, 1.037f, 1.12f), V(ASIDE, 1.042f, 1.26f), .064f, Orange, 9);
        // The dark disc stands for the bore. It ends at z 1.265, just beyond the collar's 1.26, as
        // it would be hidden inside it.
        m.Rod(V(ASIDE, 1.042f, 1.255f), V(ASIDE, 1.042f, 1.265f), .042f, Ink, 9, bevel: 0);
        // Two points on purpose: the joint is on the centre line near the gun's foot, while MOUTH
        // marks the real end of the barrel, aside and .005 beyond the disc.
        using (m.Joint(Bones.SECOND_MUZZLE, V(0, .98f, .66f)))
            m.Locator(Bones.MOUTH, V(ASIDE, 1.042f, 1.27f));
    }

    /// <summary>
    /// Makes a roller about an upright axis, then lays it crosswise. Its centre is one radius above
    /// the ground, so it rests on y 0.
    /// </summary>
    private static void Roller(MeshBuilder m, int number, float z, float radius)
    {
        // The pivot of the spin and the Move below name the same point, the axle. If they
        // differed, the roller would wobble instead of turn.
        using (m.Spinning(Bones.Wheel(number), V(0, radius, z)))
        using (m.At(TurnZ(90) * Move(0, radius, z)))
        {
            // Seen end-on, one bright cylinder would be all there is of it.
            m.Prism(m.Polygon(16, radius * .97f), -.46f, .46f, 0, s_Drum);
            // The rims cover .455 to .565 on either side, overlapping the drum's end at .46, and
            // stand out because the drum has only .97 of their radius.
            foreach (int side in BothSides)
                m.Prism(m.Polygon(16, radius), side * .51f - .055f, side * .51f + .055f, .02f, Cream * .92f, Cream, closed: true);
            for (int i = 0; i < SCARS; i++)
            {
                // Scars sit 40 degrees apart and i % 3 spreads them over three rows, with feet at
                // -.42, -.08 and .26. At radius .47 they reach from about .439 to .469 and so
                // break the surface of the drum, at .456.
                using (m.At(0, 0, 0, i * 360f / SCARS))
                    m.Box(radius * .965f, -.42f + .34f * (i % 3), 0, .03f, .22f, .13f, i % 2 == 0 ? s_Drum * 1.45f : s_Drum * .62f, 0, closed: true);
            }

            m.Prism(m.Polygon(10, radius * .58f), -.575f, .575f, .01f, Teal, Teal, closed: true);
            m.Prism(m.Polygon(8, .09f), -.66f, .66f, .02f, Dark, Brass, closed: true);
            // Box measures y from its foot, hence the uneven numbers: .57 to .60 on one side and
            // -.60 to -.57 on the other are mirror images. Both start .005 inside the hub, which
            // ends at .575.
            foreach (int side in BothSides)
                m.Box(radius * .34f, side > 0 ? .57f : -.60f, 0, radius * .22f, .03f, radius * .22f, Brass, 0, closed: true);
        }
    }

    /// <summary>Beams from axle to axle. Without them the rollers would seem to be on their own, seen from above.</summary>
    private static void RollerFrame(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            m.Box(side * .65f, .40f, 0, .12f, .17f, 1.90f, Teal, .03f, LightTeal, closed: true);
            m.Box(side * .54f, .43f, 0, .22f, .40f, .52f, Cream, .03f, closed: true);
        }
    }

    private static void PotLidTurret(MeshBuilder m)
    {
        // At comes before the joint, so the turret turns about (0, .98, .04), and everything below
        // is measured from there.
        using (m.At(0, .98f, .04f))
        using (m.Joint(Bones.TURRET))
        {
            m.Drum(0, 0, 0, .37f, .10f, Dark, 14, .02f);
            m.Lathe([(.52f, .08f), (.54f, .12f), (.48f, .20f), (.32f, .29f), (.12f, .345f), (0, .35f)], 14, Dark, Cream, Teal, Teal,
                Teal * 1.1f);
            m.Drum(0, .29f, 0, .21f, .07f, Dark, 12, .02f);
            // The driver is scaled first and raised afterwards, so .53 is a true height.
            using (m.At(Size(.76f) * Move(0, .53f, .0f)))
                Drivers.WithGoggles(m, Vector3.Zero, Tan);
            // The pivot shares height and depth with the roots of both barrels, so they tilt
            // without leaving the lid. One locator between them serves both.
            using (m.Joint(Bones.BARREL, V(0, .16f, .34f)))
            {
                foreach (int side in BothSides)
                {
                    m.Rod(V(side * .12f, .16f, .34f), V(side * .12f, .20f, .86f), .055f, Steel, 9);
                    m.Rod(V(side * .12f, .195f, .80f), V(side * .12f, .205f, .94f), .078f, Orange, 9);
                    m.Rod(V(side * .12f, .205f, .935f), V(side * .12f, .205f, .945f), .05f, Ink, 9, bevel: 0);
                }

                m.Locator(Bones.MUZZLE, V(0, .205f, .95f));
            }
        }
    }

    /// <summary>A small, single-seat Trundle, in the yellow of the Hauler that brings it.</summary>
    public static void Runabout(MeshBuilder m)
    {
        using (m.At(Size(.6f)))
            Trundle(m);
        // It has to follow Trundle, whose shapes must be in the mesh before their colours can be
        // changed.
        SideColours.Repaint(m, Oilskin);
    }

    /// <summary>Flat yellow cab, a crane folded over it, a crate of gulls behind.</summary>
    public static void Hauler(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        Machine.Axles(m, [.78f, -.38f, -.98f], .58f, .27f, .22f, Cream, 14);
        using (m.Joint(Bones.HULL, V(0, .30f, 0)))
        {
            m.Box(0, .28f, -.10f, .86f, .16f, 2.5f, Dark, .03f);
            // The bed lies on the chassis, .28 + .16 = .44, and its top is .44 + .12 = .56, the
            // height from which GullCrate builds.
            m.Box(0, .44f, -.62f, 1.24f, .12f, 1.42f, Olive, .04f, Plank);
            using (m.At(0, .40f, .72f))
            {
                FlatCab(m);
                m.Drum(-.30f, .64f, -.06f, .23f, .06f, Dark, 12, .02f);
                Drivers.WithCap(m, V(-.30f, .86f, -.04f), Brown, Ink * 1.4f, Cream, DarkTeal, DarkTeal, 4);
            }

            Crane(m);
            GullCrate(m);
            m.Locator(Bones.SEAT, V(0, .58f, -.62f));

            // the ramp over which the Runabout leaves
            using (m.Joint("bn_ramp01", V(0, .50f, -1.34f)))
                m.Box(0, .42f, -1.38f, 1.10f, .46f, .05f, Olive, .02f, closed: true);
            // This is outside the ramp's joint, so it stays on the ground behind the vehicle when
            // the ramp swings.
            m.Locator("loc_vehicle01", V(0, 0, -2.2f));
        }
    }

    /// <summary>Wide, low and mostly window.</summary>
    private static void FlatCab(MeshBuilder m)
    {
        using (m.Livery())
        {
            // Five outline points, mirrored, give eight faces, and three sections give two spans:
            // hence sixteen colours. The first eight are the rear span; in the front one the third
            // and sixth are glass.
            m.Loft(
                [
                    Outline.Section(-.40f, (0, 0), (.60f, 0), (.62f, .36f), (.52f, .66f), (0, .68f)),
                    Outline.Section(.14f, (0, 0), (.60f, 0), (.62f, .36f), (.52f, .64f), (0, .66f)),
                    Outline.Section(.42f, (0, 0), (.60f, 0), (.62f, .34f), (.56f, .38f), (0, .40f)),
                ],
                Oilskin, Oilskin, Oilskin, Oilskin, Oilskin, Oilskin, Oilskin, Oilskin,
                Oilskin, Oilskin, LightTeal * .7f, Oilskin, Oilskin, LightTeal * .7f, Oilskin, Oilskin);
        }

        m.Box(0, -.06f, .44f, 1.24f, .16f, .12f, DarkTeal, .03f, closed: true);
        foreach (int side in BothSides)
        {
            // The drums are built upwards, so TurnX(90) makes the lamps look forward. The lens
            // starts at .04, inside the housing of .05, and ends .01 before it.
            using (m.At(TurnX(90) * Move(side * .42f, .20f, .41f)))
            {
                m.Drum(0, 0, 0, .095f, .05f, Dark, 9, .01f);
                using (m.Glowing())
                    m.Drum(0, .04f, 0, .068f, .02f, Warm, 9, 0);
            }
        }
    }

    /// <summary>The arm turns on its post; the load at its end is what it throws.</summary>
    private static void Crane(MeshBuilder m)
    {
        // The base is drawn before the joint opens and so stays still while the crane turns on it.
        m.Drum(0, .55f, -.28f, .24f, .16f, Dark, 12, .03f);
        // These points serve both as ends of the rods and as pivots, which keeps the crane
        // connected when a part turns.
        Vector3 foot = V(0, .70f, -.30f), elbow = V(.02f, 1.62f, -.62f), nose = V(.04f, 1.30f, 1.10f);
        using (m.Joint(Bones.TURRET, foot))
        {
            m.Box(0, .70f, -.30f, .36f, .40f, .40f, DarkTeal, .05f);
            m.Rod(V(0, 1.02f, -.30f), elbow, .085f, DarkTeal, 6, .07f);
            m.Ball(elbow, .115f, Dark, 8, 5);
            // The strut belongs to the turret and does not tilt with the arm. It meets the arm at
            // rest: at z .10 the line from elbow to nose is at 1.62 - .32 * .72 / 1.72, about
            // 1.49.
            m.Rod(V(0, .98f, -.10f), V(.02f, 1.48f, .10f), .035f, Steel, 6);
            using (m.Joint(Bones.BARREL, elbow))
            {
                m.Rod(elbow, nose, .075f, DarkTeal, 6, .05f);
                m.Ball(nose, .07f, Dark, 7, 4);
                using (m.Joint("bn_load01", nose))
                {
                    m.Rod(nose, nose - V(0, .22f, 0), .014f, Dark, 4);
                    // The load's top is .21 below the nose and the rope is .22 long, so it ends
                    // inside the box. The locator, .27 below, is the middle of the box.
                    m.Box(nose.X, nose.Y - .33f, nose.Z, .12f, .12f, .12f, Oilskin, .02f, closed: true);
                    m.Locator(Bones.MUZZLE, nose - V(0, .27f, 0));
                }
            }
        }
    }

    private static void GullCrate(MeshBuilder m)
    {
        using (m.At(0, .56f, -1.00f))
        {
            m.Box(0, 0, 0, .92f, .44f, .56f, Plank, .03f, Wood);
            // The bands are .04 wider and deeper than the crate, so they stand out by .02 on each
            // face.
            foreach (float y in (ReadOnlySpan<float>)[.08f, .26f])
                m.Box(0, y, 0, .96f, .06f, .60f, Wood * .8f, 0);

            // At places and turns the gull first; its joint then pivots on the bird's own origin,
            // here level with the crate's top at .44.
            using (m.At(-.18f, .44f, .02f, -30))
            using (m.Joint("bn_gull01"))
                Flyers.BirdBody(m, White, Oilskin);
            using (m.At(.22f, .40f, -.04f, 40, .9f))
            using (m.Joint("bn_gull02"))
                Flyers.BirdBody(m, White, Oilskin);
            m.Locator(Bones.SECOND_MUZZLE, V(0, .7f, 0));
        }
    }
}
