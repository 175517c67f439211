using System.Numerics;
using Ironvale.ContentBuild.Blasts;

namespace Ironvale.ContentBuild.Tests;

/// <summary>The simulated gas of explosions.</summary>
public sealed class BlastTests
{
    private const int SIZE = 48;

    private static readonly BlastForm s_Blast = new(Seed: 3, Width: 40, Height: 44, Middle: 16, Radius: 5, Lift: .12f, Swirl: .1f, Eddy: 5, Turbulence: 1)
    {
        Shown = 38,
    };

    [Fact]
    public void A_fireball_grows_rises_and_leaves_the_rim_of_its_pictures_free()
    {
        Vector3[][] moments = [.. s_Blast.Play().Select(Look)];

        Assert.InRange(GasIn(moments[6]) / GasIn(moments[0]), 1.1f, 3);
        Assert.InRange(HeightOf(moments[^1]) - HeightOf(moments[0]), 4, SIZE);
        Assert.All(moments, static moment => Assert.All(
            Enumerable.Range(0, SIZE * SIZE).Where(static i => i / SIZE is 0 or SIZE - 1 || i % SIZE is 0 or SIZE - 1), i => Assert.True(moment[i].X < .1f)));
    }

    [Fact]
    public void Gas_that_is_thrown_flies_ahead_of_gas_that_only_rises()
    {
        BlastForm rising = s_Blast with { Middle = 12, Radius = 4 }, thrown = rising with { Throw = 3 };

        Assert.InRange(HeightOf(Look(thrown.Play().ElementAt(4))) - HeightOf(Look(rising.Play().ElementAt(4))), 4, SIZE);
    }

    [Fact]
    public void Each_build_gets_the_same_pictures() =>
        Assert.Equal(Look(s_Blast.Play().ElementAt(9)), Look(s_Blast.Play().ElementAt(9)));

    private static Vector3[] Look(GasPicture picture)
    {
        var pixels = new Vector3[SIZE * SIZE];
        picture.Paint(s_Blast.Shown, SIZE, (x, y, seen) => pixels[y * SIZE + x] = seen);
        return pixels;
    }

    private static float GasIn(Vector3[] moment) => moment.Sum(static seen => seen.X);

    private static float HeightOf(Vector3[] moment) => moment.Select(static (seen, i) => seen.X * (i / SIZE)).Sum() / GasIn(moment);
}
