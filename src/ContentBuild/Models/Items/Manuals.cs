/*
 * Models what cards read, from a folded leaflet to a book in a tin, and a pile of handbooks. The
 * books share Book, and Standing leans one back and leaves its scope open so that emblems are
 * placed on the cover in the book's own coordinates. Star and Chevrons are built as flat prisms on
 * the ground, so they must be turned by 90 degrees to lie on an upright cover. The three constants
 * tie all of it together.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Items;

/// <summary>What cards read before their next rank. The better the card, the more book.</summary>
internal static class Manuals
{
    /// <summary>
    /// The front cover's outer face is at z = THICK / 2, and everything that is laid on it is
    /// measured from there.
    /// </summary>
    private const float WIDTH = 1, HEIGHT = 1.3f, THICK = .3f;

    /// <summary>A leaflet in three folds, with a figure that stands in the right place.</summary>
    public static void Pamphlet(MeshBuilder m)
    {
        Vector3 colour = ItemModels.ColourOf(Rarity.Common);
        for (int i = 0; i < 3; i++)
        {
            // The panels turn by 28, -28 and 28 degrees. Turned like that, a width of .58 spans
            // about .51, so with a spacing of .5 their edges meet.
            using (m.At(i * .5f - .5f, 0, 0, i % 2 == 0 ? 28 : -28))
            {
                m.Box(0, 0, 0, .58f, 1.2f, .04f, White, 0);
                m.Box(0, .92f, .02f, .58f, .28f, .02f, i == 1 ? Orange : colour * .7f, 0);
                // The middle panel gets no lines, because the figure stands there.
                for (int line = 0; line < 3 && i != 1; line++)
                    m.Box(0, .2f + line * .22f, .02f, .4f, .09f, .02f, colour * .6f, 0);
            }
        }

        // Repeats the place and turn of the middle panel, so that the figure lies flat on it.
        // Change both together.
        using (m.At(0, 0, 0, -28))
        {
            m.Pebble(V(0, .66f, .04f), V(.12f, .13f, .03f), DarkTeal);
            m.Pebble(V(0, .34f, .04f), V(.2f, .2f, .03f), DarkTeal, 2.6f);
        }
    }

    public static void Handbook(MeshBuilder m)
    {
        // The using statement closes the scope that Standing opened, after the emblem is on.
        using (Standing(m, ItemModels.ColourOf(Rarity.Rare) * .85f))
            Chevrons(m, White);
    }

    /// <summary>Bristles with markers, and the pencil is still in it.</summary>
    public static void Annotated(MeshBuilder m)
    {
        Vector3[] markers = [Orange, LightTeal, Warm];
        using (Standing(m, ItemModels.ColourOf(Rarity.Epic) * .8f))
        {
            for (int i = 0; i < 3; i++)
            {
                m.Box(WIDTH / 2 + .04f, .22f + i * .34f, i * .06f - .08f, .3f, .2f, .03f, markers[i], 0, closed: true);
                // These stick out of the top by .22. Their colours are shifted by one, so the
                // first at the top is LightTeal while the first at the side is Orange.
                m.Box(i * .26f - .22f, HEIGHT - .04f, .06f - i * .06f, .16f, .26f, .03f, markers[(i + 1) % 3], 0, closed: true);
            }

            // At .07 before the cover, the pencil's radius of .065 just clears it.
            Pencil(m, V(-.32f, .28f, THICK / 2 + .07f), V(.34f, 1.02f, THICK / 2 + .07f));
        }
    }

    /// <summary>The best of them is kept in a tin.</summary>
    public static void InItsTin(MeshBuilder m)
    {
        using (m.At(0, .12f, 0))
        using (Standing(m, ItemModels.ColourOf(Rarity.Legendary)))
        {
            // The turn brings the star's upper face to +z and its first tip, which pointed to -z,
            // upwards. Only then is it moved onto the cover.
            using (m.At(TurnX(90) * Move(0, .8f, THICK / 2 + .03f)))
                Star(m, .34f, .06f, Crimson * 1.2f);
        }

        // Drawn outside both scopes, so the tin stands straight while the book in it leans. Its
        // .36 hide the book's foot, which is raised to .12.
        m.Box(0, 0, 0, 1.4f, .36f, .7f, Crimson * 1.25f, .03f, Ink);
        m.Box(0, .09f, .36f, .6f, .18f, .03f, Cream, 0);
    }

    /// <summary>A closed book, leaning back, its cover towards +z. Build its emblem within the scope.</summary>
    private static MeshBuilder.Scope Standing(MeshBuilder m, Vector3 cover)
    {
        // The caller owns the returned scope and has to dispose of it, or all that follows leans
        // as well.
        MeshBuilder.Scope scope = m.At(TurnX(-10));
        Book(m, cover);
        return scope;
    }

    private static void Book(MeshBuilder m, Vector3 cover)
    {
        // The pages are .18 deep and end where the covers begin, at .09 on either side.
        m.Box(0, .03f, 0, WIDTH - .1f, HEIGHT - .06f, THICK - .12f, Paper, 0);
        m.Box(-WIDTH / 2, 0, 0, .1f, HEIGHT, THICK, cover * .8f, .02f, closed: true);
        foreach (int side in BothSides)
            m.Box(.03f, 0, side * (THICK / 2 - .03f), WIDTH - .04f, HEIGHT, .06f, cover, .015f, closed: true);
    }

    /// <summary>Handbooks for every rarity of cards, one on top of the other.</summary>
    public static void Pile(MeshBuilder m)
    {
        Rarity[] rarities = [Rarity.Epic, Rarity.Common, Rarity.Rare];
        foreach ((int index, Rarity rarity) in rarities.Index())
        {
            // Read from left to right: lay the book down with its cover up, bring its middle over
            // the origin, twist it by -16, 0 or 16 degrees, then lift it by the books below.
            // Twisting before centring would swing it around its foot.
            using (m.At(TurnX(-90) * Move(0, THICK / 2, HEIGHT / 2) * TurnY(index * 16 - 16) * Move(0, index * THICK, 0)))
            {
                Book(m, ItemModels.ColourOf(rarity) * .85f);
                // Only the top book shows its cover, and Rare is last in the array.
                if (rarity == Rarity.Rare)
                    Chevrons(m, White);
            }
        }
    }

    private static void Chevrons(MeshBuilder m, Vector3 colour)
    {
        for (int i = 0; i < 2; i++)
        {
            // The turn makes the prism's second coordinate point downwards, so the arms fall away
            // from the middle and the chevron points up. The tips are at .72 and 1.02.
            using (m.At(TurnX(90) * Move(0, .72f + i * .3f, THICK / 2)))
            {
                m.Prism([V(0, 0), V(-.34f, .22f), V(-.34f, .41f), V(0, .19f)], 0, .03f, 0, colour);
                m.Prism([V(0, 0), V(0, .19f), V(.34f, .41f), V(.34f, .22f)], 0, .03f, 0, colour);
            }
        }
    }

    private static void Pencil(MeshBuilder m, Vector3 tip, Vector3 end)
    {
        // Tip and end must differ, as a zero vector has no direction. The wood takes the first .16
        // from the tip, and the rubber goes .1 beyond end.
        Vector3 along = Vector3.Normalize(end - tip);
        m.Rod(tip + along * .16f, end, .065f, Oilskin, 6);
        m.Rod(tip + along * .16f, tip, .062f, Cream, 6, .01f);
        m.Rod(end, end + along * .1f, .07f, Wax, 6);
    }

    /// <summary>A flat star on the ground, its first tip towards -z.</summary>
    public static void Star(MeshBuilder m, float radius, float thick, Vector3 colour)
    {
        for (int i = 0; i < 5; i++)
        {
            // Tips are 72 degrees apart and the notches lie halfway, so neighbouring kites share
            // one: -90 + 36 and -18 - 36 are both -54. Each kite is convex, though the star is
            // not.
            float tip = i * 72 - 90;
            Vector2[] kite =
            [
                .. new[] { Vector3.Zero, Around(tip + 36, radius * .48f), Around(tip, radius), Around(tip - 36, radius * .48f) }.Select(p => V(p.X, p.Z)),
            ];
            m.Prism(kite, 0, thick, 0, colour);
        }
    }
}
