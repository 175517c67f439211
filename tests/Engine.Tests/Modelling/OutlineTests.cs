namespace Ironvale.Engine.Tests;

public sealed class OutlineTests
{
    /// <summary>Otherwise the corners of tapered boxes cross each other.</summary>
    [Fact]
    public void Cut_corners_vanish_when_the_inset_is_wider()
    {
        Vector2[] inset = Outline.Inset(Outline.Rectangle(4, 2, .1f), .4f);
        Assert.Equal(8, inset.Length);
        Assert.All(inset, static point =>
        {
            Assert.Equal(1.6f, MathF.Abs(point.X), 1e-4f);
            Assert.Equal(.6f, MathF.Abs(point.Y), 1e-4f);
        });
    }
}
