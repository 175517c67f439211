/*
 * Walks a point across a round pond in small steps, each proposed in a straight line and corrected
 * by FigureDetour, at a low and a high frame rate.
 */
namespace Ironvale.Game.Tests;

public sealed class FigureDetourTests : UnitTest
{
    [Theory]
    [InlineData(20)]
    [InlineData(240)]
    public void Who_walks_across_a_pond_goes_round_it_in_good_time(int rate)
    {
        const float SPEED = 3, RADIUS = 2;
        Vector3 place = new(-5, 0, .3f), goal = new(5, 0, 0);
        var detour = new FigureDetour(static place => place.Length() < RADIUS);
        float way = 0;
        while (Vector3.Distance(place, goal) > SPEED / rate && way < 20)
        {
            Host.Step(1.0 / rate);
            Vector3 next = detour.Lead(place, Maths.MoveTowards(place, goal, SPEED / rate), goal);
            way += Vector3.Distance(place, next);
            place = next;
            Assert.True(place.Length() >= RADIUS, $"{place} is in the pond");
        }

        // The shortest way round is about 10.8, so 13 leaves little room for wandering.
        Assert.InRange(way, 10, 13);
    }
}
