/*
 * Drives an event on a test server to chosen moments of its run and checks its mails, its claims
 * and its leaderboards. FindEvent first brings the shared calendar up to the server's present
 * time, so the dates it returns belong to the run that is on or comes next. MoveTo turns such a
 * date into a clock step and logs the player in, so the requests after it are answered at the new
 * time. Dates must be taken before the clock passes the end, since a later lookup may return the
 * next run.
 */
using System.Text.Json;

namespace Ironvale.Tests;

/// <summary>Events as the server runs them.</summary>
public sealed class EventLifeTests : LivingWorldTest
{
    private const string WINS = "Track_Regatta_Wins", GIFTS = "Track_Market_Gifts";

    [Fact]
    public async Task What_is_left_when_an_event_ends_is_mailed_at_once_and_can_no_longer_be_claimed()
    {
        ScriptedPlayer ann = await NewPlayer();
        string eventInstanceID = Text(Items(await ann.Send(Routes.EVENT_GET_PROGRESSION), "eventProgress")[0], "eventInstanceID");
        await ann.Send(Routes.DEV_EVENT_ADD_PROGRESS_TO_USER, new { eventInstanceID, progressionComponentID = WINS, progressToAdd = 1 });

        DateTime end = FindEvent("Event_Regatta").EndDateTime;
        // The two counts enclose the end of the event: no mail a minute before it, exactly one a
        // minute after.
        await MoveTo(end.AddMinutes(-1), ann);
        Assert.Equal(0, await CountMail());
        await MoveTo(end.AddMinutes(1), ann);
        Assert.Equal(1, await CountMail());

        // The late claim is judged by the wallet and not by the reply: the amounts must be the
        // same before and after it.
        long[] before = await ReadWallet();
        await ann.Send(Routes.EVENT_CLAIM_PROGRESSION_REWARD, new { eventInstanceID, progressionComponentID = WINS, rewardID = WINS + "_1" });
        Assert.Equal(before, await ReadWallet());
        // Two more days and another login must not mail the same leftovers a second time.
        Server.MoveClock(TimeSpan.FromDays(2));
        await ann.Login();
        Assert.Equal(1, await CountMail());

        async Task<int> CountMail() => Items(await ann.Send(Routes.MAIL_GET_MAILS), "mail_user")
            .Count(static mail => Text(mail, "title") == Texts["en"]["Text_Mail_Missed"]);

        async Task<long[]> ReadWallet() =>
            [.. Items(await ann.Send(Routes.USER_BASE_PROCESS_STOLEN_RESOURCE), "cur").Select(static amount => amount.GetInt64())];
    }

    /// <summary>A row of the board leads to the player's profile.</summary>
    [Theory]
    [InlineData(WINS, "wins")]
    [InlineData(GIFTS, "total_donations")]
    public async Task Nobody_has_done_more_in_an_event_than_in_their_whole_life(string trackID, string stat)
    {
        ScriptedPlayer ann = await NewPlayer();
        ProgressionComponent track = Tables.ProgressionComponents.Get(trackID)!;
        // EndSeconds counts from the start of the event, so this is the last minute of the track,
        // when the points have had nearly the whole run to grow.
        await MoveTo(FindEvent(track.EventID).StartDateTime.AddSeconds(track.EndSeconds - 60), ann);

        List<JsonElement> rows = [];
        for (int startIndex = 0; startIndex < SimulatedPlayer.COUNT; startIndex += LeaderboardRecord.PAGE)
            rows.AddRange(
                Items(await ann.Send(Routes.LEADERBOARD_GET_EVENT_LEADERBOARD, new { leaderboardID = trackID + "_Solo", startIndex }), "eventLeaderboard"));

        Assert.Equal(SimulatedPlayer.COUNT, rows.Count);
        // Checks places 0 to 9 and then every 25th (25, 50, 75 and so on), since each row costs a
        // request for a profile.
        foreach (JsonElement row in rows.Where(static (_, place) => place < 10 || place % 25 == 0))
        {
            JsonElement profile = await ann.Send(Routes.USER_BASE_GET_USER_STATS, new { userid = Text(row, "userID"), faction = Number(row, "faction") });
            // The lower bound of 1 also fails a row that is on the board without points.
            Assert.InRange(Number(row, "points"), 1, Number(profile.GetProperty("stats"), stat));
        }
    }

    /// <summary>With the dates of its present or next run.</summary>
    private EventData FindEvent(string id)
    {
        Tables.Calendar.MoveOn(UnixTime.ToDate(Server.Clock.Now));
        return Tables.Events.Get(id)!;
    }

    private async Task MoveTo(DateTime time, ScriptedPlayer player)
    {
        // MoveClock takes a step and not a date, so the present server time is subtracted.
        Server.MoveClock(time - UnixTime.ToDate(Server.Clock.Now));
        await player.Login();
    }
}
