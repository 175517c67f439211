using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What whirls, rains and bounces where a spell acts. About a metre wide, of few triangles, and closed, as it tumbles.</summary>
internal sealed class SpellMatter : IModelSource
{
    private const float THICK = .1f;

    public IEnumerable<ModelRecipe> Models =>
    [
        Matter("Star", Hex(0xFFC42E), Star),
        Matter("Note", Hex(0xFFFFFF), Note),
        Matter("Bolt", Hex(0xFFE23C), Bolt),
        Matter("Pennant", Orange, Pennant),
        new("FX_Bowl", Bowl),
    ];

    private static ModelRecipe Matter(string name, Vector3 color, Action<MeshBuilder, Vector3> build) => new("FX_" + name, m =>
    {
        using (m.Glowing(.3f))
            build(m, color);
    });

    private static void Star(MeshBuilder m, Vector3 color)
    {
        for (int i = 0; i < 5; i++)
            Slab(m, color, Vector2.Zero, Point(i * 72 + 126, .27f), Point(i * 72 + 90, .56f), Point(i * 72 + 54, .27f));

        static Vector2 Point(float degrees, float distance) => V(Cos(degrees), Sin(degrees)) * distance;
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

    private static void Bowl(MeshBuilder m)
    {
        m.Lathe([(0, -.24f), (.2f, -.24f), (.5f, .16f), (.42f, .16f), (.4f, .08f), (0, .08f)], 9, Teal, LightTeal, White, White, Orange);
    }

    private static void Slab(MeshBuilder m, Vector3 color, params Vector2[] outline) => m.Prism(outline, -THICK, THICK, 0, color, closed: true);
}
