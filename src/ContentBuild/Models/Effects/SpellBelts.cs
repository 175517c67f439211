using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What stays around the hips of people whom a spell holds: a slim band with a few small things on it. Their ring has a radius of 1.</summary>
internal sealed class SpellBelts : IModelSource
{
    /// <summary>From a thing that lies, as <see cref="SpellMatter"/> has them, to one that is seen from outside.</summary>
    private static readonly Matrix4x4 s_Upright = TurnX(-90);

    private static readonly Vector3 s_White = Hex(0xFFFFFF), s_Board = Hex(0xB4702C);

    private const float RADIUS = .88f;

    /// <summary>Of the middle of the band.</summary>
    private const float HEIGHT = .66f;

    /// <summary>Half of the band's width.</summary>
    private const float BAND = .23f;

    /// <summary>The size of what is on it.</summary>
    private const float THING = .74f;

    public IEnumerable<ModelRecipe> Models =>
    [
        new("FX_PaperBelt", Paper),
        new("FX_WaterBelt", Water),
        new("FX_CrateBelt", Crate),
        new("FX_SongBelt", Song),
        new("FX_MusicBelt", Music),
        new("FX_CurrentBelt", Current),
        new("FX_SealBelt", Seals),
        new("FX_StarBelt", Star),
        new("FX_LampBelt", Lamps),
        new("FX_MistScarf", Mist),
        new("FX_Lure", Lure),
    ];

    /// <summary>Printed paper, whose ends stick out.</summary>
    private static void Paper(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            new Spiral(side * 90, 230, RADIUS, RADIUS * 1.12f, HEIGHT - BAND, HEIGHT + BAND)
                .Wind(m, BAND * 1.1f, 3, SpellMatter.Print);
        }
    }

    /// <summary>A wave all around, with a crest of foam.</summary>
    private static void Water(MeshBuilder m)
    {
        Ring(m, BAND, 2, static stripe => stripe == 0 ? Hex(0x1464D4) : Hex(0x2CA0F4));
        const int COUNT = 7;
        for (int i = 0; i < COUNT; i++)
            m.Ball(Around(i * 360f / COUNT, RADIUS, HEIGHT + BAND), THING * (i % 2 == 0 ? .36f : .24f), s_White, 7, 5);
    }

    /// <summary>Torn boards, held by a cord.</summary>
    private static void Crate(MeshBuilder m)
    {
        const int COUNT = 4;
        Ring(m, BAND * .35f, 1, static _ => Hex(0xFFF0D0));
        for (int i = 0; i < COUNT; i++)
        {
            using (m.At(TurnZ(i % 2 == 0 ? 14 : -20) * Place(i, COUNT)))
                m.Box(0, -THING * .5f, 0, THING * .5f, THING * (i % 2 == 0 ? 1.1f : .8f), THING * .16f, s_Board * (i % 2 == 0 ? 1.15f : .85f), 0, closed: true);
        }
    }

    private static void Song(MeshBuilder m)
    {
        Ring(m, BAND * .85f, 1, static _ => Hex(0xFF6A08));
        Notes(m, 3, Hex(0xFFD848));
    }

    /// <summary>A staff that swings up and down.</summary>
    private static void Music(MeshBuilder m)
    {
        Ring(m, BAND * 1.15f, 5, static stripe => stripe % 2 == 0 ? Hex(0x6420C8) : Hex(0xD8B8FF), 3);
        Notes(m, 2, s_White);
    }

    private static void Notes(MeshBuilder m, int count, Vector3 color)
    {
        for (int i = 0; i < count; i++)
        {
            using (m.At(Size(THING) * Place(i, count)))
                SpellMatter.Quaver(m, color);
        }
    }

    /// <summary>Lightning, white within blue</summary>
    private static void Current(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            new Spiral(side * 90, 200, RADIUS, RADIUS, HEIGHT, HEIGHT + BAND, BAND)
                .Wind(m, BAND * .9f, 3, static (_, stripe) => stripe == 1 ? Hex(0xF4FFFF) : Hex(0x18B4FF));
        }
    }

    private static void Seals(MeshBuilder m)
    {
        const int COUNT = 3;
        Ring(m, BAND * .8f, 3, static stripe => stripe == 1 ? Hex(0xFFF4F8) : Hex(0xD81868));
        for (int i = 0; i < COUNT; i++)
        {
            using (m.At(s_Upright * Size(THING * .95f) * Place(i, COUNT)))
                SpellMatter.Seal(m, Hex(0xE82070));
        }
    }

    /// <summary>Small stars, flat on the band: seen from the side, large ones would look like arrows.</summary>
    private static void Star(MeshBuilder m)
    {
        const int COUNT = 5;
        Ring(m, BAND * .8f, 1, static _ => Hex(0x8430F0));
        for (int i = 0; i < COUNT; i++)
        {
            using (m.At(s_Upright * Size(THING * .6f) * Move(0, HEIGHT, RADIUS) * TurnY(i * 360f / COUNT)))
                SpellMatter.Star(m, Hex(0xFFC020));
        }
    }

    /// <summary>The lights around a stage</summary>
    private static void Lamps(MeshBuilder m)
    {
        const int COUNT = 6;
        Ring(m, BAND * .6f, 1, static _ => Hex(0xC81C40));
        using (m.Glowing(.5f))
        {
            for (int i = 0; i < COUNT; i++)
                m.Ball(Around(i * 360f / COUNT, RADIUS, HEIGHT), THING * .3f, i % 2 == 0 ? Hex(0xFFE88C) : Hex(0xFFB828), 7, 5);
        }
    }

    /// <summary>Small clouds in a row, each smaller than the one before.</summary>
    private static void Mist(MeshBuilder m)
    {
        const int COUNT = 9;
        var way = new Spiral(0, 250, 1.08f, 1, .7f, .3f);
        using MeshBuilder.Scope soft = m.Rounded();
        for (int i = 0; i < COUNT; i++)
            m.Ball(way.At((float)i / COUNT), (i % 2 == 0 ? .46f : .36f) * (1 - .075f * i), i % 2 == 0 ? s_White : Hex(0xC8E4F8), 8, 6);
    }

    /// <summary>A magnet that clings to the side from which somebody pulls, along z.</summary>
    private static void Lure(MeshBuilder m)
    {
        using (m.At(TurnX(-12) * Move(0, .75f, 1.15f)))
            SpellMatter.Magnet(m, Hex(0xE82838));
    }

    /// <summary>Where one of so many things is upright and faces outwards along z.</summary>
    private static Matrix4x4 Place(int number, int count) =>
        Move(0, HEIGHT, RADIUS + THING * .12f) * TurnY(number * 360f / count);

    /// <summary>A band all around, seen from outside and inside.</summary>
    /// <param name="band">Half of its width.</param>
    /// <param name="waves">How often it swings up and down.</param>
    private static void Ring(MeshBuilder m, float band, int stripes, Func<int, Vector3> color, int waves = 0)
    {
        const int STEPS = 24;
        for (int i = 0; i < STEPS; i++)
        {
            for (int stripe = 0; stripe < stripes; stripe++)
                m.Sheet(On(i, stripe), On(i + 1, stripe), On(i + 1, stripe + 1), On(i, stripe + 1), color(stripe));
        }

        Vector3 On(int step, int edge)
        {
            float turn = step * 360f / STEPS, wave = Sin(turn * waves) * band * .7f;
            return Around(turn, RADIUS, HEIGHT + wave + band * (2f * edge / stripes - 1));
        }
    }
}
