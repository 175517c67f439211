using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What stays around those whom a spell holds: a slim band with a few small things on it, as large on a gun as on a soldier.</summary>
internal sealed class SpellBelts : IModelSource
{
    /// <summary>From a thing that lies, as <see cref="SpellMatter"/> has them, to one that is seen from outside.</summary>
    private static readonly Matrix4x4 s_Upright = TurnX(-90);

    private static readonly Vector3 s_White = Hex(0xFFFFFF), s_Board = Hex(0xB4702C);

    /// <summary>On people, whose ring has a radius of 1.</summary>
    private static readonly Girth s_Hips = new(.88f, .66f, .23f, .74f, 1);

    /// <summary>On guns and machines, in metres.</summary>
    private static readonly Girth s_Hull = new(1.45f, .5f, .25f, .75f, 2);

    public IEnumerable<ModelRecipe> Models =>
    [
        .. Belt("Paper", Paper),
        .. Belt("Water", Water),
        .. Belt("Crate", Crate),
        .. Belt("Song", Song),
        .. Belt("Music", Music),
        .. Belt("Current", Current),
        .. Belt("Seal", Seals),
        .. Belt("Star", Star),
        .. Belt("Lamp", Lamps),
    ];

    private static IEnumerable<ModelRecipe> Belt(string name, Action<MeshBuilder, Girth> build) =>
        [new($"FX_{name}Belt", m => build(m, s_Hips)), new($"FX_{name}Girdle", m => build(m, s_Hull))];

    /// <summary>Printed paper, whose ends stick out.</summary>
    private static void Paper(MeshBuilder m, Girth girth)
    {
        foreach (int side in BothSides)
        {
            new Spiral(side * 90, 230, girth.Radius, girth.Radius * 1.12f, girth.Height - girth.Band, girth.Height + girth.Band)
                .Wind(m, girth.Band * 1.1f, static t => (int)(t * 26) % 5 == 0 ? Crimson * 1.3f : Hex(0xFFF8E8));
        }
    }

    /// <summary>A wave all around, with a crest of foam.</summary>
    private static void Water(MeshBuilder m, Girth girth)
    {
        Ring(m, girth, 2, static stripe => stripe == 0 ? Hex(0x1464D4) : Hex(0x2CA0F4));
        int count = 5 * girth.Share + 2;
        for (int i = 0; i < count; i++)
            m.Ball(Around(i * 360f / count, girth.Radius, girth.Height + girth.Band), girth.Thing * (i % 2 == 0 ? .36f : .24f), s_White, 7, 5);
    }

    /// <summary>Torn boards, held by a cord.</summary>
    private static void Crate(MeshBuilder m, Girth girth)
    {
        int count = 3 * girth.Share + 1;
        Ring(m, girth with { Band = girth.Band * .35f }, 1, static _ => Hex(0xFFF0D0));
        for (int i = 0; i < count; i++)
        {
            using (m.At(TurnZ(i % 2 == 0 ? 14 : -20) * Place(girth, i, count)))
                m.Box(0, -girth.Thing * .5f, 0, girth.Thing * .5f, girth.Thing * (i % 2 == 0 ? 1.1f : .8f), girth.Thing * .16f, s_Board * (i % 2 == 0 ? 1.15f : .85f), 0, closed: true);
        }
    }

    private static void Song(MeshBuilder m, Girth girth)
    {
        Ring(m, girth with { Band = girth.Band * .85f }, 1, static _ => Hex(0xFF6A08));
        Notes(m, girth, 2 * girth.Share + 1, Hex(0xFFD848));
    }

    /// <summary>A staff that swings up and down.</summary>
    private static void Music(MeshBuilder m, Girth girth)
    {
        Ring(m, girth with { Waves = 2 + girth.Share, Band = girth.Band * 1.15f }, 5, static stripe => stripe % 2 == 0 ? Hex(0x6420C8) : Hex(0xD8B8FF));
        Notes(m, girth, 2 * girth.Share, s_White);
    }

