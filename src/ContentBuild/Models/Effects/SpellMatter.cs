using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What whirls, rains and bounces where a spell acts. About a metre wide, of few triangles, and closed, as it tumbles.</summary>
internal sealed class SpellMatter : IModelSource
{
    private const float THICK = .1f;

    public IEnumerable<ModelRecipe> Models =>
    [
        Matter("Star", Hex(0xF8A818), Star),
        Matter("Note", Hex(0xFFFFFF), Note),
        Matter("Bolt", Hex(0xF8C81C), Bolt),
        Matter("Pennant", Orange, Pennant),
        Matter("Fish", Hex(0x2F9CE8), Fish),
        Matter("Seal", Hex(0xE0246C), Seal),
        new("FX_Bowl", Bowl),
        new("FX_RedTape", RedTape),
        new("FX_Shackle", Shackle),
    ];

    private static ModelRecipe Matter(string name, Vector3 color, Action<MeshBuilder, Vector3> build) => new("FX_" + name, m => build(m, color));

    /// <summary>Its middle is raised on both sides, so that each arm has a bright and a dark half.</summary>
    private static void Star(MeshBuilder m, Vector3 color)
    {
        foreach (int side in BothSides)
        {
            for (int i = 0; i < 10; i++)
            {
                Vector3 from = Point(i), to = Point(i + 1), middle = V(0, side * .22f, 0);
                m.Triangle(middle, side > 0 ? to : from, side > 0 ? from : to, color * (i % 2 == 0 ? 1.06f : .72f));
            }
        }

        static Vector3 Point(int corner) => V(Cos(90 + corner * 36), 0, Sin(90 + corner * 36)) * (corner % 2 == 0 ? .58f : .28f);
    }

    private static void Note(MeshBuilder m, Vector3 color)
    {
        using (m.At(-.16f, 0, -.34f))
            m.Prism(m.Polygon(8, .25f), -THICK * 1.4f, THICK * 1.4f, 0, color, closed: true);
        Slab(m, color, V(-.02f, -.34f), V(.1f, -.34f), V(.1f, .5f), V(-.02f, .5f));
        Slab(m, color, V(.1f, .5f), V(.1f, .22f), V(.42f, .02f), V(.42f, .26f));
    }

    private static void Bolt(MeshBuilder m, Vector3 color)
    {
        Slab(m, color, V(.02f, .6f), V(.3f, .6f), V(.1f, .08f), V(-.26f, -.04f));
        Slab(m, color, V(-.08f, .14f), V(.28f, .14f), V(-.16f, -.6f), V(-.02f, -.06f));
    }

    private static void Pennant(MeshBuilder m, Vector3 color)
    {
        Slab(m, White, V(-.5f, -.6f), V(-.38f, -.6f), V(-.38f, .6f), V(-.5f, .6f));
        Slab(m, color, V(-.38f, -.14f), V(.56f, .2f), V(-.38f, .54f));
    }

    private static void Fish(MeshBuilder m, Vector3 color)
    {
        Slab(m, color, V(-.3f, 0), V(-.05f, .24f), V(.3f, .2f), V(.52f, 0), V(.3f, -.2f), V(-.05f, -.24f));
        Slab(m, Orange, V(-.22f, 0), V(-.58f, .28f), V(-.58f, -.28f));
        m.Drum(.3f, -THICK * 1.3f, .05f, .07f, THICK * 2.6f, White, 5, 0, closed: true);
    }

    /// <summary>Of wax, with two ends of a ribbon and a cross: refused.</summary>
    private static void Seal(MeshBuilder m, Vector3 color)
    {
        foreach (int side in BothSides)
        {
            using (m.At(TurnY(side * 20)))
                Slab(m, Gold, V(-.13f, -.72f), V(.13f, -.72f), V(.13f, 0), V(-.13f, 0));
            using (m.At(TurnY(side * 45) * Move(0, .1f, 0)))
                Slab(m, White, V(-.07f, -.26f), V(.07f, -.26f), V(.07f, .26f), V(-.07f, .26f));
        }

        m.Drum(0, -THICK * 1.5f, 0, .46f, THICK * 3, color, 9, .04f, closed: true);
    }

    /// <summary>Tilted, as it is seen from above.</summary>
    private static void Bowl(MeshBuilder m)
    {
        using (m.At(TurnX(45)))
            m.Lathe([(0, -.24f), (.2f, -.24f), (.5f, .16f), (.42f, .16f), (.4f, .08f), (0, .08f)], 9, Teal, LightTeal, White, White, Orange);
    }

    /// <summary>Two crossing bands around a building that reaches 1 m to each side.</summary>
    private static void RedTape(MeshBuilder m)
    {
        const int PIECES = 12;
        const float WIDTH = .24f;
        foreach (int side in BothSides)
        {
            for (int i = 0; i < PIECES; i++)
            {
                Vector3 from = Place(i, side), to = Place(i + 1, side), up = V(0, WIDTH, 0);
                m.Sheet(to, from, from + up, to + up, Hex(0xE0283C) * (i % 2 == 0 ? 1.1f : .9f));
            }
        }

        static Vector3 Place(int piece, int side)
        {
            float turn = piece * 360f / PIECES;
            return Around(turn, 1.02f + side * .02f, .65f + side * .35f * Cos(turn + 45));
        }
    }

    /// <summary>A ball and chain, which hampered people drag behind them. A metre is the radius of the ring at their feet.</summary>
    private static void Shackle(MeshBuilder m)
    {
        const int LINKS = 4;
        using (m.Rounded())
            m.Ball(V(.5f, .5f, -1), .5f, Hex(0x3C4660), 12, 8);
        for (int i = 0; i < LINKS; i++)
        {
            Vector3 from = V(.34f - i * .08f, .3f - i * .03f, -.62f + i * .17f);
            m.Rod(from, from + V(-.06f, -.02f, .13f), .085f, i % 2 == 0 ? Hex(0xE4ECF8) : Hex(0x98A4BC), 6);
        }
    }

    private static void Slab(MeshBuilder m, Vector3 color, params Vector2[] outline) => m.Prism(outline, -THICK, THICK, 0, color, closed: true);
}
