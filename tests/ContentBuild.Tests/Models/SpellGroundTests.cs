using Ironvale.ContentBuild.Models;

namespace Ironvale.ContentBuild.Tests;

public sealed class SpellGroundTests
{
    [Fact]
    public void What_spells_leave_ends_at_their_rim_and_spares_the_middle()
    {
        (string Name, float Least, float Most)[] reaches =
        [
            .. from recipe in ModelCatalogue.All
            where recipe.Name.StartsWith("Ground_", StringComparison.Ordinal)
            let distances = ModelCatalogue.Build(recipe).Corners.Select(static corner => new Vector2(corner.Position.X, corner.Position.Z).Length()).ToList()
            select (recipe.Name, distances.Min(), distances.Max()),
        ];

        Assert.NotEmpty(reaches);
        Assert.DoesNotContain(reaches, static reach => reach.Least < .2f || reach.Most > 1);
    }
}
