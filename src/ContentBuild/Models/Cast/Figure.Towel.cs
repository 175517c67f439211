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
        (.255f, .42f), (.285f, .40f), (.298f, .42f), (.297f, .45f), (.296f, .475f), (.294f, .50f), (.292f, .525f), (.280f, .60f), (.245f, .66f),
        (.195f, .695f), (.185f, .725f), (.160f, .750f), (.120f, .745f), (.095f, .70f),
    ];

    /// <summary>Wide enough for the shoulders and upper arms, which it hides.</summary>
    private void Towel()
    {
        Vector3 stripe = Coat * 1.1f;
        using MeshBuilder.Scope size = mesh.At(Matrix4x4.CreateScale(.35f + .65f * Girth, 1, .86f * (.35f + .65f * Girth)));
        mesh.Soften();
        mesh.Lathe(s_Towel, TOWEL_SIDES, Paper * .7f, Paper, Paper, stripe, Paper, stripe, Paper, Paper, Paper, Paper * .8f, Paper, Paper, Paper);

        // One end lies over the other.
        mesh.Tube(Paper * .8f, 6,
            (Front(-10, .17f, .70f), .014f), (Front(-4, .255f, .64f), .017f), (Front(8, .292f, .55f), .017f), (Front(20, .296f, .41f), .014f));

        static Vector3 Front(float turn, float radius, float y) => V(Sin(turn) * radius, y, Cos(turn) * radius);
    }
}
