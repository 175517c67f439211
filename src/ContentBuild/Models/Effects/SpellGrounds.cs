using static Ironvale.ContentBuild.Models.Effects.GroundPainter;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// What spells leave on the ground, for a radius of 1 m. Most of it lies near the rim, and there are gaps: people fight in the middle.
/// </summary>
internal sealed class SpellGrounds : IModelSource
{
    private static readonly Vector3 s_Ink = Hex(0x241C30), s_White = Hex(0xFFFFFF);

    public IEnumerable<ModelRecipe> Models =>
    [
        Ground("Soup", Soup),
        Ground("Music", Music),
        Ground("Compass", Compass),
        Ground("Rope", RopeRing),
        Ground("Coins", Coins),
        Ground("Stars", Stars),
        Ground("Cables", Cables),
        Ground("Ink", Ink),
        Ground("Papers", Papers),
        Ground("Cuts", Cuts),
        Ground("Tide", Tide),
        Ground("Stage", Stage),
        Ground("Pillows", Pillows),
        Ground("Arrows", Arrows),
        Ground("Complaints", Complaints),
    ];

    private static ModelRecipe Ground(string name, Action<GroundPainter> build) => new("Ground_" + name, m =>
    {
        m.PaintHeight = 0;
        build(new GroundPainter(m));
    });

    /// <summary>Spilt, with cream, herbs and carrots.</summary>
    private static void Soup(GroundPainter p)
    {
        var soup = new Coat(Hex(0x701C08), Hex(0xFFB850), Hex(0xF46C18), .02f);
        ReadOnlySpan<(float Turn, float Span)> pools = [(40, 92), (128, 58), (214, 86), (306, 64)];
        for (int i = 0; i < pools.Length; i++)
        {
            (float turn, float span) = pools[i];
            p.Pool(turn, .83f, span, .1f, i, soup);
            Cream(p, At(turn + span * .05f, .83f), i * 80);
            for (int bit = 0; bit < 4; bit++)
            {
                bool isHerb = bit % 2 == 0;
                p.Drop(At(turn + span * (.22f * bit - .34f), .8f + .07f * Chance(i, bit)), isHerb ? .026f : .034f,
                    isHerb ? new Coat(Hex(0x1E5008), Hex(0xC0F060), Hex(0x6CC428)) : new Coat(Hex(0xA83808), Hex(0xFFE888), Hex(0xFFC030)), 7);
            }

            p.Drop(At(turn + span * .62f, .6f + .1f * Chance(i, 5)), .035f + .03f * Chance(i, 6), soup);
            p.Drop(At(turn - span * .1f, .5f + .06f * Chance(i, 7)), .03f, soup, 9);
        }
    }

    private static void Cream(GroundPainter p, Vector2 middle, float turn)
    {
        Vector2[] swirl = [.. Enumerable.Range(0, 19).Select(i => middle + At(turn + i * 30, .012f + .0032f * i))];
        p.Strip(swirl, -.011f, .011f, .022f, static _ => Hex(0xFFF6DC), static share => 1 - share * share);
    }

    /// <summary>Sheet music that has unrolled all around.</summary>
    private static void Music(GroundPainter p)
    {
        const int SHEETS = 4;
        for (int i = 0; i < SHEETS; i++)
        {
            float from = i * 360f / SHEETS + 6;
            Vector2[] way = Arc(from, 72, .8f, .03f, 1.5f, 20);
            p.Ribbon(way, .2f, .01f, Hex(0x5A5248), Hex(0xDCCEA8));
            for (int line = -2; line <= 2; line++)
                p.Strip(way, line * .034f - .004f, line * .034f + .004f, .011f, static _ => Hex(0x7A6A5C));
            for (int note = 0; note < 4; note++)
                Note(p, way[3 + note * 4], from + (3 + note * 4) * 3.6f, (note * 2 + i) % 3 * .034f - .05f);
        }
    }

    private static void Note(GroundPainter p, Vector2 place, float turn, float up)
    {
        Vector2 outwards = At(turn, 1), aside = V(-outwards.Y, outwards.X), head = place + outwards * up;
        Vector3 color = Hex(0xE8661C);
        p.Strip([head + aside * .034f, head + aside * .034f + outwards * .14f], -.01f, .01f, .012f, _ => color);
        p.Flat(head, [.. Enumerable.Range(0, 8).Select(i => At(i * 45, .042f))], .013f, s_Ink, color);
    }

