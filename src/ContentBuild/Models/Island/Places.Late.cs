/*
 * Builds one landmark per method, each around its own origin with the ground at height 0 and a
 * base that goes below it, so that uneven land shows no gap. Solids are added in the current space
 * of the MeshBuilder; a using block tilts, moves or scales a group as one, or makes it glow, and
 * ends with its braces. Where cloth or paper moves, the corner count is noted first and passed to
 * SwayFrom afterwards, so the solid parts before it stay still. Candle is a helper for the table.
 */
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>The landmarks of the islands from the ninth on.</summary>
internal sealed partial class Places
{
    /// <summary>They lead up to a chair.</summary>
    private static void Steps(MeshBuilder m)
    {
        // An odd number, because STEPS / 2 drops the half: 13 gives 6, so x runs evenly from -3.36
        // to 3.36 with the seventh step at 0.
        const int STEPS = 13;
        const float LENGTH = .56f, RISE = .4f;
        m.Blob(V(.4f, -1.3f, 0), V(4.7f, 1.1f, 2.7f), DarkStone, Stone, 9);
        for (int i = 0; i < STEPS; i++)
        {
            float x = (i - STEPS / 2) * LENGTH, top = (i + 1) * RISE;
            // Each step is a full block from the footing up, ending .08 short of top, where the
            // tread fills the rest. The tops climb from .4 to 5.2.
            m.Box(x, -FOOTING, 0, LENGTH, FOOTING + top - .08f, 2.5f, Mix(DarkStone, Stone, .2f + .5f * Chance(i, 3)), 0);
            m.Box(x - .04f, top - .08f, 0, LENGTH + .08f, .08f, 2.7f, Stone * .95f, 0, Stone * 1.05f, closed: true);
            m.Box(x - .05f, top, 0, LENGTH + .05f, .035f, 1.3f, DarkCrimson * 1.2f, 0, Crimson);
            // Only steps 0, 3, 6, 9 and 12 get posts, so the first and last step both have a pair.
            if (i % 3 > 0)
                continue;
            foreach (int side in BothSides)
            {
                m.Rod(V(x, top, side * 1.15f), V(x, top + 1, side * 1.15f), .07f, Brass, 5, bevel: 0);
                m.Ball(V(x, top + 1.1f, side * 1.15f), .16f, Brass, 6, 4);
            }
        }

        // The handrail runs .05 below the tops of the posts: 1.35 against 1.4 on the first step
        // and 6.15 against 6.2 on the last. Its ends are written out, so they must be worked out
        // again if STEPS, LENGTH or RISE changes.
        foreach (int side in BothSides)
            m.Rod(V(-3.36f, 1.35f, side * 1.15f), V(3.36f, 6.15f, side * 1.15f), .07f, DarkCrimson * 1.2f, 6);
        // The chair stands at 5.25, just clear of the carpet, which ends at 5.235 on the last
        // step.
        using (m.At(3.2f, STEPS * RISE + .05f, 0, -60))
        {
            m.Box(0, 0, 0, 1.2f, .6f, 1, Teal, .1f, LightTeal);
            m.Box(0, .4f, -.5f, 1.2f, 1.6f, .3f, Teal, .1f);
            foreach (int side in BothSides)
                m.Box(side * .62f, .3f, 0, .26f, .7f, 1.05f, Teal, .08f, LightTeal);
        }
    }