    private static void Notes(MeshBuilder m, Girth girth, int count, Vector3 color)
    {
        for (int i = 0; i < count; i++)
        {
            using (m.At(Size(girth.Thing) * Place(girth, i, count)))
            {
                m.Ball(V(-.12f, -.1f, 0), .3f, color, 7, 5);
                m.Box(.1f, -.1f, 0, .14f, 1.05f, .14f, color, 0, closed: true);
                m.Box(.28f, .68f, 0, .42f, .26f, .14f, color, 0, closed: true);
            }
        }
    }

    /// <summary>Lightning, white within blue</summary>
    private static void Current(MeshBuilder m, Girth girth)
    {
        foreach (int side in BothSides)
        {
            new Spiral(side * 90, 200, girth.Radius, girth.Radius, girth.Height, girth.Height + girth.Band, girth.Band)
                .Wind(m, girth.Band * .9f, 3, static (_, stripe) => stripe == 1 ? Hex(0xF4FFFF) : Hex(0x18B4FF));
        }
    }

    private static void Seals(MeshBuilder m, Girth girth)
    {
        int count = 2 * girth.Share + 1;
        Ring(m, girth with { Band = girth.Band * .8f }, 3, static stripe => stripe == 1 ? Hex(0xFFF4F8) : Hex(0xD81868));
        for (int i = 0; i < count; i++)
        {
            using (m.At(s_Upright * Size(girth.Thing * .95f) * Place(girth, i, count)))
                SpellMatter.Seal(m, Hex(0xE82070));
        }
    }

    /// <summary>One star out of five</summary>
    private static void Star(MeshBuilder m, Girth girth)
    {
        Ring(m, girth with { Band = girth.Band * .6f }, 1, static _ => Hex(0x8430F0));
        using (m.At(s_Upright * Size(girth.Thing * 1.3f) * Place(girth, 0, 1)))
            SpellMatter.Star(m, Hex(0xFFC020));
    }

    /// <summary>The lights around a stage</summary>
    private static void Lamps(MeshBuilder m, Girth girth)
    {
        int count = 4 * girth.Share + 2;
        Ring(m, girth with { Band = girth.Band * .6f }, 1, static _ => Hex(0xC81C40));
        using (m.Glowing(.5f))
        {
            for (int i = 0; i < count; i++)
                m.Ball(Around(i * 360f / count, girth.Radius, girth.Height), girth.Thing * .3f, i % 2 == 0 ? Hex(0xFFE88C) : Hex(0xFFB828), 7, 5);
        }
    }

    /// <summary>Where one of so many things is upright and faces outwards along z.</summary>
    private static Matrix4x4 Place(Girth girth, int number, int count) =>
        Move(0, girth.Height, girth.Radius + girth.Thing * .12f) * TurnY(number * 360f / count);

    /// <summary>A band all around, seen from outside and inside.</summary>
    private static void Ring(MeshBuilder m, Girth girth, int stripes, Func<int, Vector3> color)
    {
        const int STEPS = 24;
        for (int i = 0; i < STEPS; i++)
        {
            for (int stripe = 0; stripe < stripes; stripe++)
                m.Sheet(On(i, stripe), On(i + 1, stripe), On(i + 1, stripe + 1), On(i, stripe + 1), color(stripe));
        }

        Vector3 On(int step, int edge)
        {
            float turn = step * 360f / STEPS, wave = girth.Waves > 0 ? Sin(turn * girth.Waves) * girth.Band * .7f : 0;
            return Around(turn, girth.Radius, girth.Height + wave + girth.Band * (2f * edge / stripes - 1));
        }
    }

    /// <param name="Height">Of the middle of the band.</param>
    /// <param name="Band">Half of its width.</param>
    /// <param name="Thing">The size of what is on it.</param>
    /// <param name="Share">How many more of these it has than the belt of a soldier.</param>
    /// <param name="Waves">How often the band swings up and down.</param>
    private readonly record struct Girth(float Radius, float Height, float Band, float Thing, int Share, int Waves = 0);
}
