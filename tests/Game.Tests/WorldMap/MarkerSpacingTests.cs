/*
 * Checks that MarkerSpacing.Spread moves overlapping plates apart within the given array, while
 * the plate named as still and one with free space around it keep their places.
 */
namespace Ironvale.Game.Tests;

public sealed class MarkerSpacingTests
{
    [Fact]
    public void Plates_in_one_lane_part_around_the_one_that_stays()
    {
        Rect[] plates = [new(0, 0, 2, 1), new(1.2f, .5f, 2, 1), new(2, .2f, 2, 1), new(-1, -.2f, 2, 1), new(.5f, 3, 2, 1)];
        Rect still = plates[0], alone = plates[4];
        MarkerSpacing.Spread(plates, still: 0, gap: .1f);

        Assert.Equal((still, alone), (plates[0], plates[4]));
        Assert.DoesNotContain(plates, plate => plates.Any(other => other != plate && other.Overlaps(plate)));
    }
}
