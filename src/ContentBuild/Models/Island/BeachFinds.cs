/*
 * Draws small beach scenes and animals from simple solids into the builder that the caller passes.
 * Apart from Surfboards, which places two boards through Board, the public methods stand alone and
 * can be called in any order. They build around the origin with the ground at height 0. Things
 * that people left take some of their colours from the given Flora, while the animals use fixed
 * ones. Seal also marks where its moving part begins, so there the order of the parts matters.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>How people and animals spend their day on a beach.</summary>
internal static class BeachFinds
{
    private static readonly Vector3 s_Cloth = Hex(0xF6EEDC), s_Straw = Hex(0xF2CF7A);
    private static readonly Vector3 s_Fur = Hex(0x5C6478), s_Dark = Hex(0x20242C), s_Ball = Hex(0xE8503C);

    /// <summary>A parasol over a striped towel with a book. Whose it is had to leave in a hurry.</summary>
    public static void Picnic(MeshBuilder m, Flora flora)
    {
        const int STRIPES = 6, PANELS = 8;
        const float WIDTH = .26f, LENGTH = .5f;
        for (int i = 0; i < STRIPES; i++)
        {
            // Centres the towel: six stripes of .26 run from -.78 to .78. The 2f matters for odd
            // counts, which would otherwise shift it by half a stripe.
            float from = (i - STRIPES / 2f) * WIDTH;
            m.Box(from + WIDTH / 2, .01f, 0, WIDTH, .03f, 2 * LENGTH, i % 2 == 0 ? flora.Cask : s_Cloth, 0);
        }

        m.Box(.36f, .04f, .16f, .24f, .05f, .18f, flora.Crate, 0);
        Vector3 top = V(-.3f, 1.3f, -.62f);
        m.Rod(V(-.5f, 0, -.7f), top, .035f, flora.Trunk, 5);
        for (int i = 0; i < PANELS; i++)
        {
            Vector3 one = top + Around(i * 45, .78f, -.3f), next = top + Around(i * 45 + 45, .78f, -.3f);
            // The first two corners coincide, so the panel is a triangle. PANELS times 45 must
            // stay 360, and an even count keeps equal colours apart where the ring closes.
            m.Sheet(top, top, next, one, i % 2 == 0 ? flora.Cask : s_Cloth, flora.Cask * .5f);
        }
    }

    /// <summary>A seal that has found somebody's ball.</summary>
    public static void Seal(MeshBuilder m)
    {
        m.Pebble(V(-.1f, .2f, 0), V(.72f, .24f, .34f), s_Fur, 2.2f, 8, 4, s_Fur * 1.3f);
        m.Pebble(V(-.86f, .1f, .14f), V(.2f, .05f, .1f), s_Fur * .9f, 2, 5, 3);
        m.Pebble(V(-.86f, .1f, -.14f), V(.2f, .05f, .1f), s_Fur * .9f, 2, 5, 3);
        m.Pebble(V(.2f, .06f, .4f), V(.12f, .05f, .2f), s_Fur * .85f, 2, 5, 3);
        m.Pebble(V(.2f, .06f, -.4f), V(.12f, .05f, .2f), s_Fur * .85f, 2, 5, 3);
        // Remembers where the neck starts. Body and flippers are added before this and stay still;
        // whatever should sway must come between here and SwayFrom.
        int head = m.Corners.Count;
        m.Rod(V(.3f, .24f, 0), V(.56f, .56f, 0), .22f, s_Fur * 1.1f, 7, .18f);
        m.Pebble(V(.62f, .62f, 0), V(.22f, .19f, .2f), s_Fur * 1.25f, 2.2f, 7, 4);
        m.Pebble(V(.8f, .57f, 0), V(.1f, .08f, .12f), s_Cloth, 2, 6, 4);
        m.Ball(V(.88f, .61f, 0), .04f, s_Dark, 5, 3);
        m.Ball(V(.75f, .69f, .12f), .04f, s_Dark, 5, 3);
        m.Ball(V(.75f, .69f, -.12f), .04f, s_Dark, 5, 3);
        m.Ball(V(.92f, .86f, 0), .2f, s_Ball, 7, 5);
        // A band around the ball's middle, .01 wider than the ball.
        m.Drum(.92f, .83f, 0, .21f, .07f, s_Cloth, 8, 0);
        // The sway grows with the height above .3. The neck starts at .24 and gets 0, so it
        // doesn't tear off the body, while the top of the ball at 1.06 gets .76.
        m.SwayFrom(head, static p => MathF.Max(p.Y - .3f, 0));
    }

    /// <summary>A striped deck chair with a straw hat on it, and a drink beside it.</summary>
    public static void DeckChair(MeshBuilder m, Flora flora)
    {
        const int STRIPES = 5;
        const float WIDTH = .15f;
        // The cloth hangs between the ends of the poles: knee and head lie within a few hundredths
        // of the upper ends below.
        Vector3 knee = V(0, .28f, .5f), seat = V(0, .2f, 0), head = V(0, .95f, -.62f);
        for (int i = 0; i < STRIPES; i++)
        {
            Vector3 left = V((i - STRIPES / 2f) * WIDTH, 0, 0), right = left + V(WIDTH, 0, 0), colour = i % 2 == 0 ? s_Cloth : flora.Post;
            // Both sheets of a stripe share the edge at the seat, where the cloth bends.
            m.Sheet(knee + left, knee + right, seat + right, seat + left, colour);
            m.Sheet(seat + left, seat + right, head + right, head + left, colour);
        }

        foreach (float side in (float[])[-.42f, .42f])
        {
            m.Rod(V(side, 0, .62f), V(side, .98f, -.64f), .04f, flora.Trunk * 1.3f, 5);
            m.Rod(V(side, 0, -.6f), V(side, .3f, .52f), .04f, flora.Trunk * 1.2f, 5);
        }

        // The back rises .75 over a depth of .62, which is a slope of about 50 degrees, so this
        // turn lays the brim flat against it.
        using (m.At(TurnX(50) * Move(.05f, .72f, -.34f)))
            m.Lathe([(.34f, 0), (.19f, .03f), (.16f, .17f), (0, .2f)], 9, s_Straw * .92f, s_Ball, s_Straw);
        m.Drum(.72f, 0, .1f, .15f, .3f, flora.Crate, 7, 0);
        m.Drum(.72f, .3f, .1f, .08f, .18f, s_Ball, 6, 0, s_Straw);
    }

    /// <summary>Two boards that wait for the next wave.</summary>
    public static void Surfboards(MeshBuilder m, Flora flora)
    {
        Board(m, -.34f, -8, s_Ball, s_Cloth);
        Board(m, .36f, 11, s_Straw, flora.Post);
    }

    /// <summary>
    /// The board is built around its middle, 1.05 each way, and lifted by just .85, so its lower
    /// tip sticks about .15 in the sand.
    /// </summary>
    private static void Board(MeshBuilder m, float x, float lean, Vector3 paint, Vector3 stripe)
    {
        using (m.At(TurnX(-14) * TurnZ(lean) * Move(x, .85f, 0)))
        {
            m.Pebble(V(0, 0, 0), V(.27f, 1.05f, .07f), paint, 2.2f, 10, 8);
            // Deeper than the board's .14, so the stripe shows on the front and on the back.
            m.Box(0, -.8f, 0, .09f, 1.6f, .17f, stripe, 0);
        }
    }

    /// <summary>It has come to lay its eggs.</summary>
    public static void Turtle(MeshBuilder m)
    {
        Vector3 shell = Hex(0x5E7B3C), skin = Hex(0x9DB96A);
        m.Dome(V(0, .08f, 0), .52f, .36f, 9, shell * .75f, shell, shell * 1.25f, shell * 1.5f);
        // Wider than the shell by .05, which leaves a rim of skin around it.
        m.Drum(0, .04f, 0, .57f, .08f, skin * .8f, 9, 0);
        // The turtle looks along +x, so its left and right differ by the sign of z.
        foreach (float side in (float[])[-1, 1])
        {
            m.Pebble(V(.3f, .07f, .6f * side), V(.16f, .05f, .36f), skin, 2, 6, 4);
            m.Pebble(V(-.42f, .06f, .42f * side), V(.18f, .04f, .14f), skin * .9f, 2, 6, 4);
            m.Ball(V(.83f, .26f, .1f * side), .035f, s_Dark, 5, 3);
        }

        m.Pebble(V(.72f, .2f, 0), V(.2f, .14f, .15f), skin * 1.1f, 2, 7, 4);
    }

    /// <summary>It guards a pearl.</summary>
    public static void Crab(MeshBuilder m)
    {
        Vector3 shell = Hex(0xF08A3C);
        m.Pebble(V(0, .26f, 0), V(.46f, .19f, .32f), shell, 2.4f, 9, 5, shell * 1.15f);
        foreach (float side in (float[])[-1, 1])
        {
            for (int i = 0; i < 3; i++)
            {
                // The knee is higher than the hip and ends both rods, so the leg bends without a
                // gap. Hips are .14 apart, knees .22 and feet .3, which fans the legs out.
                Vector3 knee = V(side * .68f, .34f, .2f - .22f * i);
                m.Rod(V(side * .36f, .24f, .14f - .14f * i), knee, .05f, shell * .85f, 5);
                m.Rod(knee, V(side * .86f, 0, .26f - .3f * i), .04f, shell * .75f, 5);
            }

            m.Rod(V(side * .34f, .26f, .22f), V(side * .5f, .36f, .56f), .07f, shell * .9f, 6);
            m.Pebble(V(side * .44f, .44f, .72f), V(.16f, .13f, .22f), shell * 1.1f, 2.4f, 7, 4);
            m.Rod(V(side * .14f, .4f, .2f), V(side * .15f, .58f, .26f), .03f, shell, 5);
            m.Ball(V(side * .15f, .61f, .27f), .07f, s_Dark, 6, 4);
        }

        // Rests on the ground between the claws, whose inner sides are at .28 from the middle.
        m.Ball(V(0, .12f, .8f), .13f, s_Cloth, 7, 5);
    }
}
