using Ironvale.Game.Island;

namespace Ironvale.Game.Tests;

public sealed class StreetPlannerTests : GameTest
{
    private static readonly Plot s_Headquarters = new(3, -16, 6, 6);

    private static readonly Plot[] s_Houses = [new(-4, 2, 4, 4), new(10, 4, 3, 3), new(3, 14, 3, 3), new(-5, 17, 4, 4), new(12, -9, 3, 3)];

    /// <summary>Only one gate leads away from the headquarters.</summary>
    private static readonly Plot[] s_Walls = [new(-2.5f, -6, 11, .4f), new(11.5f, -6, 10, .4f)];

    [Fact]
    public void Streets_lead_from_the_headquarters_through_the_gate_to_all_houses()
    {
        Road[] streets = Plan(s_Walls);
        Assert.All(s_Houses, house => Assert.Contains(streets, street => street.Distance(house.X, house.Z) < house.Width / 2 + 1));
        List<Road> reached = [.. streets.Where(static street => s_Headquarters.Distance(street.From.X, street.From.Y, 0) < 2)];
        List<Road> rest = [.. streets.Except(reached)];
        while (rest.Find(street => reached.Exists(other => Touch(street, other))) is { Width: > 0 } next)
        {
            reached.Add(next);
            rest.Remove(next);
        }

        Assert.Empty(rest);
        foreach (Vector2 place in PlacesOn(streets))
        {
            Assert.All(s_Walls, wall => Assert.InRange(wall.Distance(place.X, place.Y, 0), .2f, float.MaxValue));
            Assert.All(s_Houses, house => Assert.InRange(house.Distance(place.X, place.Y, 0), -1.1f, float.MaxValue));
        }
    }

    [Fact]
    public void Nothing_leads_to_a_wall_without_a_gate_or_to_a_single_house_behind_it()
    {
        Road[] streets = StreetPlanner.Plan([s_Headquarters, s_Houses[0], s_Houses[^1]], [new Plot(3, -6, 40, .4f)], Shape());
        Assert.NotEmpty(streets);
        Assert.All(PlacesOn(streets), static place => Assert.InRange(place.Y, float.MinValue, -6.4f));
    }

    private static IslandShape Shape() => IslandData.Load("ironvale").CreateShape();

    private static Road[] Plan(Plot[] walls) => StreetPlanner.Plan([s_Headquarters, .. s_Houses], walls, Shape());

    private static bool Touch(Road a, Road b) =>
        a.Distance(b.From.X, b.From.Y) < 0 || a.Distance(b.To.X, b.To.Y) < 0 || b.Distance(a.From.X, a.From.Y) < 0 || b.Distance(a.To.X, a.To.Y) < 0;

    private static IEnumerable<Vector2> PlacesOn(Road[] streets) =>
        streets.SelectMany(static street => Enumerable.Range(0, 11).Select(i => Vector2.Lerp(street.From, street.To, i / 10f)));
}
