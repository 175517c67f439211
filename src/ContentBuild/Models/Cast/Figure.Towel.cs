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

    /// <summary>Wide enough for the arms, of which it hides all but the hands.</summary>
    private void Towel()
    {
        Vector3 stripe = Coat * 1.1f;
        using MeshBuilder.Scope size = mesh.At(Matrix4x4.CreateScale(.35f + .65f * Girth, 1, .86f * (.35f + .65f * Girth)));
        mesh.Soften();
        mesh.Lathe(s_Towel, TOWEL_SIDES, Paper * .7f, Paper, Paper, stripe, Paper, stripe, Paper, Paper, Paper, Paper * .8f, Paper, Paper, Paper);

        // One end lies over the other.
        mesh.Tube(Paper * .8f, 6,
            (Front(-10, .17f, .70f), .014f), (Front(-5, .268f, .645f), .017f), (Front(5, .320f, .54f), .018f), (Front(18, .322f, .29f), .015f));

        static Vector3 Front(float turn, float radius, float y) => V(Sin(turn) * radius, y, Cos(turn) * radius);
    }
}
