/*
 * Checks how marks that want the same place on the screen are kept apart. Lasting marks are added
 * to MarkLayout, whose Update gives them a way to move and tells whether they have room; FindWay
 * does the same at once for marks that show for a moment. All start from the same home, so they
 * collide unless the layout acts.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class MarkLayoutTests : GameTest
{
    private static readonly Rect s_Home = new(300, 300, 58, 15);

    [Theory]
    [InlineData(BarRank.Damaged, BarRank.Calling)]
    [InlineData(BarRank.Guiding, BarRank.Calling)]
    public void Marks_make_way_for_those_that_lead_and_stay_there(BarRank rank, BarRank leadingRank)
    {
        // The reach is 20 sideways and 40 in height: too little to clear a width of 58, but enough
        // for a height of 15.
        MarkPlace usual = Add(rank, reach: 40), leading = Add(leadingRank, reach: 40);
        MarkLayout.Update(1);
        Assert.Equal(Vector2.Zero, leading.Way);
        Assert.True(usual.HasRoom);
        Assert.False(usual.Area.Overlaps(leading.Area));

        // A small step of the other one is no reason to move.
        Vector2 way = usual.Way;
        leading.Home = leading.Home.Move(new Vector2(0, -3));
        Simulate(.5);
        MarkLayout.Update(1);
        Assert.Equal(way, usual.Way);
    }

    [Theory]
    [InlineData(BarRank.Damaged)]
    [InlineData(BarRank.Status)]
    public void Without_room_the_lesser_mark_is_hidden_until_there_is_some(BarRank rank)
    {
        // A reach of 2 can't clear the other mark in any direction, so one of them must go.
        MarkPlace usual = Add(rank, reach: 2), caller = Add(BarRank.Calling, reach: 2);
        MarkLayout.Update(1);
        Assert.Equal((false, true), (usual.HasRoom, caller.HasRoom));

        // A mark nobody wants gives up its room, and the hidden one returns.
        caller.IsWanted = false;
        Simulate(1.5);
        MarkLayout.Update(1);
        Assert.Equal((true, false), (usual.HasRoom, caller.HasRoom));
    }

    [Fact]
    public void What_shows_for_a_moment_keeps_off_others_like_it_until_they_are_gone()
    {
        Assert.Equal(Vector2.Zero, Find());
        // Each call also books the place it finds for half a second, so these two must find
        // others.
        Vector2 second = Find()!.Value, third = Find()!.Value;
        Assert.False(s_Home.Move(second).Overlaps(s_Home));
        Assert.False(s_Home.Move(third).Overlaps(s_Home) || s_Home.Move(third).Overlaps(s_Home.Move(second)));

        // By now all three bookings have run out and the home is free.
        Simulate(.6);
        Assert.Equal(Vector2.Zero, Find());

        static Vector2? Find() => MarkLayout.FindWay(s_Home, new Vector2(70, 60), null, seconds: .5f);
    }

    private static MarkPlace Add(BarRank rank, float reach)
    {
        MarkPlace mark = new() { Home = s_Home, Rank = rank, Reach = new Vector2(reach / 2, reach), IsWanted = true };
        MarkLayout.Add(mark);
        return mark;
    }
}
