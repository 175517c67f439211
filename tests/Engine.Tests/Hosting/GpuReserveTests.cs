namespace Ironvale.Engine.Tests;

public sealed class GpuReserveTests
{
    private const int MINUTE = 3600;

    /// <param name="plain">Milliseconds that the GPU needs for a frame.</param>
    /// <param name="supersampled">The same with supersampling.</param>
    /// <param name="isAmple">The right choice.</param>
    /// <param name="changes">How often the picture may change on the way there.</param>
    [Theory]
    [InlineData(.8, 3, true, 1)]
    [InlineData(2.4, 9.5, true, 1)]
    [InlineData(2.4, 14, false, 2)]
    [InlineData(4, 16, false, 0)]
    [InlineData(0, 0, false, 0)]
    public void Only_a_GPU_that_keeps_up_supersamples(double plain, double supersampled, bool isAmple, int changes)
    {
        var reserve = new GpuReserve(isAmple: false, hasFailed: false);
        int changed = Enumerable.Range(0, MINUTE).Count(_ => reserve.Add((reserve.IsAmple ? supersampled : plain) / 1000));
        Assert.Equal((isAmple, changes), (reserve.IsAmple, changed));
    }
}
