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

    private static readonly Vector3 s_Char = Hex(0x332C2A), s_Ember = Hex(0xF0560E);

    public IEnumerable<ModelRecipe> Models =>
    [
        new("FX_TentCorner", m => Corner(m, Palette.Cream, () => IronvaleParts.TentRoof(m, 0, .48f, .34f, .1f, 8, Palette.Orange, Palette.Orange * .85f))),
        new("FX_OfficeCorner", m => Corner(m, Palette.Slate, () => m.Box(0, 0, 0, .86f, .16f, .86f, Palette.DarkCrimson, .04f, Palette.Crimson, closed: true))),
        new("FX_TentWall", m => Window(m, Palette.Cream, Palette.Orange)),
        new("FX_OfficeWall", m => Window(m, Palette.Slate, Palette.Bone)),
        new("FX_Wall", m => Window(m, Hex(0xC8C8C8), Hex(0xFFFFFF))),
        new("FX_TealRag", m => Rag(m, Palette.Teal, Palette.Orange)),
        new("FX_CrimsonRag", m => Rag(m, Palette.Crimson * 1.2f, Palette.Bone)),
        new("FX_Chimney", Chimney),
    ];

    /// <summary>Of a tower, with its roof.</summary>
    private static void Corner(MeshBuilder m, Vector3 paint, Action addRoof)
    {
        using MeshBuilder.Scope leaning = m.At(TurnZ(31) * TurnX(-9) * Move(.1f, .1f, 0));
        m.Box(0, -.06f, 0, .6f, .3f, .6f, s_Char, 0, closed: true);
        m.Box(0, .24f, 0, .62f, .3f, .62f, Mix(paint, s_Char, .35f), .02f, closed: true);
        m.Box(0, .28f, .3f, .26f, .2f, .06f, s_Char * .6f, 0, closed: true);
        m.Box(0, .28f, -.3f, .26f, .2f, .06f, s_Char * .6f, 0, closed: true);
        AddTeeth(m, .6f, .6f, -.06f);
        using (m.At(0, .54f, 0))
            addRoof();
    }

    /// <summary>A piece of a thick wall around an empty window. One side of it is higher.</summary>
    private static void Window(MeshBuilder m, Vector3 paint, Vector3 frame)
    {
        const float THICK = .24f;
        Vector3 burnt = Mix(paint, s_Char, .3f);
        using MeshBuilder.Scope leaning = m.At(TurnX(-24) * TurnZ(7) * Move(0, -.05f, 0));
        m.Box(0, 0, 0, 1, .3f, THICK, s_Char, 0, closed: true);
        m.Box(-.36f, .3f, 0, .28f, .62f, THICK, burnt, 0, closed: true);
        m.Box(.38f, .3f, 0, .24f, .34f, THICK, burnt, 0, closed: true);
        m.Box(-.14f, .76f, 0, .5f, .2f, THICK, burnt, 0, closed: true);
        m.Box(.01f, .28f, 0, .5f, .08f, THICK + .1f, Mix(frame, s_Char, .2f), 0, closed: true);
        m.Box(-.19f, .34f, 0, .07f, .42f, THICK + .06f, Mix(frame, s_Char, .2f), 0, closed: true);
        m.Rod(V(-.48f, .9f, 0), V(-.4f, 1.12f, .02f), .1f, burnt * .8f, 4, .03f, 0);
        m.Rod(V(.4f, .6f, 0), V(.44f, .8f, 0), .1f, burnt * .8f, 4, .03f, 0);
        using (m.Glowing(GLOW))
        {
            m.Box(.38f, .63f, 0, .2f, .03f, THICK * .8f, s_Ember, 0, closed: true);
            m.Box(.14f, .75f, 0, .05f, .16f, THICK * .8f, s_Ember, 0, closed: true);
        }
    }

    /// <summary>Two charred beams that lean on each other, and what is left of a flag on one of them.</summary>
    private static void Rag(MeshBuilder m, Vector3 cloth, Vector3 band)
    {
        Vector3 top = V(.3f, 1.02f, .05f);
        m.Rod(V(-.5f, .02f, .1f), top, .085f, Mix(Palette.Wood, s_Char, .6f), 4, bevel: 0);
        m.Rod(V(.5f, .02f, .3f), V(-.16f, .56f, -.06f), .075f, s_Char, 4, bevel: 0);
        using (m.Glowing(GLOW))
            m.Rod(top, top + V(.06f, .08f, 0), .07f, s_Ember, 4, .02f, 0);
        ReadOnlySpan<float> torn = [.5f, .34f, .46f, .2f, .3f];
        for (int i = 1; i < torn.Length; i++)
        {
            Vector3 from = Along(i - 1), to = Along(i);
            Vector3 low = V(.04f, -torn[i - 1], -.1f), next = V(.04f, -torn[i], -.1f * (i % 2));
            m.Sheet(from, to, to + next * .5f, from + low * .5f, cloth);
            m.Sheet(from + low * .5f, to + next * .5f, to + next, from + low, Mix(band, s_Char, .25f));
        }

        Vector3 Along(int strip) => Vector3.Lerp(top, V(-.3f, .25f, .08f), strip * .17f) - V(0, 0, .09f);
    }

    private static void Chimney(MeshBuilder m)
    {
        Vector3 brick = Mix(Hex(0x9C5A44), s_Char, .3f);
        using MeshBuilder.Scope leaning = m.At(TurnZ(-52) * TurnX(8) * Move(-.42f, .14f, 0));
        m.Box(0, 0, 0, .4f, .3f, .4f, s_Char, 0, closed: true);
        m.Box(0, .3f, 0, .4f, .46f, .4f, brick, 0, closed: true);
        m.Box(0, .76f, 0, .52f, .14f, .52f, brick * 1.2f, .02f, s_Char * .5f, closed: true);
        m.Drum(0, .9f, 0, .13f, .16f, s_Char, 7, 0, closed: true);
        AddTeeth(m, .4f, .4f, 0);
    }

    /// <summary>Broken edges around a foot, with embers between them.</summary>
    private static void AddTeeth(MeshBuilder m, float width, float depth, float y)
    {
        foreach (int side in BothSides)
        {
            m.Rod(V(side * width * .36f, y, depth * .3f), V(side * width * .42f, y - .16f, depth * .36f), .1f, s_Char, 4, .02f, 0);
            m.Rod(V(side * width * .3f, y, -depth * .34f), V(side * width * .3f, y - .12f, -depth * .4f), .1f, s_Char, 4, .02f, 0);
            using (m.Glowing(GLOW))
                m.Box(side * width * .5f, y + .02f, 0, .03f, .07f, depth * .7f, s_Ember, 0, closed: true);
        }
    }
}
