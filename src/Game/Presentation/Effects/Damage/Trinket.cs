/*
 * Builds small props as meshes out of boxes, lathes, rods and pipes. Build chooses one of two sets
 * by the first letter of the building's name, picks a prop by number and runs its method inside a
 * scaling scope. The prop methods therefore work in unscaled units, with the ground at y = 0. They
 * only add shapes to the builder they are given and share nothing but the colours.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// A small belonging of those who worked in a building, which has come through its fall without a scratch. So a ruin is nice to look at, and nobody
/// takes it for a building that still works.
/// </summary>
internal static class Trinket
{
    private static readonly Vector3 s_Leather = Hex(0x9A5A34), s_Cloth = Hex(0xF4EBD6), s_Yellow = Hex(0xFFCB3D), s_Orange = Hex(0xF4802A);
    private static readonly Vector3 s_Dark = Hex(0x33302F), s_Copper = Hex(0xDB8248), s_Red = Hex(0xCE3B3B), s_Green = Hex(0x59A552);
    private static readonly Vector3 s_Pink = Hex(0xF58FB0);

    /// <summary>
    /// The position in an array is what a kind selects, so reordering or adding entries changes
    /// which thing a given number yields.
    /// </summary>
    private static readonly Action<MeshBuilder>[] s_Ironvale = [Boot, Duck, Flag, Kettle], s_Skarn = [Mug, Cactus, Flag, Telephone];

    /// <summary>Built like any model, with +z towards the viewer, in the middle of the ground.</summary>
    /// <param name="kind">Any number. Neighbours are different things.</param>
    public static MeshBuilder Build(string building, int kind, float size)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        // Only the first character counts, and its case matters; an empty name falls to
        // s_Ironvale.
        Action<MeshBuilder>[] things = building.StartsWith('S') ? s_Skarn : s_Ironvale;
        // The scale holds for what is added until the scope ends. The remainder wraps kind: 6
        // gives entry 2, the flag. A negative kind would give a negative index and throw.
        using (m.At(Size(size)))
            things[kind % things.Length](m);
        return m;
    }

    private static void Boot(MeshBuilder m)
    {
        m.Box(0, 0, .1f, .36f, .09f, .74f, s_Dark, 0);
        m.Pebble(V(0, .2f, .2f), V(.19f, .17f, .3f), s_Leather, 2.6f, 8, 4, s_Leather * 1.2f);
        // The last band runs from the rim at .76 down to the axis at .6, a dark funnel that makes
        // the shaft look hollow.
        m.Lathe([(.17f, .08f), (.16f, .4f), (.2f, .62f), (.23f, .62f), (.23f, .76f), (.16f, .76f), (0, .6f)], 8,
            s_Leather, s_Leather * 1.1f, s_Cloth, s_Cloth, s_Cloth, s_Dark);
    }

    private static void Duck(MeshBuilder m)
    {
        m.Pebble(V(0, .2f, -.04f), V(.29f, .22f, .37f), s_Yellow * .92f, 2.2f, 8, 4, s_Yellow);
        m.Horn(V(0, .26f, -.3f), V(.24f, .2f), V(0, .5f, -.46f), V(.06f, .05f), s_Yellow);
        m.Ball(V(0, .54f, .16f), .21f, s_Yellow, 8, 5);
        m.Box(0, .46f, .4f, .2f, .08f, .17f, s_Orange, 0);
        m.Box(-.12f, .57f, .33f, .07f, .1f, .05f, s_Dark, 0);
        m.Box(.12f, .57f, .33f, .07f, .1f, .05f, s_Dark, 0);
    }

    /// <summary>A shirt on a broomstick: they give up.</summary>
    private static void Flag(MeshBuilder m)
    {
        // The fold stands forward at z = .14 between edges at .04 and 0, so the two sheets meet at
        // an angle; the second is darker to show it.
        Vector3 foot = V(-.3f, 0, 0), top = V(-.16f, 1.16f, .04f), fold = V(.16f, 1.02f, .14f), end = V(.48f, 1.08f, 0), down = V(.02f, -.42f, 0);
        m.Rod(foot, top, .045f, s_Leather, 5, bevel: 0);
        m.Sheet(top + down, fold + down, fold, top, s_Cloth);
        m.Sheet(fold + down, end + down * .86f, end, fold, s_Cloth * .9f);
    }

    private static void Kettle(MeshBuilder m)
    {
        // Tilting a base of radius .28 by 10 degrees lowers its edge by about .05, which the lift
        // of .04 nearly makes up for.
        using (m.At(TurnZ(-10) * Move(0, .04f, 0)))
        {
            m.Lathe([(.28f, 0), (.34f, .14f), (.25f, .36f), (.12f, .43f), (0, .45f)], 9, s_Copper * .8f, s_Copper, s_Copper * 1.2f, s_Copper);
            m.Ball(V(0, .49f, 0), .07f, s_Dark, 6, 3);
            m.Rod(V(.26f, .14f, 0), V(.5f, .4f, 0), .09f, s_Copper, 6, .05f, 0);
            m.Pipe(.04f, s_Dark, V(-.22f, .36f, 0), V(-.2f, .66f, 0), V(.14f, .7f, 0), V(.22f, .4f, 0));
        }
    }

    /// <summary>Somebody had only just poured it.</summary>
    private static void Mug(MeshBuilder m)
    {
        m.Blob(V(.1f, .02f, .36f), V(.36f, .03f, .22f), s_Leather * .6f, s_Leather * .75f, 4, .2f, 0);
        // Lying almost flat, the mug needs its axis raised by its radius, .25, to rest on the
        // ground.
        using (m.At(TurnX(78) * TurnY(-18) * Move(0, .25f, -.22f)))
        {
            // Seven points make six bands, one colour each: the third, from .2 to .36, is the red
            // stripe.
            m.Lathe([(0, 0), (.24f, 0), (.25f, .2f), (.25f, .36f), (.25f, .52f), (.2f, .52f), (.19f, .1f)], 10,
                s_Cloth, s_Cloth, s_Red, s_Cloth, s_Cloth, s_Dark);
            m.Pipe(.045f, s_Cloth, V(.24f, .12f, 0), V(.42f, .16f, 0), V(.42f, .38f, 0), V(.24f, .42f, 0));
        }
    }

    private static void Cactus(MeshBuilder m)
    {
        // The dark soil ends at .32, just below the rim at .34.
        m.Lathe([(.17f, 0), (.23f, .24f), (.27f, .24f), (.27f, .34f), (0, .32f)], 8, s_Copper * .85f, s_Copper, s_Copper * 1.1f, s_Dark);
        m.Pebble(V(0, .56f, 0), V(.17f, .34f, .17f), s_Green * .85f, 2.4f, 7, 5, s_Green * 1.2f);
        m.Pipe(.075f, s_Green, V(.12f, .5f, 0), V(.31f, .54f, 0), V(.31f, .74f, 0));
        m.Ball(V(0, .92f, 0), .1f, s_Pink, 6, 3);
    }

    /// <summary>Off the hook.</summary>
    private static void Telephone(MeshBuilder m)
    {
        m.Box(0, 0, -.06f, .56f, .3f, .46f, s_Red, 0, s_Red * 1.15f, lean: .09f);
        using (m.At(TurnX(24) * Move(0, .27f, .02f)))
            m.Drum(0, 0, 0, .15f, .06f, s_Cloth, 8, 0);
        m.Rod(V(.32f, .09f, .4f), V(.74f, .09f, .18f), .06f, s_Dark, 5, bevel: 0);
        m.Ball(V(.32f, .09f, .42f), .12f, s_Dark, 6, 3);
        m.Ball(V(.76f, .09f, .17f), .12f, s_Dark, 6, 3);
        // The cord ends beside the ball at (.32, .09, .42), so it must move along with the
        // receiver.
        m.Pipe(.025f, s_Dark, V(-.2f, .1f, .16f), V(-.16f, .03f, .42f), V(.1f, .03f, .5f), V(.3f, .06f, .42f));
    }
}
