using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// What whirls around guns and machines as long as a spell holds them: a band with air between its turns, through which the gun is seen, and a few things
/// that fly around it. In metres, for a gun whose body has a radius of 1.
/// </summary>
internal sealed class SpellGirdles : IModelSource
{
    /// <summary>From a thing that lies, as <see cref="SpellMatter"/> has them, to one that is seen from outside.</summary>
    private static readonly Matrix4x4 s_Upright = TurnX(-90);

    /// <summary>Leans back, to be seen from above.</summary>
    private static readonly Matrix4x4 s_Leaning = TurnX(-50);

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

    /// <summary>Two turns of printed paper, and loose sheets.</summary>
    private static void Paper(MeshBuilder m)
    {
        const int SHEETS = 4;
        new Spiral(0, 690, 2, 1.7f, .35f, 1.9f).Wind(m, .27f, 3, SpellMatter.Print);
        for (int i = 0; i < SHEETS; i++)
        {
            using (m.At(TurnX(i % 2 == 0 ? -60 : -38) * TurnZ(i % 2 * 50 - 25) * On(45 + i * 360f / SHEETS, 2.5f, 1 + i % 2 * .9f)))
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

    /// <summary>Two waves that chase each other, with foam on their crests.</summary>
    private static void Water(MeshBuilder m)
    {
        const int DROPS = 5;
        foreach (int side in BothSides)
        {
            var wave = new Spiral(side * 90, 230, 1.6f, 1.75f, .3f, 1.25f);
            wave.Wind(m, .42f, 3, static (_, stripe) => stripe switch { 0 => Hex(0x1464D4), 1 => Hex(0x2CA0F4), _ => s_White });
            for (int i = 0; i < DROPS; i++)
                m.Ball(wave.At(.6f + i * .1f) + V(0, .4f - i * .05f, 0), .2f - i * .02f, i % 2 == 0 ? s_White : Hex(0xC4ECFF), 7, 5);
        }
    }

    /// <summary>Torn boards, held by a cord.</summary>
    private static void Crate(MeshBuilder m)
    {
        const int BOARDS = 7;
        new Spiral(0, 700, 1.6f, 1.6f, .6f, 1.2f).Wind(m, .08f, static _ => Hex(0xFFF0D0));
        for (int i = 0; i < BOARDS; i++)
        {
            using (m.At(TurnZ(i % 2 == 0 ? 14 : -22) * On(i * 360f / BOARDS, 1.65f, 0)))
                m.Box(0, .1f, 0, .42f, i % 2 == 0 ? 1.5f : 1.1f, .14f, s_Board * (i % 2 == 0 ? 1.15f : .85f), 0, closed: true);
        }
    }

    private static void Song(MeshBuilder m) => Notes(m, new Spiral(0, 400, 1.6f, 1.6f, .45f, 1.3f), 2, static _ => Hex(0xFF6A08), 3, Hex(0xFFD848));

    /// <summary>A staff with notes.</summary>
    private static void Music(MeshBuilder m) =>
        Notes(m, new Spiral(0, 430, 1.75f, 1.55f, .5f, 1.5f), 5, static stripe => stripe % 2 == 0 ? Hex(0x6420C8) : Hex(0xD8B8FF), 3, s_White);

    private static void Notes(MeshBuilder m, Spiral staff, int stripes, Func<int, Vector3> color, int count, Vector3 note)
    {
        staff.Wind(m, .34f, stripes, (_, stripe) => color(stripe));
        for (int i = 0; i < count; i++)
        {
            using (m.At(Size(.8f) * staff.Stand((i + .4f) / count, .3f)))
                SpellMatter.Quaver(m, note);
        }
    }

    /// <summary>Lightning, white within blue</summary>
    private static void Current(MeshBuilder m)
    {
        foreach (int side in BothSides)
            new Spiral(side * 90, 215, 1.65f, 1.5f, .6f, 1.6f, .26f).Wind(m, .3f, 3, static (_, stripe) => stripe == 1 ? Hex(0xF4FFFF) : Hex(0x18B4FF));
    }

    private static void Seals(MeshBuilder m)
    {
        const int SEALS = 4;
        var belt = new Spiral(0, 400, 1.6f, 1.6f, .5f, 1.2f);
        belt.Wind(m, .27f, 3, static (_, stripe) => stripe == 1 ? Hex(0xFFF4F8) : Hex(0xD81868));
        for (int i = 0; i < SEALS; i++)
        {
            using (m.At(s_Upright * Size(.9f) * s_Leaning * belt.Stand((i + .5f) / SEALS, .1f)))
                SpellMatter.Seal(m, Hex(0xE82070));
        }
    }

    /// <summary>One star out of five</summary>
    private static void Star(MeshBuilder m)
    {
        var ribbon = new Spiral(0, 420, 1.65f, 1.55f, .4f, 1.4f);
        ribbon.Wind(m, .32f, 4, static (_, stripe) => stripe == 3 ? Hex(0xF8C030) : Hex(0x8430F0));
        using (m.At(s_Upright * Size(1.5f) * s_Leaning * ribbon.Stand(.5f, .3f)))
            SpellMatter.Star(m, Hex(0xFFC020));
    }

    /// <summary>The lights around a stage</summary>
    private static void Lamps(MeshBuilder m)
    {
        const int LAMPS = 10;
        var cord = new Spiral(0, 560, 1.65f, 1.6f, .4f, 1.45f);
        cord.Wind(m, .17f, static _ => Hex(0xC81C40));
        using (m.Glowing(.5f))
        {
            for (int i = 0; i < LAMPS; i++)
                m.Ball(cord.At((i + .5f) / LAMPS), .25f, i % 2 == 0 ? Hex(0xFFE88C) : Hex(0xFFB828), 7, 5);
        }
    }

    /// <summary>Where something is upright and faces outwards along z.</summary>
    private static Matrix4x4 On(float turn, float radius, float height) => Move(0, height, radius) * TurnY(turn);
}
