/*
 * Draws each token on its own, standing on or just above the ground around the origin, with no
 * state between the methods. Turned tokens are drawn upright inside a scope that tilts them, so
 * their shapes can be changed without regard to the tilt.
 */
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Store;

/// <summary>One piece of each currency that is no cargo, for places where all other rewards are objects.</summary>
internal static class Tokens
{
    private const int TEETH = 8;

    private static readonly Vector3 s_Diamond = Hex(0x1E86CC), s_Facet = Hex(0x3BA9E4), s_Table = Hex(0x8AD6F7), s_Pennant = Hex(0x9C6BF0);

    /// <summary>Leans away from the camera, because its outline is only known from the side.</summary>
    public static void Diamond(MeshBuilder m)
    {
        // The profile starts and ends at radius 0, which closes the stone: a point below, the
        // widest place at .95 and a flat table at 1.3.
        using (m.At(TurnX(-13) * TurnY(-35)))
            m.Lathe([(0, 0), (.8f, .95f), (.5f, 1.3f), (0, 1.3f)], 8, s_Diamond, s_Facet, s_Table);
    }

    public static void Pennants(MeshBuilder m)
    {
        m.Drum(0, 0, 0, .22f, .08f, Wood, 10, .02f);
        m.Rod(V(0, 0, 0), V(0, 1.5f, 0), .055f, Wood);
        m.Prism([V(.04f, -.04f), V(1.15f, 0), V(.04f, .04f)], .78f, 1.44f, 0, s_Pennant, closed: true);
    }

    public static void Buoy(MeshBuilder m)
    {
        m.Lathe([(.5f, 0), (.62f, .14f), (.66f, .4f), (.58f, .66f), (.36f, .9f), (.14f, 1), (0, 1)], 14, Wax, White, White, Wax, Wax, Dark);
        m.Rod(V(0, .95f, 0), V(0, 1.55f, 0), .05f, Dark);
        Pennant(m, V(0, 1.55f, 0), .5f, Oilskin);
    }

    public static void Cog(MeshBuilder m)
    {
        using (m.At(TurnX(58) * Move(0, .75f, 0)))
        {
            m.Drum(0, 0, 0, .62f, .26f, Brass, 16, .03f, Oilskin, closed: true);
            m.Drum(0, .2f, 0, .26f, .08f, Leather, 12, .01f, Ink);
            for (int i = 0; i < TEETH; i++)
            {
                // A tooth reaches from .55 to .81 and the disc to .62, so its root is buried and
                // no gap shows at the disc's flat sides.
                using (m.At(TurnY(i * 360f / TEETH)))
                    m.Box(0, .02f, .68f, .26f, .22f, .26f, Brass, .03f, Oilskin, closed: true);
            }
        }
    }

    public static void Lantern(MeshBuilder m)
    {
        m.Drum(0, 0, 0, .5f, .16f, Copper * .8f, 10, .03f);
        m.Drum(0, 1.02f, 0, .44f, .14f, Copper, 10, .03f);
        m.Lathe([(.4f, 1.16f), (.16f, 1.34f), (0, 1.34f)], 10, Copper, Brass);
        m.Pipe(.04f, Leather, V(-.2f, 1.28f, 0), V(-.18f, 1.58f, 0), V(.18f, 1.58f, 0), V(.2f, 1.28f, 0));
        // The posts run from .14 to 1.04, .02 into the base and the roof.
        for (int i = 0; i < 4; i++)
            m.Rod(Around(i * 90 + 10, .4f, .14f), Around(i * 90 + 10, .4f, 1.04f), .045f, Copper);
        // Only the flame glows, as the scope opens after the metal is drawn. It fits between the
        // base's top at .16 and the roof at 1.02.
        using (m.Glowing(1))
            m.Pebble(V(0, .58f, 0), V(.34f, .42f, .34f), Warm, 2.6f);
    }
}
