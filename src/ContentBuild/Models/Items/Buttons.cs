/*
 * Models three buttons, each built lying flat around the y axis and tipped up by the scope that
 * Upright opens. Heights within that scope therefore become depth towards the viewer. The holes
 * are dark discs laid on the surface, so each button has to bring its face to the height at which
 * Holes draws.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Items;

/// <summary>What is sewn on for a new rank: a better button each time.</summary>
internal static class Buttons
{
    /// <summary>Thin and flat.</summary>
    public static void Tin(MeshBuilder m)
    {
        using (Upright(m))
        {
            m.Drum(0, 0, 0, .62f, .1f, Steel * 1.25f, 16, .05f, closed: true);
            // The ring rises from the plate's face at .1 and returns to it, so it needs no
            // underside.
            m.Lathe([(.45f, .1f), (.43f, .13f), (.37f, .13f), (.35f, .1f)], 16, White, Steel * .95f, White);
            Holes(m, .075f);
        }
    }

    /// <summary>A heavy rim, and thread still in it.</summary>
    public static void Brass(MeshBuilder m)
    {
        Vector3 brass = Hex(0xFFC53D);
        using (Upright(m))
        {
            // The profile runs from the axis below, round the rim and back to the axis at .12. Its
            // eight points make seven bands, each with its own colour.
            m.Lathe([(0, 0), (.62f, 0), (.7f, .08f), (.7f, .16f), (.6f, .24f), (.48f, .24f), (.42f, .12f), (0, .12f)], 18,
                brass, brass, brass, brass * 1.1f, brass * 1.15f, brass * .7f, brass * .95f);
            Holes(m, .09f);
            // The two rods cross in the middle, with ends just beyond the holes, and lie at .15,
            // above the discs that end at .13.
            foreach (int side in BothSides)
                m.Rod(V(-.14f, .15f, side * .14f), V(.14f, .15f, side * -.14f), .05f, Crimson * 1.2f);
        }
    }

    /// <summary>Scalloped gold around two colours of enamel.</summary>
    public static void Enamel(MeshBuilder m)
    {
        Vector3 gold = Hex(0xFFC53D);
        using (Upright(m))
        {
            for (int i = 0; i < 8; i++)
            {
                Vector3 scallop = Around(i * 45 + 22.5f, .5f);
                m.Drum(scallop.X, 0, scallop.Z, .24f, .14f, gold, 10, .04f, closed: true);
            }

            m.Drum(0, 0, 0, .54f, .2f, LightTeal, 16, .03f);
            m.Drum(0, .2f, 0, .36f, .05f, White, 16, .02f);
            // The white enamel ends at .25 and Holes draws at .1, so it is lifted by the
            // difference.
            using (m.At(0, .15f, 0))
                Holes(m, .075f);
        }
    }

    /// <summary>Turns what lies on the ground towards the viewer.</summary>
    private static MeshBuilder.Scope Upright(MeshBuilder m) => m.At(TurnX(62) * Move(0, .7f, 0));

    /// <summary>
    /// The discs reach from .1 to .13; a face higher than that would swallow them.
    /// </summary>
    private static void Holes(MeshBuilder m, float radius)
    {
        for (int i = 0; i < 4; i++)
        {
            Vector3 hole = Around(i * 90 + 45, .18f);
            m.Drum(hole.X, .1f, hole.Z, radius, .03f, Ink, 10, 0);
        }
    }
}