    /// <summary>The scale of a compass, narrow, as it is as wide as the light reaches.</summary>
    private static void Compass(GroundPainter p)
    {
        const int PARTS = 64, POINTS = 8;
        Vector2[] way = Arc(0, 360, .95f, steps: PARTS);
        p.Strip(way, -.014f, .014f, .006f, static _ => Hex(0x7A4C10));
        p.Strip(way, -.01f, .01f, .007f, static part => part % 2 == 0 ? Hex(0xFFD048) : Hex(0xFFF8DC));
        for (int i = 0; i < POINTS; i++)
        {
            float turn = i * 360f / POINTS, length = i % 2 == 0 ? .12f : .07f;
            p.Strip([At(turn, .945f), At(turn, .945f - length)], -.035f, 0, .007f, static _ => Hex(0xFFF0A8), static share => 1 - share);
            p.Strip([At(turn, .945f), At(turn, .945f - length)], 0, .035f, .007f, static _ => Hex(0xE8A020), static share => 1 - share);
        }
    }

    /// <summary>A rope with pennants: here one gathers.</summary>
    private static void RopeRing(GroundPainter p)
    {
        const int PENNANTS = 18;
        for (int i = 0; i < PENNANTS; i++)
        {
            float turn = i * 360f / PENNANTS;
            p.Ribbon([At(turn, .88f), At(turn, .71f)], .13f, .006f, s_Ink, i % 3 == 0 ? Hex(0xFFF0C8) : Orange, static share => 1 - share);
        }

        Vector2[] way = Arc(0, 360, .89f, .01f, 7, 84);
        p.Strip(way, -.032f, .032f, .012f, static _ => Hex(0x6A4420));
        p.Strip(way, -.021f, .021f, .016f, static i => i % 3 == 0 ? Hex(0xB88848) : Hex(0xF4D8A0));
    }

    private static void Coins(GroundPainter p)
    {
        const int COINS = 42;
        var coin = new Coat(Hex(0x6E3C04), Hex(0xFFDC58), Hex(0xF4A818), .014f, .016f);
        for (int i = 0; i < COINS; i++)
        {
            // Heaps, with a few coins that have rolled off
            float heap = i % 7 * 360f / 7, away = Chance(i, 5);
            Vector2 place = i % 6 == 5 ? At(Chance(i, 6) * 360, .3f + .3f * Chance(i, 7)) : At(heap + (Chance(i, 8) - .5f) * 36, .72f + .18f * away);
            p.Drop(place, .075f, coin, 10);
            p.Strip([place - V(0, .032f), place + V(0, .032f)], -.011f, .011f, .016f, static _ => Hex(0x9C5C08));
        }
    }

    /// <summary>Rows of five along the rim, of which one is gold: the others are only pressed into the ground.</summary>
    private static void Stars(GroundPainter p)
    {
        const int ROWS = 3, STARS = 5;
        var gold = new Coat(Hex(0x7A3C00), Hex(0xFFD858), Hex(0xF0A418), .02f, .016f);
        for (int i = 0; i < ROWS * STARS; i++)
        {
            float turn = (i / STARS + (i % STARS - 2) * .16f) * 360 / ROWS;
            Vector2 middle = At(turn, .84f);
            Vector2[] star = [.. Enumerable.Range(0, 10).Select(corner => At(turn + corner * 36, corner % 2 == 0 ? .1f : .05f))];
            if (i % STARS == 0)
                p.Patch([.. star.Select(corner => middle + corner)], [.. Enumerable.Repeat(middle, star.Length)], gold);
            else
                p.Flat(middle, star, .006f, Hex(0x3C3450), Hex(0x6E6488));
        }
    }

    /// <summary>Thick ones, cut through. Their ends are bare.</summary>
    private static void Cables(GroundPainter p)
    {
        const int CABLES = 4;
        for (int i = 0; i < CABLES; i++)
        {
            float from = i * 360f / CABLES + 8, span = 66 + 10 * Chance(i, 1);
            Vector2[] way = Arc(from, span, .78f + .04f * Chance(i, 2), .07f, 1 + i % 2 * .5f, 22);
            p.Ribbon(way, .1f, .014f, Hex(0x0C0C18), Hex(0x2C3448));
            p.Strip(way, -.034f, -.01f, .02f, static _ => Hex(0x8CA0C8));
            p.Strip(way[2..5], -.052f, .052f, .021f, static _ => Hex(0xFFC81C));
            p.Strip(way[^5..^2], -.052f, .052f, .021f, static _ => Hex(0xFFC81C));
            foreach (int end in (ReadOnlySpan<int>)[0, way.Length - 1])
            {
                Vector2 away = Vector2.Normalize(way[end] - way[end == 0 ? 1 : end - 1]), aside = V(away.Y, -away.X);
                for (int wire = -1; wire <= 1; wire++)
                    p.Ribbon([way[end], way[end] + (away + aside * wire * .6f) * .08f], .022f, .016f, Hex(0x5A2408), Hex(0xFF9A3C));
            }
        }
    }