    /// <summary>A salt cellar for people with a great deal of soup.</summary>
    private static void SaltCellar(MeshBuilder m)
    {
        Vector3 salt = Hex(0xFFFBF2), shade = Hex(0xF0DCCB), glass = Hex(0x5CC4C8), sack = Hex(0xC79A62);
        m.Lathe([(3.6f, -FOOTING), (3.2f, -.2f), (1.5f, 1.4f), (.5f, 2), (0, 2.1f)], 11, shade, shade, salt, salt);
        // open sacks
        foreach ((float x, float z, float size) in new[] { (-3.2f, 1.4f, 1.1f), (2.9f, 1.9f, .9f), (-2.2f, 2.8f, .7f) })
        {
            using (m.At(x, 0, z, 0, size))
            {
                // A lathe takes one colour for each band between two points of its profile, here
                // five for six points, so a new point needs a new colour. The third is the teal
                // stripe.
                m.Lathe([(1.15f, -1.5f), (1.3f, .2f), (1.24f, .7f), (1.2f, 1.05f), (.95f, 1.5f), (1.15f, 1.75f)], 9,
                    sack, sack, Teal, sack, sack * 1.1f);
                // The salt starts at about the width the sack has at that height, between .95 at
                // 1.5 and 1.15 at 1.75, so no gap shows around it.
                m.Lathe([(1.05f, 1.6f), (.5f, 1.95f), (0, 2.05f)], 9, salt, salt);
            }
        }

        // All that follows in this block is drawn upright and leans as one, with its lower end
        // inside the heap.
        using (m.At(TurnZ(-24) * TurnX(8) * Move(-.3f, 1, 0)))
        {
            m.Lathe([(1.55f, 0), (1.7f, .3f), (1.63f, 1), (1.61f, 1.2f), (1.5f, 2.4f), (1.48f, 2.6f), (1.34f, 3.7f), (1.3f, 4.1f), (1.25f, 4.3f)], 8,
                glass * .8f, glass, s_China, salt, s_China, glass, glass * .85f, Brass);
            // Eight ribs for the eight sides of the glass, so both numbers must change together.
            // They follow its taper, from 1.49 at height 2.6 to 1.33 at 4, and the steel blocks
            // sit halfway between them.
            for (int i = 0; i < 8; i++)
            {
                m.Rod(Around(i * 45, 1.49f, 2.6f), Around(i * 45, 1.33f, 4), .06f, salt, 4, bevel: 0);
                using (m.At(0, 0, 0, i * 45 + 22.5f))
                    m.Box(0, 4.38f, 1.42f, .34f, .34f, .12f, Steel * .8f, 0);
            }

            m.Drum(0, 4.3f, 0, 1.5f, .5f, Steel, 12, .06f);
            m.Dome(V(0, 4.8f, 0), 1.42f, 1.05f, 12, Steel * 1.1f, Hex(0xC8D2D8));
            // The dark balls are sunk in the lid to pass for holes. This one is at its very top,
            // 4.8 + 1.05 = 5.85, and the six others lie lower to follow the curve.
            m.Ball(V(0, 5.85f, 0), .17f, Ink, 7, 4);
            for (int i = 0; i < 6; i++)
                m.Ball(Around(i * 60, .72f, 5.66f), .16f, Ink, 7, 4);
        }
    }

    private static void Lamppost(MeshBuilder m)
    {
        m.Lathe([(2.2f, -FOOTING), (1.9f, .2f), (1.2f, .5f), (.8f, 1.5f), (.42f, 1.9f)], 10, DarkStone, Stone, DarkTeal, DarkTeal);
        m.Rod(V(0, 1.8f, 0), V(0, 6.6f, 0), .34f, Teal, 10, .24f);
        foreach (float y in (float[])[2, 4.2f, 6.5f])
            m.Drum(0, y, 0, .48f, .22f, Brass, 10, .03f);
        // The arm ends at x 2.4 and height 7.4, inside the lantern's roof, which reaches 7.5. The
        // lantern's block below uses the same x.
        m.Pipe(.2f, Teal, V(0, 6.6f, 0), V(.2f, 7.9f, 0), V(1.1f, 8.5f, 0), V(2.1f, 8.2f, 0), V(2.4f, 7.4f, 0));
        m.Pipe(.12f, Brass, V(0, 5.6f, 0), V(.9f, 6, 0), V(1.3f, 7, 0), V(.9f, 7.7f, 0));
        using (m.At(2.4f, 0, 0))
        {
            // Floor, roof and panes are separate lathes, because only the panes may glow. Floor
            // and roof are wider than the panes where they meet them, at 5.1 and 6.6, and so cover
            // the edges.
            m.Lathe([(0, 4.75f), (.5f, 4.8f), (.78f, 5.1f)], 6, Dark, DarkTeal);
            m.Lathe([(1.3f, 6.6f), (1.25f, 6.75f), (.2f, 7.5f)], 6, Dark, DarkTeal);
            using (m.Glowing(1))
                m.Lathe([(.72f, 5.1f), (1.05f, 6.6f)], 6, Warm);
        }

        m.Box(-1.9f, .75f, 1.3f, 2.4f, .16f, .8f, Plank, .03f, closed: true);
        m.Box(-1.9f, 1.2f, .9f, 2.4f, .6f, .14f, Plank, .03f, closed: true);
        // The legs stand one metre to either side of the bench's middle at -1.9 and reach height
        // .8, just into the seat.
        foreach (int side in BothSides)
            m.Box(side - 1.9f, -FOOTING, 1.3f, .16f, FOOTING + .8f, .7f, Dark, 0);
    }

