/*
 * Checks timers that follow the wall clock and the manager that combines several slow-motion
 * events into one time scale. Now moves the wall clock by hand, while Steps advances the game
 * frame by frame.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game.Tests;

public class TimeTests : GameTest
{
    [Fact]
    public void ATimerFollowsTheWallClockWhileTheGameIsPaused()
    {
        var timer = new SafeTimer(5);
        Now += TimeSpan.FromSeconds(2);
        timer.Update();
        Assert.Equal(3, timer.GetRemainingTime(), .001f);
        // Takes a second off in addition to the clock: 5 - 2 - 1 leaves 2, which the next 4
        // seconds use up.
        timer.ApplyDeltaTime(1);
        Now += TimeSpan.FromSeconds(4);
        timer.Update();
        Assert.True(timer.IsDone());
        timer.ApplyDeltaTime(10);
        Assert.Equal(0, timer.GetRemainingTime());
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void AnHourOfFramesTakesAnHourOffALongTimer(int framesPerSecond)
    {
        const float DAY = 24 * 3600;
        const float HOUR = 3600;
        var timer = new SafeTimer(DAY);
        for (int frame = 1; frame <= HOUR * framesPerSecond; frame++)
        {
            Now += TimeSpan.FromSeconds(1.0 / framesPerSecond);
            timer.Update();
        }

        // Near 86400 a float moves in steps of 1/128 s. Subtracting 1/144 s per frame would round
        // to such a step each time and take off 4050 s in an hour. The tolerance leaves room for
        // rounding each frame to whole clock ticks.
        Assert.Equal(DAY - HOUR, timer.GetRemainingTime(), .1f);
    }

    [Fact]
    public void TheSlowestEventWinsAndHandlesAreReused()
    {
        World.Create("time").Add<TimeScaleManager>();
        int half = TimeScaleManager.StartTimeEvent(.5f, affectsAudio: false), slow = TimeScaleManager.StartTimeEvent(.2f, affectsAudio: true);
        Assert.Equal((-1, -2, .2f), (half, slow, Time.Scale));
        Assert.Equal(.2f, TimeScaleManager.GetAudioTimeScale());
        TimeScaleManager.EndTimeEvent(slow);
        TimeScaleManager.SetBaseTimeScale(2);
        // The base scale of 2 is multiplied by the remaining event's .5.
        Assert.Equal(1, Time.Scale);
        TimeScaleManager.EndTimeEvent(half);
        Assert.Equal(-1, TimeScaleManager.StartTimeEvent(.1f, affectsAudio: false));
    }

    [Fact]
    public void AFadingEventEasesBackInRealTimeAndWaitsInAPause()
    {
        World.Create("time").Add<TimeScaleManager>();
        TimeScaleManager.StartTimeEvent(.1f, 10, scaleTimer: false, affectsAudio: false, fadeOut: true);
        Steps(151);
        // About halfway through the 10 seconds, the scale is .1 + .9 * .5² = .325, so the fade
        // starts slowly and speeds up.
        Assert.Equal(.325f, Time.Scale, .005f);
        TimeScaleManager.PressedPause();
        Steps(300);
        Assert.Equal(0, Time.Scale);
        Assert.Equal(0, TimeScaleManager.GetRealDeltaTime());
        TimeScaleManager.PressedResume();
        // The same value as before the pause: its 300 steps did not count towards the event.
        Assert.Equal(.325f, Time.Scale, .005f);
        Steps(152);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void AnEventOfNoLengthIsOver()
    {
        World.Create("time").Add<TimeScaleManager>();
        TimeScaleManager.StartTimeEvent(.1f, 0, scaleTimer: false, affectsAudio: false, fadeOut: true);
        // A length of 0 means already over. Only events started without a length last until they
        // are ended.
        Assert.Equal(1, Time.Scale);
    }

    private static void Steps(int count)
    {
        for (int i = 0; i < count; i++)
            Host.Step(FRAME);
    }
}