    /// <summary>Splashes that were pressed outwards.</summary>
    private static void Ink(GroundPainter p)
    {
        var ink = new Coat(Hex(0x4C0428), Hex(0xFF78B8), Hex(0xC81460));
        const int SPLASHES = 5;
        for (int i = 0; i < SPLASHES; i++)
        {
            float turn = i * 360f / SPLASHES + 16 * Chance(i, 1);
            for (int spike = -1; spike <= 1; spike++)
            {
                Vector2 from = At(turn + spike * 15, .7f), to = At(turn + spike * 19, .47f + .1f * Chance(i, spike + 3));
                p.Ribbon([from, to], .09f, .012f, ink.Contour, ink.Surface, static share => 1 - .7f * share);
                p.Drop(to, .03f + .012f * spike, ink, 9);
            }

            p.Pool(turn, .82f, 50 + 10 * Chance(i, 2), .1f, i, ink);
            p.Strip(Arc(turn - 16, 24, .875f), -.012f, .012f, .018f, static _ => Hex(0xFFD0E8), static share => Sin(share * 180));
            p.Drop(At(turn + 36, .84f), .04f, ink, 9);
        }
    }

    /// <summary>Forms, some of which are stamped.</summary>
    private static void Papers(GroundPainter p)
    {
        const int PAPERS = 20;
        for (int i = 0; i < PAPERS; i++)
        {
            float turn = i * 360f / PAPERS * 7, radius = i % 8 == 7 ? .42f + .1f * Chance(i, 1) : .7f + .13f * Chance(i, 2);
            Sheet(p, At(turn, radius), Chance(i, 3) * 360, i);
        }
    }

    private static void Sheet(GroundPainter p, Vector2 middle, float turn, int number)
    {
        Vector2 across = At(turn, .083f), up = At(turn + 90, .115f);
        float height = .008f + .004f * (number % 3);
        p.Flat(middle, [across + up, up - across, -across - up, across - up], height, Hex(0x66645E), number % 4 == 3 ? Hex(0xD8C48C) : Hex(0xD6D0BE));
        for (int line = 0; line < 3; line++)
        {
            Vector2 at = middle + up * (.5f - line * .4f);
            p.Strip([at - across * .7f, at + across * (line == 2 ? .1f : .7f)], -.01f, .01f, height, static _ => Hex(0x7C88B0));
        }

        if (number % 2 == 0)
            p.Flat(middle - up * .5f + across * .45f, [.. Enumerable.Range(0, 6).Select(i => At(i * 60, .03f))], height, Hex(0x8C2430), Hex(0xC44450));
    }

    /// <summary>One for each item of the bill.</summary>
    private static void Cuts(GroundPainter p)
    {
        const int CUTS = 6;
        for (int i = 0; i < CUTS; i++)
        {
            Vector2 middle = At(i * 360f / CUTS, .6f), along = At(i * 360f / CUTS + 62, .3f), bend = At(i * 360f / CUTS, .05f);
            Vector2[] way = [.. Enumerable.Range(0, 11).Select(step => middle + along * (step / 5f - 1) + bend * Sin(step * 18))];
            p.Strip(way, -.034f, .05f, .005f, static _ => Hex(0xF6ECFF), static share => Sin(share * 180));
            p.Strip(way, -.026f, .026f, .006f, static _ => Hex(0x3A2448), static share => Sin(share * 180));
        }
    }

