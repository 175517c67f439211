/*
 * Builds a wheeled truck with a claw arm and a lamp that walks on three legs, both into the
 * MeshBuilder they are given. The two public methods open the hull joint and call the private
 * helpers while it is open, so the joints of arm, legs and lamp nest inside it. The using blocks
 * thus decide which part moves with which. Points inside a joint stay in the coordinates of the
 * model and don't count from its pivot.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The Concession's vehicles and walkers. They face +z.</summary>
internal static class SkarnVehicles
{
    /// <summary>A wedge front and one claw.</summary>
    public static void Repossessor(MeshBuilder m)
    {
        m.PaintHeight = 1.5f;
        Machine.Axles(m, [.10f, -.86f], .60f, .29f, .26f, Crimson, 8);
        using (m.Joint(Bones.HULL, V(0, .35f, -.2f)))
        {
            // A section gives half a contour, from x = 0 below to x = 0 above. Five points make
            // four edges, mirrored eight, hence eight colours, the last four in reverse. A new
            // point needs adding to all three sections, and two more colours.
            m.Loft(
                [
                    Outline.Section(-1.20f, (0, .28f), (.44f, .28f), (.50f, .62f), (.40f, .70f), (0, .72f)),
                    Outline.Section(-.10f, (0, .24f), (.46f, .24f), (.56f, .66f), (.44f, .80f), (0, .82f)),
                    Outline.Section(.55f, (0, .24f), (.46f, .24f), (.54f, .60f), (.42f, .70f), (0, .72f)),
                ],
                Gunmetal, DarkSlate, Slate, Slate * 1.15f, Slate * 1.15f, Slate, DarkSlate, Gunmetal);
            Wedge(m);

            // cab with one window strip
            m.Box(0, .76f, -.02f, .86f, .36f, .66f, Slate, .07f, Slate * 1.1f, .06f);
            m.Pane(0, .88f, .27f, .66f, .13f, .08f, Ice * .9f, .7f);
            foreach (int side in BothSides)
                m.Pane(side * .40f, .88f, -.02f, .06f, .13f, .40f, Ice * .9f, .7f);
            m.Drum(-.30f, 1.09f, .02f, .23f, .06f, Gunmetal, 12, .02f);
            Drivers.WithCap(m, V(-.30f, 1.31f, .04f), Pale, Chestnut, Ledger, Gunmetal, White, 16);
            TowClaw(m);
        }
    }

    /// <summary>Wider than the truck, with warning stripes.</summary>
    private static void Wedge(MeshBuilder m)
    {
        for (int i = 0; i < 6; i++)
        {
            // Stripes are 1.64 / 6 = .273 wide: the first runs from -.82 to -.547, the last ends
            // at .82, where the side walls stand.
            float a = -.82f + i * 1.64f / 6, b = a + 1.64f / 6;
            Vector3 colour = i % 2 == 0 ? Crimson : Bone;
            m.Quad(V(a, .03f, 1.34f), V(b, .03f, 1.34f), V(b, .66f, .66f), V(a, .66f, .66f), colour);
            m.Quad(V(a, .66f, .66f), V(b, .66f, .66f), V(b, .66f, .56f), V(a, .66f, .56f), colour * 1.15f);
            // Goes from b to a, against the order of the front, so that it faces down and
            // backwards.
            m.Quad(V(b, .03f, 1.34f), V(a, .03f, 1.34f), V(a, .66f, .56f), V(b, .66f, .56f), Gunmetal);
        }

        foreach (int side in BothSides)
            m.Sheet(V(side * .82f, .03f, 1.34f), V(side * .82f, .03f, .66f), V(side * .82f, .66f, .56f), V(side * .82f, .66f, .66f), DarkCrimson * 1.3f);
    }

    private static void TowClaw(MeshBuilder m)
    {
        // Beside the driver, whose face it would hide.
        const float aside = .26f;
        Vector3 foot = V(aside, .86f, -.82f), elbow = V(aside, 1.72f, -.86f), wrist = V(aside, 1.52f, .40f);
        // Built before the turret joint opens, so it stays still while the arm turns. It reaches
        // from .70 to .92 and hides the arm's lower end at .86.
        m.Box(aside, .70f, -.80f, .46f, .22f, .50f, DarkSlate, .04f, Slate);
        using (m.Joint(Bones.TURRET, foot))
        {
            m.Rod(foot, elbow, .10f, Crimson, 4, .08f);
            m.Ball(elbow, .125f, Gunmetal * 1.6f, 6, 4);
            using (m.Joint(Bones.BARREL, elbow))
            {
                m.Rod(elbow, wrist, .085f, Crimson, 4, .065f);
                m.Ball(wrist, .11f, Gunmetal * 1.6f, 6, 4);
                using (m.Joint("bn_claw01", wrist))
                {
                    for (int i = 0; i < 3; i++)
                    {
                        // Fingers stand at 30, 150 and 270 degrees. Each spreads to .24 at the
                        // knuckle and closes to .10 at the tip, .40 below the wrist.
                        Vector3 knuckle = wrist + Around(i * 120 + 30, .24f, -.10f), tip = wrist + Around(i * 120 + 30, .10f, -.40f);
                        m.Rod(wrist, knuckle, .05f, Bone, 4, .045f);
                        m.Rod(knuckle, tip, .048f, Bone, 4, .010f);
                    }

                    // Taking off aside brings x back to 0, so shots start from the middle of the
                    // truck, at (0, 1.22, .40), though the arm is beside it.
                    m.Locator(Bones.MUZZLE, wrist - V(aside, .3f, 0));
                }
            }
        }
    }

    /// <summary>An interview lamp on three legs.</summary>
    public static void Lumen(MeshBuilder m)
    {
        m.PaintHeight = 2.2f;
        Vector3 hip = V(0, 1.06f, 0);
        using (m.Joint(Bones.HULL, hip))
        {
            // Gives legs 1 to 3 the angles 90, 210 and 330, so the first one points ahead, along
            // +z.
            for (int i = 0; i < 3; i++)
                LumenLeg(m, i + 1, hip, 90 + i * 120);

            m.Prism(Outline.Polygon(8, .37f), .84f, 1.20f, .08f, DarkSlate * 1.3f, LightSlate, .05f, closed: true);
            // The band is .002 wider than the body, as surfaces at the same place would flicker.
            using (m.Glowing(.85f))
                m.Prism(Outline.Polygon(8, .372f), .96f, 1.04f, 0, Ice);
            m.Locator(Bones.SEAT, V(0, 1.16f, -.12f));
            InterviewLamp(m);
        }
    }

    private static void LumenLeg(MeshBuilder m, int number, Vector3 hip, float angle)
    {
        // The knee, at 1.26, is higher than the hip at 1.06, so the leg climbs outwards before it
        // drops to the ground.
        Vector3 knee = Around(angle, .60f, 1.26f), foot = Around(angle, .82f);
        using (m.Joint($"bn_leg{number:00}", hip))
        using (Machine.Thin(m))
        {
            m.Rod(hip, knee, .100f, LightSlate, 5, .085f);
            m.Ball(knee, .135f, Crimson, 7, 4);
            using (m.Joint($"bn_shin{number:00}", knee))
            {
                // Ends .05 above the ground, inside the foot, which is .08 high.
                m.Rod(knee, foot + V(0, .05f, 0), .090f, Slate * 1.15f, 5, .065f);
                m.Drum(foot.X, 0, foot.Z, .14f, .08f, Gunmetal * 1.6f, 6, .01f);
            }
        }
    }

    /// <summary>In battles it looks up, as its eye would be hidden whenever it turns away from the viewer.</summary>
    private static void InterviewLamp(MeshBuilder m)
    {
        // The eye is built looking up along +y, and 90 degrees would point it straight ahead. So
        // 92 looks 2 degrees down, and 52 looks 38 degrees up.
        const float PAGE_GAZE = 92, BATTLE_GAZE = 52;
        Vector3 neck = V(0, 1.74f, -.22f), head = V(0, 2.02f, .20f);
        using (m.Joint(Bones.TURRET, V(0, 1.14f, 0)))
        {
            m.Rod(V(0, 1.14f, 0), neck, .110f, LightSlate, 6, .09f);
            m.Ball(neck, .14f, Crimson, 7, 4);
            m.Rod(neck, head, .085f, LightSlate, 6);
            using (m.Joint(Bones.BARREL, head))
            {
                // Factors apply from left to right: the eye is enlarged and tipped around its own
                // origin, and only then moved to the head.
                using (m.At(Size(1.3f) * TurnX(m.Detail < 1 ? BATTLE_GAZE : PAGE_GAZE) * Move(head)))
                    Eye(m);

                // The beam goes straight ahead wherever it looks.
                using (m.At(TurnX(100) * Move(head)))
                using (m.At(TurnX(-90) * Move(0, .28f, 0)))
                    m.Locator(Bones.MUZZLE);
            }
        }
    }

    /// <summary>It stares, as interviewers do. The back of the lamp is as white as its front.</summary>
    private static void Eye(MeshBuilder m)
    {
        // Seven points of radius and height make six edges, one for each colour: up the back to
        // the rim at .43, then down into the bowl.
        m.Lathe([(0, -.16f), (.12f, -.15f), (.19f, -.02f), (.40f, .20f), (.43f, .27f), (.37f, .275f), (.10f, .06f)], 14, Crimson, Crimson,
            Bone, Paper, Paper, Paper);
        // The bowl's wall is about .243 high at a radius of .33, so this edge, at .215, is sunk in
        // it and leaves no gap. The lens also covers the hole in the bowl's middle.
        using (m.Glowing(.6f))
            m.Lathe([(.33f, .215f), (.22f, .25f), (0, .27f)], 14, Ice * .8f, PaleIce);
        using (m.Glowing(.1f))
            m.Pebble(V(0, .265f, 0), V(.135f, .035f, .135f), Ink, 2, 10, 4);
        // Tipping the eye forwards turns its -z side up, so this gleam sits in the upper part of
        // the pupil.
        using (m.Glowing(.6f))
            m.Ball(V(.050f, .300f, -.050f), .040f, White, 6, 4);
    }
}
