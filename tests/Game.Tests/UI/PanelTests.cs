using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class PanelTests
{
    private static readonly Vector2 s_Room = new(1000, 600);

    /// <summary>The panel is 200 × 100 and lies at (400, 300).</summary>
    [Theory]
    [InlineData(0, 0, 100, 100, 400, 300)] // free already
    [InlineData(450, 240, 100, 100, 400, 356)] // up is nearest
    [InlineData(300, 320, 120, 200, 436, 300)] // to the right
    [InlineData(380, 330, 300, 270, 400, 214)] // down, since the window ends above
    [InlineData(0, 0, 1000, 600, 400, 300)] // nowhere is free
    public void A_panel_moves_no_further_than_to_uncover_what_it_explains(float x, float y, float width, float height, float left, float bottom)
    {
        Rect place = Panels.KeepClear(new Rect(400, 300, 200, 100), [new Rect(x, y, width, height)], s_Room);
        Assert.Equal(new Rect(left, bottom, 200, 100), place);
    }

    [Fact]
    public void A_panel_does_not_flee_from_one_obstacle_onto_the_next()
    {
        Rect[] obstacles = [new(450, 240, 100, 100), new(400, 350, 200, 60)];
        Rect place = Panels.KeepClear(new Rect(400, 300, 200, 100), obstacles, s_Room);
        Assert.DoesNotContain(obstacles, obstacle => place.Overlaps(obstacle));
    }
}
