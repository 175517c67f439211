namespace Ironvale.Engine.Tests;

public sealed class GpuTrialTests
{
    private const int MINUTES = 5;

    /// <param name="frame">Milliseconds for each frame, then what the processor and the GPU work of it.</param>
    /// <param name="processor">See <paramref name="frame"/>.</param>
    /// <param name="gpu">See <paramref name="frame"/>.</param>
    /// <param name="refreshRate">The display's.</param>
    /// <param name="isWeak">The right answer.</param>
    [Theory]
    [InlineData(33.3, 6, 14, 60, true)]
    [InlineData(25, 6, 20, 0, true)]
    [InlineData(27.8, 8, 18, 144, true)]
    [InlineData(16.7, 4, 14, 60, false)]
    [InlineData(33.3, 25, 14, 60, false)]
    [InlineData(33.3, 4, 14, 30, false)]
    [InlineData(22.2, 6, 12, 90, false)]
    [InlineData(33.3, 4, 3, 60, false)]
    public void Only_frames_that_wait_for_the_GPU_count(double frame, double processor, double gpu, double refreshRate, bool isWeak)
    {
        var trial = new GpuTrial();
        for (double now = 0; now < MINUTES * 60_000; now += frame)
            trial.Add(frame / 1000, processor / 1000, gpu / 1000, refreshRate);
        Assert.Equal(isWeak, trial.IsWeak);
    }

    [Fact]
    public void Neither_the_first_minute_nor_hitches_count()
    {
        var trial = new GpuTrial();
        for (double now = 0, frame; now < MINUTES * 60; now += frame)
        {
            bool isSlow = now < 58 || now % 10 < 2;
            frame = isSlow ? .05 : .0167;
            trial.Add(frame, .005, isSlow ? .04 : .003, 60);
        }

        Assert.False(trial.IsWeak);
    }
}
