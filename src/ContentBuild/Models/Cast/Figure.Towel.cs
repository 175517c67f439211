using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Cast;

/// <content>The bath towel of those who had to be fished out of the sea.</content>
internal sealed partial class Figure
{
    private const int TOWEL_SIDES = 20;

    /// <summary>Its outline from the inside of the hem to the roll around the neck: radius and height.</summary>
    private static readonly (float Radius, float Y)[] s_Towel =
    [
        (.265f, .30f), (.298f, .27f), (.318f, .29f), (.322f, .33f), (.325f, .36f), (.328f, .39f), (.330f, .42f), (.312f, .56f), (.262f, .65f),
        (.205f, .695f), (.192f, .725f), (.165f, .750f), (.120f, .745f), (.095f, .70f),
    ];

    /// <summary>Of a waved towel. Every third one is a white stripe.</summary>
    private const int FOLDS = 9;

    /// <summary>In the colour of the side whose clothes they wear, so that a crew looks like one.</summary>
    private Vector3 TowelColour => Suit ? Crimson * 1.25f : LightTeal;

    private void Towel()
    {
        switch (m_Posture?.Towel)
        {
            case TowelUse.Cloak:
                Cloak();
                break;
            case TowelUse.Scarf:
                TowelScarf();
                break;
            case TowelUse.Flag:
                TowelFlag();
                break;
        }
    }

    /// <summary>Wide enough for the arms, of which it hides all but the hands.</summary>
    private void Cloak()
    {
        Vector3 stripe = TowelColour;
        using MeshBuilder.Scope size = mesh.At(Matrix4x4.CreateScale(.35f + .65f * Girth, 1, .86f * (.35f + .65f * Girth)));
        mesh.Soften();
        mesh.Lathe(s_Towel, TOWEL_SIDES, Paper * .7f, Paper, Paper, stripe, Paper, stripe, Paper, Paper, stripe, Paper * .8f, Paper, Paper, Paper);

        // One end lies over the other.
        mesh.Tube(Paper * .8f, 6,
            (Front(-10, .17f, .70f), .014f), (Front(-5, .268f, .645f), .017f), (Front(5, .320f, .54f), .018f), (Front(18, .322f, .29f), .015f));

        static Vector3 Front(float turn, float radius, float y) => V(Sin(turn) * radius, y, Cos(turn) * radius);
    }

    /// <summary>Rolled up, with both ends on the chest.</summary>
    private void TowelScarf()
    {
        using MeshBuilder.Scope size = mesh.At(Matrix4x4.CreateScale(.5f + .5f * Girth, 1, Girth));
        mesh.Soften();
        mesh.Tube(Paper, 8, (V(-.10f, .665f, .115f), .040f), (V(-.125f, .715f, .03f), .042f), (V(-.08f, .735f, -.08f), .042f), (V(0, .74f, -.11f), .042f),
            (V(.08f, .735f, -.08f), .042f), (V(.125f, .715f, .03f), .042f), (V(.10f, .665f, .115f), .040f));
        foreach (int side in BothSides)
        {
            Vector3 top = V(side * .10f, .665f, .115f), end = V(side * .105f, .46f, .215f);
            for (int i = 0; i < 5; i++)
            {
                Vector3 from = Vector3.Lerp(top, end, i / 5f), to = Vector3.Lerp(top, end, (i + 1) / 5f);
                mesh.Tube(i % 2 == 0 ? Paper : TowelColour, 8, (from, .040f + .003f * i), (to, .043f + .003f * i));
            }
        }
    }

    /// <summary>It flies up from the raised fist. A crew stands side by side, so it is short.</summary>
    private void TowelFlag()
    {
        const float LENGTH = .32f, RISE = .12f, HEIGHT = .31f;
        mesh.Soften();
        for (int i = 0; i < FOLDS; i++)
        {
            (Vector3 top, Vector3 low) = At(i);
            (Vector3 nextTop, Vector3 nextLow) = At(i + 1);
            Vector3 colour = i % 3 == 1 ? Paper : TowelColour;
            mesh.Sheet(low, nextLow, nextTop, top, colour, colour * .9f);
        }

        (Vector3 Top, Vector3 Low) At(int fold)
        {
            float share = fold / (float)FOLDS;
            Vector3 top = LeftHand + V(share * LENGTH, .05f + RISE * share + .04f * Sin(share * 400), .05f * Sin(share * 560));

            // Gathered in the fist.
            return (top, top - V(0, HEIGHT * MathF.Min(.3f + 2.2f * share, 1), 0));
        }
    }
}
