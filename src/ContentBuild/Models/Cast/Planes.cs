/*
 * Builds the meshes of two planes from simple solids, each wholly inside the scope of its hull
 * joint, so that it moves as one piece. Positions stay those of the whole model and aren't
 * relative to the joint: the propeller is drawn around the very point that its pivot names.
 * MailPlane leaves pilot, wings and floats to helpers, FormPlane its two-coloured sheets; these
 * draw into whatever scope the caller has open. Both end with Drops, at a height that clears their
 * own underside.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The two planes that deliver spells. They fly along +z and drop their load from the locators below them.</summary>
internal static class Planes
{
    /// <summary>A canvas biplane on floats.</summary>
    public static void MailPlane(MeshBuilder m)
    {
        using (m.Joint(Bones.HULL, V(0, .8f, 0)))
        {
            // Each section lists the same number of points, from the lowest to the highest,
            // because a loft joins its outlines corner by corner.
            m.Loft(
                [
                    Outline.Section(-1.70f, (0, .92f), (.08f, .94f), (.08f, 1.08f), (0, 1.10f)),
                    Outline.Section(-.60f, (0, .62f), (.30f, .70f), (.30f, 1.06f), (0, 1.14f)),
                    Outline.Section(.70f, (0, .54f), (.36f, .62f), (.36f, 1.06f), (0, 1.14f)),
                    Outline.Section(1.25f, (0, .66f), (.27f, .72f), (.27f, 1.00f), (0, 1.06f)),
                ],
                Cream, Orange, Orange, Cream, Orange, Orange);
            // Starts at z 1.20, a little inside the hull that ends at 1.25, so no gap shows. Its
            // axis at .86 is the middle of the last section, (.66 + 1.06) / 2, and also the axis
            // of the propeller.
            m.Rod(V(0, .86f, 1.20f), V(0, .86f, 1.38f), .30f, Copper, 10, .22f);
            m.Box(0, 1.10f, .18f, .34f, .14f, .30f, LightTeal, .03f, lean: .05f);
            Pilot(m);
            foreach (float y in (ReadOnlySpan<float>)[.60f, 1.52f])
                Wing(m, y);
            foreach (int side in BothSides)
            {
                m.Rod(V(side * 1.15f, .64f, .42f), V(side * 1.15f, 1.52f, .42f), .028f, Wood, 5);
                m.Rod(V(side * .24f, 1.02f, .42f), V(side * .24f, 1.52f, .42f), .028f, Wood, 5);
                Float(m, side);
            }

            m.Box(0, 1.00f, -1.55f, 1.00f, .05f, .36f, Teal, .01f, closed: true);
            m.Horn(V(0, 1.02f, -1.52f), V(.05f, .44f), V(0, 1.52f, -1.68f), V(.03f, .24f), Teal);
            using (m.Spinning(Bones.Rotor(1), V(0, .86f, 1.42f)))
            {
                m.Rod(V(0, .86f, 1.36f), V(0, .86f, 1.50f), .07f, Brass, 8, .03f);
                // The blade reaches from .30 to 1.42, so its middle is .86, the height of the
                // pivot. If only one of them moved, the propeller would wobble.
                m.Box(0, .30f, 1.42f, .12f, 1.12f, .03f, Wood, 0, closed: true);
            }

            Drops(m, .45f);
        }
    }

    private static void Pilot(MeshBuilder m)
    {
        m.Pebble(V(0, 1.30f, -.08f), V(.15f, .16f, .15f), Tan, 2.2f, 9, 6);
        // Higher, wider and .02 further back than the head, so that the face stays visible in
        // front and below.
        m.Pebble(V(0, 1.35f, -.10f), V(.165f, .14f, .165f), Leather, 2.2f, 9, 5);
        m.Box(0, 1.29f, .05f, .20f, .05f, .04f, LightTeal, .01f);
    }

    private static void Wing(MeshBuilder m, float y)
    {
        m.Box(0, y, .36f, 3.30f, .07f, .62f, Sailcloth, .02f, closed: true);
        // Slightly thicker and deeper than the wing, by .005 on each face, so that the bands cover
        // the canvas instead of sharing its surfaces.
        foreach (int side in BothSides)
            m.Box(side * 1.42f, y - .005f, .36f, .30f, .08f, .63f, Orange, .02f, closed: true);
    }

    private static void Float(MeshBuilder m, int side)
    {
        m.Rod(V(side * .26f, .62f, .50f), V(side * .46f, .20f, .46f), .028f, Dark, 5);
        m.Rod(V(side * .26f, .62f, -.10f), V(side * .46f, .20f, -.14f), .028f, Dark, 5);
        // Three rings from the stern to the bow, deepest at z .30. Only the middle is mirrored by
        // the side, not the offsets around it: thus the corners run the same way round on both
        // floats, and their faces point outwards on both.
        m.Loft(
            [
                [V(side * .46f - .05f, .16f, -.90f), V(side * .46f + .05f, .16f, -.90f), V(side * .46f + .05f, .24f, -.90f),
                    V(side * .46f - .05f, .24f, -.90f)],
                [V(side * .46f - .11f, .04f, .30f), V(side * .46f + .11f, .04f, .30f), V(side * .46f + .11f, .24f, .30f), V(side * .46f - .11f, .24f, .30f)],
                [V(side * .46f - .03f, .18f, .92f), V(side * .46f + .03f, .18f, .92f), V(side * .46f + .03f, .25f, .92f), V(side * .46f - .03f, .25f, .92f)],
            ],
            Teal);
    }

    /// <summary>A paper plane with engines.</summary>
    public static void FormPlane(MeshBuilder m)
    {
        using (m.Joint(Bones.HULL, V(0, .6f, 0)))
        {
            Vector3 nose = V(0, .62f, 2.0f), tail = V(0, .70f, -1.40f), keel = V(0, .18f, -1.30f);
            foreach (int side in BothSides)
            {
                Vector3 tip = V(side * 1.55f, .86f, -1.40f), crease = V(side * .22f, .76f, -1.40f);
                Sided(m, side, nose, tip, crease, Paper, Slate);
                Sided(m, side, nose, crease, tail, Slate, DarkSlate);
                Sided(m, side, nose, tail, keel, LightSlate, LightSlate);
                m.Sheet(tip, tip + V(0, .34f, -.16f), tip + V(0, .34f, .10f), tip + V(-side * .10f, 0, .44f), Crimson);
                // The turn lays the upright drums down, with their tops to the back. The nozzle
                // spans .38 to .42 where the engine ends at .40, so its glow shows behind it.
                using (m.At(TurnX(-90) * Move(side * .52f, .72f, -1.0f)))
                {
                    m.Drum(0, -.36f, 0, .15f, .76f, Gunmetal * 1.5f, 8, .02f, closed: true);
                    using (m.Glowing(.9f))
                        m.Drum(0, .38f, 0, .10f, .04f, Ice, 8, 0);
                }
            }

            m.Box(0, .66f, .20f, .24f, .18f, .70f, Gunmetal, .04f, lean: .04f);
            m.Pane(0, .74f, .48f, .18f, .08f, .10f, Ice, .8f);
            m.Box(0, .80f, -.72f, .16f, .03f, .80f, Crimson, 0);
            Drops(m, .2f);
        }
    }

    /// <summary>A sheet of paper with one colour above and another below, on either side of the plane.</summary>
    private static void Sided(MeshBuilder m, int side, Vector3 a, Vector3 b, Vector3 c, Vector3 above, Vector3 below)
    {
        // Mirroring a triangle reverses the order of its corners, so b and c are swapped on the
        // left side to keep the first colour on top. The second triangle runs the other way round
        // and shows from below.
        m.Triangle(a, side > 0 ? b : c, side > 0 ? c : b, above);
        m.Triangle(a, side > 0 ? c : b, side > 0 ? b : c, below);
    }

    private static void Drops(MeshBuilder m, float y)
    {
        // Two rows of two: x is −.25 or .25, and the integer division i / 2 puts the first pair at
        // z .3 and the second at −.3. The names run from loc_drop01 to loc_drop04.
        for (int i = 0; i < 4; i++)
            m.Locator($"loc_drop{i + 1:00}", V((i % 2 - .5f) * .5f, y, (i / 2 - .5f) * -.6f));
    }
}
