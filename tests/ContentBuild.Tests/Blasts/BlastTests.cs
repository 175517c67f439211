/*
 * Samples explosion forms into small square pictures and checks the shapes they take over time. A
 * test plays a form, and Look evaluates each moment it yields at the pixel centres that PlaceOf
 * computes. Covered turns such a picture back into the places whose X value exceeds a threshold.
 * The assertions then measure area, height, width and gaps on those places, in coordinates from -1
 * to 1 with Y pointing up.
 */
using System.Numerics;
using Ironvale.ContentBuild.Blasts;
using Ironvale.Engine;

namespace Ironvale.ContentBuild.Tests;

/// <summary>The painted fireballs of explosions.</summary>
public sealed class BlastTests
{
    private const int SIZE = 48;

    [Fact]
    public void Fireballs_grow_and_break_into_puffs_and_leave_the_rim_of_their_pictures_free()
    {
        foreach (BlastForm form in BlastForms.All)
        {
            Vector3[][] moments = [.. form.Play().Select(Look)];
            int[] areas = [.. moments.Select(static moment => Covered(moment).Count())];

            // A first moment without fire fails too, because the division then gives infinity or
            // NaN.
            Assert.InRange(areas.Max() / (float)areas[0], 1.4f, 4);
            AssertBreaks(moments[11]);
            Assert.Empty(Covered(moments[^1]));
            AssertFreeRim(moments);
        }
    }

    [Fact]
    public void Earth_and_water_shoot_up_and_fall_back_within_their_pictures()
    {
        const float EDGE = .06f;
        foreach (IPlayedForm form in (IPlayedForm[])[.. BlastForms.Earth, .. BlastForms.Spouts])
        {
            Vector3[][] moments = [.. form.Play().Select(Look)];
            // Max throws on an empty sequence, so each moment, even the last, needs a place above
            // the faint EDGE.
            float[] tops = [.. moments.Select(static moment => Covered(moment, EDGE).Max(static point => point.Y))];

            Assert.InRange(Array.IndexOf(tops, tops.Max()), 3, 12);
            Assert.True(tops.Max() > .2f);
            Assert.True(tops[^1] < tops.Max() - .1f);
            AssertFreeRim(moments);
        }
    }

    [Fact]
    public void Low_fire_lies_wide_on_the_ground_in_an_uneven_heap_and_leaves_nothing()
    {
        const int FULL = 5;
        foreach (HeapForm form in BlastForms.Heaps)
        {
            Vector3[][] moments = [.. form.Play().Select(Look)];
            Vector2[] fire = [.. Covered(moments[FULL])];
            // Grouping by exact X works because PlaceOf computes the same float for each pixel of
            // a column. Columns without fire drop out.
            float[] tops = [.. fire.GroupBy(static point => point.X).OrderBy(static column => column.Key)
                .Select(static column => column.Max(static point => point.Y))];

            // A column is 2 / 48 wide, so 27 columns give 1.125 and pass, while 26 give 1.083 and
            // fail.
            Assert.InRange(tops.Length * 2f / SIZE, 1.1f, 2);
            Assert.InRange(fire.Average(static point => point.Y), -.6f, -.1f);
            Assert.InRange(CountPeaks(tops), 3, 12);
            Assert.Empty(Covered(moments[^1]));
            AssertFreeRim(moments);
        }
    }

    [Theory]
    [InlineData(EffectStyle.Fire, .7f, 1.4f)]
    [InlineData(EffectStyle.TallFire, .4f, .85f)]
    [InlineData(EffectStyle.WideFire, 1.2f, 2.4f)]
    public void Each_style_finds_fireballs_of_its_proportions(EffectStyle style, float least, float most)
    {
        // The list must hold four equal blocks, ordered like the enum from Fire on, for the Skip
        // below to land on the right style.
        int forms = BlastForms.All.Length / 4;
        foreach (BlastForm form in BlastForms.All.Skip((style - EffectStyle.Fire) * forms).Take(forms))
        {
            Vector2[] fire = [.. Covered(Look(form.Play().ElementAt(5)))];
            Vector2 size = fire.Aggregate(Vector2.Max) - fire.Aggregate(Vector2.Min);
            Assert.InRange(size.X / size.Y, least, most);
        }
    }

    /// <summary>One sees again what was hit, between puffs on both sides.</summary>
    private static void AssertBreaks(Vector3[] moment)
    {
        Vector2[] puffs = [.. Covered(moment)];
        Assert.True(puffs.Min(static point => point.Length()) > .1f);
        Assert.True(puffs.Max(static point => point.X) > .2f && puffs.Min(static point => point.X) < -.2f);
        Assert.InRange(puffs.Length, 1, moment.Length / 4);
    }

    /// <summary>Returns how often a line that has gone up goes down again.</summary>
    private static int CountPeaks(float[] heights)
    {
        // Level steps are dropped so that a flat top still counts: 1, 3, 3, 2, 4 becomes up, down,
        // up, which is one peak. A rise that ends the line isn't one.
        int[] steps = [.. heights.Zip(heights.Skip(1), static (height, next) => MathF.Sign(next - height)).Where(static step => step != 0)];
        return steps.Zip(steps.Skip(1)).Count(static pair => pair.First > pair.Second);
    }

    /// <summary>
    /// The limit of .1 is stricter than the default of Covered, so fire too faint to count as
    /// covered can still fail at the border.
    /// </summary>
    private static void AssertFreeRim(Vector3[][] moments) => Assert.All(moments, static moment => Assert.All(
        Enumerable.Range(0, SIZE * SIZE).Where(static i => i / SIZE is 0 or SIZE - 1 || i % SIZE is 0 or SIZE - 1),
        i => Assert.True(moment[i].X < .1f)));

    private static Vector3[] Look(Func<Vector2, Vector3> moment) => [.. Enumerable.Range(0, SIZE * SIZE).Select(i => moment(PlaceOf(i)))];

    private static IEnumerable<Vector2> Covered(Vector3[] moment, float depth = .2f) =>
        Enumerable.Range(0, SIZE * SIZE).Where(i => moment[i].X > depth).Select(PlaceOf);

    /// <summary>
    /// Pixel 0 lies at (-.979, -.979) and pixel 47 at (.979, -.979); the next row starts .042
    /// higher.
    /// </summary>
    private static Vector2 PlaceOf(int pixel) => new Vector2(pixel % SIZE + .5f, pixel / SIZE + .5f) * 2 / SIZE - Vector2.One;
}
