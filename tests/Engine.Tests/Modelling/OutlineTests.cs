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

    /// <summary>Otherwise a solid shows its inside: only its far walls are seen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Solids_face_outwards_whichever_way_their_outline_is_wound(bool isReversed)
    {
        Vector2[] outline = Outline.Polygon(6, 1);
        var built = new MeshBuilder();
        built.Prism(isReversed ? [.. outline.Reverse()] : outline, -1, 1, .1f, Vector3.One, closed: true);
        Assert.All(built.Corners, static corner => Assert.True(Vector3.Dot(corner.Normal, corner.Position) > 0));
    }
}