    /// <summary>A rock that watches the gulls.</summary>
    private static void Whiskers(MeshBuilder m)
    {
        Vector3 low = Hex(0x6F6058), high = Hex(0xC2A98E), inside = Hex(0xD98C86);
        m.Blob(V(0, -.7f, -.3f), V(3.3f, 1.5f, 2.8f), DarkStone, Stone, 4);
        using (m.At(TurnX(-24) * Move(0, 1.9f, 0)))
        {
            SoftShapes.Lump(m, V(0, .6f, 0), V(2.7f, 2.3f, 2), low, high, 6, .07f, 2, edges: .5f);
            foreach (float x in (float[])[-.6f, 0, .6f])
            {
                // Each stripe is two rods that meet at the same point with the same radius of .16
                // and thin out towards their far ends, so it bends over the brow without a visible
                // joint.
                m.Rod(V(x, 1.6f, 1.72f), V(x * 1.15f, 2.25f, 1.4f), .1f, low * .75f, 5, .16f, 0);
                m.Rod(V(x * 1.15f, 2.25f, 1.4f), V(x * 1.2f, 2.75f, .75f), .16f, low * .75f, 5, .05f, 0);
            }

            foreach (int side in BothSides)
            {
                for (int i = 0; i < 2; i++)
                    m.Rod(V(side * 2.3f, .5f - i * .6f, .8f), V(side * 1.75f, .35f - i * .5f, 1.36f), .2f, low * .75f, 5, .06f, 0);
                m.Horn(V(side * 1.35f, 2, 0), V(1.7f, 1), V(side * 2, 4.3f, 0), V(.12f, .12f), high, high);
                // The inner ear is a smaller horn set forward by about a quarter of a metre, so
                // that it shows in front of the outer one.
                m.Horn(V(side * 1.42f, 2.2f, .28f), V(.9f, .7f), V(side * 1.9f, 3.8f, .25f), V(.08f, .08f), inside);
                using (m.Glowing(.7f))
                    m.Pebble(V(side * 1.05f, 1, 1.7f), V(.5f, .56f, .3f), Hex(0xB9D84A), 2, 10, 6);
                // Drawn after the glowing block, so the pupil stays dark. It reaches 1.95 + .12 =
                // 2.07, a little in front of the eye's 2.
                m.Pebble(V(side * 1.05f, 1, 1.95f), V(.13f, .46f, .12f), Ink, 2, 8, 5);
                m.Pebble(V(side * .5f, -.25f, 1.95f), V(.62f, .46f, .42f), White, 2, 9, 5);
                // The whiskers start .16 apart and end .6 apart, which spreads them like a fan.
                for (int i = 0; i < 3; i++)
                    m.Rod(V(side * .8f, -.15f - i * .16f, 2.2f), V(side * 3.9f, .5f - i * .6f, 2.5f), .09f, White, 5, .03f);
            }

            m.Pebble(V(0, .18f, 2.25f), V(.32f, .24f, .2f), inside, 2, 8, 5);
        }
    }

    /// <summary>It holds down what nobody wants to read twice.</summary>
    private static void Paperweight(MeshBuilder m)
    {
        for (int i = 0; i < 7; i++)
        {
            // The sheets lie .2 apart and are .19 thick. The first starts at -.5, in the ground,
            // and the last ends at .7 + .19 = .89, just under the weight, which stands at .9.
            using (m.At(Chance(i, 3) * .5f, i * .2f - .5f, Chance(i, 6) * .5f, i * 9 - 20))
                m.Box(0, 0, 0, 5.4f, .19f, 4.2f, i % 2 == 0 ? Paper : Bone, 0);
        }

        int from = m.Corners.Count;
        foreach (int side in BothSides)
        {
            Vector3 near = V(side * 2.2f, .95f, 1.9f), far = V(side * 2.2f, .95f, -1.5f), up = V(side * 1.3f, 1.1f, .2f);
            m.Sheet(near, near + up, far + up, far, Paper);
        }

        // The weight is 0 at the edge that touches the pile, at .95, and .42 at the free edge, at
        // 2.05, so the loose sheets flap without coming off.
        m.SwayFrom(from, p => MathF.Max(p.Y - 1, 0) * .4f);
        using (m.At(0, .9f, 0))
        {
            m.Lathe([(2, 0), (2.05f, .35f), (1.65f, 2.7f), (1.35f, 3), (.5f, 3.1f)], 12, Gunmetal, Dark, Dark * 1.25f, Steel);
            m.Drum(0, .8f, 0, 1.99f, .4f, Brass, 12, 0);
            // Ten short rods make an upright ring of radius 1 around height 3.9. Its lowest rod
            // lies at about 2.95, sunk into the top of the weight, which ends at 3.1.
            for (int i = 0; i < 10; i++)
                m.Rod(V(Cos(i * 36), 3.9f + Sin(i * 36), 0), V(Cos(i * 36 + 36), 3.9f + Sin(i * 36 + 36), 0), .25f, Brass, 7);
            m.Box(0, 1.45f, 1.78f, 1.1f, .22f, .14f, Brass, 0, closed: true);
            m.Box(0, 1.6f, 1.76f, .26f, .75f, .14f, Brass, 0, closed: true);
        }
    }

