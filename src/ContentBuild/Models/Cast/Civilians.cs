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
            m.Lathe([(.17f, .10f), (.19f, .105f), (.185f, .19f), (.235f, .28f), (.21f, .37f), (.10f, .40f), (0, .40f)], 10, White * .9f, White * .95f, White,
                White, White * 1.03f, White);
        }

        using (f.Upper())
            m.Box(0, .31f, .18f, .26f, .30f, .03f, Orange, .01f);
        using (f.InRight(25))
        {
            m.Rod(V(0, -.38f, 0), V(0, .22f, 0), .018f, Wood, 6);
            m.Pebble(V(0, -.42f, .03f), V(.085f, .055f, .085f), Copper, 2, 8, 5);
        }
    }

    /// <summary>Carries a crate on the shoulder.</summary>
    public static void Porter(MeshBuilder m)
    {
        Figure f = new Figure(m) { Skin = Umber, Coat = Sailcloth, Stripes = Olive, Trousers = DarkOlive, Girth = 1.1f, Gloves = Umber,
            RightHand = V(-.32f, .82f, .06f), LeftHand = V(.27f, .36f, .08f) }.Body().Face(-4, .7f, Ink);
        using (f.Head())
            m.Pebble(V(0, .11f, -.01f), V(.195f, .115f, .19f), Olive, 2.2f, 10, 5, Olive * 1.2f);
        using (f.InRight())
        {
            m.Box(-.02f, .03f, 0, .38f, .30f, .42f, Plank, .03f, Wood, closed: true);
            m.Box(-.02f, .14f, 0, .40f, .06f, .44f, Wood, 0);
            m.Ball(V(.06f, .36f, .06f), .065f, Orange, 7, 5);
            m.Ball(V(-.08f, .36f, -.06f), .065f, Orange, 7, 5);
        }
    }

    /// <summary>Carries a tall stack of forms.</summary>
    public static void OfficeClerk(MeshBuilder m)
    {
        Figure f = new Figure(m) { Skin = Brown, Coat = PaleIce * .9f, Trousers = Slate, Boots = Gunmetal, Gloves = Brown, Suit = true, Girth = .94f,
            TwoHanded = true, RightHand = V(-.15f, .44f, .28f), LeftHand = V(.15f, .44f, .28f) }.Body().Face(6, -.2f, Leather);
        using (f.Head())
        {
            f.Hair(Leather * 1.2f, 1);
            f.Glasses(Gunmetal, Ice * .9f, .3f);
        }

        using (f.On(Bones.ARMS))
        {
            Vector3[] colours = [Paper, Bone, Crimson, Bone, Paper, Bone];
            for (int i = 0; i < colours.Length; i++)
            {
                using (m.At(.015f * (i % 3 - 1), .42f + i * .055f, .34f, (Chance(i, 3) - .5f) * 24))
                    m.Box(0, 0, 0, .26f, .05f, .22f, colours[i], 0, closed: true);
            }
        }
    }
}
