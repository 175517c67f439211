/*
 * Turns a table of rows into model recipes whose names start with "Ground_", one for each kind of
 * ground. Ground wraps a painting method into a recipe: when that is built, it makes a
 * GroundPainter on the mesh, tints the ground unless it is vast, and hands the painter over. The
 * painting methods keep no state. Most lay a base with Drift or Tile and then let Strew call them
 * back with a place and a number, from which Chance and remainders derive size, turn and colour.
 * What is called later is meant to lie above what came before, so the order of calls matters.
 */
using static Ironvale.ContentBuild.Models.Effects.GroundPainter;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What spells lay on the ground: a material and a colour of its own for each, in drifts and pieces.</summary>
internal sealed class SpellGrounds : IModelSource
{
    /// <summary>
    /// The seeds run from 1 to 21 without repeats, and a new row needs one of its own, or its
    /// drifts would lie like those of another. Each read of the property makes new recipes, but
    /// nothing is painted until one of them is built.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        Ground("Coins", 1, 0xFCB414, Coins),
        Ground("Papers", 2, 0x5C58F0,
            static p => Papers(p, Hex(0x787CD4), [Hex(0xF4E8CC), Hex(0xECD8A8), Hex(0xF4E4BC)], Hex(0x7080A8)), whirls: true),
        Ground("Copies", 3, 0xF07058,
            static p => Papers(p, Hex(0xE08878), [Hex(0xFCC8C4), Hex(0xFCE8A4), Hex(0xFCF4EC)], Hex(0xA85C70)), whirls: true),
        Ground("Letters", 4, 0x3CA0F8,
            static p => Papers(p, Hex(0x5C98D0), [Hex(0xFCF4E4), Hex(0xB8DCF8), Hex(0xF4D0B0)], Hex(0x3868B0)), whirls: true),
        Ground("Magnetic", 5, 0x7C48E8, Magnetic),
        Ground("Carpet", 6, 0xC83068, Carpet),
        Ground("Scorched", 7, 0x3048C0, Scorched),
        Ground("Lamps", 8, 0x38DCFC, Lamps),
        Ground("Plates", 9, 0xE87020, Plates),
        Ground("Ink", 10, 0xE038B0, Ink, .06f),
        Ground("Tablecloth", 11, 0x58D030, Tablecloth, .16f),
        Ground("Deck", 12, 0xC87028, static p => Planks(p, Hex(0xA8683C), Hex(0xC88C50), Note), .1f),
        Ground("Stage", 13, 0xFCD020, static p => Planks(p, Hex(0xE8A430), Hex(0xFCCC58), Bulb), .1f),
        Ground("Rays", 14, 0xFCDC60, Rays, -.1f, isVast: true),
        Ground("Mist", 15, 0xD0E4FC, Mist),
        Ground("Mat", 16, 0x10C8A0, Mat),
        Ground("Bills", 17, 0xB48CFC, Bills, whirls: true),
        Ground("Tide", 18, 0x1888E8, Tide, .08f),
        Ground("Quilt", 19, 0xA05CE8, Quilt, .1f),
        Ground("Cardboard", 20, 0xD89040, Cardboard, whirls: true),
        Ground("Gale", 21, 0xA8D858, Gale, .24f, isVast: true),
    ];

    /// <param name="seed">Lets the drifts of each lie in other places.</param>
    /// <param name="color">Of the light on the ground.</param>
    /// <param name="isVast">It covers half an island, which stays as it is.</param>
    private static ModelRecipe Ground(string name, int seed, int color, Action<GroundPainter> build, float breadth = 0, bool whirls = false,
        bool isVast = false) => new("Ground_" + name, m =>
        {
            // Made within the recipe's lambda, so that each build starts with a fresh painter and
            // the same seed.
            var painter = new GroundPainter(m, seed) { Breadth = breadth, Whirls = whirls, Color = Hex(color) };
            // Only Rays and Gale go without. Mist, Mat and Cardboard call neither Drift nor Tile,
            // so the tint is the only base that they have below their pieces.
            if (!isVast)
                painter.Tint();
            build(painter);
        });

    private static void Coins(GroundPainter p)
    {
        p.Drift(Hex(0xE09010), Hex(0xF8B828));
        p.Strew(9, 1.44f, (place, i) =>
        {
            // The second argument of Chance tells the draws for one coin apart: 3 for its size, 4
            // for its tone. With the same number for both, the largest coins would also be the
            // lightest. For draws from 0 to 1, the radius goes from .058 to .072.
            float radius = .058f + .014f * Chance(i, 3);
            Vector3 gold = Mix(Hex(0xF0A81C), Hex(0xFCCC48), Chance(i, 4));
            p.Disc(place, radius, gold, .012f, 9);
            // The shine is moved by .01 and has .6 of the radius. For the smallest coin that
            // reaches .035 + .01 = .045 from the middle, still within its .058. Shines in Mist and
            // Ink lean the same way, towards -x and +y.
            p.Disc(place + V(-.006f, .008f), radius * .6f, Mix(gold, Hex(0xFFF4B0), .5f), 0, 7);
        });
    }

    /// <summary>Low clouds, which run into each other.</summary>
    private static void Mist(GroundPainter p)
    {
        // The tones are the outer loop, so that the dark discs of all clouds are laid before any
        // lighter one. With the loops swapped, the dark rim of a cloud would cut into its
        // neighbour instead of running into it. This relies on Strew giving the same places each
        // time for the same arguments.
        ReadOnlySpan<(float Smaller, int Color)> tones = [(0, 0x90A8CC), (.016f, 0xC8DAEC), (.05f, 0xECF4FA)];
        // For a draw of 0, the three discs have radii of .07, .054 and .02, so even the last stays
        // above zero if a tone's Smaller is below .07.
        foreach ((float smaller, int color) in tones)
            p.Strew(56, 1, (place, i) => p.Disc(place + V(-smaller, smaller) * .5f, .07f + .07f * Chance(i, 3) - smaller, Hex(color), 0, 12), lies: true);
    }

    /// <summary>Forms with a heading and lines of writing.</summary>
    private static void Papers(GroundPainter p, Vector3 below, Vector3[] sheets, Vector3 ink)
    {
        p.Drift(below, below * 1.14f);
        p.Strew(6, 1.26f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            // Sheets take turns by number, so the array must not be empty: the remainder by a
            // length of 0 would throw.
            p.Sheet(place, turn, .085f, .115f, sheets[i % sheets.Length]);
            // Both are relative to the sheet's own turn. The heading lies .038 * 1.8 = .068 above
            // the middle, the two lines .008 and .046 below it.
            Vector2 across = At(turn, .058f), up = At(turn + 90, .038f);
            p.Strip([place + up * 1.8f - across, place + up * 1.8f + across], .03f, i % 3 == 0 ? Hex(0xD83C48) : ink);
            for (int line = -1; line <= 0; line++)
                p.Strip([place + up * (line - .2f) - across, place + up * (line - .2f) + across * (line < 0 ? .1f : 1)], .014f, ink);
        });
    }

    /// <summary>Filings, among magnets.</summary>
    private static void Magnetic(GroundPainter p)
    {
        p.Drift(Hex(0x5C4890), Hex(0x8C70C8));
        // Scaling the place itself puts the three points on a line through the centre, so filings
        // point at it and grow with their distance: .16 long at a distance of 1, .08 at .5. The
        // width factor goes from .2 at the ends to 1.2 in the middle.
        p.Strew(90, 1, (place, i) => p.Strip([place * 1.08f, place, place * .92f], .028f, Mix(Hex(0x443468), Hex(0xC8B4F0), Chance(i, 3)),
            static share => Sin(share * 180) + .2f), lies: true);
        p.Strew(6, 1.44f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            // Seven points at steps of 30 degrees make half a circle, from turn to turn + 180. Its
            // top is at turn + 90, so the legs go towards turn - 90, away from it.
            Vector2[] bow = [.. Enumerable.Range(0, 7).Select(step => place + At(turn + step * 30, .05f))];
            Vector2 leg = At(turn - 90, .06f);
            Vector2[] magnet = [bow[0] + leg, .. bow, bow[^1] + leg];
            // The same line twice: the dark one is .02 wider and comes first, which leaves a
            // contour of .01 on each side of the red one.
            p.Strip(magnet, .056f, Hex(0x581830));
            p.Strip(magnet, .036f, Hex(0xF03040));
            // The outer half of each leg is painted over in white, so this has to follow the red
            // strip.
            foreach (Vector2 pole in (ReadOnlySpan<Vector2>)[bow[0], bow[^1]])
                p.Strip([pole + leg * .5f, pole + leg], .036f, Hex(0xF4F4FC));
        });
    }

    /// <summary>Torn velvet with stars. One of five is golden.</summary>
    private static void Carpet(GroundPainter p)
    {
        p.Drift(Hex(0x80384C), Hex(0x985064));
        // Ten corners at steps of 36 degrees, far and near in turn, give a star with five points.
        // Each star is turned by 25 degrees more than the one before.
        p.Strew(7, 1.37f, (place, i) => p.Piece(place,
            [.. Enumerable.Range(0, 10).Select(corner => At(90 + i * 25 + corner * 36, corner % 2 == 0 ? .078f : .038f))],
            i % 5 == 0 ? Hex(0xFCC430) : Hex(0xF0BCC8)));
    }

    /// <summary>Soot and burnt cables, in which the last current glows.</summary>
    private static void Scorched(GroundPainter p)
    {
        p.Drift(Hex(0x384060), Hex(0x5C6890));
        p.Strew(26, 1, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            // Five points along .22, each pushed aside by up to .035. Adding 9 makes the draws 7
            // to 11, apart from the 3 of the turn and from each other, so that the crack is jagged
            // and not just shifted.
            Vector2[] crack = [.. Enumerable.Range(-2, 5).Select(step =>
                place + At(turn, step * .055f) + At(turn + 90, (Chance(i, step + 9) - .5f) * .07f))];
            p.Strip(crack, .05f, Hex(0x1C2038), static share => Sin(share * 180) + .2f);
            p.Strip(crack, .024f, Hex(0x78DCFC), static share => Sin(share * 180) + .2f);
        }, lies: true);
        p.Strew(6, 1.44f, (place, i) =>
        {
            float turn = Chance(i, 5) * 360;
            Vector2 along = At(turn, .1f), aside = At(turn + 60, .036f);
            // The two inner points swap sides, which makes the zigzag. In the order place + aside,
            // place - aside there would be hardly a kink back.
            Vector2[] bolt = [place + along, place - aside, place + aside, place - along];
            // The factor falls from 1.15 to .15, that of the yellow strip from 1.1 to .1, so the
            // bolt ends in a point and its dark contour still shows there.
            p.Strip(bolt, .062f, Hex(0x4C3410), static share => 1.15f - share);
            p.Strip(bolt, .038f, Hex(0xFCCC28), static share => 1.1f - share);
        });
    }

    /// <summary>Shards of glass from the lamps.</summary>
    private static void Lamps(GroundPainter p)
    {
        p.Drift(Hex(0x48A8C0), Hex(0x7CD4E4));
        p.Strew(8, 1.44f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            // The corners go around with rising angles, as in the other calls of Piece here. The
            // gaps of 110, 105 and 145 degrees are below 180, so the place lies inside the shard.
            p.Piece(place, [At(turn, .1f), At(turn + 110, .05f), At(turn + 215, .065f)], Mix(Hex(0x8CE4F4), Hex(0xF4FCFC), Chance(i, 4)), .01f);
        });
    }

    /// <summary>Of iron, among hot rivets.</summary>
    private static void Plates(GroundPainter p)
    {
        // The shift by 20 keeps the arguments of Chance positive for rows and columns down to -19.
        // Planks shifts by 40, so the same cell gets another draw there.
        p.Tile(.24f, .2f, .016f, .5f, static (row, column) => Mix(Hex(0x8C8478), Hex(0xB8AC9C), Chance(row + 20, column + 20)));
        p.Strew(9, 1.66f, (place, _) => p.Disc(place, .034f, Hex(0xFC9430), .014f, 8));
    }

    /// <summary>Puddles with shining edges, and drops that leap out of them.</summary>
    private static void Ink(GroundPainter p)
    {
        p.Drift(Hex(0x78347C), Hex(0x984C94));
        p.Strew(30, 1.1f, (place, i) =>
        {
            float radius = .03f + .05f * Chance(i, 3);
            p.Disc(place, radius, i % 3 == 0 ? Hex(0x602864) : Hex(0xB4549C), .01f, 12);
            // An arc from 100 to 180 degrees at .65 of the radius, hence on the side of -x and +y,
            // where the drops below have their shine too. Its width is zero at both ends.
            p.Strip([.. Enumerable.Range(0, 6).Select(step => place + At(100 + step * 16, radius * .65f))], .018f,
                Hex(0xFCB8F0), static share => Sin(share * 180));
        }, lies: true);
        p.Strew(7, 1.15f, (place, i) =>
        {
            float radius = .06f + .03f * Chance(i, 3);
            p.Disc(place, radius, Hex(0xC83C9C));
            p.Disc(place + V(-.3f, .3f) * radius, radius * .4f, Hex(0xFCB8F0), 0, 7);
        });
    }

    /// <summary>Bowls are left on it.</summary>
    private static void Tablecloth(GroundPainter p)
    {
        // The lowest bit gives 0 or 1 for negative rows and columns too, where a remainder could
        // be -1 and would miss the first two cases. Even with even is dark, odd with odd light,
        // and the mixed ones lie between, as in checked cloth.
        p.Tile(.115f, .115f, 0, 0, static (row, column) => (row & 1, column & 1) switch
        {
            (0, 0) => Hex(0x2C9C90),
            (1, 1) => Hex(0xFCF8E8),
            _ => Hex(0x98D0BC),
        });
        p.Strew(6, 1.37f, (place, _) =>
        {
            // From the largest to the smallest, as each disc covers the middle of the one before:
            // outside, rim and soup.
            p.Disc(place, .058f, Hex(0x2C7C74));
            p.Disc(place, .046f, Hex(0xFCF8E8), 0);
            p.Disc(place, .036f, Hex(0xF08C30), 0);
        });
    }

    /// <summary>
    /// Shared by the deck and the stage, which differ in their woods and in the item that is put on
    /// each strewn place after the boards are laid.
    /// </summary>
    private static void Planks(GroundPainter p, Vector3 wood, Vector3 light, Action<GroundPainter, Vector2> item)
    {
        p.Tile(.34f, .105f, .014f, .37f, (row, column) => Mix(wood, light, Chance(row + 40, column + 40)));
        p.Strew(6, 1.44f, (place, _) => item(p, place));
    }

    private static void Note(GroundPainter p, Vector2 place)
    {
        // The first round draws the contour, the second the note itself. With a line of .02 the
        // strip is .04 wide and the head has a radius of .046; with 0 they are .02 and .036, so
        // the contour is .01 all around.
        foreach ((float line, Vector3 color) in (ReadOnlySpan<(float, Vector3)>)[(.02f, Hex(0x68341C)), (0, Hex(0xFCD848))])
        {
            p.Strip([place + V(.028f, -.05f), place + V(.028f, .08f), place + V(.07f, .05f)], .02f + line, color);
            p.Disc(place + V(0, -.05f), .036f + line / 2, color, 0);
        }
    }

    private static void Bulb(GroundPainter p, Vector2 place)
    {
        p.Disc(place, .046f, Hex(0xF8C030), .014f);
        p.Disc(place, .026f, Hex(0xFFF8D0), 0, 8);
    }

    /// <summary>Needles of compasses, which all point outwards. They are far apart, as they cover half an island.</summary>
    private static void Rays(GroundPainter p) => p.Strew(8, .8f, (place, i) =>
    {
        // The direction from the centre outwards. The place must not be the centre itself, as a
        // vector of length zero has no direction and Normalize would give NaN.
        Vector2 tip = Vector2.Normalize(place) * (i % 3 == 0 ? .12f : .08f);
        // The dark backing is 1.15 times as long as the needle at both ends and comes first, so
        // that it shows around the golden half, which points outwards, and the pale half, which
        // points inwards.
        p.Strip([place + tip * 1.15f, place, place - tip * 1.15f], .056f, Hex(0x284C80), static share => Sin(share * 180) + .1f);
        p.Strip([place, place + tip], .04f, Hex(0xFCBC28), static share => 1.05f - share);
        p.Strip([place, place - tip], .04f, Hex(0xFCF8E8), static share => 1.05f - share);
    });

    /// <summary>Coils of a lifeline, on which pennants are left.</summary>
    private static void Mat(GroundPainter p)
    {
        p.Strew(26, 1.5f, (place, i) =>
        {
            // Counts down, so that radii of .09, .06 and .03 are laid in this order; counting up,
            // the largest disc would hide the others.
            for (int ring = 3; ring > 0; ring--)
                p.Disc(place, ring * .03f, ring % 2 == 0 ? Hex(0xF4E4C4) : Hex(0xF07830), .01f, 12);
        }, lies: true);
        p.Strew(7, 1.37f, (place, i) =>
        {
            float turn = Chance(i, 3) * 360;
            p.Piece(place, [At(turn, .09f), At(turn + 130, .06f), At(turn + 230, .06f)], i % 2 == 0 ? Hex(0x20B8A0) : Hex(0xFCD060));
        });
    }

    /// <summary>They have unrolled towards the rim, each with its sum in red.</summary>
    private static void Bills(GroundPainter p)
    {
        p.Drift(Hex(0xA494D0), Hex(0xC4B8E8));
        p.Strew(6, .97f, (place, i) =>
        {
            const float WIDTH = .12f;
            Vector2 ahead = Vector2.Normalize(place);
            // Six points from .15 inside the place to .1 outside it. The sine moves them sideways
            // by up to .03, and i * 50 shifts the wave, so that the bills do not all curl alike.
            Vector2[] way = [.. Enumerable.Range(-3, 6).Select(step =>
                place + ahead * (step * .05f) + V(ahead.Y, -ahead.X) * (.03f * Sin(step * 70 + i * 50)))];
            p.Strip(way, WIDTH + .024f, Hex(0x685C80));
            p.Strip(way, WIDTH, i % 2 == 0 ? Hex(0xFCF8EC) : Hex(0xECE4F4));
            // Leaves out both ends of the paper, so the lines are 1 to 4. Their right ends are at
            // .4, 1.4, -.6 and .4 of across, which makes them uneven. The last, nearest to the
            // rim, is the red sum.
            for (int line = 1; line < way.Length - 1; line++)
            {
                Vector2 across = V(ahead.Y, -ahead.X) * (WIDTH * .3f);
                p.Strip([way[line] - across, way[line] + across * (line % 3 - .6f)], .018f, line == way.Length - 2 ? Hex(0xE03448) : Hex(0x9088A8));
            }
        });
    }

    /// <summary>Shallow water with crests of foam.</summary>
    private static void Tide(GroundPainter p)
    {
        p.Drift(Hex(0x2088CC), Hex(0x48B4E4));
        p.Strew(40, 1, (place, i) =>
        {
            float turn = float.RadiansToDegrees(MathF.Atan2(place.Y, place.X)), span = 9 + 12 * Chance(i, 3);
            // Seven points along an arc around the centre, span degrees to either side. The
            // distance shrinks with the square of the step, by .036 at both ends, so a crest
            // bulges outwards more than a circle would.
            p.Strip([.. Enumerable.Range(-3, 7).Select(step => At(turn + span * step / 3, place.Length() - .004f * step * step))], .045f,
                Mix(Hex(0xB8E8F8), Hex(0xFCFCFC), Chance(i, 4)), static share => Sin(share * 180));
        }, lies: true);
    }

    /// <summary>Padded patches with a seam around each, and pillows.</summary>
    private static void Quilt(GroundPainter p)
    {
        Vector3[] cloth = [Hex(0xB08CF0), Hex(0xE8D8FC), Hex(0x8C64D0), Hex(0xE0B0E8)];
        // The mask gives an index from 0 to 3 for negative cells too, and needs exactly four
        // cloths. A step along the column changes it by 2, one along the row by 1, so patches side
        // by side differ in colour.
        p.Tile(.17f, .17f, .018f, 0, (row, column) => cloth[(row + 2 * column & 3)], 45);
        // Chance is asked anew for each corner, so the pillow keeps its shape only because equal
        // arguments give equal draws. The sides of a square with corners at .085 would be .060
        // from its middle; .058 pulls them in a little.
        p.Strew(6, 1.3f, (place, i) => p.Piece(place,
            [.. Enumerable.Range(0, 8).Select(corner => At(Chance(i, 3) * 360 + corner * 45, corner % 2 == 0 ? .085f : .058f))], cloth[1 + i % 2]));
    }

    /// <summary>Gusts that drive leaves around, far apart and fine, as they cover half an island.</summary>
    private static void Gale(GroundPainter p)
    {
        p.Strew(34, 1, (place, i) =>
        {
            float turn = float.RadiansToDegrees(MathF.Atan2(place.Y, place.X)), span = 12 + 12 * Chance(i, 3);
            // Nine points whose distance grows by .012 with each step, so a gust is a piece of a
            // spiral that leads outwards, from .048 inside the place to .048 outside it.
            Vector2[] way = [.. Enumerable.Range(-4, 9).Select(step => At(turn + span * step / 4, place.Length() + .012f * step))];
            p.Strip(way, .034f, Hex(0x88B8B0), static share => Sin(share * 180));
            p.Strip(way, .02f, Hex(0xF4FCF8), static share => Sin(share * 180));
        }, lies: true);
        p.Strew(24, 2.1f, (place, i) =>
        {
            float turn = Chance(i, 5) * 360;
            // Two far corners nearly opposite each other and two near ones between them give a
            // narrow leaf.
            p.Piece(place, [At(turn, .034f), At(turn + 70, .014f), At(turn + 180, .03f), At(turn + 290, .014f)],
                Mix(Hex(0x68A428), Hex(0xD0B838), Chance(i, 4)), .004f);
        });
    }

    /// <summary>Boxes that were folded flat, with their tape.</summary>
    private static void Cardboard(GroundPainter p)
    {
        p.Strew(5, .97f, (place, i) =>
        {
            const float SIZE = .12f;
            float turn = Chance(i, 3) * 360;
            p.Sheet(place, turn, SIZE, SIZE * .7f, Mix(Hex(0xB8803C), Hex(0xE0AC68), Chance(i, 4)), .012f);
            // The tape runs along the turn of the sheet over twice SIZE, so it has to use the same
            // turn and size as the sheet above.
            p.Strip([place - At(turn, SIZE), place + At(turn, SIZE)], SIZE / 3, i % 3 == 0 ? Hex(0x30B0A0) : Hex(0xF4DCA4));
        });
    }
}
