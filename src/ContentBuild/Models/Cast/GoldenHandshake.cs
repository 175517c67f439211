/*
 * Builds one walking figure from Build, which opens a tree of joints on the shared MeshBuilder:
 * the hips hold the legs and the body, the body holds the head and the arms, and the right arm
 * holds the open hand. A shape belongs to the joint whose using block is open, so a call put in
 * another block moves with another limb. Joints leave the coordinates alone, and positions inside
 * them are still measured from the ground; m.At does shift them, as it does for the hand.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>A walking golden statue with a huge open hand and a small head. It uses the same joints as people.</summary>
internal static class GoldenHandshake
{
    private static readonly Vector3 s_Light = Hex(0xF0CC6A), s_Shade = Gold * .72f;

    public static void Build(MeshBuilder m)
    {
        m.PaintHeight = 2.6f;
        using (m.Joint(Bones.HIPS, V(0, 1, 0)))
        {
            foreach (int side in BothSides)
                Leg(m, side);

            using (m.Joint(Bones.BODY, V(0, 1.05f, 0)))
            {
                // The lower prism ends at 1.26 and the upper one starts at 1.16, so their overlap
                // hides the seam at the waist.
                m.Prism(Outline.Rectangle(.80f, .54f, .12f), .92f, 1.26f, .05f, s_Shade, closed: true);
                m.Prism(Outline.Rectangle(.76f, .54f, .12f), 1.16f, 1.98f, .14f, Gold, s_Light, -.15f);
                ShirtFront(m);
                using (m.Joint(Bones.HEAD, V(0, 2, 0)))
                    Head(m);
                Arms(m);
            }
        }

        // where the Interns land when they leave by the back door
        using (m.At(0, 0, -1.9f, 180))
            m.Locator("loc_exit01");
    }

    /// <summary>Each foot carries half of the plinth.</summary>
    private static void Leg(MeshBuilder m, int side)
    {
        // Side 1 sets its foot .16 to the front and side -1 as far to the back, which makes a
        // stride.
        float z = side * .16f;
        using (m.Joint(Bones.Leg(side), V(side * .25f, 1, 0)))
        {
            m.Box(side * .36f, 0, z, .56f, .16f, .70f, Plinth, .04f, Plinth * 1.15f);
            m.Box(side * .36f, .16f, z + .04f, .38f, .16f, .54f, s_Shade, .05f, Gold);
            // The leg starts at .26, inside the foot that ends at .32, and ends at the pivot of
            // its joint, so it swings about its upper end.
            m.Rod(V(side * .34f, .26f, z - .04f), V(side * .25f, 1.00f, 0), .17f, Gold, 8, .19f);
        }
    }

    private static void ShirtFront(MeshBuilder m)
    {
        m.Loft(
            [
                [V(-.02f, 1.30f, .24f), V(-.02f, 1.30f, .33f), V(.02f, 1.30f, .33f), V(.02f, 1.30f, .24f)],
                [V(-.17f, 1.93f, .28f), V(-.17f, 1.93f, .43f), V(.17f, 1.93f, .43f), V(.17f, 1.93f, .28f)],
            ],
            s_Light);
        m.Loft(
            [
                [V(0, 1.36f, .33f), V(-.055f, 1.42f, .36f), V(0, 1.38f, .38f), V(.055f, 1.42f, .36f)],
                [V(-.035f, 1.88f, .40f), V(-.035f, 1.88f, .45f), V(.035f, 1.88f, .45f), V(.035f, 1.88f, .40f)],
            ],
            Crimson);
    }

    private static void Head(MeshBuilder m)
    {
        m.Pebble(V(0, 2.20f, .04f), V(.19f, .21f, .19f), Gold, 2.8f, 10, 7, s_Light);
        m.Pebble(V(0, 2.30f, -.02f), V(.20f, .14f, .19f), s_Shade, 2.6f, 10, 5, Gold);
        m.Pebble(V(0, 2.18f, .235f), V(.04f, .045f, .05f), Gold, 2, 6, 4);
        m.Box(0, 2.085f, .205f, .13f, .022f, .03f, s_Shade * .6f, 0);
        foreach (int side in BothSides)
            m.Pane(side * .075f, 2.215f, .212f, .06f, .035f, .03f, Ice, .95f);
    }

    /// <summary>Left arm behind the back, right arm stretched out.</summary>
    private static void Arms(MeshBuilder m)
    {
        using (m.Joint(Bones.Arm(1), V(.52f, 1.80f, 0)))
        {
            m.Rod(V(.52f, 1.80f, 0), V(.66f, 1.34f, -.14f), .15f, Gold, 8, .13f);
            m.Rod(V(.66f, 1.34f, -.14f), V(.40f, 1.10f, -.34f), .13f, Gold, 8, .12f);
        }

        using (m.Joint(Bones.Arm(-1), V(-.52f, 1.80f, 0)))
        {
            m.Rod(V(-.52f, 1.80f, 0), V(-.74f, 1.40f, .34f), .16f, Gold, 8, .15f);
            m.Rod(V(-.74f, 1.40f, .34f), V(-.62f, 1.36f, .72f), .15f, Gold, 8, .17f);
            m.Rod(V(-.64f, 1.365f, .64f), V(-.61f, 1.36f, .78f), .21f, s_Light, 8);
            // The matrices act from left to right: the hand is tilted and turned about its own
            // origin, and only then moved to the wrist. The muzzle is given in the hand's space,
            // so it follows.
            using (m.Joint(Bones.Weapon(-1), V(-.61f, 1.36f, .78f)))
            using (m.At(TurnZ(8) * TurnY(16) * Move(-.58f, 1.36f, .86f)))
            {
                OpenHand(m);
                m.Locator(Bones.MUZZLE, V(0, .2f, .2f));
            }
        }
    }

    /// <summary>Palm to the front, fingers up, about 80 cm tall.</summary>
    private static void OpenHand(MeshBuilder m)
    {
        m.Pebble(V(0, .10f, 0), V(.34f, .33f, .13f), Gold, 3, 12, 7, s_Light);
        foreach ((float x, float length) in (ReadOnlySpan<(float, float)>)[(-.245f, .30f), (-.082f, .42f), (.081f, .42f), (.244f, .34f)])
        {
            // Factors of x spread the fingers like a fan. The last one has its knuckle at x .244
            // and its tip at .244 * 1.24 = .303, .34 higher and .09 further to the front.
            Vector3 knuckle = V(x, .36f, .02f);
            Finger(m, knuckle, knuckle + V(x * .14f, length * .55f, .02f), knuckle + V(x * .24f, length, .09f), .080f);
        }

        Finger(m, V(.28f, .06f, .02f), V(.50f, .22f, .10f), V(.56f, .40f, .14f), .084f);
    }

    private static void Finger(MeshBuilder m, Vector3 knuckle, Vector3 middle, Vector3 tip, float thick)
    {
        // Both rods are thick * .95 at the middle joint, and the ball there is a little thicker,
        // so it covers the bend. The ball at the tip does the same with .75 over .73.
        m.Rod(knuckle, middle, thick * 1.05f, Gold, 8, thick * .95f);
        m.Ball(middle, thick, Gold, 8, 5);
        m.Rod(middle, tip, thick * .95f, s_Light, 8, thick * .73f);
        m.Ball(tip, thick * .75f, s_Light, 7, 4);
    }
}