    /// <summary>It has pointed at lunch since the accident.</summary>
    private static void Compass(MeshBuilder m)
    {
        m.Blob(V(0, -.9f, -.4f), V(3.6f, 1.5f, 2.6f), DarkStone, Stone, 10);
        using (m.At(TurnX(-32) * TurnZ(9) * Move(0, 2.9f, 0)))
        {
            // Short, thick rods along z serve as discs: the case ends at .2 and the face at .26.
            // The marks and the crack are placed around .3 to lie on top of it, so moving the face
            // means moving them too.
            m.Rod(V(0, 0, -.7f), V(0, 0, .2f), 3, Brass, 18, bevel: .1f);
            m.Rod(V(0, 0, .2f), V(0, 0, .26f), 2.6f, Cream, 18, bevel: 0);
            m.Rod(V(0, 2.9f, -.25f), V(0, 3.7f, -.25f), .32f, Brass, 8);
            for (int i = 0; i < 12; i++)
            {
                using (m.At(TurnZ(i * 30)))
                {
                    bool isQuarter = i % 3 == 0;
                    Vector3 colour = i == 0 ? Orange : DarkTeal;
                    // Long and short marks both end at 2.4, inside the face's radius of 2.6; the
                    // quarters only start further in.
                    m.Box(0, isQuarter ? 1.65f : 2, .3f, isQuarter ? .34f : .16f, isQuarter ? .75f : .4f, .08f, colour, 0, closed: true);
                }
            }

            // a crack, and a spring that has had enough
            m.Rod(V(-2.4f, -.9f, .3f), V(-.9f, -.5f, .3f), .07f, Ink, 4);
            m.Rod(V(-.9f, -.5f, .3f), V(-.4f, -1.5f, .3f), .07f, Ink, 4);
            m.Rod(V(-.9f, -.5f, .3f), V(0, 0, .3f), .07f, Ink, 4);
            Vector3 red = Hex(0xD23A2E);
            // Nine pieces of 80 degrees make two full turns. Each ends where the next begins, as
            // .46 is .3 plus one step of .16, and the last ends at 1.74, right behind the needles
            // at 1.8.
            for (int i = 0; i < 9; i++)
            {
                Vector3 from = V(Cos(i * 80) * .3f, Sin(i * 80) * .3f, .3f + i * .16f), to = V(Cos(i * 80 + 80) * .3f, Sin(i * 80 + 80) * .3f, .46f + i * .16f);
                m.Rod(from, to, .07f, Steel, 4);
            }
            m.Horn(V(0, 0, 1.8f), V(.8f, .2f), V(1.9f, 1.2f, 2.2f), V(.06f, .06f), red);
            m.Horn(V(0, 0, 1.8f), V(.8f, .2f), V(-1.7f, -1, 1.2f), V(.06f, .06f), White);
            m.Ball(V(0, 0, 1.85f), .32f, Brass, 8, 5);
        }
    }

