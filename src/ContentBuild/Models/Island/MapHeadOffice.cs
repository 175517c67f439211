/*
 * Builds a small stacked building from a rank: a plinth, a ground storey with an entrance, then
 * one narrower storey per rank and a mast on top. Build keeps the height reached so far in foot,
 * so each part stands on the one before it, and calls Storey for floors and side towers alike.
 * Entrance has fixed places that fit the ground storey only.
 */
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>
/// Skarn's headquarters and outposts on the world map: pale walls below red roofs, in a few large shapes. So small, the real
/// ones would be dark knots of towers.
/// </summary>
internal static class MapHeadOffice
{
    private const float GROUND = .07f, STOREY = .36f;

    private static readonly Vector3 s_Wall = Mix(LightSlate, Bone, .65f) * 1.08f, s_Roof = Hex(0xD5304A), s_Window = Hex(0x3F5A78);

    /// <summary>Each rank adds a storey; from the second on, two towers flank the entrance.</summary>
    public static void Build(MeshBuilder m, int rank)
    {
        m.Prism(Outline.Rectangle(1.86f, 1.5f, .16f), 0, GROUND, 0, Plinth, Plinth * 1.25f);
        Storey(m, V(0, GROUND, 0), 1.42f, 1, STOREY);
        m.Box(0, GROUND + STOREY + .06f, 0, 1.4f, .03f, .98f, s_Wall * 1.1f, 0);
        using (m.At(TurnX(-90) * Move(0, GROUND + STOREY + .1f, .32f)))
            Chevron(m, 0, 0, 0, .34f, s_Roof);
        Entrance(m);

        // The ground storey's roof slab starts at .07 + .36 and is .07 thick, so the next floor
        // starts at .5. At rank 0 the loop adds nothing and the mast stands here.
        float foot = GROUND + STOREY + .07f;
        for (int i = 0; i < rank; i++)
        {
            // Widths run .78, .59, .4, .21, .02, so a rank above 5 would give a negative one.
            float width = .78f - (i * .19f), height = STOREY + .04f - (i * .05f);
            Storey(m, V(0, foot, -.24f), width, width * .78f, height);
            foot += height + .07f;
        }

        m.Rod(V(0, foot, -.24f), V(0, foot + .34f, -.24f), .03f, Gold, 5);
        m.Ball(V(0, foot + .36f, -.24f), .05f, Gold, 6, 4);
        if (rank < 2)
            return;
        foreach (int side in BothSides)
        {
            Storey(m, V(side * .74f, GROUND, .42f), .3f, .3f, .74f);
            m.Box(side * .74f, GROUND + .81f, .42f, .16f, .08f, .16f, rank > 2 ? Gold : White, 0);
        }
    }

    private static void Storey(MeshBuilder m, Vector3 foot, float width, float depth, float height)
    {
        m.Box(foot.X, foot.Y, foot.Z, width, height, depth, s_Wall, 0);
        // Deeper than the wall by .02 but narrower, so the window band shows at front and back and
        // stays buried at the sides.
        m.Box(foot.X, foot.Y + (height * .36f), foot.Z, width * .84f, height * .34f, depth + .02f, s_Window, 0);
        m.Box(foot.X, foot.Y + height, foot.Z, width + .08f, .07f, depth + .08f, s_Roof * .8f, 0, s_Roof);
    }

    private static void Entrance(MeshBuilder m)
    {
        m.Pane(0, GROUND, .51f, .3f, .24f, .03f, Warm, .5f);
        m.Box(0, GROUND + .25f, .58f, .5f, .05f, .2f, s_Roof, 0);
        m.Box(0, GROUND, .63f, .24f, .015f, .24f, s_Roof * .9f, 0);
    }
}
