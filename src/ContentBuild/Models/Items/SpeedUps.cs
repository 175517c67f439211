/*
 * Models flasks of tea, a pair of gloves and a crane, each a stronger way to shorten work. Paired
 * objects reuse one helper in two scopes that mirror the tilt and differ in depth, so one stands
 * partly before the other. Within a scope, the turn comes before the move, so things tilt about
 * their own foot.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Items;

/// <summary>What takes time off building work: tea, hands and a crane.</summary>
internal static class SpeedUps
{
    /// <summary>
    /// Taken from the rarities, so the gloves' cuffs and the crane's cabin change along with the
    /// colours of cards.
    /// </summary>
    private static readonly Vector3 s_Blue = ItemModels.ColourOf(Rarity.Rare), s_Violet = ItemModels.ColourOf(Rarity.Epic);

    public static void Thermos(MeshBuilder m)
    {
        using (m.At(TurnZ(-14)))
            Flask(m, Teal);
        Cup(m, .62f, .35f);
    }

    public static void TwoThermoses(MeshBuilder m)
    {
        // A positive turn leans towards -x, so the left flask leans left and the other right, like
        // a V.
        using (m.At(TurnZ(12) * Move(-.3f, 0, -.15f)))
            Flask(m, Orange);
        using (m.At(TurnZ(-12) * Move(.3f, 0, .2f)))
            Flask(m, Teal);
    }

    public static void Flask(MeshBuilder m, Vector3 colour)
    {
        // Nine points make eight bands with a colour each. The points at .3 and .52 do not change
        // the radius of .34; they are there only to bound the cream stripe.
        m.Lathe([(.3f, 0), (.34f, .05f), (.34f, .3f), (.34f, .52f), (.34f, .92f), (.22f, 1.08f), (.28f, 1.1f), (.25f, 1.42f), (0, 1.44f)], 14,
            Steel, colour, Cream, colour, Steel, Cream, Cream, White);
        // Both ends are at x = .3, inside the wall of .34, so the handle has no visible gaps.
        m.Pipe(.055f, Dark, V(.3f, .9f, 0), V(.56f, .82f, 0), V(.56f, .3f, 0), V(.3f, .22f, 0));
    }

    private static void Cup(MeshBuilder m, float x, float z)
    {
        using (m.At(x, 0, z))
        {
            // The profile goes over the rim and down to the axis at .28, and that last band is the
            // tea.
            m.Lathe([(.17f, 0), (.25f, .34f), (.2f, .34f), (0, .28f)], 12, Cream, White, Chestnut);
            m.Pipe(.04f, Cream, V(.2f, .27f, 0), V(.36f, .22f, 0), V(.18f, .08f, 0));
        }
    }

    public static void Gloves(MeshBuilder m)
    {
        // Thumbs point inwards: 1 puts it at +x on the left glove, -1 at -x on the right one.
        using (m.At(TurnZ(14) * Move(-.4f, .12f, -.12f)))
            Glove(m, 1);
        using (m.At(TurnZ(-14) * Move(.36f, 0, .2f)))
            Glove(m, -1);
    }

    private static void Glove(MeshBuilder m, int thumb)
    {
        m.Lathe([(.3f, 0), (.32f, .08f), (.27f, .36f)], 12, White, s_Blue);
        m.Pebble(V(0, .64f, 0), V(.36f, .36f, .18f), Oilskin, 3, 12);
        // Roots are .23 apart and tips .29, so the fingers spread. The middle one is .1 longer.
        for (int i = 0; i < 3; i++)
            Finger(m, V(i * .23f - .23f, .8f, 0), V(i * .29f - .29f, i == 1 ? 1.36f : 1.26f, 0));
        Finger(m, V(thumb * .2f, .55f, 0), V(thumb * .6f, .92f, .06f));
    }

    private static void Finger(MeshBuilder m, Vector3 from, Vector3 tip)
    {
        m.Rod(from, tip, .125f, Oilskin, 10);
        // Slightly thicker than the finger, so the ball covers the rod's flat end.
        m.Ball(tip, .13f, Oilskin * 1.05f, 10);
    }

    /// <summary>Its load hangs over the edge.</summary>
    public static void Crane(MeshBuilder m)
    {
        m.Box(0, 0, 0, .9f, .22f, .8f, Dark, .05f);
        m.Box(0, .2f, 0, .32f, 1.4f, .3f, Oilskin, .04f);
        m.Box(.1f, 1.05f, .1f, .56f, .5f, .5f, s_Violet, .05f);
        m.Box(.14f, 1.18f, .33f, .34f, .22f, .06f, White, 0);
        // The arm reaches from -.75 to 1.15, while the base ends at .45. The weight at -.6 and the
        // load at .95 hang from its two ends.
        m.Box(.2f, 1.6f, 0, 1.9f, .26f, .28f, Oilskin, .04f, closed: true);
        m.Box(-.6f, 1.25f, 0, .42f, .6f, .46f, Dark, .05f, closed: true);
        // The rope starts within the arm and ends at .9, just inside the crate, whose top is at
        // .92.
        m.Rod(V(.95f, 1.7f, 0), V(.95f, .9f, 0), .05f, Dark);
        m.Box(.95f, .4f, 0, .6f, .52f, .6f, Plank, .05f, closed: true);
        // .03 wider than the crate, so the band stands out by .015 on each side and does not
        // flicker against its faces.
        m.Box(.95f, .58f, 0, .63f, .13f, .63f, Wood, .01f);
    }
}
