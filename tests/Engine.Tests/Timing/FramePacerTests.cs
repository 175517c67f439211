using Ironvale.Bench.Rates;

namespace Ironvale.Engine.Tests;

public sealed class FramePacerTests
{
    private const int FRAMES = 3000, FIRST_FRAMES = 300;

    /// <summary>A longest interval of 0 is a display without sync, and one of 1 a driver that ignores longer ones.</summary>
    [Theory]
    [InlineData(60, 59, 4, 1, 60)]
    [InlineData(59.94, 60, 4, 1, 59.94)]
    [InlineData(75, 75, 4, 1, 75)]
    [InlineData(60, 75, 4, 1, 60)]
    [InlineData(50, 60, 4, 1, 50)]
    [InlineData(165, 165, 4, 3, 55)]
    [InlineData(360, 360, 4, 4, 90)]
    [InlineData(60, 0, 4, 1, 60)]
    [InlineData(120, 120, 1, 1, 120)]
    [InlineData(60, 60, 0, 0, 60)]
    [InlineData(144, 144, 0, 0, 60)]
    [InlineData(1000, 0, 0, 0, 60)]
    public void Frames_are_even_whatever_the_display_does(double rate, double reportedRate, int longestInterval, int refreshes, double framesPerSecond)
    {
        var pacer = new FramePacer();
        pacer.Follow(reportedRate, sync: true);
        var frames = new SimulatedDisplay(rate, longestInterval).Show(pacer, FRAMES).Skip(FIRST_FRAMES).ToArray();
        Assert.Equal(refreshes, pacer.SwapInterval);
        Assert.All(frames, frame => Assert.True(refreshes == 0 || frame.Refreshes == refreshes));
        Assert.All(frames, frame => Assert.Equal(1 / framesPerSecond, frame.Step, .0005));
        Assert.Equal(frames.Sum(static frame => frame.Seconds), frames.Sum(static frame => frame.Step), .02);
    }

    [Fact]
    public void In_the_background_a_few_frames_a_second_remain()
    {
        var pacer = new FramePacer();
        double now = 0;
        int frames = 0;
        for (; now < 10; frames++)
        {
            pacer.Begin(now);
            now += .004;
            now += pacer.GetWait(now, isInBackground: true);
        }

        Assert.InRange(frames, 50, 101);
    }

    /// <summary>However uneven the work is, the game's time keeps up with the real one.</summary>
    [Fact]
    public void No_time_is_lost_on_a_slow_machine()
    {
        var pacer = new FramePacer();
        pacer.Follow(60, sync: true);
        var random = new Random(1);
        double now = 0, game = 0;
        for (int i = 0; i < 1000; i++)
        {
            double step = pacer.Begin(now);
            Assert.True(step >= 0);
            game += step;
            Assert.InRange(now - game, -.01, .01);
            now += .001 + random.NextDouble() * .08;
        }
    }

    /// <summary>While the game loads, most frames are neither shown nor waited for.</summary>
    [Fact]
    public void Hidden_frames_lose_no_time_and_do_not_switch_sync_off()
    {
        var pacer = new FramePacer();
        pacer.Follow(60, sync: true);
        double now = 0, game = 0;
        for (int i = 0; i < 1000; i++)
        {
            game += i % 100 < 20 ? pacer.Begin(now) : pacer.BeginHidden(now);
            Assert.InRange(now - game, -.01, .01);
            now += i % 100 < 20 ? 1 / 60.0 : .002;
        }

        Assert.Equal(1, pacer.SwapInterval);
    }
}
