/*
 * Checks which side FigureRoute takes round a box, first on dry ground and then with water on the
 * nearer side.
 */
namespace Ironvale.Game.Tests;

public sealed class FigureRouteTests : UnitTest
{
    [Fact]
    public void A_way_round_an_obstacle_never_leads_through_the_water()
    {
        Vector2 start = new(2, -5), goal = new(2, 5), half = new(3, 2);
        var route = new FigureRoute();
        route.Avoid(Vector2.Zero, half);
        Assert.True(route.FindNext(start, goal, room: .5f).X > half.X, "The way round the nearer side is shorter.");

        var lake = World.Create("Lake").Add<BoxCollider>();
        // The lake spans 3 to 11 in X, so it begins right at the edge of the obstacle and floods
        // that side.
        lake.Size = new Vector3(8, 1, 20);
        lake.Transform.Position = new Vector3(half.X + 4, 0, 0);
        Shore.AddWater(lake);
        route = new FigureRoute();
        route.Avoid(Vector2.Zero, half);
        Assert.True(route.FindNext(start, goal, room: .5f).X < -half.X, "The nearer side is flooded.");
    }
}
