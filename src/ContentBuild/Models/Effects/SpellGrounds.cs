using static Ironvale.ContentBuild.Models.Effects.GroundPainter;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// What spells cover the ground with: one material and one colour for each. All of it bursts over the place, and then only its colour and a calm
/// pattern stay, through which one sees the ground, as people fight there.
/// </summary>
internal sealed class SpellGrounds : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        Ground("Coins", Coins),
        Ground("Papers", static p => Papers(p, Hex(0xFCDC94), [Hex(0xF4E8C4), Hex(0xE8DAB4), Hex(0xF0E2BC)], Hex(0x98A0B8))),
        Ground("Copies", static p => Papers(p, Hex(0xF08C78), [Hex(0xE8B4B8), Hex(0xE4D49C), Hex(0xE0DCD2)], Hex(0xB07888))),
        Ground("Letters", static p => Papers(p, Hex(0x3CA0F8), [Hex(0xE4DCC8), Hex(0xA8C8E0), Hex(0xDCB8A0)], Hex(0x4C78B0))),
        Ground("Magnetic", Magnetic),
        Ground("Carpet", Carpet),
        Ground("Scorched", Scorched),
        Ground("Lamps", Lamps),
        Ground("Plates", Plates),
        Ground("Ink", Ink),
        Ground("Tablecloth", Tablecloth),
        Ground("Deck", static p => Planks(p, Hex(0xE89030), Hex(0xA87444), Hex(0xB88450), Note)),
        Ground("Stage", static p => Planks(p, Hex(0xFCE888), Hex(0xE0A444), Hex(0xECB858), Bulb)),
        Ground("Rays", Rays),
        Ground("Mist", static p => p.Layer(Hex(0xD4E4F0), Hex(0xA8C4DC), .62f, 2.2f)),
        Ground("Mat", Mat),
        Ground("Bills", Bills),
        Ground("Tide", Tide),
        Ground("Quilt", Quilt),
        Ground("Cardboard", Cardboard),
    ];

    private static ModelRecipe Ground(string name, Action<GroundPainter> build) => new("Ground_" + name, m => build(new GroundPainter(m)));

    private static void Coins(GroundPainter p)
    {
        p.Layer(Hex(0xF8A400), Hex(0xFCB410), .92f);
        p.Strew(130, .93f, Coin);
        p.Leave(8, 2.4f, Coin);

        void Coin(Vector2 place, int i)
        {
            float radius = .058f + .014f * Chance(i, 3);
            Vector3 gold = Mix(Hex(0xD09428), Hex(0xE8B040), Chance(i, 4));
            p.Disc(place, radius, gold, .011f);
            p.Disc(place + V(-.006f, .008f), radius * .62f, gold * 1.12f, 0, 8);
        }
    }

    private static void Papers(GroundPainter p, Vector3 below, Vector3[] sheets, Vector3 ink)
    {
        p.Layer(below, below * 1.1f, .9f);
        p.Strew(56, .83f, Form);
        p.Leave(7, 1.25f, Form);

        void Form(Vector2 place, int i)
        {
            float turn = Chance(i, 3) * 360;
            p.Sheet(place, turn, .115f, .155f, sheets[i % sheets.Length], .01f, .66f);
            Vector2 across = At(turn, .08f), up = At(turn + 90, .05f);
            p.Strip([place + up * 1.9f - across, place + up * 1.9f + across], .034f, i % 3 == 0 ? Hex(0xC05058) : ink * .85f);
            for (int line = -1; line <= 1; line++)
                p.Strip([place + up * (line - .2f) - across, place + up * (line - .2f) + across * (line < 0 ? .1f : 1)], .014f, ink);
        }
    }

    /// <summary>Filings that have turned towards the middle, along the lines of a field.</summary>
    private static void Magnetic(GroundPainter p)
    {
        p.Layer(Hex(0x7838E0), Hex(0x8C50F0), .9f, 2);
        const int RINGS = 5;
        for (int ring = 0; ring < RINGS; ring++)
        {
            int dashes = 10 + ring * 6;
            for (int i = 0; i < dashes; i++)
            {
                float turn = (i + ring * .5f) * 360 / dashes, radius = .2f + ring * .15f;
                Vector2[] way = [.. Enumerable.Range(0, 5).Select(step => At(turn + step * step * 1.6f, radius + step * .028f))];
                p.Next(ring * 61 + i);
                p.Strip(way, .05f, Hex(0x584090), static share => Sin(share * 180) + .15f);
                p.Strip(way, .026f, Hex(0xB498E0), static share => Sin(share * 180));
            }
        }

        p.Leave(6, 1.9f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            Vector2[] bow = [.. Enumerable.Range(0, 7).Select(step => place + At(turn + step * 30, .05f))];
            Vector2 leg = At(turn - 90, .06f);
            Vector2[] magnet = [bow[0] + leg, .. bow, bow[^1] + leg];
            p.Strip(magnet, .056f, Hex(0x581830));
            p.Strip(magnet, .036f, Hex(0xD83040));
            foreach (Vector2 pole in (ReadOnlySpan<Vector2>)[bow[0], bow[^1]])
                p.Strip([pole + leg * .5f, pole + leg], .036f, Hex(0xE4E4EC));
        });
    }

    /// <summary>Rose, with stars. One of five is golden.</summary>
    private static void Carpet(GroundPainter p)
    {
        p.Layer(Hex(0xF07094), Hex(0xF484A0), .94f, 2);
        p.Strew(38, .82f, (place, i) => Star(place, i, i % 5 == 0 ? 1.25f : .85f, i % 5 == 0 ? Hex(0xE4A838) : Hex(0xD87898)));
        p.Leave(7, 2.3f, (place, i) => Star(place, i, .85f, Hex(0xFCC030)));

        void Star(Vector2 place, int i, float size, Vector3 color) => p.Piece(place,
            [.. Enumerable.Range(0, 10).Select(corner => At(90 + i * 25 + corner * 36, (corner % 2 == 0 ? .078f : .038f) * size))], color, .01f);
    }

    /// <summary>Dark, with cracks in which the last current glows.</summary>
    private static void Scorched(GroundPainter p)
    {
        p.Layer(Hex(0x2C5CE8), Hex(0x3C70F4), .9f, 2.4f);
        for (int i = 0; i < 11; i++)
        {
            float turn = i * 360f / 11;
            Vector2[] crack = [.. Enumerable.Range(0, 9).Select(step => At(turn + (Chance(i, step) - .5f) * 26, .08f + step * .098f))];
            p.Next(i);
            p.Strip(crack, .06f, Hex(0x1C2444), static share => 1.1f - share);
            p.Strip(crack, .026f, Hex(0x7CD0F4), static share => 1.1f - share);
            Vector2[] branch = [crack[4], .. Enumerable.Range(1, 3).Select(step => crack[4] + At(turn + 48 + 30 * Chance(i, step + 20), step * .09f))];
            p.Strip(branch, .02f, Hex(0x7CD0F4), static share => 1.1f - share);
        }

        p.Leave(7, 1.8f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            Vector2 along = At(turn, .1f), aside = At(turn + 60, .036f);
            Vector2[] bolt = [place + along, place - aside, place + aside, place - along];
            p.Strip(bolt, .056f, Hex(0x283058), static share => 1.15f - share);
            p.Strip(bolt, .034f, Hex(0xF0C030), static share => 1.1f - share);
        });
    }

    /// <summary>Where searchlights have passed.</summary>
    private static void Lamps(GroundPainter p)
    {
        p.Layer(Hex(0x38D0E8), Hex(0x60E0F0), .84f, 2);
        p.Strew(15, .74f, (place, i) => Light(place, .1f + .08f * Chance(i, 3)));
        p.Leave(6, 3, (place, _) => Light(place, .05f));

        void Light(Vector2 place, float radius)
        {
            p.Disc(place, radius, Hex(0x8CCCE0), 0, 16);
            p.Disc(place, radius * .7f, Hex(0xB8E4EC), 0, 14);
        }
    }

    /// <summary>Of iron, among hot rivets.</summary>
    private static void Plates(GroundPainter p)
    {
        const float SIZE = .3f;
        p.Layer(Hex(0xA85020), Hex(0xB86030), .94f);
        p.Tile(SIZE, SIZE, .016f, .5f, static (row, column) => Mix(Hex(0x8C8478), Hex(0xA89C8C), Chance(row + 20, column + 20)));
        p.Strew(40, .86f, (place, _) => p.Disc(place, .026f, Hex(0xE08838), .012f, 8));
        p.Leave(9, 3, (place, _) => p.Disc(place, .034f, Hex(0xF8A048), .014f, 8));
    }

    /// <summary>A pool with shining edges, and splashes.</summary>
    private static void Ink(GroundPainter p)
    {
        p.Layer(Hex(0x8C1098), Hex(0xA020AC), .9f, 2);
        p.Strew(34, .9f, (place, i) => Drop(place, i, .05f + .07f * Chance(i, 3)));
        p.Leave(8, 2.4f, (place, i) => Drop(place, i, .035f + .03f * Chance(i, 3)));

        void Drop(Vector2 place, int i, float radius)
        {
            p.Disc(place, radius, i % 3 == 0 ? Hex(0x781478) : Hex(0xB038B0), 0, 12);
            p.Strip([.. Enumerable.Range(0, 6).Select(step => place + At(100 + step * 16, radius * .7f))], .016f,
                Hex(0xECA0EC), static share => Sin(share * 180));
        }
    }

    /// <summary>Bowls are left on it.</summary>
    private static void Tablecloth(GroundPainter p)
    {
        p.Layer(Hex(0x98E838), Hex(0xACF050), .94f);
        p.Tile(.115f, .115f, 0, 0, static (row, column) => (row & 1, column & 1) switch
        {
            (0, 0) => Hex(0x3C948C),
            (1, 1) => Hex(0xDCD8C4),
            _ => Hex(0x8CB8A8),
        });
        p.Leave(6, 2.5f, (place, _) =>
        {
            p.Disc(place, .058f, Hex(0x3C948C));
            p.Disc(place, .046f, Hex(0xE4E0D0), 0);
            p.Disc(place, .036f, Hex(0xD88038), 0);
        });
    }

    private static void Planks(GroundPainter p, Vector3 gaps, Vector3 wood, Vector3 light, Action<GroundPainter, Vector2> item)
    {
        p.Layer(gaps, gaps * 1.08f, .92f);
        p.Tile(.62f, .115f, .012f, .37f, (row, column) => Mix(wood, light, Chance(row + 40, column + 40)));
        p.Leave(7, 1.9f, (place, _) => item(p, place));
    }

    private static void Note(GroundPainter p, Vector2 place)
    {
        foreach ((float line, Vector3 color) in (ReadOnlySpan<(float, Vector3)>)[(.016f, Hex(0xA86424)), (0, Hex(0xFCD070))])
        {
            p.Strip([place + V(.028f, -.05f), place + V(.028f, .08f), place + V(.07f, .05f)], .02f + line, color);
            p.Disc(place + V(0, -.05f), .036f + line / 2, color, 0);
        }
    }

    private static void Bulb(GroundPainter p, Vector2 place)
    {
        p.Disc(place, .046f, Hex(0xF4C850), .014f);
        p.Disc(place, .026f, Hex(0xFCECB0), 0, 8);
    }

    /// <summary>Of the harbour light, wide and far apart, as they cover half an island, among needles of a compass.</summary>
    private static void Rays(GroundPainter p)
    {
        const int RAYS = 16;
        p.Opacity = .6f;
        p.Stay();
        for (int i = 0; i < RAYS; i++)
        {
            float turn = i * 360f / RAYS;
            p.Strip([At(turn, i % 2 == 0 ? .3f : .6f), At(turn, .93f)], i % 2 == 0 ? .1f : .06f, Hex(0xE8C060), static share => 1.05f - share);
        }

        p.Opacity = 1;
        p.Leave(10, 1.6f, (place, _) =>
        {
            Vector2 tip = Vector2.Normalize(place) * .05f;
            p.Strip([place, place + tip], .022f, Hex(0xF0B030), static share => 1.05f - share);
            p.Strip([place, place - tip], .022f, Hex(0xE8E4D8), static share => 1.05f - share);
        });
    }

    /// <summary>A coiled lifeline, on which pennants are left.</summary>
    private static void Mat(GroundPainter p)
    {
        p.Layer(Hex(0xF06820), Hex(0xF47C34), .94f);
        const int TURNS = 8, STEPS = 30;
        for (int i = 0; i < TURNS * STEPS; i++)
        {
            float from = i * 360f / STEPS;
            p.Next(i / 12);
            p.Strip([On(from), On(from + 180f / STEPS), On(from + 340f / STEPS)], .085f, i % 2 == 0 ? Hex(0xDC8448) : Hex(0xC46C38));
        }

        p.Leave(7, 1.7f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            p.Piece(place, [At(turn, .09f), At(turn + 130, .06f), At(turn + 230, .06f)], Hex(0xFCC088));
            p.Strip([place + At(turn + 115, .08f), place + At(turn + 232, .13f)], .018f, Hex(0xE8E4D8));
        });

        static Vector2 On(float turn) => At(turn, (.05f + .85f * turn / 360 / TURNS) * Reach(turn) / .9f);
    }

    /// <summary>They have unrolled in all directions, each with its sum in red.</summary>
    private static void Bills(GroundPainter p)
    {
        p.Layer(Hex(0xA0A8F4), Hex(0xB4BCF8), .9f);
        for (int i = 0; i < 22; i++)
        {
            float turn = i * 97;
            p.Next(i);
            Bill(i, .15f, [.. Enumerable.Range(0, 12).Select(step => At(turn + 9 * Sin(step * 50 + i * 70), .12f * (i % 3) + step * .078f))
                .Where(static place => place.Length() < .93f)]);
        }

        p.Leave(7, 1.7f, (place, i) => Bill(i, .09f, [.. Enumerable.Range(-2, 5).Select(step => place + At(Chance(i, 3) * 360 + step * 12, step * .04f))]));

        void Bill(int i, float width, Vector2[] way)
        {
            p.Strip(way, width, Hex(0x8C84A0));
            p.Strip(way, width - .02f, i % 2 == 0 ? Hex(0xE4E0D4) : Hex(0xD8D2CC));
            for (int line = 1; line < way.Length - 1; line++)
            {
                Vector2 aside = Vector2.Normalize(way[line + 1] - way[line - 1]), across = V(aside.Y, -aside.X) * (width * .28f);
                p.Strip([way[line] - across, way[line] + across * (line % 3 - .6f)], .016f, line == way.Length - 2 ? Hex(0xC43C4C) : Hex(0xA8A4B4));
            }
        }
    }

    /// <summary>Shallow water with rings of foam.</summary>
    private static void Tide(GroundPainter p)
    {
        p.Layer(Hex(0x1080C8), Hex(0x2C98DC), .9f, 2);
        for (int ring = 0; ring < 5; ring++)
        {
            int waves = 4 + ring * 2;
            for (int i = 0; i < waves; i++)
            {
                p.Next(ring * 31 + i);
                Foam((i + .5f * ring) * 360 / waves, 250f / waves, .2f + ring * .165f, ring == 4 ? Hex(0xF0FAFC) : Hex(0xA8DCF0));
            }
        }

        p.Leave(6, 1, (place, i) => Foam(i * 60, 44, place.Length(), Hex(0xD8F0F8)));

        void Foam(float turn, float span, float radius, Vector3 color) => p.Strip(
            [.. Enumerable.Range(0, 9).Select(step => At(turn + span * step / 8, (radius + .012f * Sin(step * 90)) * Reach(turn) / .9f))],
            .036f, color, static share => Sin(share * 180));
    }

    /// <summary>Padded patches with a seam around each, and pillows.</summary>
    private static void Quilt(GroundPainter p)
    {
        p.Layer(Hex(0xC470F4), Hex(0xD084F8), .94f);
        ReadOnlySpan<int> colors = [0xB49CDC, 0xD4C8E8, 0x9478C4, 0xC8A8D0];
        Vector3[] cloth = [Hex(colors[0]), Hex(colors[1]), Hex(colors[2]), Hex(colors[3])];
        p.Tile(.21f, .21f, .02f, 0, (row, column) => cloth[(row + 2 * column & 3)], 45);
        p.Leave(6, 1.9f, (place, i) => p.Piece(place,
            [.. Enumerable.Range(0, 8).Select(corner => At(Chance(i, 3) * 360 + corner * 45, corner % 2 == 0 ? .085f : .058f))], cloth[i % 2]));
    }

    /// <summary>Boxes that were folded flat, with their tape.</summary>
    private static void Cardboard(GroundPainter p)
    {
        p.Layer(Hex(0x30B0A0), Hex(0x48BCAC), .92f);
        p.Strew(30, .8f, (place, i) => Box(place, i, .2f));
        p.Leave(7, 1.6f, (place, i) => Box(place, i, .09f));

        void Box(Vector2 place, int i, float size)
        {
            float turn = Chance(i, 3) * 360;
            p.Sheet(place, turn, size, size * .7f, Mix(Hex(0xB88C58), Hex(0xCCA470), Chance(i, 4)), .01f, .68f);
            p.Strip([place - At(turn, size), place + At(turn, size)], size / 4, Hex(0xDCC494));
            p.Strip([place - At(turn, size), place + At(turn, size)], .008f, Hex(0x987044));
        }
    }
}
