using System.Numerics;
using Ironvale.ContentBuild.Models;
using Ironvale.Engine;
using Ironvale.Game;
using Ironvale.Rules;
using SkiaSharp;

namespace Ironvale.ContentBuild.Tests;

/// <summary>Checks that players can tell soldiers apart in a crowd.</summary>
public sealed class CastModelTests
{
    private const int PIXELS = 40;

    /// <summary>Colours that differ by more, on a scale to 255, don't count as alike.</summary>
    private const float TOLERANCE = 30;

    /// <summary>1 for two figures with the same colours in the same shares, 0 for those without a common one.</summary>
    private const float MOST_ALIKE = .86f;

    /// <summary>Hardly brighter than the model's own colours, which light would bleach.</summary>
    private static readonly Lighting s_Even = new(Vector3.Zero, new Vector3(.6f), new Vector3(.6f), Vector3.Zero, Vector3.Zero);

    /// <summary>The colour of all enemies' coats: enemyRed in Brask/Surface.glsl.</summary>
    private static readonly Color s_EnemyRed = new(.84f, .09f, .11f);

    /// <summary>Battles show them from behind and above, at a size that leaves only their colours.</summary>
    [Theory]
    [InlineData(Faction.Brask, false)]
    [InlineData(Faction.Skarn, false)]
    [InlineData(Faction.Brask, true)]
    [InlineData(Faction.Skarn, true)]
    public void Soldiers_of_a_side_differ_in_their_colours(Faction side, bool areEnemies)
    {
        (string Name, Vector3[] Seen)[] soldiers =
        [
            .. ModelCatalogue.All.Where(recipe => recipe.Name.StartsWith("Troop_") && recipe.Detail < 1 && recipe.IsSkarn == (side == Faction.Skarn))
                .AsParallel().AsOrdered().Select(recipe => (recipe.Name, Paint(recipe, areEnemies))),
        ];
        Assert.NotEmpty(soldiers);
        Assert.All(soldiers, one => Assert.All(soldiers.TakeWhile(other => other != one), other =>
        {
            float alike = Share(one.Seen, other.Seen) / MathF.Sqrt(Share(one.Seen, one.Seen) * Share(other.Seen, other.Seen));
            Assert.True(alike < MOST_ALIKE, $"{one.Name} and {other.Name} are too alike: {alike:0.00}");
        }));
    }

    /// <summary>Returns the colour of each visible pixel.</summary>
    private static Vector3[] Paint(ModelRecipe recipe, bool isEnemy)
    {
        Mesh figure = ModelPoser.At(ModelCatalogue.Make(recipe), new AnimationClip { Length = 1 }, 0, Matrix4x4.Identity);
        for (int i = 0; i < figure.Colors.Length; i++)
        {
            Color own = isEnemy && figure.Uv2[i].Y > Models.Cast.Figure.SIDE_LIVERY - .01f ? s_EnemyRed : figure.Colors[i];
            figure.Colors[i] = new Color(own.R * ViewerPose.BRIGHTNESS, own.G * ViewerPose.BRIGHTNESS, own.B * ViewerPose.BRIGHTNESS);
        }

        using SKBitmap picture = new ModelPainter([figure], s_Even, aspect: 1).Draw(PIXELS, PIXELS);
        return [.. picture.Pixels.Where(static pixel => pixel.Alpha > 128).Select(static pixel => new Vector3(pixel.Red, pixel.Green, pixel.Blue))];
    }

    /// <summary>The share of all pairs that have the same colour. Light and shade count half.</summary>
    private static float Share(Vector3[] some, Vector3[] others) => some.Average(one => others.Average(other =>
    {
        Vector3 difference = one - other;
        difference -= new Vector3(Vector3.Dot(difference, new Vector3(.30f, .59f, .11f)) / 2);
        return MathF.Exp(-difference.LengthSquared() / (2 * TOLERANCE * TOLERANCE));
    }));
}
