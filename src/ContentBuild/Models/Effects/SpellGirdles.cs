using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// What ties guns as long as a spell holds them: crooked bonds that lie on the lower half of their walls, with a few things on them. Nothing goes around them
/// with air between, as that would look like a shield. Heights are in metres, for a gun whose walls are at a distance of 1.
/// </summary>
internal sealed class SpellGirdles : IModelSource
{
    /// <summary>From a thing that lies, as <see cref="SpellMatter"/> has them, to one that is seen from outside.</summary>
    private static readonly Matrix4x4 s_Upright = TurnX(-90);

    /// <summary>Two that cross on each side.</summary>
    private static readonly Bond s_Bond = new(.62f, .24f, 40), s_Other = new(.62f, .24f, 220);

    private static readonly Vector3 s_White = Hex(0xFFFFFF), s_Board = Hex(0xB4702C);

    public IEnumerable<ModelRecipe> Models =>
    [
        new("FX_PaperGirdle", Paper),
        new("FX_WaterGirdle", Water),
        new("FX_CrateGirdle", Crate),
        new("FX_SongGirdle", Song),
        new("FX_MusicGirdle", Music),
        new("FX_CurrentGirdle", Current),
        new("FX_SealGirdle", Seals),
        new("FX_StarGirdle", Star),
        new("FX_LampGirdle", Lamps),
    ];

    /// <summary>Printed paper, and two loose sheets.</summary>
    private static void Paper(MeshBuilder m)
    {
        Cross(m, .16f, 3, SpellMatter.Print);
        foreach (int side in BothSides)
        {
            using (m.At(Size(.62f) * TurnZ(side * 16) * s_Bond.Stand(.625f + side * .12f)))
                Sheet(m);
        }
    }

    /// <summary>Bent like a sail, with printed lines between blank margins.</summary>
    private static void Sheet(MeshBuilder m)
    {
        const int STRIPES = 7;
        const float HEIGHT = 1.1f, BEND = .2f;
        float[] columns = [-.42f, -.28f, .28f, .42f];
        for (int i = 0; i < STRIPES; i++)
        {
            for (int column = 0; column + 1 < columns.Length; column++)
            {
                float left = columns[column], right = columns[column + 1];
                m.Sheet(At(left, i), At(right, i), At(right, i + 1), At(left, i + 1), SpellMatter.Print(0, column == 1 ? i : 0));
            }
        }

        // Lines are narrower than what is between them.
        static Vector3 At(float x, int edge)
        {
            float share = (edge + (edge % 2 == 0 ? -.15f : .15f)) / STRIPES;
            return V(x, (share - .5f) * HEIGHT, BEND * MathF.Sin(MathF.PI * share));
        }
    }

    /// <summary>A wave that breaks on the walls, with foam on its crests.</summary>
    private static void Water(MeshBuilder m)
    {
        const int DROPS = 10;
        var wave = new Bond(.4f, .16f, 40);
        wave.Wind(m, .26f, 3, static (_, stripe) => stripe switch { 0 => Hex(0x1464D4), 1 => Hex(0x2CA0F4), _ => s_White });
        for (int i = 0; i < DROPS; i++)
            m.Ball(wave.At((float)i / DROPS) + V(0, .26f, 0), i % 2 == 0 ? .15f : .1f, i % 2 == 0 ? s_White : Hex(0xC4ECFF), 7, 5);
    }

    /// <summary>Torn boards, held by a cord.</summary>
    private static void Crate(MeshBuilder m)
    {
        const int BOARDS = 6;
        Cross(m, .05f, 1, static (_, _) => Hex(0xFFF0D0));
        for (int i = 0; i < BOARDS; i++)
        {
            using (m.At(TurnZ(i % 2 == 0 ? 14 : -22) * s_Bond.Stand((i + .5f) / BOARDS)))
                m.Box(0, -.5f, 0, .26f, i % 2 == 0 ? .95f : .7f, .09f, s_Board * (i % 2 == 0 ? 1.15f : .85f), 0, closed: true);
        }
    }

    private static void Song(MeshBuilder m)
    {
        s_Bond.Wind(m, .16f, 1, static (_, _) => Hex(0xFF6A08));
        Notes(m, Hex(0xFFD848));
    }

    /// <summary>A staff with notes.</summary>
    private static void Music(MeshBuilder m)
    {
        Cross(m, .2f, 5, static (_, stripe) => stripe % 2 == 0 ? Hex(0x6420C8) : Hex(0xD8B8FF));
        Notes(m, s_White);
    }

    private static void Notes(MeshBuilder m, Vector3 color)
    {
        const int NOTES = 3;
        for (int i = 0; i < NOTES; i++)
        {
            using (m.At(Size(.55f) * s_Bond.Stand((i + .4f) / NOTES)))
                SpellMatter.Quaver(m, color);
        }
    }

    /// <summary>Lightning, white within blue</summary>
    private static void Current(MeshBuilder m)
    {
        foreach (int side in BothSides)
            new Spiral(side * 90, 200, .9f, .9f, .4f, .7f, .2f).Wind(m, .17f, 3, static (_, stripe) => stripe == 1 ? Hex(0xF4FFFF) : Hex(0x18B4FF));
    }

    private static void Seals(MeshBuilder m)
    {
        Cross(m, .15f, 3, static (_, stripe) => stripe == 1 ? Hex(0xFFF4F8) : Hex(0xD81868));
        OnAllSides(m, .55f, static m => SpellMatter.Seal(m, Hex(0xE82070)));
    }

    private static void Star(MeshBuilder m)
    {
        Cross(m, .14f, 4, static (_, stripe) => stripe == 3 ? Hex(0xF8C030) : Hex(0x8430F0));
        OnAllSides(m, .45f, static m => SpellMatter.Star(m, Hex(0xFFC020)));
    }

    /// <param name="size">Of what is built there four times.</param>
    private static void OnAllSides(MeshBuilder m, float size, Action<MeshBuilder> build)
    {
        const int SIDES = 4;
        for (int i = 0; i < SIDES; i++)
        {
            using (m.At(s_Upright * Size(size) * s_Bond.Stand((i + .5f) / SIDES)))
                build(m);
        }
    }

    /// <summary>The lights around a stage</summary>
    private static void Lamps(MeshBuilder m)
    {
        const int LAMPS = 10;
        s_Bond.Wind(m, .1f, 1, static (_, _) => Hex(0xC81C40));
        using (m.Glowing(.5f))
        {
            for (int i = 0; i < LAMPS; i++)
                m.Ball(s_Bond.At((i + .5f) / LAMPS), .15f, i % 2 == 0 ? Hex(0xFFE88C) : Hex(0xFFB828), 7, 5);
        }
    }

    private static void Cross(MeshBuilder m, float width, int stripes, Func<float, int, Vector3> color)
    {
        s_Bond.Wind(m, width, stripes, color);
        s_Other.Wind(m, width, stripes, color);
    }
}
