/*
 * Describes three round stages as recipes, whose methods draw into a builder only when a recipe is
 * built. Each stage stacks flat drums downwards from about height 0, where a figure stands.
 * Surfaces that lie on each other differ by a few millimetres in height, as they would flicker if
 * they shared a plane.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The stages on which the unit room presents a card. Their tops are at height 0.</summary>
internal sealed class Showroom : IModelSource
{
    private const float RADIUS = 1.5f;

    /// <summary>The radius of the planks' circle.</summary>
    private const float FLOOR = RADIUS - .07f;

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Showroom_Ironvale", Sandbank),
        new("Showroom_Skarn", Podium) { IsSkarn = true },
        new("Showroom_Water", Pool),
    ];

    /// <summary>A bandstand of planks with a wheel inlaid and bulbs around its rim.</summary>
    private static void Sandbank(MeshBuilder m)
    {
        const int PLANKS = 13;
        // 2.86 / 13 = .22 from plank to plank, of which .018 stays open.
        const float PITCH = FLOOR * 2 / PLANKS, GAP = .018f;
        m.PaintHeight = 0;
        m.Drum(0, -.56f, 0, RADIUS + .13f, .3f, DarkTeal, sides: 36, bevel: .05f);
        m.Drum(0, -.3f, 0, RADIUS + .03f, .28f, Teal, sides: 36, bevel: .03f, Brass);
        // Its radius repeats the value of FLOOR, so both must change together.
        m.Drum(0, -.05f, 0, RADIUS - .07f, .03f, Wood * .55f, sides: 36, bevel: 0);
        for (int i = 0; i < PLANKS; i++)
        {
            // Half a gap at either end keeps the row inside the circle: it runs from −1.421 to
            // 1.421 where FLOOR is 1.43. Beyond that, Plank would take the root of a negative
            // number.
            float back = (i - PLANKS / 2f) * PITCH + GAP / 2;
            // The remainder runs 0, 2, 1 and repeats, which gives shades of .93, 1.05 and .99, so
            // neighbours always differ.
            m.Prism(Plank(back, back + PITCH - GAP), -.03f, -.002f, 0, Sand * (.93f + .06f * (i * 5 % 3)));
        }

        Ring(m, 32, .98f, .06f, Cream);
        for (int i = 0; i < 8; i++)
        {
            // Each spoke spans 1.01 to 1.23, so it begins within the ring and sticks out of it
            // like the handles of a ship's wheel.
            using (m.At(0, 0, 0, i * 45))
                m.Box(1.12f, -.004f, 0, .22f, .008f, .07f, Cream, 0);
        }

        using (m.Glowing(.9f))
        {
            for (int i = 0; i < 24; i++)
                m.Ball(Around(i * 15 + 7.5f, RADIUS + .04f) - V(0, .13f, 0), .045f, Warm, 8, 5);
        }
    }

    /// <summary>The outline of a plank that ends at the circle.</summary>
    private static Vector2[] Plank(float back, float front)
    {
        const int STEPS = 4;
        // Five points from back to front on the right arc, each with x from the equation of the
        // circle.
        IEnumerable<Vector2> end = Enumerable.Range(0, STEPS + 1).Select(i => float.Lerp(back, front, (float)i / STEPS))
            .Select(static z => new Vector2(MathF.Sqrt(FLOOR * FLOOR - z * z), z));
        // The left arc runs forwards and the right one backwards, which makes one closed loop that
        // doesn't cross itself.
        return [.. end.Select(static corner => corner with { X = -corner.X }), .. end.Reverse()];
    }

    /// <summary>Steps of slate around a lit joint, with gold inlays.</summary>
    private static void Podium(MeshBuilder m)
    {
        m.PaintHeight = 0;
        m.Drum(0, -.5f, 0, RADIUS + .2f, .22f, DarkSlate, sides: 8, bevel: .05f);
        using (m.Glowing())
            m.Drum(0, -.3f, 0, RADIUS + .1f, .08f, Ice, sides: 8, bevel: .01f);
        m.Drum(0, -.22f, 0, RADIUS + .07f, .2f, Slate, sides: 8, bevel: .04f, LightSlate * .85f);
        // From here, each disc is smaller and ends .004 higher than the last, at −.004, 0, .004
        // and .008. What the next one leaves uncovered is seen as an inlay.
        m.Drum(0, -.03f, 0, RADIUS - .1f, .026f, Gold, sides: 8, bevel: 0);
        m.Drum(0, -.02f, 0, RADIUS - .16f, .02f, Crimson * 1.05f, sides: 8, bevel: 0);
        m.Drum(0, -.02f, 0, RADIUS - .42f, .024f, Gold, sides: 8, bevel: 0);
        m.Drum(0, -.02f, 0, RADIUS - .46f, .028f, LightSlate * .8f, sides: 8, bevel: 0);
    }

    private static void Ring(MeshBuilder m, int sides, float radius, float width, Vector3 colour)
    {
        for (int i = 0; i < sides; i++)
        {
            Vector3 a = Around(i * 360f / sides, 1), b = Around((i + 1) * 360f / sides, 1), up = V(0, .004f, 0);
            // Drawn twice with opposite corner orders, so that the ring shows from either side.
            m.Quad(a * radius + up, b * radius + up, b * (radius + width) + up, a * (radius + width) + up, colour);
            m.Quad(a * (radius + width) + up, b * (radius + width) + up, b * radius + up, a * radius + up, colour);
        }
    }

    private static void Pool(MeshBuilder m)
    {
        m.PaintHeight = 0;
        // Ends at .02, slightly above the zero height.
        m.Drum(0, -.05f, 0, RADIUS - .13f, .07f, Hex(0x238CA3), sides: 24, bevel: .01f);
    }
}
