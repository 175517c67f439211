using static Ironvale.ContentBuild.Models.Effects.GroundPainter;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// What spells cover the ground with: one material and one colour for each. They are hardly lighter, darker or richer in contrast than grass and sand, as
/// people fight on them.
/// </summary>
internal sealed class SpellGrounds : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        Ground("Coins", Coins),
        Ground("Papers", static p => Papers(p, Hex(0xB8B4AC), [Hex(0xE0DCD2), Hex(0xD2CEC4), Hex(0xDCD6C8)], Hex(0x98A0B8))),
        Ground("Copies", static p => Papers(p, Hex(0xC88C90), [Hex(0xE8B4B8), Hex(0xE4D49C), Hex(0xE0DCD2)], Hex(0xB07888))),
        Ground("Letters", static p => Papers(p, Hex(0x6C98C4), [Hex(0xE4DCC8), Hex(0xA8C8E0), Hex(0xDCB8A0)], Hex(0x4C78B0))),
        Ground("Magnetic", Magnetic),
        Ground("Carpet", Carpet),
        Ground("Scorched", Scorched),
        Ground("Lamps", Lamps),
        Ground("Plates", Plates),
        Ground("Ink", Ink),
        Ground("Tablecloth", Tablecloth),
        Ground("Deck", static p => Planks(p, Hex(0x8C6038), Hex(0xA87444), Hex(0xB88450))),
        Ground("Stage", static p => Planks(p, Hex(0xB07C30), Hex(0xE0A444), Hex(0xECB858))),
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
        p.Layer(Hex(0xA8701C), Hex(0xC88C28), .92f);
        p.Strew(130, .93f, (place, i) =>
        {
            float radius = .058f + .014f * Chance(i, 3);
            Vector3 gold = Mix(Hex(0xD09428), Hex(0xE8B040), Chance(i, 4));
            p.Disc(place, radius, gold, .011f);
            p.Disc(place + V(-.006f, .008f), radius * .62f, gold * 1.12f, 0, 8);
        });
    }

    private static void Papers(GroundPainter p, Vector3 below, Vector3[] sheets, Vector3 ink)
    {
        p.Layer(below, below * 1.1f, .9f);
        p.Strew(56, .83f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            p.Sheet(place, turn, .115f, .155f, sheets[i % sheets.Length], .01f, .66f);
            Vector2 across = At(turn, .08f), up = At(turn + 90, .05f);
            p.Strip([place + up * 1.9f - across, place + up * 1.9f + across], .034f, i % 3 == 0 ? Hex(0xC05058) : ink * .85f);
            for (int line = -1; line <= 1; line++)
                p.Strip([place + up * (line - .2f) - across, place + up * (line - .2f) + across * (line < 0 ? .1f : 1)], .014f, ink);
        });
    }

    /// <summary>Filings that have turned towards the middle, along the lines of a field.</summary>
    private static void Magnetic(GroundPainter p)
    {
        p.Layer(Hex(0x6C50A4), Hex(0x8C70C4), .8f, 2);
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
    }

    /// <summary>Red, with stars. One of five is golden.</summary>
    private static void Carpet(GroundPainter p)
    {
        p.Layer(Hex(0x8C2C40), Hex(0xA43C50), .94f, 2);
        p.Strew(38, .82f, (place, i) =>
        {
            float size = i % 5 == 0 ? 1.25f : .85f;
            Vector2[] star = [.. Enumerable.Range(0, 10).Select(corner => At(90 + corner * 36, (corner % 2 == 0 ? .078f : .038f) * size))];
            p.Piece(place, star, i % 5 == 0 ? Hex(0xE4A838) : Hex(0xBC6070), .01f);
        });
    }

    /// <summary>Dark, with cracks in which the last current glows.</summary>
    private static void Scorched(GroundPainter p)
    {
        p.Layer(Hex(0x303C60), Hex(0x4C5C88), .84f, 2.4f);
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
    }

    /// <summary>Where searchlights have passed.</summary>
    private static void Lamps(GroundPainter p)
    {
        p.Layer(Hex(0x4088B0), Hex(0x60A8C8), .7f, 2);
        p.Strew(15, .74f, (place, i) =>
        {
            float radius = .1f + .08f * Chance(i, 3);
            p.Disc(place, radius, Hex(0x8CCCE0), 0, 16);
            p.Disc(place, radius * .7f, Hex(0xB8E4EC), 0, 14);
        });
    }

    /// <summary>Of iron, among hot rivets.</summary>
    private static void Plates(GroundPainter p)
    {
        const float SIZE = .3f;
        p.Layer(Hex(0x4C4844), Hex(0x5C5650), .94f);
        p.Tile(SIZE, SIZE, .016f, .5f, static (row, column) => Mix(Hex(0x8C8478), Hex(0xA89C8C), Chance(row + 20, column + 20)));
        p.Strew(40, .86f, (place, _) => p.Disc(place, .026f, Hex(0xE08838), .012f, 8));
    }

    /// <summary>A pool with shining edges, and splashes.</summary>
    private static void Ink(GroundPainter p)
    {
        p.Layer(Hex(0x9C1C5C), Hex(0xBC3078), .9f, 2);
        p.Strew(34, .9f, (place, i) =>
        {
            float radius = .05f + .07f * Chance(i, 3);
            p.Disc(place, radius, i % 3 == 0 ? Hex(0x8C1450) : Hex(0xC43C84), 0, 12);
            p.Strip([.. Enumerable.Range(0, 6).Select(step => place + At(100 + step * 16, radius * .7f))], .016f,
                Hex(0xF098C4), static share => Sin(share * 180));
        });
    }

    private static void Tablecloth(GroundPainter p)
    {
        p.Layer(Hex(0xC8C4AC), Hex(0xD8D4BC), .94f);
        p.Tile(.115f, .115f, 0, 0, static (row, column) => (row & 1, column & 1) switch
        {
            (0, 0) => Hex(0x3C948C),
            (1, 1) => Hex(0xDCD8C4),
            _ => Hex(0x8CB8A8),
        });
    }

    private static void Planks(GroundPainter p, Vector3 gaps, Vector3 wood, Vector3 light)
    {
        p.Layer(gaps, gaps * 1.15f, .92f);
        p.Tile(.62f, .115f, .012f, .37f, (row, column) => Mix(wood, light, Chance(row + 40, column + 40)));
    }

    /// <summary>Of the harbour light, wide and far apart, as they cover half an island.</summary>
    private static void Rays(GroundPainter p)
    {
        const int RAYS = 16;
        p.Opacity = .55f;
        for (int i = 0; i < RAYS; i++)
        {
            float turn = i * 360f / RAYS;
            p.Strip([At(turn, i % 2 == 0 ? .3f : .6f), At(turn, .93f)], i % 2 == 0 ? .1f : .06f, Hex(0xE8C060), static share => 1.05f - share);
        }
    }

    /// <summary>A coiled lifeline.</summary>
    private static void Mat(GroundPainter p)
    {
        p.Layer(Hex(0x944C28), Hex(0xA85C34), .94f);
        const int TURNS = 8, STEPS = 30;
        for (int i = 0; i < TURNS * STEPS; i++)
        {
            float from = i * 360f / STEPS;
            p.Next(i / 12);
            p.Strip([On(from), On(from + 180f / STEPS), On(from + 340f / STEPS)], .085f, i % 2 == 0 ? Hex(0xDC8448) : Hex(0xC46C38));
        }

        static Vector2 On(float turn) => At(turn, (.05f + .85f * turn / 360 / TURNS) * Reach(turn) / .9f);
    }

    /// <summary>They have unrolled in all directions, each with its sum in red.</summary>
    private static void Bills(GroundPainter p)
    {
        p.Layer(Hex(0xA89CC0), Hex(0xB8ACCC), .9f);
        for (int i = 0; i < 22; i++)
        {
            float turn = i * 97;
            Vector2[] way = [.. Enumerable.Range(0, 12).Select(step => At(turn + 9 * Sin(step * 50 + i * 70), .12f * (i % 3) + step * .078f))
                .Where(static place => place.Length() < .93f)];
            p.Next(i);
            p.Strip(way, .15f, Hex(0x8C84A0));
            p.Strip(way, .13f, i % 2 == 0 ? Hex(0xE4E0D4) : Hex(0xD8D2CC));
            for (int line = 1; line < way.Length - 1; line++)
            {
                Vector2 aside = Vector2.Normalize(way[line + 1] - way[line - 1]), across = V(aside.Y, -aside.X) * .042f;
                p.Strip([way[line] - across, way[line] + across * (line % 3 - .6f)], .016f, line == way.Length - 2 ? Hex(0xC43C4C) : Hex(0xA8A4B4));
            }
        }
    }

    /// <summary>Shallow water with rings of foam.</summary>
    private static void Tide(GroundPainter p)
    {
        p.Layer(Hex(0x2C88C0), Hex(0x54B4DC), .82f, 2);
        for (int ring = 0; ring < 5; ring++)
        {
            int waves = 4 + ring * 2;
            for (int i = 0; i < waves; i++)
            {
                float turn = (i + .5f * ring) * 360 / waves, span = 250f / waves;
                p.Next(ring * 31 + i);
                Vector2[] way = [.. Enumerable.Range(0, 9).Select(
                    step => At(turn + span * step / 8, (.2f + ring * .165f + .012f * Sin(step * 90)) * Reach(turn) / .9f))];
                p.Strip(way, .036f, ring == 4 ? Hex(0xF0FAFC) : Hex(0xA8DCF0), static share => Sin(share * 180));
            }
        }
    }

    /// <summary>Padded patches with a seam around each.</summary>
    private static void Quilt(GroundPainter p)
    {
        p.Layer(Hex(0x8C74B8), Hex(0x9C84C4), .94f);
        ReadOnlySpan<int> colors = [0xB49CDC, 0xD4C8E8, 0x9478C4, 0xC8A8D0];
        Vector3[] cloth = [Hex(colors[0]), Hex(colors[1]), Hex(colors[2]), Hex(colors[3])];
        p.Tile(.21f, .21f, .02f, 0, (row, column) => cloth[(row + 2 * column & 3)], 45);
    }

    /// <summary>Boxes that were folded flat, with their tape.</summary>
    private static void Cardboard(GroundPainter p)
    {
        p.Layer(Hex(0x987044), Hex(0xA87C4C), .92f);
        p.Strew(30, .8f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            p.Sheet(place, turn, .2f, .14f, Mix(Hex(0xB88C58), Hex(0xCCA470), Chance(i, 4)), .01f, .68f);
            p.Strip([place - At(turn, .2f), place + At(turn, .2f)], .05f, Hex(0xDCC494));
            p.Strip([place - At(turn, .2f), place + At(turn, .2f)], .008f, Hex(0x987044));
        });
    }
}
