/*
 * Draws burnt pieces of houses: corners with a roof, walls with a window, flags on beams and a
 * chimney. Models pairs names with delegates that draw into the MeshBuilder they get, so variants
 * of one shape differ just in the colours or the roof passed on. The four shape methods begin with
 * AddHeap in the upright frame. Corner, Window and Chimney then open a leaning scope that lasts
 * until they return, so a part's place in the method decides whether it tilts.
 */
using Ironvale.ContentBuild.Models.Buildings;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// Large pieces of houses, which land beside them and lean there: thick, charred from below, and glowing where they broke. They stand on their origin and are
/// about a metre across.
/// </summary>
internal sealed class Wreckage : IModelSource
{
    private const float GLOW = .9f;

    private static readonly Vector3 s_Char = Hex(0x332C2A), s_Ember = Hex(0xD8440A);

    /// <summary>
    /// The roof callbacks draw into the same builder as Corner and around their own origin, since
    /// Corner moves the frame to the top of the wall before it calls them.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        new("FX_TentCorner", m => Corner(m, Palette.Cream, () => IronvaleParts.TentRoof(m, 0, .46f, .3f, .1f, 8, Palette.Orange, Palette.Orange * .85f))),
        new("FX_OfficeCorner", m => Corner(m, Palette.Slate, () => m.Box(0, 0, 0, .72f, .16f, .72f, Palette.DarkCrimson, .04f, Palette.Crimson, closed: true))),
        new("FX_TentWall", m => Window(m, Palette.Cream, Palette.Orange)),
        new("FX_OfficeWall", m => Window(m, Palette.Slate, Palette.Bone)),
        new("FX_Wall", m => Window(m, Hex(0xC8C8C8), Hex(0xFFFFFF))),
        new("FX_TealRag", m => Rag(m, Palette.Teal, Palette.Orange)),
        new("FX_CrimsonRag", m => Rag(m, Palette.Crimson * 1.2f, Palette.Bone)),
        new("FX_Chimney", Chimney),
    ];

    /// <summary>Of a tower, with what is left of its roof.</summary>
    private static void Corner(MeshBuilder m, Vector3 paint, Action addRoof)
    {
        AddHeap(m, paint, .5f);
        using MeshBuilder.Scope leaning = m.At(TurnZ(21) * TurnX(-9) * Move(.06f, -.05f, 0));
        // A box's second number is its foot: this one fills 0 to .34 and the next .34 to .70,
        // where the roof starts.
        m.Box(0, 0, 0, .54f, .34f, .54f, s_Char, 0, closed: true);
        m.Box(0, .34f, 0, .55f, .36f, .55f, Mix(paint, s_Char, .3f), .02f, closed: true);
        foreach (int side in BothSides)
        {
            // Centred at .27 and .05 thick, the dark panes reach .295, which is .02 beyond the
            // wall's face at .275.
            m.Box(0, .36f, side * .27f, .24f, .24f, .05f, s_Char * .6f, 0, closed: true);
            m.Box(side * .27f, .36f, 0, .05f, .24f, .24f, s_Char * .6f, 0, closed: true);
        }

        using (m.At(0, .7f, 0))
            addRoof();
        m.Box(.26f, .66f, .26f, .3f, .24f, .3f, s_Char, .03f, closed: true);
        // The ember starts at .065 and the charred block at .11, so it sticks out by .045 towards
        // the middle.
        using (m.Glowing(GLOW))
            m.Box(.2f, .7f, .2f, .27f, .17f, .27f, s_Ember, 0, closed: true);
    }

    /// <summary>A piece of a thick wall around an empty window, propped up on a beam. One side of it is longer.</summary>
    private static void Window(MeshBuilder m, Vector3 paint, Vector3 frame)
    {
        const float THICK = .22f;
        Vector3 burnt = Mix(paint, s_Char, .25f), bare = Mix(frame, s_Char, .2f);
        AddHeap(m, paint, .42f);
        // The prop belongs to the upright frame, so it comes before the leaning scope. The wall
        // tips towards -z, where this beam stands.
        m.Rod(V(.1f, -.05f, -.62f), V(.02f, .62f, -.3f), .07f, s_Char, 4, bevel: 0);
        using MeshBuilder.Scope leaning = m.At(TurnX(-48) * TurnZ(6) * Move(0, -.04f, .3f));
        m.Box(0, 0, 0, .96f, .26f, THICK, s_Char, 0, closed: true);
        m.Box(-.35f, .26f, 0, .27f, .6f, THICK, burnt, 0, closed: true);
        m.Box(.37f, .26f, 0, .23f, .4f, THICK, burnt, 0, closed: true);
        // The lintel ends at x .09, but the right pier starts at .255 and is .2 lower than the
        // left one, which leaves the wall broken open there.
        m.Box(-.12f, .78f, 0, .42f, .2f, THICK, burnt, 0, closed: true);
        m.Box(.01f, .24f, 0, .5f, .08f, THICK + .08f, bare, 0, closed: true);
        m.Box(-.2f, .3f, 0, .06f, .5f, THICK + .06f, bare, 0, closed: true);
        m.Rod(V(-.42f, .84f, 0), V(-.36f, 1.08f, .02f), .11f, s_Char, 4, .03f, 0);
        m.Rod(V(.38f, .64f, 0), V(.42f, .86f, 0), .1f, s_Char, 4, .03f, 0);
        // Sits on the broken end of the lintel, and is thinner than the wall.
        using (m.Glowing(GLOW))
            m.Box(.11f, .78f, 0, .05f, .17f, THICK * .8f, s_Ember, 0, closed: true);
    }

    /// <summary>Two charred beams that lean on each other, and what is left of a flag on one of them.</summary>
    private static void Rag(MeshBuilder m, Vector3 cloth, Vector3 band)
    {
        Vector3 top = V(.26f, .98f, .05f);
        AddHeap(m, Palette.Wood, .4f);
        m.Rod(V(-.5f, -.04f, .1f), top, .1f, Mix(Palette.Wood, s_Char, .6f), 4, bevel: 0);
        m.Rod(V(.5f, -.04f, .3f), V(-.16f, .6f, -.06f), .09f, s_Char, 4, bevel: 0);
        using (m.Glowing(GLOW))
            m.Rod(top, top + V(.06f, .08f, 0), .08f, s_Ember, 4, .02f, 0);
        ReadOnlySpan<float> torn = [.62f, .42f, .56f, .3f, .4f];
        // Starts at 1 because a strip needs two edges: five lengths give four strips. Neighbours
        // compute their common edge from the same length and index, so no gap opens between them.
        for (int i = 1; i < torn.Length; i++)
        {
            Vector3 from = Along(i - 1), to = Along(i), low = Hang(torn[i - 1], i - 1), next = Hang(torn[i], i);
            m.Sheet(from, to, to + next * .55f, from + low * .55f, cloth);
            m.Sheet(from + low * .55f, to + next * .55f, to + next, from + low, Mix(band, s_Char, .25f));
        }

        // Strip 4 lies at .8 of the way down, so the cloth stops short of the end point.
        Vector3 Along(int strip) => Vector3.Lerp(top, V(-.42f, .14f, .08f), strip * .2f) - V(0, -.04f, .12f);

        // Odd edges hang .08 further back, which folds the cloth. Edge 1 with length .42 gives
        // (.12, -.252, -.374).
        static Vector3 Hang(float length, int strip) => V(.12f, -length * .6f, -length * .7f - .08f * (strip % 2));
    }

    private static void Chimney(MeshBuilder m)
    {
        Vector3 brick = Mix(Hex(0xB0604A), s_Char, .2f);
        AddHeap(m, brick, .42f);
        using MeshBuilder.Scope leaning = m.At(TurnZ(-38) * TurnX(8) * Move(-.28f, 0, 0));
        m.Box(0, -.05f, 0, .4f, .35f, .4f, s_Char, 0, closed: true);
        m.Box(0, .3f, 0, .4f, .4f, .4f, brick, 0, closed: true);
        m.Box(0, .7f, 0, .52f, .14f, .52f, brick * 1.25f, .02f, s_Char * .5f, closed: true);
        m.Drum(0, .84f, 0, .13f, .18f, s_Char, 7, 0, closed: true);
        // Covers the seam at .30 between char and brick, and is .005 proud of both on each side.
        using (m.Glowing(GLOW))
            m.Box(0, .28f, 0, .41f, .04f, .41f, s_Ember, 0, closed: true);
    }

    /// <summary>Rubble and ashes around its foot, so that it doesn't look set down.</summary>
    private static void AddHeap(MeshBuilder m, Vector3 paint, float radius)
    {
        const int STONES = 6;
        m.Blob(Vector3.Zero, V(radius * 1.35f, .07f, radius * 1.2f), s_Char * .8f, s_Char, 5, .2f);
        for (int i = 0; i < STONES; i++)
        {
            float size = .14f + .12f * Chance(i, 3);
            // Tilting before turning makes the stones tip in different directions; the last step
            // spreads them over the ring and sinks them by .06.
            using (m.At(TurnX(20) * TurnY(i * 74) * Move(Around(i * 360f / STONES, radius * (.8f + .3f * Chance(i, 5))) - V(0, .06f, 0))))
                m.Box(0, 0, 0, size * 1.4f, size, size, i % 2 == 0 ? s_Char : Mix(paint, s_Char, .5f), 0, closed: true);
        }
    }
}
