/*
 * Builds one display model per spell by adding coloured primitives to the MeshBuilder that the
 * caller passes in. Nothing is returned: the builder holds the result, and the class keeps no
 * state of its own. Each public method sets PaintHeight before it draws. At and Glowing open
 * scopes that end when they are disposed, so nested parts are placed relative to their parent.
 * Matrix products work from left to right, so a part is usually turned about its own origin before
 * Move carries it into place. Ring, Seal and Star draw in whatever scope is open when they are
 * called.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The showroom models of the Concession's spells.</summary>
internal static class SkarnSpells
{
    /// <summary>Two loudspeakers on a pole.</summary>
    public static void Circular(MeshBuilder m)
    {
        m.PaintHeight = 1.6f;
        m.Prism(Outline.Polygon(8, .34f), 0, .10f, .03f, DarkSlate, Slate);
        m.Rod(V(0, .08f, 0), V(0, 1.20f, 0), .050f, LightSlate, 7);
        foreach (int side in BothSides)
        {
            using (m.At(TurnX(84) * TurnY(side * 34) * Move(side * .10f, 1.24f, .06f)))
            {
                // The profile is a list of radius and height. It widens to the rim at .33, then
                // turns back inwards to (.06, .10), which gives the horn an inner surface to look
                // into. Seven points make six bands, and the six colours follow the same order.
                m.Lathe([(0, -.10f), (.10f, -.08f), (.12f, .06f), (.30f, .42f), (.33f, .46f), (.27f, .45f), (.06f, .10f)], 8, Gunmetal, Crimson, Slate,
                    Crimson * 1.2f, Gunmetal, Gunmetal);
                using (m.Glowing(.8f))
                    m.Ball(V(0, .18f, 0), .07f, Ice, 7, 4);
            }
        }

        for (int i = 0; i < 4; i++)
        {
            // Fans out four sheets: i from 0 to 3 gives rolls of -40, -16, 8 and 32 degrees and x
            // from -.62 to .64. The remainder i % 2 lifts the second and the fourth to .46, while
            // the others stay at .26.
            using (m.At(TurnZ(i * 24 - 40) * TurnY(i * 12 - 18) * Move(-.62f + i * .42f, .26f + .20f * (i % 2), .26f)))
            {
                m.Box(0, 0, 0, .26f, .34f, .012f, Paper, 0, closed: true);
                m.Box(0, .25f, .008f, .18f, .035f, .006f, Crimson, 0);
                m.Box(0, .14f, .008f, .18f, .020f, .006f, LightSlate, 0);
            }
        }
    }

    /// <summary>A sealed and ribboned notice.</summary>
    public static void Penalty(MeshBuilder m)
    {
        m.PaintHeight = 0;
        using (m.At(TurnZ(-7)))
        {
            m.Box(0, 0, 0, .92f, 1.20f, .05f, Paper, .015f);
            m.Rod(V(-.52f, 1.20f, .02f), V(.52f, 1.20f, .02f), .09f, Bone, 10);
            m.Rod(V(-.60f, 1.20f, .02f), V(.60f, 1.20f, .02f), .045f, Gold, 8);
            m.Box(0, .96f, .03f, .62f, .09f, .01f, DarkSlate, 0);
            // The last line of text is shorter but keeps the left margin: .44 wide around -.12
            // starts at -.34, just as .68 around 0 does. Change its width and its middle together.
            for (int i = 0; i < 4; i++)
                m.Box(i == 3 ? -.12f : 0, .80f - i * .12f, .03f, i == 3 ? .44f : .68f, .045f, .01f, LightSlate, 0);

            // The ribbons reach below the sheet, whose lower edge is at 0. Their upper ends at y
            // .24 lie at the middle of the seal drawn next, which hides where they begin.
            m.Sheet(V(.16f, -.10f, .05f), V(.28f, -.06f, .05f), V(.32f, .24f, .05f), V(.20f, .24f, .05f), Crimson * 1.25f);
            m.Sheet(V(.32f, -.06f, .05f), V(.44f, -.12f, .05f), V(.36f, .24f, .05f), V(.26f, .24f, .05f), Crimson * 1.1f);
            Seal(m, V(.28f, .24f, .03f), .17f);
        }
    }

    /// <summary>The big stamp.</summary>
    public static void Reprimand(MeshBuilder m)
    {
        m.PaintHeight = 1.4f;
        using (m.At(TurnZ(-14)))
        {
            m.Box(0, 0, 0, .92f, .12f, .66f, Hex(0xD8404E), .03f);
            m.Box(0, .12f, 0, .96f, .26f, .70f, Slate, .05f, LightSlate);
            m.Pane(0, .20f, .35f, .70f, .09f, .02f, Ice, .6f);
            m.Lathe([(.24f, .38f), (.17f, .46f), (.13f, .72f), (.17f, .84f), (.26f, .96f), (.27f, 1.10f), (.18f, 1.22f), (0, 1.26f)], 12, Copper * .9f, Copper,
                Copper, Copper * 1.05f, Copper * 1.1f, Copper * 1.1f, Copper * 1.15f);
        }
    }

    /// <summary>A cash register.</summary>
    public static void Levy(MeshBuilder m)
    {
        m.PaintHeight = 1.2f;
        m.Box(0, 0, 0, .96f, .34f, .70f, Slate, .05f, LightSlate);
        m.Box(0, .08f, .36f, .74f, .18f, .04f, DarkSlate, .02f);
        m.Box(0, .34f, -.12f, .86f, .30f, .40f, Crimson * 1.2f, .05f, lean: .05f);
        m.Pane(0, .66f, -.14f, .52f, .22f, .10f, Ice, .7f);
        // Three piles of coins stand on the base, whose top is at .34. The index sets both place
        // and height: .05, .10 and .15 from left to right.
        for (int i = 0; i < 3; i++)
            m.Drum(-.30f + i * .30f, .34f, .22f, .11f, .05f + .05f * i, Gold, 12, .015f);

        m.Rod(V(.52f, .30f, 0), V(.66f, .66f, 0), .035f, Steel, 6);
        m.Ball(V(.67f, .70f, 0), .07f, Crimson * 1.3f, 8, 5);
    }

    /// <summary>Scissors for cables.</summary>
    public static void PowerCut(MeshBuilder m)
    {
        m.PaintHeight = 0;
        foreach (int side in BothSides)
        {
            // Each half turns about its own origin and is then moved, so both cross at the pivot,
            // y .62. The shift of .035 in depth exceeds half the blade's thickness of .025, which
            // keeps the blades from cutting into each other.
            using (m.At(TurnZ(side * 17) * Move(0, .62f, side * .035f)))
            {
                m.Loft([[V(-.085f, -.16f, -.025f), V(.085f, -.16f, -.025f), V(.085f, -.16f, .025f), V(-.085f, -.16f, .025f)],
                    [V(-.10f, .2f, -.025f), V(.10f, .2f, -.025f), V(.10f, .2f, .025f), V(-.10f, .2f, .025f)],
                    [V(-.02f, .80f, -.02f), V(.02f, .80f, -.02f), V(.02f, .80f, .02f), V(-.02f, .80f, .02f)]], White * .95f, Steel * 1.2f, White, Steel);
                m.Rod(V(0, -.14f, 0), V(side * -.02f, -.34f, 0), .05f, Crimson * 1.2f, 8);
                Ring(m, V(side * -.03f, -.50f, 0), .16f, .05f, Crimson * 1.3f);
            }
        }

        using (m.At(TurnX(90) * Move(0, .62f, .06f)))
            m.Drum(0, 0, 0, .07f, .05f, Gold, 10, .015f);

        m.Pipe(.055f, Gunmetal * 1.3f, V(-.78f, .86f, 0), V(-.46f, 1.02f, 0), V(-.20f, 1.16f, 0));
        m.Pipe(.055f, Gunmetal * 1.3f, V(.78f, .86f, 0), V(.46f, 1.02f, 0), V(.20f, 1.16f, 0));
        foreach (int side in BothSides)
        {
            using (m.Glowing(.8f))
            {
                m.Rod(V(side * .20f, 1.16f, 0), V(side * .13f, 1.20f, 0), .035f, Ice, 6);
                m.Horn(V(side * .10f, 1.20f, 0), V(.05f, .04f), V(side * .02f, 1.36f, 0), V(.01f, .01f), Ice);
                m.Horn(V(side * .12f, 1.18f, 0), V(.04f, .04f), V(side * .05f, 1.08f, .02f), V(.01f, .01f), Ice);
            }
        }
    }

    /// <summary>
    /// Approximates a circle in the x-y plane with ten straight rods, each starting where the one
    /// before ended. The last runs from 324 to 360 degrees and closes the loop.
    /// </summary>
    private static void Ring(MeshBuilder m, Vector3 at, float radius, float thick, Vector3 colour)
    {
        for (int i = 0; i < 10; i++)
        {
            float a = i * 36, b = a + 36;
            m.Rod(at + V(Cos(a) * radius, Sin(a) * radius, 0), at + V(Cos(b) * radius, Sin(b) * radius, 0), thick, colour, 6);
        }
    }

    /// <summary>Envelopes.</summary>
    public static void Invoices(MeshBuilder m)
    {
        m.PaintHeight = 0;
        foreach ((float x, float y, float z, float lean, float turn, float size) in (ReadOnlySpan<(float, float, float, float, float, float)>)
        [
            (-.38f, .92f, -.12f, -18f, -16f, .92f), (.42f, 1.02f, -.2f, 14f, 14f, .80f), (-.32f, .20f, .12f, 10f, 12f, .82f), (.34f, .18f, .2f, -13f, -12f, 1f),
        ])
        {
            // Scaling comes first, so it shrinks the envelope but not its distance from the
            // middle: at size .80 it is .592 wide and still stands at x .42.
            using (m.At(Size(size) * TurnZ(lean) * TurnY(turn) * Move(x, y, z)))
            {
                m.Box(0, 0, 0, .74f, .50f, .05f, Paper, .015f);
                m.Triangle(V(-.35f, .49f, .032f), V(0, .20f, .050f), V(.35f, .49f, .032f), Bone);
                m.Box(0, .03f, .028f, .68f, .05f, .01f, Hex(0xD8404E), 0);
                Seal(m, V(0, .22f, .03f), .09f);
            }
        }
    }

    /// <summary>A searchlight.</summary>
    public static void Lights(MeshBuilder m)
    {
        m.PaintHeight = 1.2f;
        m.Drum(0, 0, 0, .34f, .10f, Slate, 8, .03f, LightSlate);
        foreach (int side in BothSides)
            m.Rod(V(side * .26f, .08f, 0), V(side * .42f, .74f, 0), .05f, Gunmetal * 1.4f, 6);

        using (m.At(TurnX(62) * Move(0, .78f, -.10f)))
        {
            m.Lathe([(.16f, -.22f), (.30f, -.12f), (.38f, .24f), (.42f, .30f), (.36f, .30f)], 12, DarkSlate, Slate, Crimson * 1.2f, Crimson * 1.2f);
            using (m.Glowing(.95f))
                m.Drum(0, .22f, 0, .36f, .05f, Hex(0xD8F8FF), 12, 0);
        }
    }

    private static void Seal(MeshBuilder m, Vector3 at, float r)
    {
        // Turns the discs from lying flat to facing forwards. The smaller one spans .05 to .08 and
        // the larger one ends at .06, so the inner disc stands out as a raised stamp.
        using (m.At(TurnX(90) * Move(at)))
        {
            m.Drum(0, 0, 0, r, .06f, Hex(0xB02A38), 11, .02f);
            m.Drum(0, .05f, 0, r * .6f, .03f, Hex(0xD8404E), 11, .01f);
        }
    }

    /// <summary>Five stars on a plaque, one of them lit.</summary>
    public static void Review(MeshBuilder m)
    {
        m.PaintHeight = 1.4f;
        m.Prism(Outline.Rectangle(.70f, .36f, .06f), 0, .10f, .03f, DarkSlate, Slate);
        m.Rod(V(0, .08f, 0), V(0, .56f, 0), .06f, LightSlate, 6);
        using (m.At(TurnZ(-6) * Move(0, .50f, 0)))
        {
            m.Box(0, 0, 0, 1.60f, .62f, .10f, Gunmetal * 1.5f, .04f, closed: true);
            m.Box(0, .05f, .045f, 1.46f, .52f, .03f, Slate, .01f);
            for (int i = 0; i < 5; i++)
            {
                // Only the first star gets a glow and the gold colour. The positions run from -.56
                // to .56 in steps of .28, which centres the row on the plaque.
                using (m.Glowing(i == 0 ? .9f : 0))
                using (m.At(TurnX(90) * Move(-.56f + i * .28f, .31f, .062f)))
                    Star(m, .125f, i == 0 ? Hex(0xFFD060) : Gunmetal);
            }
        }
    }

    private static void Star(MeshBuilder m, float radius, Vector3 colour)
    {
        Vector3 middle = V(0, .05f, 0);
        for (int i = 0; i < 5; i++)
        {
            // The tips are 72 degrees apart and the notches lie halfway between them. One tip's
            // after is the next one's before: -90 + 36 and -18 - 36 are both -54, so the outline
            // closes without gaps.
            float tip = i * 72 - 90;
            Vector3 before = Around(tip - 36, radius * .45f), point = Around(tip, radius), after = Around(tip + 36, radius * .45f);
            // Both triangles list their corners in the same direction round the star, so that they
            // face the same side. Swapping two corners in one would turn it over. The darker half
            // makes a crease along each arm.
            m.Triangle(middle, point, before, colour);
            m.Triangle(middle, after, point, colour * .85f);
        }
    }

    /// <summary>Four coffees on a tray.</summary>
    public static void Interns(MeshBuilder m)
    {
        m.PaintHeight = .9f;
        m.Box(0, .20f, 0, 1.16f, .14f, 1.00f, Hex(0xB58A5A), .04f, closed: true);
        foreach ((int x, int z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (-1, 1), (1, 1)])
        {
            using (m.At(x * .28f, .28f, z * .24f))
            {
                m.Lathe([(.14f, 0), (.20f, .52f), (.22f, .53f), (.22f, .58f), (.19f, .62f), (0, .63f)], 10, Paper, Gunmetal, Gunmetal * 1.2f,
                    Gunmetal * 1.4f, Gunmetal * 1.5f);
                // The sleeve follows the slope of the cup just outside it. At height .16 the cup's
                // radius is about .158 and the sleeve's .163, so change both profiles together or
                // the cup will show through.
                m.Lathe([(.163f, .16f), (.170f, .16f), (.192f, .40f), (.180f, .40f)], 10, Crimson);
                // Equal signs pick the cups at (-1, -1) and (1, 1), so two on one diagonal get a
                // straw.
                if (x == z)
                    m.Rod(V(.05f, .60f, 0), V(.12f, .92f, .03f), .022f, Ice * .9f, 6);
            }
        }

        m.Box(-.42f, .335f, .48f, .20f, .02f, .14f, Paper, 0);
    }
}
