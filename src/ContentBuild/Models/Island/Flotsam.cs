/*
 * Builds larger finds for the beach, each by a static method that adds its shapes to the given
 * MeshBuilder. Flora stores several of these methods as delegates, so they must keep taking a
 * MeshBuilder alone. Most are drawn upright around the origin inside an m.At block that then tilts
 * them and sinks them a little into the sand. What lies flat beside them is drawn outside that
 * block and does not follow the tilt.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>What the sea has washed up, half in the sand.</summary>
internal static class Flotsam
{
    private static readonly Vector3 s_Iron = Hex(0x4B5A66), s_Rope = Hex(0xD9BE8A), s_Paper = Hex(0xF6EEDC), s_Red = Hex(0xD8453A);

    /// <summary>An old anchor with its rope.</summary>
    public static void Anchor(MeshBuilder m)
    {
        using (m.At(TurnX(-24) * TurnZ(16) * Move(0, -.1f, 0)))
            Iron(m, s_Iron);

        // The rope is placed in the model's space, not in the anchor's. If the tilt above changes,
        // its first point has to be moved by hand.
        m.Pipe(.05f, s_Rope, V(.3f, 1.2f, -.7f), V(.62f, .06f, -.4f), V(.9f, .05f, .1f), V(.5f, .05f, .5f), V(1, .05f, .7f));
    }

    /// <summary>The anchor itself, upright and facing +z.</summary>
    public static void Iron(MeshBuilder m, Vector3 colour)
    {
        m.Rod(V(0, 0, 0), V(0, 1.5f, 0), .09f, colour, 6);
        m.Rod(V(-.42f, 1.24f, 0), V(.42f, 1.24f, 0), .07f, colour * 1.2f, 6);
        m.Pipe(.09f, colour * 1.1f, V(-.72f, .52f, 0), V(-.46f, .16f, 0), V(0, .02f, 0), V(.46f, .16f, 0), V(.72f, .52f, 0));
        // The first point is repeated at the end to close the ring.
        m.Pipe(.045f, colour, V(0, 1.5f, 0), V(.14f, 1.64f, 0), V(0, 1.78f, 0), V(-.14f, 1.64f, 0), V(0, 1.5f, 0));
    }

    /// <summary>A large bottle with a letter in it.</summary>
    public static void Bottle(MeshBuilder m)
    {
        Vector3 glass = Hex(0x5FB89A);
        using (m.At(TurnZ(-64) * Move(-.45f, .2f, 0)))
        {
            // Nine points of radius and height need eight colours, one for each band. The last
            // band turns inwards at the mouth, where the cork sits.
            m.Lathe([(0, 0), (.3f, .02f), (.32f, .3f), (.32f, .75f), (.12f, 1.02f), (.11f, 1.26f), (.15f, 1.28f), (.15f, 1.36f), (.1f, 1.36f)],
                9, glass * .7f, glass * .85f, glass, glass * 1.15f, glass * 1.1f, glass * 1.2f, glass * 1.3f, glass);
            m.Drum(0, 1.3f, 0, .1f, .2f, s_Rope * .8f, 7, 0);
            // Half the letter's depth is .33 against a glass radius of .32, so its edges come
            // through and can be seen; the red seal is deeper again by .01 on each side.
            m.Box(0, .34f, 0, .4f, .32f, .66f, s_Paper, 0);
            m.Box(0, .42f, 0, .12f, .14f, .68f, s_Red, 0);
        }
    }

    /// <summary>A filing cabinet whose files have seen much water.</summary>
    public static void Cabinet(MeshBuilder m)
    {
        Vector3 paint = Hex(0x8490A8);
        using (m.At(TurnX(-14) * TurnZ(12) * Move(0, -.16f, 0)))
        {
            m.Box(0, 0, 0, .7f, 1.35f, .6f, paint, .04f, paint * 1.2f);
            for (int i = 0; i < 3; i++)
            {
                // The middle drawer is pulled out. Each front starts at z = .3, the face of the
                // cabinet, and the handle moves with the reach.
                float reach = i == 1 ? .34f : .04f;
                m.Box(0, .1f + .41f * i, .3f + reach / 2, .6f, .35f, reach, paint * 1.15f, 0);
                m.Box(0, .25f + .41f * i, .32f + reach, .2f, .06f, .05f, s_Iron, 0);
            }

            // Files inside the open drawer: they end at .94, above its top at .86.
            m.Box(0, .78f, .44f, .5f, .16f, .2f, s_Paper, 0);
        }

        for (int i = 0; i < 4; i++)
            m.Box(-.5f + .42f * i, .01f, .85f + .2f * (i % 2), .26f, .02f, .34f, i == 2 ? s_Red : s_Paper, 0);
    }

    /// <summary>Somebody has sent it on a long holiday.</summary>
    public static void OfficeChair(MeshBuilder m)
    {
        using (m.At(TurnZ(-13) * Move(0, -.05f, 0)))
        {
            // Five legs at 72 degrees go once around, falling from .16 at the hub to .08 at their
            // ends.
            for (int i = 0; i < 5; i++)
                m.Rod(V(0, .16f, 0), Around(i * 72, .46f, .08f), .05f, s_Iron, 5);
            m.Rod(V(0, .12f, 0), V(0, .55f, 0), .06f, s_Iron * 1.3f, 6);
            // Seat and column overlap by .03, seat and back by .02, so that no gaps open.
            m.Box(0, .52f, 0, .72f, .16f, .68f, s_Red * .9f, .05f, s_Red);
            m.Box(0, .66f, -.36f, .68f, .78f, .14f, s_Red * .9f, .05f, s_Red * 1.1f);
            m.Box(-.42f, .62f, 0, .08f, .26f, .42f, s_Iron, 0);
            m.Box(.42f, .62f, 0, .08f, .26f, .42f, s_Iron, 0);
        }
    }

    /// <summary>It has come down with all its bows.</summary>
    public static void Kite(MeshBuilder m)
    {
        // The middle lies slightly in front of both spars, at z = -.22 against about -.24 and
        // -.25, so the cloth bulges a little.
        Vector3 top = V(-.1f, 1.35f, -.5f), left = V(-.72f, .8f, -.2f), right = V(.55f, .86f, -.3f), foot = V(0, 0, .2f), middle = V(-.06f, .85f, -.22f);
        Vector3 blue = Hex(0x3E8FD0), yellow = Hex(0xF6C544);
        // One corner is given twice in each of these sheets, which makes four triangles around the
        // middle.
        m.Sheet(top, middle, left, top, s_Red);
        m.Sheet(top, top, right, middle, yellow);
        m.Sheet(left, middle, foot, foot, yellow);
        m.Sheet(middle, right, foot, foot, blue);
        m.Rod(foot, top, .035f, s_Rope, 4);
        m.Rod(left, right, .035f, s_Rope, 4);
        m.Pipe(.025f, s_Rope, foot, V(.4f, .05f, .5f), V(.7f, .05f, .3f), V(1.1f, .05f, .6f), V(1.4f, .05f, .4f));
        // The bows zigzag between z = .42 and .48 to stay on the winding tail; change both
        // together.
        for (int i = 0; i < 3; i++)
            m.Box(.5f + .4f * i, .04f, .42f + .06f * (i % 2), .26f, .05f, .14f, i % 2 == 0 ? s_Red : blue, 0);
    }

    /// <summary>A piano that went overboard, and still has most of its keys.</summary>
    public static void Piano(MeshBuilder m)
    {
        const int KEYS = 8;
        Vector3 wood = Hex(0x8A4B30);
        using (m.At(TurnX(-8) * TurnZ(9) * Move(0, -.12f, 0)))
        {
            m.Box(0, 0, -.2f, 1.4f, 1.15f, .42f, wood, .04f, wood * 1.3f);
            m.Box(0, .48f, .16f, 1.36f, .14f, .4f, wood * .9f, .02f);
            // Subtracting 3.5, half of KEYS - 1, centres the row; the f keeps the division from
            // rounding. Keys of .13 every .155 leave narrow gaps. Key 5 sticks up, and keys 1, 4
            // and 7 are dark.
            for (int i = 0; i < KEYS; i++)
                m.Box((i - (KEYS - 1) / 2f) * .155f, .62f, .2f, .13f, i == 5 ? .12f : .05f, .3f, i % 3 == 1 ? s_Iron * .5f : s_Paper, 0);
            m.Box(0, .8f, .03f, .5f, .3f, .04f, s_Paper, 0);
        }
    }
}
