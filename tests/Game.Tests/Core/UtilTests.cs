/*
 * Checks helpers for text, flight paths, geometry and chance. They are plain calculations, so the
 * class needs no game host, and the expected values can be worked out by hand.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game.Tests;

public class UtilTests
{
    /// <summary>
    /// The word "and" joins the last part below a hundred to whatever is above it, even when
    /// hundreds and thousands are zero, as in 1,000,005.
    /// </summary>
    [Theory]
    [InlineData(0, "zero")]
    [InlineData(21, "twenty-one")]
    [InlineData(105, "one hundred and five")]
    [InlineData(1_000_005, "one million and five")]
    [InlineData(2000, "two thousand ")]
    [InlineData(-7, "minus seven")]
    public void NumbersBecomeWords(int number, string words) => Assert.Equal(words, Util.NumberToWords(number));

    /// <summary>
    /// 1994 is split into 1000, 900, 90 and 4, giving m, cm, xc and iv. Zero has no numeral and
    /// gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(1994, "mcmxciv")]
    [InlineData(110, "cx")]
    [InlineData(0, "")]
    public void NumbersBecomeNumerals(int number, string numeral) => Assert.Equal(numeral, Util.NumberToRomanNumerals(number));

    [Fact]
    public void DigitsAreGrouped()
    {
        Assert.Equal("1 234 567", Util.FormatNumber(1234567));
        // The sign is not counted as a digit when groups are formed.
        Assert.Equal("-1 234", Util.FormatNumber(-1234));
        Assert.Equal("1 234.50", Util.FormatNumber(1234.5f, 2));
    }

    /// <summary>Flying icons arc upwards in any direction; vertical paths swing left going up and right coming down.</summary>
    [Theory]
    [InlineData(10, 10, 0, 10)]
    [InlineData(10, -10, 10, 0)]
    [InlineData(-10, 10, 0, 10)]
    [InlineData(-10, -10, -10, 0)]
    [InlineData(0, 10, -5, 5)]
    [InlineData(0, -10, 5, -5)]
    public void FlightsBendUpwards(float x, float y, float apexX, float apexY)
    {
        var end = new Vector2(x, y);
        // The path is a quadratic curve from the origin, whose middle is half the control point
        // plus a quarter of the end. Solving for the control point gives this formula: for the end
        // (10, 10) the middle is (2.5, 7.5) and the apex (0, 10).
        Vector2 middle = Util.Lerp2DArc4(Vector2.Zero, end, .5f, .5f, .5f), apex = 2 * middle - end / 2;
        Assert.True(Util.Approximately2(new Vector2(apexX, apexY), apex), $"{apex}");
    }

    /// <summary>Counters are at the top, side by side: icons come from and go to them without crossing the numbers beside them.</summary>
    [Theory]
    [InlineData(300, 400, .9f)]
    [InlineData(-300, -400, .1f)]
    public void PlumbFlightsKeepBelowTheirUpperEnd(float x, float y, float delta)
    {
        var end = new Vector2(x, y);
        // Measured from whichever end is higher: the target when flying up, the start when flying
        // down. Both rows look at a point one tenth of the way from it.
        Vector2 nearTop = Util.Lerp2DPlumb(Vector2.Zero, end, .4f, delta) - (y > 0 ? end : Vector2.Zero);
        Assert.InRange(nearTop.X, -4, 4);
        Assert.True(nearTop.Y < -30, $"{nearTop}");
    }

    [Fact]
    public void CirclesCrossEachOtherAndRays()
    {
        var circle = new Circle2D(Vector2.Zero, 5);
        // The centres are 8 apart, so the circles cross at x = 4, and 3-4-5 triangles give y = -3
        // and 3. At a distance of 10 they touch in one point.
        Assert.Equal([new Vector2(4, -3), new Vector2(4, 3)], circle.Intersection(new Circle2D(new Vector2(8, 0), 5)));
        Assert.Single(circle.Intersection(new Circle2D(new Vector2(10, 0), 5)));
        Assert.Empty(circle.Intersection(new Circle2D(Vector2.Zero, 2)));
        Assert.Equal([new Vector2(5, 0)], circle.Intersection(new Ray2D(Vector2.Zero, Vector2.UnitX)));
        Assert.Equal(2, circle.GetArc(true, new Vector2(5, 0), new Vector2(0, 5), 100).Count);
    }

    [Fact]
    public void AMirrorImageKeepsItsHeightAndTurnsItsFace()
    {
        var place = new SimpleTransform(new Vector3(3, 2, 1), Maths.Euler(0, 90, 0));
        SimpleTransform image = SimpleTransform.Reflect2D(place, new Ray2D(Vector2.Zero, Vector2.UnitY));
        // The 2D plane is the ground, with world z as its second axis. Mirroring at that axis
        // flips x only, so height and depth stay.
        Assert.True(Util.Approximately(new Vector3(-3, 2, 1), image.GetPosition()));
        Assert.True(Util.Approximately(-Vector3.UnitX, image.GetForward()));
    }

    [Fact]
    public void ABagHoldsItsSuccesses()
    {
        var roller = new NormalizedProbabilityRoller();
        roller.SetProbability(1, 3, 0);
        // Each run of three rolls must contain exactly one success. Independent rolls with a
        // chance of 1/3 would manage that in only 4 of 9 runs, so 20 runs tell the two apart.
        for (int bag = 0; bag < 20; bag++)
            Assert.Equal(1, Enumerable.Range(0, 3).Count(_ => roller.Roll()));
    }
}
