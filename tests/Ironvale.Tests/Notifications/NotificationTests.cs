/*
 * Simulates leaving and returning through OnApplicationFocus and inspects the notices that the
 * headless host records instead of showing. The first test covers number, spacing, hours and
 * cancelling; the second checks the time of a single notice after leaving from the world map.
 */
namespace Ironvale.Tests;

public class NotificationTests : WholeGameTest
{
    private static List<DeviceNotice> Scheduled => ((RecordedNotices)Host.Services.Notices).Scheduled;

    [Fact]
    public void Leaving_schedules_once_outside_the_quiet_hours_and_returning_or_the_switch_leaves_nothing()
    {
        EnterBase();
        PlayerBuilding press = Place("BBuild_MetalProd");
        Finish(press);
        var queue = World.First<NotificationQueue>()!;
        HashSet<string> texts = [];
        // Five rounds of five hours each, so the player leaves at different times of day.
        for (int hour = 0; hour < 24; hour += 5)
        {
            Clock.Ahead += TimeSpan.FromHours(5);
            press.UpdateTimers();
            // Emptying the press puts the moment when it is full back into the future.
            press.CheatSetUncollectedProductionPercent(0);
            queue.OnApplicationFocus(false);
            int count = Scheduled.Count;
            // Leaving twice without returning must replace the notices, not add to them.
            queue.OnApplicationFocus(false);

            DateTime[] times = [.. Scheduled.Select(static notice => notice.Utc.ToLocalTime()).Order()];
            Assert.Equal(count, times.Length);
            Assert.Equal(4, Scheduled.Count(static notice => notice.Title == LocUtil.Localize("Text_Notice_ComeBack")));
            texts.UnionWith(Scheduled.Select(static notice => notice.Text));
            // The limits are inclusive hours: 21:59 passes, 22:00 and 7:59 fail.
            Assert.All(times, static time => Assert.InRange(time.Hour, 8, 21));
            // Pairs each time with its successor; a gap of 30 minutes passes, one of 29 fails.
            Assert.All(times.Zip(times.Skip(1)), static pair => Assert.True((pair.Second - pair.First).TotalMinutes > 29.9));
            queue.OnApplicationFocus(true);
            Assert.Empty(Scheduled);
        }

        Assert.Contains("Ironvale: " + LocUtil.Localize("Text_Notice_MineralMax_Body"), texts);

        RosterUnit soaked = PlayerWallet.Get()!.GetCurrentRosterUnits().First();
        soaked.Injure();
        queue.OnApplicationFocus(false);
        Assert.Contains(Scheduled, static notice => notice.Title == LocUtil.Localize("Text_Notice_UnitsHealed"));
        // Advances the clock by the full healing time, so the injury must end without any action.
        Clock.Ahead += TimeSpan.FromMinutes(soaked.GetData().m_HealTimeMin);
        Assert.False(soaked.IsInjured(), "It has dried by itself");
        queue.OnApplicationFocus(true);

        BraskNotificationScheduler.CanSendNotifications = false;
        queue.OnApplicationFocus(false);
        Assert.Empty(Scheduled);
    }

    [Fact]
    public void A_player_who_leaves_from_the_map_hears_in_time_that_a_building_is_finished()
    {
        const int MORNING = 10;
        DateTime now = Clock.Utc.ToLocalTime();
        // Moves to 10:00 local time tomorrow, for example by 18 hours 40 minutes from 15:20. The
        // quiet hours then don't shift a notice that falls due soon.
        Pass(now.Date.AddDays(1).AddHours(MORNING) - now);
        EnterBase();
        PlayerBuilding headquarters = Buildings.Single(static building => building.IsHQ());
        headquarters.ConfirmUpgrade();
        WaitForServer();
        DateTime end = Clock.Utc.AddSeconds(headquarters.GetConstructionTime());
        WorldMapButton.ClickedMap();
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && !GameFlowManager.IsChangingModes());
        // The delay exposes a wrong base: a time counted from leaving would be five minutes late,
        // far beyond the ten seconds allowed.
        Pass(TimeSpan.FromMinutes(5));

        World.First<NotificationQueue>()!.OnApplicationFocus(false);

        DeviceNotice notice = Assert.Single(Scheduled, static notice => notice.Title == LocUtil.Localize("Text_Notice_BuildFinished"));
        Assert.Equal(end, notice.Utc, TimeSpan.FromSeconds(10));
    }
}
