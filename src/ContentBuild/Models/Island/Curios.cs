/*
 * Builds beach props from simple shapes. Ten of them are offered as recipes through Models, while
 * Pots and Cones are public because Flora refers to them directly as its filler for wide beaches.
 * Each method writes to the MeshBuilder it is given and keeps no state, so the order of the models
 * is free. A block under m.At is drawn in local coordinates and placed as a whole; in a product of
 * matrices the leftmost acts first, so parts are turned about their own origin and then moved.
 * Shapes that occur twice, such as dice, cups and suitcases, have a helper that is drawn under two
 * placements.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>What lies on the wide beaches of one island only, and tells what the place is about.</summary>
internal sealed class Curios : IModelSource
{
    private static readonly Vector3 s_Paper = Hex(0xF6EEDC), s_Wood = Hex(0xA8734A), s_Brass = Hex(0xD9A648), s_Red = Hex(0xD8503F);
    private static readonly Vector3 s_China = Hex(0x3F74B8), s_Iron = Hex(0x4B5A66), s_Rope = Hex(0xD9BE8A), s_Salt = Hex(0xF4F0E6);

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Curio_Wool", Wool), new("Curio_Dice", Dice), new("Curio_Salt", Salt), new("Curio_PaperPlanes", PaperPlanes),
        new("Curio_Luggage", Luggage), new("Curio_TeaSet", TeaSet), new("Curio_Compass", Compass), new("Curio_Bulb", Bulb), new("Curio_Stamp", Stamp),
        new("Curio_Matches", Matches),
    ];

    /// <summary>Two lobster pots with their rope and floats.</summary>
    public static void Pots(MeshBuilder m)
    {
        // The floats below sit on the third and the last point of this rope, at the same x and z;
        // move them together.
        m.Pipe(
            .045f, s_Rope, V(.5f, .05f, .5f), V(1, .04f, .2f), V(1.15f, .04f, -.3f), V(.7f, .04f, -.55f), V(.3f, .04f, -.75f), V(-.5f, .04f, -.8f),
            V(-.95f, .04f, -.4f));
        foreach ((float x, float z, float yaw) in ((float, float, float)[])[(-.3f, -.2f, 20), (.42f, .34f, -35)])
        {
            using (m.At(x, 0, z, yaw))
            {
                m.Box(0, .02f, 0, .78f, .1f, .5f, s_Wood * .8f, 0);
                for (int i = 0; i < 3; i++)
                {
                    // Hoops at x = -.34, 0 and .34: the outer two stand just at the ends of the
                    // .66 long netting.
                    float hoop = (i - 1) * .34f;
                    m.Pipe(.035f, s_Wood * 1.2f, V(hoop, .1f, -.23f), V(hoop, .46f, -.12f), V(hoop, .46f, .12f), V(hoop, .1f, .23f));
                }

                m.Box(0, .12f, 0, .66f, .3f, .32f, s_Rope * .6f, 0);
            }
        }

        m.Ball(V(1.15f, .12f, -.3f), .18f, s_Red, 7, 5);
        m.Ball(V(-.95f, .12f, -.4f), .18f, s_Red, 7, 5);
    }

    /// <summary>They close a beach on which nobody is.</summary>
    public static void Cones(MeshBuilder m)
    {
        foreach ((float x, float z, float lean) in ((float, float, float)[])[(-.9f, -.1f, 0), (0, .35f, 0), (.95f, -.2f, 78)])
        {
            // A fallen cone is turned about the middle of its foot, which would push the edge of
            // its base .24 below ground. Lifting it by .2 leaves only about .05 in the sand.
            using (m.At(TurnZ(lean) * Move(x, lean > 0 ? .2f : 0, z)))
            {
                m.Box(0, 0, 0, .5f, .06f, .5f, s_Iron, 0);
                // The profile is a list of radius and height from the foot up, with one colour for
                // each band between two points: five points, four colours. The last point, at
                // radius 0, closes the top.
                m.Lathe([(.2f, .06f), (.15f, .26f), (.1f, .46f), (.04f, .7f), (0, .7f)], 8, s_Red, s_Paper, s_Red, s_Red);
            }
        }

        // The tape passes through the tops of both standing cones at .6, sags to .4 between them,
        // and then drops to the sand towards the fallen one. Its points repeat the cones' x and z.
        m.Pipe(.03f, s_Paper, V(-.9f, .6f, -.1f), V(-.45f, .4f, .1f), V(0, .6f, .35f), V(.45f, .06f, .3f), V(.8f, .05f, .5f));
    }

    /// <summary>A ball that a large cat has left, with a long thread.</summary>
    private static void Wool(MeshBuilder m)
    {
        const int WINDINGS = 5;
        Vector3 wool = Hex(0xD9708A);
        m.Ball(V(0, .5f, 0), .56f, wool, 10, 7);
        for (int i = 0; i < WINDINGS; i++)
        {
            // The band is centred on the origin while it is turned, so it stays a girdle around
            // the ball's middle. Its radius of .585 stands .025 proud of the wool.
            using (m.At(TurnX(i * 38) * TurnY(i * 67) * Move(0, .5f, 0)))
                m.Drum(0, -.05f, 0, .585f, .1f, wool * (i % 2 == 0 ? 1.2f : .8f), 10, 0);
        }

        m.Pipe(
            .05f, wool * 1.1f, V(.4f, .05f, .3f), V(.9f, .04f, .55f), V(1.3f, .04f, .2f), V(1, .04f, -.25f), V(1.45f, .04f, -.6f), V(2, .04f, -.4f));
    }

    /// <summary>A throw of thirteen.</summary>
    private static void Dice(MeshBuilder m)
    {
        // The scores 7 and 6 make up the thirteen.
        Die(m, V(-.45f, 0, .1f), 18, 7);
        Die(m, V(.55f, 0, -.25f), -32, 6);
    }

    /// <summary>
    /// Takes a score of up to 7. An eighth pip would get z = .4, beyond the half side of .37.
    /// </summary>
    private static void Die(MeshBuilder m, Vector3 place, float yaw, int score)
    {
        const float SIDE = .74f, STEP = .2f;
        using (m.At(place, yaw))
        {
            m.Box(0, -.04f, 0, SIDE, SIDE, SIDE, s_Paper, .08f);
            // The first six pips form two columns at x = ±.2 and three rows at z = -.2, 0 and .2;
            // the seventh goes to the middle. They rise to .715, just above the top face at .7.
            for (int i = 0; i < score; i++)
                m.Drum(i == 6 ? 0 : (i % 2 - .5f) * 2 * STEP, SIDE - .045f, i == 6 ? 0 : (i / 2 - 1) * STEP, .07f, .02f, s_Red, 6, 0);
            foreach (float side in (float[])[-1, 1])
            {
                // Two pips on a diagonal, here on the -z face and below on the -x face. With the
                // .1 taken off they are centred at heights .135 and .535, evenly about the middle
                // of a die that is sunk by .04.
                m.Box(side * STEP, SIDE / 2 + side * STEP - .1f, -SIDE / 2, .13f, .13f, .03f, s_Iron, 0);
                m.Box(-SIDE / 2, SIDE / 2 + side * STEP - .1f, side * STEP, .03f, .13f, .13f, s_Iron, 0);
            }
        }
    }

    /// <summary>A heap of salt with a small one at its foot.</summary>
    private static void Salt(MeshBuilder m)
    {
        Vector3 shade = Hex(0xE6E4DC);
        m.Lathe([(.76f, 0), (.54f, .2f), (.27f, .48f), (.12f, .6f), (0, .63f)], 13, shade, s_Salt * .97f, s_Salt, s_Salt);
        // Its centre is .72 from that of the large heap, within the large one's radius of .76, so
        // the two run into each other.
        using (m.At(.62f, 0, .36f))
            m.Lathe([(.42f, 0), (.22f, .19f), (0, .29f)], 10, shade, s_Salt);
    }

    /// <summary>Nobody knows from which desk they came.</summary>
    private static void PaperPlanes(MeshBuilder m)
    {
        PaperPlane(m, Matrix4x4.Identity * TurnX(9) * TurnY(40) * Move(-.5f, .12f, .2f), s_Paper);
        PaperPlane(m, TurnZ(24) * TurnX(34) * TurnY(-60) * Move(.8f, .24f, -.3f), Hex(0xB9D3E6));
    }

    /// <summary>
    /// Draws a plane whose nose points to +z before the placement turns it.
    /// </summary>
    private static void PaperPlane(MeshBuilder m, Matrix4x4 place, Vector3 paper)
    {
        Vector3 nose = V(0, .1f, 1), keel = V(0, -.08f, -.7f);
        using (m.At(place))
        {
            foreach (float side in (float[])[-1, 1])
            {
                Vector3 fold = V(.07f * side, .2f, -.7f);
                // The nose is given twice, which reduces the four-cornered sheet to a triangle:
                // first the side of the body, then the wing. Different shades keep the folds
                // apart.
                m.Sheet(nose, nose, fold, keel, paper * .8f);
                m.Sheet(nose, nose, V(.72f * side, .24f, -.74f), fold, paper * (side > 0 ? 1 : .92f));
            }
        }
    }

    /// <summary>Two suitcases and a hat box, still waiting.</summary>
    private static void Luggage(MeshBuilder m)
    {
        using (m.At(-.35f, 0, 0, 24))
            Suitcase(m, Hex(0x9C5B3C), s_Brass);
        // Laid on its broad side. The lift of .16 is half the case's depth of .32, so it rests on
        // the sand.
        using (m.At(TurnX(-90) * TurnY(-28) * Move(.62f, .16f, .5f)))
            Suitcase(m, Hex(0x4F7F86), s_Paper);
        m.Drum(.62f, 0, -.52f, .32f, .3f, Hex(0xD99AA4), 10, .03f);
        // The lid is wider than the box and starts .02 below its rim, so it closes over it.
        m.Drum(.62f, .28f, -.52f, .35f, .1f, Hex(0xF0C6BC), 10, .03f);
    }

    private static void Suitcase(MeshBuilder m, Vector3 leather, Vector3 label)
    {
        m.Box(0, 0, 0, 1.05f, .72f, .32f, leather, .05f);
        // A strap is one box through the whole case, a little taller and deeper than the leather,
        // so that it shows on top, front and back.
        foreach (float side in (float[])[-1, 1])
            m.Box(side * .3f, -.01f, 0, .09f, .75f, .35f, leather * .6f, 0);
        m.Box(.03f, .24f, -.165f, .26f, .2f, .02f, label, 0);
        m.Pipe(.035f, leather * .5f, V(-.16f, .7f, 0), V(-.12f, .84f, 0), V(.12f, .84f, 0), V(.16f, .7f, 0));
    }

    /// <summary>A large cup on its saucer, and one that has fallen over.</summary>
    private static void TeaSet(MeshBuilder m)
    {
        // The profile runs out along the underside to the rim and back in along the upper side,
        // which gives the saucer a thickness.
        m.Lathe([(0, .03f), (.3f, .03f), (.78f, .14f), (.74f, .16f), (.3f, .07f), (0, .07f)], 12, s_Paper * .8f, s_China, s_Paper, s_Paper, s_Paper);
        Cup(m);
        // Tipped by 98 degrees, a little past level, so the mouth points slightly down.
        using (m.At(TurnZ(-98) * TurnY(50) * Move(.95f, .4f, -.75f)))
            Cup(m);
        m.Rod(V(-.5f, .12f, -.95f), V(-1.1f, .06f, -.2f), .04f, s_Brass, 5);
        m.Pebble(V(-1.16f, .07f, -.1f), V(.14f, .05f, .2f), s_Brass, 2, 7, 4);
    }

    private static void Cup(MeshBuilder m)
    {
        // After the rim at .58 the profile turns inwards and down to .46, where the last band is a
        // flat disc that fills the cup.
        m.Lathe(
            [(.2f, .06f), (.38f, .26f), (.46f, .58f), (.41f, .58f), (.38f, .46f), (0, .46f)], 11, s_Paper, s_China, s_Paper, s_Paper * .8f, Hex(0x9A5A2C));
        m.Pipe(.045f, s_China, V(.42f, .5f, 0), V(.64f, .46f, 0), V(.62f, .26f, 0), V(.38f, .24f, 0));
    }

    /// <summary>It points at the sand.</summary>
    private static void Compass(MeshBuilder m)
    {
        using (m.At(TurnX(-24) * TurnY(30) * Move(0, -.08f, 0)))
        {
            m.Drum(0, 0, 0, .82f, .26f, s_Brass, 14, .04f, s_Brass * 1.15f);
            // The layers need rising heights so that none hides the next: brass up to .26, dial to
            // .28, marks to .295, needle at .31.
            m.Drum(0, .25f, 0, .68f, .03f, s_Paper, 14, 0);
            for (int i = 0; i < 8; i++)
            {
                Vector3 mark = Around(i * 45, .56f, .28f);
                // Even steps fall on multiples of 90 degrees and get the larger marks.
                m.Drum(mark.X, mark.Y, mark.Z, i % 2 == 0 ? .07f : .04f, .015f, s_Iron, 5, 0);
            }

            // Each half of the needle is a triangle, since its tip is given twice. They share the
            // base from x = -.1 to .1 and point in opposite directions.
            m.Sheet(V(-.1f, .31f, 0), V(.1f, .31f, 0), V(.3f, .31f, .5f), V(.3f, .31f, .5f), s_Red);
            m.Sheet(V(-.1f, .31f, 0), V(-.3f, .31f, -.5f), V(-.3f, .31f, -.5f), V(.1f, .31f, 0), s_Iron);
        }

        // The lid has the same turn of 30 degrees about y as the case, so the two stay aligned.
        using (m.At(TurnX(62) * TurnY(30) * Move(.5f, .34f, .86f)))
            m.Drum(0, 0, 0, .8f, .08f, s_Brass * .85f, 14, 0);
    }

    /// <summary>Larger than any lamp on the island.</summary>
    private static void Bulb(MeshBuilder m)
    {
        using (m.At(TurnZ(-68) * TurnY(35) * Move(-.3f, .36f, 0)))
        {
            Vector3 glass = Hex(0xFBEBC0);
            m.Lathe([(.2f, 0), (.24f, .2f), (.46f, .56f), (.5f, .86f), (.34f, 1.14f), (0, 1.26f)], 10, glass * .9f, glass * .95f, glass, glass, s_Paper);
            // The glass rises from the local origin and the rings of the cap go down from it: .09
            // high every .12, each .02 narrower than the last.
            for (int i = 0; i < 3; i++)
                m.Drum(0, -.12f * i - .1f, 0, .23f - .02f * i, .09f, s_Iron * (1.5f - .2f * (i % 2)), 9, 0);
        }
    }

    /// <summary>A stamp beside forms that it has approved.</summary>
    private static void Stamp(MeshBuilder m)
    {
        foreach ((float x, float z, float yaw) in ((float, float, float)[])[(.75f, .1f, 14), (.45f, -.85f, -22), (-.9f, .5f, 40)])
        {
            using (m.At(x, 0, z, yaw))
            {
                m.Box(0, .01f, 0, .78f, .03f, 1, s_Paper, 0);
                m.Box(-.05f, .04f, .3f, .5f, .01f, .06f, s_Iron * 1.6f, 0);
                m.Box(-.05f, .04f, .14f, .5f, .01f, .06f, s_Iron * 1.6f, 0);
                m.Box(.1f, .04f, -.22f, .36f, .01f, .24f, s_Red, 0);
            }
        }

        using (m.At(TurnZ(12) * Move(-.2f, 0, -.1f)))
        {
            m.Box(0, 0, 0, .8f, .1f, .56f, s_Red * .8f, 0);
            m.Box(0, .1f, 0, .84f, .18f, .6f, s_Wood, .03f);
            // The handle starts at .28, the top of the wooden block (.1 + .18), and leans with it.
            m.Lathe([(.13f, .28f), (.1f, .6f), (.22f, .8f), (.2f, .98f), (0, 1.06f)], 9, s_Wood * 1.1f, s_Wood * .9f, s_Wood * 1.2f, s_Wood * 1.3f);
        }
    }

    /// <summary>As long as oars, and three of them have been used.</summary>
    private static void Matches(MeshBuilder m)
    {
        using (m.At(-.45f, 0, .2f, 22))
        {
            m.Box(0, 0, 0, .95f, .34f, .62f, s_China, .02f);
            m.Box(0, .34f, 0, .6f, .02f, .4f, s_Brass, 0);
            // The tray reaches from x = -.28 to .68 while the sleeve ends at .475, so about .2 of
            // it is pulled out.
            m.Box(.2f, .06f, 0, .96f, .22f, .52f, s_Paper, 0);
        }

        (float, float, float, bool)[] matches = [(.5f, -.3f, 15, true), (.75f, .45f, -35, false), (-.2f, -.7f, 70, true)];
        foreach ((float x, float z, float yaw, bool isBurnt) in matches)
        {
            using (m.At(x, .06f, z, yaw))
            {
                m.Rod(V(-.55f, 0, 0), V(.5f, .03f, 0), .05f, s_Paper * .9f, 4);
                // Together with the lift of .06 the head's centre is at .1, its own radius, so it
                // just touches the ground.
                m.Ball(V(.54f, .04f, 0), .1f, isBurnt ? s_Iron * .5f : s_Red, 6, 4);
            }
        }
    }
}
