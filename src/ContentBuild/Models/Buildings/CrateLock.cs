using Ironvale.ContentBuild.Models.Cast;
using Ironvale.ContentBuild.Models.Effects;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>What keeps a crate closed: a riveted plate below a hasp, with a keyhole in a raised ring, a jewel, or a star in its place.</summary>
internal static class CrateLock
{
    /// <summary>The plate from its lower end up, which is pointed.</summary>
    private static readonly Vector2[] s_Plate =
    [
        V(0, -.27f), V(.13f, -.21f), V(.19f, -.10f), V(.19f, .13f), V(.15f, .18f), V(-.15f, .18f), V(-.19f, .13f), V(-.19f, -.10f), V(-.13f, -.21f),
    ];

    /// <param name="place">On the wall, where the lid closes.</param>
    public static void Build(MeshBuilder m, CrateLook look, Vector3 place)
    {
        using MeshBuilder.Scope there = m.At(place, 0, 1 + look.Rank * .08f), metal = m.Made(Fabric.Iron);
        if (look.HasStar)
        {
            m.Rod(V(0, .06f, 0), V(0, .06f, .08f), .30f, look.Strap, 14, bevel: .03f);
            m.Rod(V(0, .06f, .07f), V(0, .06f, .09f), .25f, look.Strap * .7f, 14);
            StatusMarks.Star(m, V(0, .06f, .11f), .27f, look.Metal);
            return;
        }

        // Everything on it is built on its back.
        using MeshBuilder.Scope upright = m.At(TurnX(90));
        Plate(m, 1.14f, 0, .04f, look.Strap * .8f);
        Plate(m, 1, .03f, .085f, look.Metal);
        foreach (int side in BothSides)
        {
            Rivet(m, side * .145f, .12f, look.Metal);
            Rivet(m, side * .145f, -.10f, look.Metal);
        }

        if (look.Rank < 5)
            Keyhole(m, look.Metal);
        else
            Jewel(m, look.Metal);
        Hasp(m, look.Metal);
    }

    private static void Plate(MeshBuilder m, float size, float back, float front, Vector3 colour) =>
        m.Prism([.. s_Plate.Select(corner => V(corner.X, -corner.Y) * size)], back, front, .022f, colour);

    private static void Rivet(MeshBuilder m, float x, float y, Vector3 colour) => m.Ball(V(x, .085f, -y), .02f, colour * 1.1f, 5, 3);

    private static void Keyhole(MeshBuilder m, Vector3 colour)
    {
        using (m.At(0, .08f, .03f))
        {
            m.Lathe([(.125f, 0), (.12f, .03f), (.105f, .04f), (.09f, .03f), (.085f, .008f), (0, .008f)], 12,
                colour * .9f, colour * 1.15f, colour * 1.15f, colour * .5f, colour * .45f);
            m.Drum(0, .004f, -.018f, .032f, .008f, Ink * .4f, 10, 0);
            m.Prism([V(-.014f, -.01f), V(.014f, -.01f), V(.026f, .062f), V(-.026f, .062f)], .004f, .012f, 0, Ink * .4f);
        }
    }

    private static void Jewel(MeshBuilder m, Vector3 colour)
    {
        m.Lathe([(.13f, .08f), (.125f, .12f), (.105f, .13f), (.09f, .11f), (0, .10f)], 12, colour, colour * 1.15f, colour, colour * .5f);
        using (m.Made(Fabric.Eye))
            m.Pebble(V(0, .12f, 0), V(.09f, .05f, .09f), Hex(0xB070FF), 2, 8, 6);
    }

    /// <summary>Comes down from the lid over the upper end of the plate, and turns around a pin.</summary>
    private static void Hasp(MeshBuilder m, Vector3 colour)
    {
        m.Box(0, .07f, -.17f, .15f, .05f, .14f, colour * .8f, .015f);
        m.Rod(V(-.11f, .085f, -.235f), V(.11f, .085f, -.235f), .035f, colour, 8, bevel: .01f);
    }
}
