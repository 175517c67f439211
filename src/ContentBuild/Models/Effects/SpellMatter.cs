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
        Matter("Seal", Hex(0xE0246C), Seal),
        Matter("Needle", Hex(0xFFB818), Needle),
        Matter("Balloon", Hex(0xFFFFFF), Balloon),
        Matter("Receipt", Hex(0xFFF8E8), Receipt),
        Matter("Wave", Hex(0x1E8CE0), Wave),
        Matter("Bulb", Hex(0xFFE88C), Bulb),
        Matter("Magnet", Hex(0xE82838), Magnet),
        Matter("Pillow", Hex(0xC0A4FF), Pillow),
        new("FX_Bowl", Bowl),
        new("FX_Shackle", Shackle),
    ];

    private static ModelRecipe Matter(string name, Vector3 color, Action<MeshBuilder, Vector3> build) => new("FX_" + name, m => build(m, color));

    /// <summary>Its middle is raised on both sides, so that each arm has a bright and a dark half.</summary>
    public static void Star(MeshBuilder m, Vector3 color)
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

    /// <summary>Of wax, with two ends of a ribbon and a cross: refused.</summary>
    public static void Seal(MeshBuilder m, Vector3 color)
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

    /// <summary>Returns the color of a printed band of paper: lines of words between blank stripes.</summary>
    /// <param name="way">Along the band, from 0 to 1.</param>
    public static Vector3 Print(float way, int stripe) => stripe % 2 == 1 && (int)(way * 46) % 4 < 3 ? Hex(0x4058B0) : Hex(0xFFF8E8);

    /// <summary>Upright, and the same from both sides.</summary>
    public static void Quaver(MeshBuilder m, Vector3 color)
    {
        m.Ball(V(-.12f, -.1f, 0), .3f, color, 7, 5);
        m.Box(.1f, -.1f, 0, .14f, 1.05f, .14f, color, 0, closed: true);
        m.Box(.28f, .68f, 0, .42f, .26f, .14f, color, 0, closed: true);
    }

    /// <summary>Of a compass.</summary>
    private static void Needle(MeshBuilder m, Vector3 color)
    {
        Slab(m, color, V(-.2f, 0), V(0, .62f), V(.2f, 0));
        Slab(m, White, V(.2f, 0), V(0, -.62f), V(-.2f, 0));
        m.Drum(0, -THICK * 1.4f, 0, .1f, THICK * 2.8f, Crimson, 6, 0, closed: true);
    }

    /// <summary>What somebody shouts.</summary>
    private static void Balloon(MeshBuilder m, Vector3 color)
    {
        Slab(m, color, V(-.5f, -.12f), V(-.5f, .4f), V(-.36f, .54f), V(.36f, .54f), V(.5f, .4f), V(.5f, -.12f), V(.36f, -.26f), V(-.36f, -.26f));
        Slab(m, color, V(-.22f, -.26f), V(.08f, -.26f), V(-.26f, -.6f));
        using (m.At(0, THICK * .3f, 0))
        {
            Slab(m, Hex(0xE02840), V(-.09f, .08f), V(-.12f, .46f), V(.12f, .46f), V(.09f, .08f));
            Slab(m, Hex(0xE02840), V(-.09f, -.18f), V(-.09f, 0), V(.09f, 0), V(.09f, -.18f));
        }
    }

    /// <summary>Long and torn off, with its sum at the foot.</summary>
    private static void Receipt(MeshBuilder m, Vector3 color)
    {
        Slab(m, color, V(-.24f, -.62f), V(-.24f, .56f), V(-.08f, .64f), V(.08f, .54f), V(.24f, .62f), V(.24f, -.62f));
        using (m.At(0, THICK * .3f, 0))
        {
            for (int i = 0; i < 3; i++)
                Slab(m, Hex(0x7C78A8), V(-.16f, .3f - i * .22f), V(-.16f, .4f - i * .22f), V(.16f, .4f - i * .22f), V(.16f, .3f - i * .22f));
            Slab(m, Crimson * 1.4f, V(-.16f, -.5f), V(-.16f, -.32f), V(.16f, -.32f), V(.16f, -.5f));
        }
    }

    /// <summary>A breaker with a crest of foam.</summary>
    private static void Wave(MeshBuilder m, Vector3 color)
    {
        Slab(m, color, V(-.75f, -.3f), V(-.35f, .1f), V(-.02f, .42f), V(.1f, .1f), V(.1f, -.3f));
        Slab(m, color, V(.1f, -.3f), V(.1f, .04f), V(.3f, -.14f), V(.75f, -.3f));
        using (m.At(0, THICK * .4f, 0))
        {
            Slab(m, Hex(0x8CDCFF), V(-.54f, -.3f), V(-.28f, 0), V(-.08f, .2f), V(-.06f, -.1f), V(-.2f, -.3f));
            Slab(m, White, V(-.24f, .2f), V(-.04f, .46f), V(.3f, .5f), V(.2f, .26f), V(0, .24f));
            Slab(m, White, V(.3f, .5f), V(.54f, .26f), V(.36f, .2f), V(.2f, .26f));
            Slab(m, White, V(.54f, .26f), V(.52f, .04f), V(.36f, .2f));
        }
    }

    /// <summary>Of the lights around a stage.</summary>
    private static void Bulb(MeshBuilder m, Vector3 color)
    {
        m.Blob(V(0, 0, .12f), V(.38f, .3f, .38f), color * .9f, color * 1.1f, 7, 0);
        Slab(m, Hex(0xA81C3C), V(-.2f, -.56f), V(-.2f, -.16f), V(.2f, -.16f), V(.2f, -.56f));
    }

    public static void Magnet(MeshBuilder m, Vector3 color)
    {
        const int PIECES = 5;
        for (int i = 0; i < PIECES; i++)
        {
            float from = i * 180f / PIECES, to = from + 180f / PIECES;
            Slab(m, color, On(from, .24f), On(from, .56f), On(to, .56f), On(to, .24f));
        }

        foreach (int side in BothSides)
        {
            Leg(side, -.22f, .04f, color);
            Leg(side, -.54f, -.22f, Hex(0xF0F4FF));
        }

        static Vector2 On(float turn, float radius) => V(Cos(turn), Sin(turn)) * radius + V(0, .04f);

        void Leg(int side, float foot, float top, Vector3 paint)
        {
            float left = MathF.Min(side * .24f, side * .56f), right = left + .32f;
            Slab(m, paint, V(left, foot), V(left, top), V(right, top), V(right, foot));
        }
    }

    /// <summary>Plump, with drawn-out corners.</summary>
    private static void Pillow(MeshBuilder m, Vector3 color)
    {
        const int CORNERS = 8;
        foreach (int side in BothSides)
        {
            for (int i = 0; i < CORNERS; i++)
            {
                Vector3 from = Rim(i), to = Rim(i + 1), middle = V(0, side * .26f, 0);
                m.Triangle(middle, side > 0 ? to : from, side > 0 ? from : to, color * (i % 4 < 2 ? 1.08f : .88f));
            }
        }

        static Vector3 Rim(int corner) => V(Cos(45 + corner * 45), 0, Sin(45 + corner * 45) * .85f) * (corner % 2 == 0 ? .74f : .56f);
    }

    /// <summary>Tilted, as it is seen from above.</summary>
    private static void Bowl(MeshBuilder m)
    {
        using (m.At(TurnX(45)))
            m.Lathe([(0, -.24f), (.2f, -.24f), (.5f, .16f), (.42f, .16f), (.4f, .08f), (0, .08f)], 9, Teal, LightTeal, White, White, Orange);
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
