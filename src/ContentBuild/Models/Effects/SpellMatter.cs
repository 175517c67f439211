using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What spells hang on their targets, and the parts of their belts. About a metre wide, of few triangles, and closed.</summary>
internal sealed class SpellMatter : IModelSource
{
    private const float THICK = .1f;

    public IEnumerable<ModelRecipe> Models => [new("FX_Shackle", Shackle)];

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
