using Ironvale.Game.Island;

namespace Ironvale.Game.Tests;

public sealed class TrailPlannerTests
{
    /// <summary>A row of houses, one behind a wall with a gap, one without any free side.</summary>
    private static readonly Plot[] s_Plots =
    [
        new(0, -10, 6, 6), new(10, -10, 3, 3), new(0, 8, 4, 4),
        .. Enumerable.Range(-12, 22).Select(static x => new Plot(x, 0, 1, 1, IsSmall: true)),
        new(12, 12, 2, 2), new(12, 14, 2, 2), new(12, 10, 2, 2), new(10, 12, 2, 2), new(14, 12, 2, 2),
    ];

    [Fact]
    public void Trails_join_all_doors_and_go_round_buildings()
    {
        TrailNet net = Plan(s_Plots);
        Assert.Equal(s_Plots.Count(static plot => !plot.IsSmall) - 1, net.Doors.Length);
        HashSet<int> reached = [0];
        while (net.Trails.Any(trail => reached.Contains(trail.From) ? reached.Add(trail.To) : reached.Contains(trail.To) && reached.Add(trail.From)))
        {
        }

        Assert.Equal(net.Doors.Length, reached.Count);
        Assert.All(net.Trails, static trail => AssertClear(trail.Points, s_Plots));
    }

    [Fact]
    public void Those_on_their_way_go_round_a_new_building_unless_it_was_put_on_them()
    {
        Plot house = new(0, 0, 6, 6);
        TrailNet net = Plan([house], new Vector2(1, 5), new Vector2(1, 1));
        Assert.Equal(net.Doors[0].Place, net.Returns[0].Way[^1]);
        AssertClear(net.Returns[0].Way, house);
        Assert.Equal([net.Doors[0].Place], net.Returns[1].Way);
    }

    /// <summary>Those who carry something would push it through the posts.</summary>
    [Fact]
    public void A_trail_keeps_off_the_posts_beside_a_gate()
    {
        Plot[] posts = [.. Enumerable.Range(-13, 33).Where(static x => x is < 1 or > 3).Select(static x => new Plot(x, 0, 1, 1, IsSmall: true))];
        Trail trail = Assert.Single(Plan([.. posts, new Plot(-4, -8, 3, 3), new Plot(-4, 8, 3, 3)]).Trails);
        AssertClear(trail.Points, Array.ConvertAll(posts, static post => post.Widen(.5f)));
    }

    [Fact]
    public void A_walk_only_turns_back_at_a_dead_end()
    {
        TrailNet net = Plan([new Plot(0, 0, 3, 3), new Plot(8, 0, 3, 3), new Plot(16, 0, 3, 3)]);
        (int middle, Vector2[] way) = net.Leave(0, -1)!.Value;
        Assert.Equal((1, net.Doors[0].Place, net.Doors[1].Place), (middle, way[0], way[^1]));
        Assert.Equal(2, net.Leave(1, cameFrom: 0)!.Value.Door);
        Assert.Equal(1, net.Leave(2, cameFrom: 1)!.Value.Door);
        Assert.Null(Plan([new Plot(0, 0, 3, 3)]).Leave(0, -1));
        Assert.Empty(Plan([]).Trails);
    }

    private static TrailNet Plan(Plot[] plots, params Vector2[] walkers) => TrailPlanner.Plan(plots, [], [], walkers, []);

    private static void AssertClear(Vector2[] way, params Plot[] plots)
    {
        foreach ((Vector2 from, Vector2 to) in way.Zip(way.Skip(1)))
        {
            for (float share = 0; share <= 1; share += .05f)
            {
                Vector2 place = Vector2.Lerp(from, to, share);
                Assert.All(plots, plot => Assert.True(plot.Distance(place.X, place.Y, 0) > -.1f, $"{place} lies in {plot}"));
            }
        }
    }
}