    /// <summary>It has been waving since the last ferry, which was early.</summary>
    private static void Farewell(MeshBuilder m)
    {
        m.Blob(V(0, -1.1f, 0), V(2.9f, 1.5f, 2.6f), DarkStone, Stone, 8);
        using (m.At(TurnZ(-7) * Move(0, -.2f, 0)))
        {
            // Sleeve, cuff, wrist and palm overlap in height, the cuff from 3.1 to 3.9 and the
            // wrist from 3.7 to 4.8, so no seam opens between them.
            m.Lathe([(1.7f, -.6f), (1.5f, .8f), (1.2f, 3.2f)], 12, Slate, Slate * 1.15f);
            m.Drum(0, 3.1f, 0, 1.4f, .8f, White, 12, .08f);
            m.Ball(V(.5f, 3.5f, 1.32f), .22f, Brass, 8, 5);
            m.Rod(V(0, 3.7f, 0), V(0, 4.8f, 0), .72f, Tan, 10, .85f);
            m.Pebble(V(0, 5.5f, 0), V(1.25f, 1.2f, .55f), Tan, 2.6f, 12, 7);
            for (int i = 0; i < 4; i++)
            {
                // The knuckles stand at -.93, -.31, .31 and .93. Subtracting 1.5 makes the fingers
                // lean evenly away from the middle of the hand, and the inner two are longer.
                Vector3 knuckle = V(i * .62f - .93f, 6.3f, 0), tip = knuckle + V((i - 1.5f) * .34f, i is 1 or 2 ? 1.75f : 1.4f, .1f);
                m.Rod(knuckle, tip, .3f, Tan, 8, .26f);
                m.Ball(tip, .27f, Tan, 8, 5);
            }

            m.Pipe(.31f, Tan, V(-.9f, 5, .1f), V(-1.8f, 5.5f, .35f), V(-2, 6.3f, .45f));
            m.Ball(V(-2, 6.3f, .45f), .3f, Tan, 8, 5);

            int from = m.Corners.Count;
            for (int i = 0; i < 4; i++)
            {
                // The depth at the far edge is worked out as the next sheet's own depth, with 80
                // degrees more, so the folds carry on from one sheet to the next.
                float x = .95f + i * .8f, next = x + .8f, z = Sin(i * 80) * .3f, bend = Sin(i * 80 + 80) * .3f;
                float foot = 4.5f - i * .12f, top = 6.4f + i * .14f;
                m.Sheet(V(x, foot, z), V(next, foot - .1f, bend), V(next, top + .1f, bend), V(x, top, z), i == 3 ? s_China : White);
            }

            // The weight grows with x, so the cloth moves more the further it is from the hand.
            m.SwayFrom(from, p => (p.X - 1) * .25f);
        }
    }

    /// <summary>Laid for two sides that have not spoken since the fish.</summary>
    private static void LongTable(MeshBuilder m)
    {
        m.Box(0, -FOOTING, 0, 11, FOOTING + .2f, 4, DarkStone, .1f, Stone);
        m.Box(0, 1.9f, 0, 8.4f, .25f, 2.5f, White, .05f, closed: true);
        // The side counts along z for the long hangings and the runners, but along x for the short
        // hangings, legs and chairs. So the chairs' colours are split by x and the runners' by z.
        foreach (int side in BothSides)
        {
            m.Box(0, 1.15f, side * 1.24f, 8.4f, .8f, .08f, White * .94f, 0, closed: true);
            m.Box(side * 4.18f, 1.15f, 0, .08f, .8f, 2.5f, White * .94f, 0, closed: true);
            foreach (int leg in BothSides)
                m.Box(side * 3.6f, .2f, leg * .9f, .3f, 1.7f, .3f, Wood, 0);

            Vector3 colour = side < 0 ? Teal : Crimson;
            m.Box(side * 4.95f, .2f, 0, 1, 1.3f, 1.5f, colour, .08f);
            m.Box(side * 5.4f, .2f, 0, .3f, 3.8f, 1.6f, colour, .1f, Brass);
            m.Box(0, 2.16f, side * .2f, 8.2f, .02f, .35f, side < 0 ? Teal : Crimson, 0);
        }

        for (int i = 0; i < 6; i++)
            m.Drum(i % 3 * 2.9f - 2.9f, 2.15f, i < 3 ? .8f : -.8f, .45f, .08f, s_China, 9, 0, Cream);
        m.Lathe([(.4f, 2.15f), (1, 2.6f), (1.05f, 3), (.8f, 3.3f), (0, 3.6f)], 12, Copper, Copper, Copper * 1.1f, Brass);
        m.Ball(V(0, 3.7f, 0), .2f, Brass, 7, 4);
        foreach (int side in BothSides)
        {
            // The stem ends .3 above the crossbar, but the middle candle stands on the bar around
            // it and hides it, being .14 thick against .1.
            m.Rod(V(side * 2.3f, 2.1f, 0), V(side * 2.3f, 3.9f, 0), .1f, Brass, 6);
            m.Rod(V(side * 2.3f - .7f, 3.6f, 0), V(side * 2.3f + .7f, 3.6f, 0), .08f, Brass, 5);
            for (int i = 0; i < 3; i++)
                Candle(m, side * 2.3f + (i - 1) * .7f, 3.6f, 0, .14f, i == 1 ? 1.1f : .8f);
        }
    }

    /// <summary>
    /// The flame's middle is one radius above the wax while its own radius is 1.3 times as large,
    /// so it dips into the candle and never floats, whatever the size.
    /// </summary>
    private static void Candle(MeshBuilder m, float x, float y, float z, float radius, float height)
    {
        m.Drum(x, y, z, radius, height, s_Tallow, 6, 0);
        using (m.Glowing(1))
            m.Ball(V(x, y + height + radius, z), radius * 1.3f, Warm, 6, 4);
    }
}
