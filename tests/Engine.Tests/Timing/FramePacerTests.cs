/*
 * Checks the steps by which a pacer advances the game, against simulated displays and clocks. A
 * test passes the time of each frame to Begin and gets the step for the game; no real time passes,
 * so thousands of frames run at once. Two things are wanted throughout: even steps when frames
 * come evenly, and a sum of steps that keeps up with the clock. SwapInterval is the number of
 * refreshes for which the pacer wants each frame to stay.
 */
using Ironvale.Bench.Rates;

namespace Ironvale.Engine.Tests;

public sealed class FramePacerTests
{
    /// <summary>
    /// The first 300 frames give the pacer time to measure the display; only those after them are
    /// judged.
    /// </summary>
    private const int FRAMES = 3000, FIRST_FRAMES = 300;

    /// <summary>A longest interval of 0 is a display without sync, and one of 1 a driver that ignores longer ones.</summary>
    [Theory]
    [InlineData(60, 59, 4, 1, 60)]
    [InlineData(59.94, 60, 4, 1, 59.94)]
    [InlineData(75, 75, 4, 1, 75)]
    [InlineData(60, 75, 4, 1, 60)]
    [InlineData(50, 60, 4, 1, 50)]
    [InlineData(60, 144, 4, 1, 60)]
    [InlineData(144, 60, 4, 2, 72)]
    [InlineData(165, 144, 4, 3, 55)]
    [InlineData(240, 144, 4, 4, 60)]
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
        // Small errors of the steps must not add up: over 2700 frames, the game may drift from the
        // display by 20 ms at most.
        Assert.Equal(frames.Sum(static frame => frame.Seconds), frames.Sum(static frame => frame.Step), .02);
    }

    /// <summary>The system doesn't always notice, and takes a few seconds if it does.</summary>
    [Fact]
    public void Frames_are_soon_even_again_when_the_display_changes_its_rate()
    {
        var pacer = new FramePacer();
        pacer.Follow(144, sync: true);
        var display = new SimulatedDisplay(144);
        foreach ((double rate, int refreshes) in new[] { (144.0, 2), (60, 1), (120, 2), (50, 1), (240, 4), (100, 2), (59.94, 1), (165, 3) })
        {
            // The pacer isn't told of the new rate and keeps its state from the last one, so it
            // has to find out from the times of the frames.
            display.Rate = rate;
            var frames = display.Show(pacer, FRAMES).Skip(FIRST_FRAMES).ToArray();
            Assert.All(frames, frame => Assert.Equal(refreshes, frame.Refreshes));
            Assert.All(frames, frame => Assert.Equal(refreshes / rate, frame.Step, .0005));
        }
    }

    /// <summary>Displays with a variable rate show late frames at once, not at the next refresh.</summary>
    [Theory]
    [InlineData(60, .018)]
    [InlineData(75, .018)]
    [InlineData(75, .023)]
    [InlineData(144, .018)]
    public void Frames_that_are_late_by_the_same_time_advance_the_game_evenly(double rate, double seconds)
    {
        var pacer = new FramePacer();
        pacer.Follow(rate, sync: true);
        var random = new Random(1);
        for (int i = 0; i < FRAMES; i++)
        {
            // At 60 Hz, .018 s is a little over one refresh of .0167 s. The step must be .018 and
            // not jump between one and two refreshes; the random part adds up to .5 ms of jitter.
            double step = pacer.Begin(i * seconds + random.NextDouble() * .0005);
            if (i > FIRST_FRAMES)
                Assert.Equal(seconds, step, .0005);
        }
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

        // This allows 5 to 10 frames a second, plus the one at time 0. Without the wait, the 4 ms
        // of work would allow 2500.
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
            // Checked at every frame and not just at the end, so time can't be dropped after a
            // long frame, of up to 81 ms, and made up for later.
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
            // Of every 100 frames, 20 are shown at 60 Hz and 80 hidden ones take 2 ms each. Were
            // those passed to Begin, the display would seem not to wait for its refresh, and the
            // interval checked at the end could fall to 0.
            game += i % 100 < 20 ? pacer.Begin(now) : pacer.BeginHidden(now);
            Assert.InRange(now - game, -.01, .01);
            now += i % 100 < 20 ? 1 / 60.0 : .002;
        }

        Assert.Equal(1, pacer.SwapInterval);
    }
}
