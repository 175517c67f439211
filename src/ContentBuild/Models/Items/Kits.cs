/*
 * Models boots with a tin of polish, a toolbox and a framed portrait. Each public method places
 * its parts directly and leaves the fiddly piece, the tin, spanner or sitter, to a private helper
 * that draws in the current scope. Depth comes from overlapping solids, so small offsets decide
 * what is seen in front.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Items;

/// <summary>What the third rank takes: polish for troops, tools for vehicles, a painting for heroes.</summary>
internal static class Kits
{
    public static void Boots(MeshBuilder m)
    {
        Vector3 leather = Copper * .85f;
        m.Pebble(V(.2f, .1f, 0), V(.7f, .1f, .31f), Rubber, 3.4f, 14, 4);
        m.Pebble(V(.42f, .32f, 0), V(.44f, .25f, .27f), leather, 2.6f, 12);
        m.Pebble(V(-.12f, .38f, 0), V(.36f, .32f, .25f), leather, 3, 12);
        // The profile climbs the leg, steps out for the cuff and then drops inside to the axis at
        // 1.25, below the rim at 1.38. That last band is dark, so the boot looks hollow.
        m.Lathe([(.3f, .35f), (.3f, 1.2f), (.35f, 1.22f), (.35f, 1.38f), (.25f, 1.38f), (0, 1.25f)], 12, leather, Cream, Cream, Cream, Ink);
        for (int i = 0; i < 3; i++)
            m.Rod(V(.3f - i * .02f, .62f + i * .2f, -.14f), V(.3f - i * .02f, .62f + i * .2f, .16f), .04f, White);
        Tin(m, .62f, .6f);
    }

    private static void Tin(MeshBuilder m, float x, float z)
    {
        m.Drum(x, 0, z, .3f, .2f, Teal, 14, .02f);
        // The lid starts at .2, the height of the tin, and stands out by .02 all round.
        m.Drum(x, .2f, z, .32f, .06f, Brass, 14, .02f);
    }

    public static void Tools(MeshBuilder m)
    {
        // The tool is turned about its own foot first and then moved. It starts at .3, inside the
        // box that ends at .62, so its lower end is hidden.
        using (m.At(TurnZ(24) * Move(-.42f, .3f, -.1f)))
            Spanner(m);
        using (m.At(TurnZ(-18) * Move(.4f, .3f, -.1f)))
        {
            m.Rod(V(0, 0, 0), V(0, 1, 0), .07f, Plank);
            m.Box(.02f, .95f, 0, .56f, .24f, .24f, Dark, .04f, closed: true);
        }

        m.Box(0, 0, 0, 1.6f, .62f, .8f, Wax * .95f, .05f, Dark);
        // The lid is .06 wider and deeper than the box, which leaves an edge of .03 on each side.
        m.Box(0, .5f, 0, 1.66f, .14f, .86f, Cream, .03f, Dark);
        // The clasps go from .36 to .62 and so bridge the seam at .5.
        foreach (int side in BothSides)
            m.Box(side * .45f, .36f, .42f, .2f, .26f, .06f, Brass, .02f, closed: true);
    }

    private static void Spanner(MeshBuilder m)
    {
        Vector3 steel = Steel * 1.35f;
        m.Box(0, 0, 0, .17f, .9f, .1f, steel, .02f);
        m.Box(0, .84f, 0, .46f, .2f, .14f, steel, .03f, closed: true);
        // The jaws are .14 wide and centred at .18 on each side, which leaves a gap of .22 for the
        // nut.
        foreach (int side in BothSides)
            m.Box(side * .18f, .98f, 0, .14f, .26f, .14f, steel, .03f);
    }

    public static void Portrait(MeshBuilder m)
    {
        Vector3 gold = Hex(0xFFC53D);
        using (m.At(TurnX(-10)))
        {
            m.Box(0, 0, 0, 1.25f, 1.55f, .12f, gold * .8f, .04f, closed: true);
            m.Box(0, .16f, .06f, .93f, 1.23f, .02f, LightTeal, 0);
            // Each pass adds one upright and one rail: the negative side brings the lower rail,
            // the other the upper one. That starts at 1.38, so that with its .17 it ends level
            // with the uprights at 1.55.
            foreach (int side in BothSides)
            {
                m.Box(side * .55f, 0, .08f, .17f, 1.55f, .14f, gold, .04f);
                m.Box(0, side < 0 ? 0 : 1.38f, .08f, 1.25f, .17f, .14f, gold, .04f);
            }

            Sitter(m);
        }
    }

    /// <summary>Almost flat, because it is painted.</summary>
    private static void Sitter(MeshBuilder m)
    {
        // The layers differ in z by a few hundredths: face before hair, hat before face, eyes in
        // front. Moving one back by .02 or more can make it vanish behind its neighbour.
        m.Pebble(V(0, .3f, .09f), V(.42f, .3f, .05f), DarkCrimson, 2.6f, 12);
        m.Pebble(V(0, .8f, .09f), V(.33f, .36f, .05f), Ginger, 2.4f, 12);
        m.Pebble(V(0, .76f, .11f), V(.25f, .28f, .06f), Pale, 2.4f, 12);
        m.Pebble(V(0, 1.07f, .13f), V(.37f, .14f, .06f), DarkSlate, 2.8f, 12);
        m.Box(0, .95f, .15f, .5f, .06f, .06f, Oilskin, 0);
        foreach (int side in BothSides)
            m.Pebble(V(side * .1f, .8f, .17f), V(.04f, .06f, .02f), Ink);
    }
}
