using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What winds around those whom the Concession's spells hold.</summary>
internal sealed class SkarnWhirls : IModelSource
{
    /// <summary>From a thing that lies, as <see cref="SpellMatter"/> has them, to one that is seen from outside.</summary>
    private static readonly Matrix4x4 s_Upright = TurnX(-90);

    public IEnumerable<ModelRecipe> Models =>
    [
        new("FX_MusicWhirl", Music),
        new("FX_CurrentWhirl", Current),
        new("FX_SealWhirl", Seals),
        new("FX_StarWhirl", Stars),
        new("FX_LampWhirl", Lamps),
        new("FX_Lure", Lure),
        new("FX_Pull", Pull),
    ];

    /// <summary>Five lines with notes, which come out of a telephone's receiver.</summary>
    private static void Music(MeshBuilder m)
    {
        const int STRIPES = 11, NOTES = 3;
        Vector3 paper = Hex(0x6420C8), line = Hex(0xC8A0FF), receiver = Hex(0xE8284C);
        var staff = new Spiral(32, 296, 1.06f, 1, .42f, .86f);
        staff.Wind(m, .34f, STRIPES, (_, stripe) => stripe % 2 == 0 ? paper : line);
        for (int i = 0; i < NOTES; i++)
        {
            using (m.At(Move(0, -.1f, 0) * staff.Stand(.2f + i * .3f, .1f)))
                Quavers(m, Hex(0xFFFFFF));
        }

        using (m.At(TurnZ(-24) * Move(0, .62f, 1.1f) * TurnY(90)))
        {
            m.Rod(V(-.36f, .1f, 0), V(.36f, .1f, 0), .1f, receiver, 7, bevel: 0);
            foreach (int side in BothSides)
                m.Rod(V(side * .36f, .14f, 0), V(side * .42f, -.18f, 0), .17f, receiver, 8, .2f, 0);
        }
    }

    /// <summary>Two notes below one beam, which look the same from both sides.</summary>
    private static void Quavers(MeshBuilder m, Vector3 color)
    {
        foreach (int side in BothSides)
        {
            m.Pebble(V(side * .3f - .06f, 0, 0), V(.2f, .16f, .13f), color, 2, 8, 5);
            m.Box(side * .3f + .08f, 0, 0, .1f, .66f, .12f, color, 0, closed: true);
        }

        m.Box(.08f, .6f, 0, .7f, .2f, .14f, color, 0, closed: true);
    }

    /// <summary>Lightning, white within blue</summary>
    private static void Current(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            var bolt = new Spiral(side * 90, 215, 1.12f, 1, .4f, 1.3f, .24f);
            bolt.Wind(m, .3f, 3, static (_, stripe) => stripe == 1 ? Hex(0xF4FFFF) : Hex(0x18B4FF));
        }
    }

    /// <summary>A belt that is sealed on all sides</summary>
    private static void Seals(MeshBuilder m)
    {
        const int SEALS = 4;
        Closed(m, .55f, .17f, 3, static stripe => stripe == 1 ? Hex(0xFFF4F8) : Hex(0xD81868));
        for (int i = 0; i < SEALS; i++)
        {
            using (m.At(s_Upright * Size(.95f) * Move(0, .58f, 1.12f) * TurnY(45 + i * 360f / SEALS)))
                SpellMatter.Seal(m, Hex(0xE82070));
        }
    }

    /// <summary>One star out of five</summary>
    private static void Stars(MeshBuilder m)
    {
        const int STARS = 5;
        var band = new Spiral(0, 330, 1.06f, .98f, .3f, .95f);
        band.Wind(m, .36f, 7, static (_, stripe) => stripe is 0 or 6 ? Hex(0xF8C030) : Hex(0x8430F0));
        for (int i = 0; i < STARS; i++)
        {
            bool isGiven = i == STARS / 2;
            using (m.At(s_Upright * Size(isGiven ? 1.35f : .55f) * band.Stand((i + .5f) / STARS, isGiven ? .1f : 0)))
                SpellMatter.Star(m, isGiven ? Hex(0xFFC020) : Hex(0x3A0C80));
        }
    }

    /// <summary>The lights around a stage</summary>
    private static void Lamps(MeshBuilder m)
    {
        const int LAMPS = 8;
        using (m.At(TurnX(12)))
        {
            Closed(m, .6f, .2f, 3, static stripe => stripe == 1 ? Hex(0xC81C40) : Hex(0xF8B820));
            using (m.Glowing(.5f))
            {
                for (int i = 0; i < LAMPS; i++)
                    m.Ball(Around(i * 360f / LAMPS, 1.1f, .6f), .19f, i % 2 == 0 ? Hex(0xFFE88C) : Hex(0xFFB828), 7, 5);
            }
        }
    }

    /// <summary>A magnet that clings to the side from which somebody pulls, along z.</summary>
    private static void Lure(MeshBuilder m)
    {
        using (m.At(TurnX(-12) * Move(0, .75f, 1.15f)))
            SpellMatter.Magnet(m, Hex(0xE82838));
    }

    /// <summary>Three arrows along z, the last the smallest</summary>
    private static void Pull(MeshBuilder m)
    {
        const float THICK = .07f;
        for (int i = 0; i < 3; i++)
        {
            float size = .6f - i * .13f, z = 1.9f + i * .42f;
            Vector3 color = i % 2 == 0 ? Hex(0xFFF4F4) : Hex(0xE82838);
            foreach (int side in BothSides)
                m.Rod(V(side * size, .7f, z - size * .5f), V(0, .7f, z), THICK, color, 5, bevel: 0);
        }
    }

    /// <summary>A band all around, seen from outside and inside.</summary>
    /// <param name="width">Half of it.</param>
    private static void Closed(MeshBuilder m, float height, float width, int stripes, Func<int, Vector3> color)
    {
        const int STEPS = 24;
        const float RADIUS = 1.05f;
        m.Band(STEPS, width, stripes, (t, above) => Around(t * 360, RADIUS, height + above), (_, stripe) => color(stripe));
    }
}