    /// <summary>The sea comes in from the rim.</summary>
    private static void Tide(GroundPainter p)
    {
        const int CORNERS = 72;
        Vector2[] rim = [.. Enumerable.Range(0, CORNERS).Select(static i => At(i * 5, .965f))];
        Vector2[] shore = [.. Enumerable.Range(0, CORNERS).Select(static i => At(i * 5, Shore(i * 5)))];
        Ring(0, 1, Hex(0x46C0EE));
        Ring(0, .5f, Hex(0x1E8CD4));
        Ring(.44f, .53f, Hex(0xB4F0FF));
        Ring(.86f, 1.14f, s_White);

        void Ring(float from, float to, Vector3 color)
        {
            for (int i = 0; i < CORNERS; i++)
            {
                int next = (i + 1) % CORNERS;
                p.Face(On(i, from), On(next, from), On(next, to), color);
                p.Face(On(i, from), On(next, to), On(i, to), color);
            }

            Vector3 On(int i, float share) => Lift(Vector2.Lerp(rim[i], shore[i], share), .008f);
        }

        static float Shore(float turn) => .72f + .06f * Sin(turn * 3 + 20) + .045f * Sin(turn * 7) + .02f * Sin(turn * 11 + 50);
    }

    /// <summary>The edge of a stage, with its bulbs.</summary>
    private static void Stage(GroundPainter p)
    {
        const int BULBS = 20;
        Vector2[] way = Arc(0, 360, .865f, steps: 60);
        p.Ribbon(way, .13f, .01f, s_Ink, Hex(0xA81C3C));
        p.Strip(way, .05f, .065f, .012f, static _ => Hex(0xFFC83C));
        p.Strip(way, -.065f, -.05f, .012f, static _ => Hex(0xFFC83C));
        for (int i = 0; i < BULBS; i++)
            p.Drop(At(i * 360f / BULBS, .865f), .034f, new Coat(Hex(0x6A1C10), Hex(0xFFD858), Hex(0xFFFAD0)), 8);
    }

    private static void Pillows(GroundPainter p)
    {
        const int PILLOWS = 7, CORNERS = 24;
        for (int i = 0; i < PILLOWS; i++)
        {
            float turn = i * 360f / PILLOWS + 10 * Chance(i, 1), lean = turn + 70 * Chance(i, 2);
            Vector2 middle = At(turn, .74f);
            bool isWhite = i % 2 == 0;
            var coat = new Coat(Hex(0x3C2C68), isWhite ? Hex(0xDCD0F8) : Hex(0x8458D8), isWhite ? s_White : Hex(0xB490FF), .07f, .07f);
            p.Patch([.. Enumerable.Range(0, CORNERS).Select(corner => middle + Corner(lean, corner * 360f / CORNERS))],
                [.. Enumerable.Repeat(middle, CORNERS)], coat);
        }

        static Vector2 Corner(float lean, float at) =>
            At(lean + at, .14f / MathF.Pow(MathF.Pow(MathF.Abs(Cos(at)), 4) + MathF.Pow(MathF.Abs(Sin(at)), 4), .25f));
    }

    /// <summary>All point to the middle.</summary>
    private static void Arrows(GroundPainter p)
    {
        const int ROWS = 12;
        for (int i = 0; i < ROWS; i++)
        {
            for (int row = 0; row < 2; row++)
            {
                float turn = i * 360f / ROWS + row * 15, radius = .84f - row * .2f, half = 5.5f + row * 1.4f;
                p.Ribbon([At(turn - half, radius + .07f), At(turn, radius - .02f), At(turn + half, radius + .07f)], .07f, .008f, s_Ink,
                    row == 0 ? Hex(0xF0388C) : Hex(0xFF9CC8));
            }
        }
    }

    /// <summary>What everybody has to say to the double, in balloons that point to it.</summary>
    private static void Complaints(GroundPainter p)
    {
        const int BALLOONS = 8;
        for (int i = 0; i < BALLOONS; i++)
        {
            float turn = i * 360f / BALLOONS;
            Vector2 middle = At(turn, .8f), outwards = At(turn, 1);
            Vector2[] outline = [.. Enumerable.Range(0, 14).Select(corner => At(turn + corner * 360 / 14f, corner == 7 ? .24f : .13f))];
            p.Flat(middle, outline, .008f, s_Ink, i % 2 == 0 ? s_White : Hex(0x8CE0D4));
            p.Strip([middle - outwards * .01f, middle + outwards * .085f], -.02f, .02f, .01f, static _ => Hex(0xE02840));
            p.Drop(middle - outwards * .055f, .024f, new Coat(Hex(0xE02840), Hex(0xE02840), Hex(0xE02840), .01f), 7);
        }
    }
}
