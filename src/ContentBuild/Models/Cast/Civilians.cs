/*
 * Builds five workers as geometry in a MeshBuilder. Each method describes a Figure in an
 * initialiser, calls Body and then Face on it, and adds headgear and a load inside using blocks,
 * which decide the part of the figure that a piece belongs to. CastModels registers them at a
 * detail below 1, so ForBattle builds them rounded and moderates their colours afterwards. Nothing
 * is kept between calls. Hands and loads are matched only by their numbers, so moving one means
 * checking the other.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>The workers seen in bases. They have no cards and don't fight.</summary>
internal static class Civilians
{
    /// <summary>A tall hat and a taller ladle.</summary>
    public static void Cook(MeshBuilder m)
    {
        Figure f = new Figure(m) { Skin = Tan, Coat = White, Trousers = Teal, Girth = 1.22f, Gloves = Tan, RightHand = V(-.26f, .56f, .26f),
            LeftHand = V(.25f, .46f, .24f) }.Body().Face(4, 1, Ginger);
        using (f.Head())
        {
            f.Hair(Ginger, .8f);
            f.Moustache(Ginger, 1.2f);
            // The pairs are radius and height. The last two share the height .40 and end at radius
            // 0, which closes the crown with a flat top.
            m.Lathe([(.17f, .10f), (.19f, .105f), (.185f, .19f), (.235f, .28f), (.21f, .37f), (.10f, .40f), (0, .40f)], 10, White * .9f, White * .95f, White,
                White, White * 1.03f, White);
        }

        f.Apron(Orange);
        using (f.InRight(20, 0, 30, isThin: true))
        {
            m.Rod(V(0, -.20f, 0), V(0, .44f, 0), .018f, Wood, 6);
            // The bowl reaches down to .47 - .085 = .385, so the handle, which ends at .44, runs
            // into it without a gap.
            m.Pebble(V(0, .47f, .03f), V(.075f, .085f, .060f), Copper, 2, 8, 5);
        }
    }

    /// <summary>Carries a crate on the shoulder.</summary>
    public static void Porter(MeshBuilder m)
    {
        // The right hand is at -x because the figure faces the viewer. At .82 it is .46 higher
        // than the left, to bear the crate.
        Figure f = new Figure(m) { Skin = Umber, Coat = Sailcloth, Stripes = Teal, Trousers = DarkOlive, Girth = 1.2f, Gloves = Umber,
            RightHand = V(-.32f, .82f, .06f), LeftHand = V(.27f, .36f, .08f),
            Looks = new Looks { Grins = true, Eyes = V(1.1f, 1.1f) } }.Body().Face(7, 1, Ink);
        using (f.Hat())
        using (m.At(0, .026f, -.012f))
        {
            // a flat cap with a peak
            m.Lathe([(.165f, .06f), (.195f, .07f), (.235f, .15f), (.20f, .20f), (0, .225f)], 10, Leather, DarkTeal, Teal, Teal * 1.1f, Teal * 1.2f);
            m.Pebble(V(0, .085f, .19f), V(.13f, .022f, .10f), Leather, 2.4f, 8, 4);
        }

        using (f.InRight())
        {
            using MeshBuilder.Scope place = m.At(-.06f, .02f, -.06f, 0, .86f);
            m.Box(-.02f, .03f, 0, .38f, .30f, .42f, Plank, .03f, Wood, closed: true);
            // This band is .02 wider and deeper than the crate, so it stands out by .01 on each
            // side and their faces don't coincide.
            m.Box(-.02f, .14f, 0, .40f, .06f, .44f, Wood, 0);
            // The crate's top is at .03 + .30 = .33 and the balls reach down to .36 - .065 = .295,
            // so they look packed in rather than hovering.
            m.Ball(V(.06f, .36f, .06f), .065f, Orange, 7, 5);
            m.Ball(V(-.08f, .36f, -.06f), .065f, Orange, 7, 5);
        }
    }

    /// <summary>A long broom and a longer scarf.</summary>
    public static void Sweeper(MeshBuilder m)
    {
        Figure f = new Figure(m) { Skin = Pale, Coat = Denim, Trousers = DarkTeal, Girth = .86f, Tall = .07f, Gloves = Orange, TwoHanded = true,
            RightHand = V(-.16f, .60f, .22f), LeftHand = V(.12f, .42f, .30f) }.Body().Face(8, .8f, Grey);
        using (f.Hat())
        {
            // a knitted cap with a bobble
            m.Lathe([(.185f, .05f), (.205f, .06f), (.200f, .12f), (.185f, .125f), (.16f, .23f), (.06f, .30f), (0, .30f)], 10, Cream, Cream, Cream, Orange,
                Orange * 1.05f, Orange * 1.1f);
            m.Ball(V(0, .33f, 0), .07f, Cream, 7, 5);
        }

        using (f.Scarf())
        {
            m.Drum(0, .66f, .01f, .135f, .08f, Orange, 10, .02f);
            // The loose end hangs down the back, at -z. Its top, .36 + .32 = .68, overlaps the
            // wound part, which starts at .66.
            m.Box(.05f, .36f, -.20f, .11f, .32f, .04f, Orange, .01f);
        }

        using (f.Hands(isThin: true))
        {
            m.Rod(V(0, 0, -.28f), V(0, 0, .56f), .018f, Plank, 6);
            // The handle lies along z, as a barrel would. The bristles start at .54, just before
            // it ends at .56, and widen from .10 to .30.
            m.Loft([Outline.Section(.54f, (-.05f, -.03f), (.05f, -.03f), (.05f, .03f), (-.05f, .03f)),
                Outline.Section(.78f, (-.15f, -.05f), (.15f, -.05f), (.15f, .05f), (-.15f, .05f))], Warm);
        }
    }

    /// <summary>Carries a tall stack of forms. The eyeshade tells office workers from all others.</summary>
    public static void OfficeClerk(MeshBuilder m)
    {
        Figure f = new Figure(m) { Skin = Pale, Coat = Paper, Trousers = Violet, Boots = Gunmetal, Gloves = Pale, Suit = true, Girth = .86f, Tall = .04f,
            TwoHanded = true, RightHand = V(-.15f, .44f, .28f), LeftHand = V(.15f, .44f, .28f) }.Body().Face(6, -.2f, Ink);
        using (f.Head())
        {
            f.Hair(Ink * 1.5f, 1);
            f.Glasses(Gunmetal, Ice);
            using (m.At(TurnX(-8) * Move(0, .03f, -.02f)))
            {
                // The profile starts and ends at radius .16 and never reaches 0, so the band stays
                // open at the top and shows the hair.
                m.Lathe([(.16f, .07f), (.205f, .07f), (.200f, .125f), (.16f, .125f)], 12, Gunmetal);
                m.Pebble(V(0, .095f, .21f), V(.19f, .022f, .13f), Crimson * 1.3f, 2.6f, 8, 4);
            }
        }

        // The stack hangs on the joint that moves both arms, not on one hand, so it stays between
        // the hands when they move together.
        using (f.On(Bones.ARMS))
        {
            Vector3[] colours = [Paper, Bone, Crimson, Bone, Paper, Bone];
            for (int i = 0; i < colours.Length; i++)
            {
                // Sheaves shift sideways by -.015, 0 and .015 in turn. Each is .05 high and they
                // are .055 apart, which leaves a gap of .005 between neighbours.
                using (m.At(.015f * (i % 3 - 1), .42f + i * .055f, .34f, (Chance(i, 3) - .5f) * 24))
                    m.Box(0, 0, 0, .26f, .05f, .22f, colours[i], 0, closed: true);
            }
        }
    }

    /// <summary>Serves tea from a tray.</summary>
    public static void Steward(MeshBuilder m)
    {
        Figure f = new Figure(m) { Skin = Brown, Coat = Crimson * 1.2f, Trousers = Gunmetal, Boots = Gunmetal, Gloves = White, Suit = true, Girth = 1.18f,
            TwoHanded = true, RightHand = V(-.17f, .50f, .28f), LeftHand = V(.17f, .50f, .28f) }.Body().Face(8, .7f, Ink);
        using (f.Head())
            f.Hair(Ink * 1.3f, .8f);
        using (f.Hat())
        {
            m.Drum(0, .10f, -.01f, .165f, .15f, Crimson * 1.3f, 10, .015f);
            // The band starts at the same height as the hat but is .01 larger in radius, or it
            // would vanish inside it.
            m.Drum(0, .10f, -.01f, .175f, .045f, Gold, 10, 0);
        }

        using (f.On(Bones.ARMS))
        {
            m.Drum(0, .53f, .36f, .23f, .025f, LightSlate, 10, 0, closed: true);
            m.Pebble(V(-.06f, .63f, .36f), V(.09f, .085f, .09f), White, 2, 8, 5);
            m.Ball(V(-.06f, .73f, .36f), .025f, Gold, 5, 3);
            // The spout starts at x = .01, inside the pot, whose side is at -.06 + .09 = .03.
            m.Rod(V(.01f, .61f, .36f), V(.09f, .69f, .36f), .022f, White, 5);
            // The cups stand at .53 + .025 = .555, the top of the tray, so they must be moved
            // along with it.
            m.Drum(.12f, .555f, .43f, .045f, .065f, Ice, 7, 0);
            m.Drum(.10f, .555f, .27f, .045f, .065f, Ice, 7, 0);
        }
    }
}
