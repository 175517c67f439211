/*
 * Sets a server's time ahead and back, while it runs or between two starts, and checks that chat,
 * donations, buildings, rewards and mails come through. The tests of a running server use the
 * inherited Server with MoveClock and look at the outcome through requests, a real-time line or
 * the database. The tests of a restart run two servers of their own, one after the other, on one
 * data folder, so that the second finds what the first stored. The order of the steps matters
 * throughout, because each check depends on the time that the earlier moves left behind.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public partial class ClockTests : ServerTest
{
    /// <summary>
    /// Index into the array that Claim returns; after the claim the first test expects 40 there.
    /// </summary>
    private const int TOKENS = 11;

    /// <summary>Two systems on one computer often disagree by some hours; a wrong date is corrected sooner or later.</summary>
    [Theory]
    [InlineData(8)]
    [InlineData(30 * 24)]
    public async Task Everything_goes_on_after_the_clock_was_ahead(int hours)
    {
        ScriptedPlayer ann = NewPlayer(), bo = NewPlayer();
        await ann.Login();
        int alliance = (await ann.Send("/alliance/create", new { name = "Pact", visibility = 0, faction = 0, pvpTier = 0, banner = 3 }))
            .GetProperty("id").GetInt32();
        await bo.Login();
        await bo.Send("/alliance/joinPublicAlliance", new { allianceid = alliance });
        string channel = $"ironvale-alliance_{alliance}";
        await Say("Before");
        await AddPoint();

        // Up to the way back, each step leaves something dated hours ahead: an open line, a chat
        // text, a point, a wish for units, a turret under construction and an opened crate. Each
        // of them is checked again after the correction.
        Server.MoveClock(TimeSpan.FromHours(hours));
        using RealTimeClient open = await RealTimeClient.Connect(Server.Address, await ann.Login());
        await bo.Login();
        await Say("Ahead");
        await AddPoint();
        await bo.Send("/dev/giveUnit", new { id = "Troop_Deckhand01", amount = 9 });
        await ann.Send("/alliance/startDonation", new { coreid = "Troop_Deckhand" });
        int turret =
            (await ann.Send("/user_base/start_construction", new { buildingType = "BDef_MGTurret01", x = -7, y = 0, z = -17, instantBuild = 0, topUp = 0 }))
            .GetProperty("buildingID").GetInt32();
        await OpenFreeCrate();

        // These seconds pass before the return, so the wish must be about 50 seconds old
        // afterwards. If its start stayed 8 hours ahead, its age would be 50 - 28800 = -28750,
        // outside the allowed 0 to 60.
        Server.MoveClock(TimeSpan.FromSeconds(50));
        Server.MoveClock(TimeSpan.FromHours(-hours));
        Assert.True((await open.Next()).GetProperty("closed").GetBoolean());
        // Searched before anyone logs in again, so that no later request can overwrite a time that
        // was left behind. A time left 30 days ahead exceeds the two-day limit, one left 8 hours
        // ahead does not, so the shorter case rests on the other checks.
        Assert.Empty(await FindDistantTimes());
        await ann.Login();
        await bo.Login();
        await Say("After");
        Assert.Equal(["Before", "Ahead", "After"], await Read());

        JsonElement wish = Assert.Single((await bo.Send("/alliance/getDonations")).GetProperty("donations").EnumerateArray());
        Assert.InRange(wish.GetProperty("elapsedTime").GetInt64(), 0, 60);
        Assert.False((await bo.Send("/alliance/donate", new { donationid = wish.GetProperty("id").GetInt64() })).GetProperty("full").GetBoolean());
        await AddPoint();
        // Three points have been added by now: one before, one during and one after the wrong
        // time.
        Assert.Equal(40, (await Claim())[TOKENS]);

        // With the 50 seconds from before the return, the turret has had at least 110 seconds. As
        // instant_build is 0, the experience must come from waiting alone.
        Server.MoveClock(TimeSpan.FromMinutes(1));
        Assert.Equal(
            SmallDesign.TURRET_XP,
            (await ann.Send("/user_base/complete_construction", new { id = turret, instant_build = 0 })).GetProperty("expEarned").GetInt32());
        // Eight hours on, a new wish must be accepted and be the only one listed; its different id
        // proves that it is not the old one. The crate that was opened while the clock was ahead
        // must open again as well.
        Server.MoveClock(TimeSpan.FromHours(8));
        await ann.Send("/alliance/startDonation", new { coreid = "Troop_Deckhand" });
        JsonElement next = Assert.Single((await bo.Send("/alliance/getDonations")).GetProperty("donations").EnumerateArray());
        Assert.NotEqual(wish.GetProperty("id").GetInt64(), next.GetProperty("id").GetInt64());
        await OpenFreeCrate();

        // Logs bo in and opens a new line for each text. The message is serialized into a string
        // of its own inside msg, which is why Read has to parse data a second time.
        async Task Say(string text)
        {
            using RealTimeClient line = await RealTimeClient.Connect(Server.Address, await bo.Login());
            string data = JsonSerializer.Serialize(new { SenderID = bo.UserId, Message = text });
            Assert.False((await line.Ask(new { id = 2, op = "pub", ch = channel, store = true, msg = new { type = "alliance-chat", data } }))
                .GetProperty("error").GetBoolean());
        }

        // The game asks for lines of up to an hour ahead.
        async Task<string[]> Read()
        {
            using RealTimeClient line = await RealTimeClient.Connect(Server.Address, await bo.Login());
            // The window reaches from 23 hours back to one hour ahead, in ticks. A text still
            // dated 8 hours ahead would lie 7 hours beyond its end and be missing from the result.
            long end = (Server.Clock.Now + Durations.HOUR) * TimeSpan.TicksPerSecond;
            JsonElement page = await line.Ask(new { id = 2, op = "hist", ch = channel, start = end - TimeSpan.TicksPerDay, end });
            return [.. page.GetProperty("items").EnumerateArray()
                .Select(static item => JsonDocument.Parse(item.GetProperty("msg").GetProperty("data").GetString()!).RootElement.GetProperty("Message")
                    .GetString()!)];
        }

        async Task AddPoint() => await ann.Send(
            "/dev_event/addProgressToUser", new { eventInstanceID = await GetRun(), progressionComponentID = "Builders", progressToAdd = 1 });

        // Asked anew for each use, so that points and claims go to the run that the server lists
        // first at that moment.
        async Task<string> GetRun() => (await ann.Send("/event/getProgression")).GetProperty("eventProgress")[0].GetProperty("eventInstanceID").GetString()!;

        async Task<long[]> Claim() => Currency((await ann.Send(
            "/event/claimProgressionReward", new { eventInstanceID = await GetRun(), progressionComponentID = "Builders", rewardID = "Step" }))
                .GetProperty("cur"));

        async Task OpenFreeCrate() => Assert.NotEmpty(
            (await ann.Send("/store/open_cargo", new { crateIndex = 4 }))
                .GetProperty("cargo_item").GetProperty("dropTableResult").GetProperty("cards").EnumerateArray());
    }

    [Fact]
    public async Task Lines_that_meet_when_the_clock_is_corrected_are_all_kept()
    {
        const int LINES = 40;
        const string CHANNEL = "ironvale-alliance_1";
        // Taken before the clock moves, so the forty lines of the loop lie in the past both before
        // and after the correction.
        long start = Server.Clock.Now;
        Server.MoveClock(TimeSpan.FromHours(8));
        await Server.Ledger.Run(data =>
        {
            for (int second = 0; second < LINES; second++)
                StoredMessages.Add(data, CHANNEL, (start - second) * TimeSpan.TicksPerSecond, "{}");
            // Belongs to the time ahead. Taken back by 8 hours it lands on start - 20, exactly
            // where the loop has put its line for second 20.
            StoredMessages.Add(data, CHANNEL, (start + 8 * Durations.HOUR - LINES / 2) * TimeSpan.TicksPerSecond, "{}");
        });
        // The first count below proves that the line that meets another replaced nothing, 40 + 1 =
        // 41; the second, from an hour after start, proves that it was moved back at all.
        Server.MoveClock(TimeSpan.FromHours(-8));
        Assert.Equal((LINES + 1, 0), await Server.Ledger.Run(data => (
            StoredMessages.Count(data, CHANNEL, 0), StoredMessages.Count(data, CHANNEL, (start + Durations.HOUR) * TimeSpan.TicksPerSecond))));
    }

    [Fact]
    public async Task A_start_with_a_wrong_date_deletes_no_rewards()
    {
        DateTime today = new(2026, 3, 4, 9, 0, 0, DateTimeKind.Utc);
        string folder = Path.Combine(Folder, "own");
        // The block ends the first server before the second opens the same folder.
        using (GameServer server = Start(0))
        {
            using var player = new ScriptedPlayer(server.Address);
            await player.Login();
            await player.Send("/user/keep_alive");
            // The names of the anonymous object's members, UserId and Now, are taken from the
            // properties and must match the parameters in the SQL text.
            await server.Ledger.Run(data => data.Change(
                "insert into event_score (instance, track, userid, points, updated) values ('Regatta#4', 'Builders', @UserId, 1, @Now)",
                new { player.UserId, server.Clock.Now }));
        }

        using (GameServer server = Start(60))
        {
            // The sessions are deleted first.
            for (int i = 0; i < 100 && await Count(server, "session") > 0; i++)
                await Task.Delay(100);
            // The loop waits 100 times 100 ms at most. Since sessions go first, their absence does
            // not show that the cleaning is over, so this pause gives a wrongful deletion of
            // scores or mails time to show.
            await Task.Delay(500);
            Assert.Equal((0, 1, 1), (await Count(server, "session"), await Count(server, "event_score"), await Count(server, "mail")));
        }

        GameServer Start(int daysAhead) => GameServer.Start(new ServerOptions
        {
            DataFolder = folder, Sheets = new SmallDesign(), Developer = true, IsPopulated = false, StartTime = today.AddDays(daysAhead),
        });

        static Task<int> Count(GameServer server, string table) => server.Ledger.Run(data => data.First<int>($"select count(*) from {table}"));
    }

    /// <summary>A computer without power for its clock shows 1970 until it finds a network.</summary>
    [Fact]
    public async Task A_start_without_a_date_is_not_followed_by_a_return_after_years()
    {
        DateTime sunday = new(2026, 3, 8, 9, 0, 0, DateTimeKind.Utc);
        // Both servers share this one object, so setting Now also changes the time under a server
        // that is already running.
        var computer = new ComputerClock { Now = sunday };
        string folder = Path.Combine(Folder, "own");
        using (GameServer server = Start())
        {
            using var player = new ScriptedPlayer(server.Address);
            await player.Login();
            await player.Send("/user/keep_alive");
        }

        computer.Now = DateTime.UnixEpoch;
        using (GameServer server = Start())
        {
            using var player = new ScriptedPlayer(server.Address);
            await player.Login();
            await player.Send("/user/keep_alive");
            // Despite the 1970 of its computer, the server must go on from the time of its
            // previous run.
            Assert.InRange(server.Clock.Now, UnixTime.ToSeconds(sunday), UnixTime.ToSeconds(sunday) + 60);

            computer.Now = sunday.AddHours(1);
            await player.Send("/user/keep_alive");
            await player.Login();
            // The equality can be exact because the computer's clock stands still between two
            // assignments.
            Assert.Equal(UnixTime.ToSeconds(computer.Now), server.Clock.Now);
            Assert.Equal(["Welcome"], await ReadTitles(player));
        }

        GameServer Start() => GameServer.Start(new ServerOptions
        {
            DataFolder = folder, Sheets = new SmallDesign(), IsPopulated = false, ComputerClock = computer,
        });
    }

    [Fact]
    public async Task What_came_early_does_not_come_again()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/user/keep_alive");

        // From Wednesday morning to Sunday evening, and from there to Monday and back.
        foreach (int hours in (int[])[4 * 24 + 11, 8, -8, 8, -8, 8])
        {
            // From Wednesday at 9:00, 107 hours lead to Sunday at 20:00 and 8 more to Monday at
            // 4:00. The player thus logs in on three Mondays that are the same day, and only the
            // first may bring the mail.
            Server.MoveClock(TimeSpan.FromHours(hours));
            await player.Login();
        }

        Assert.Single(await ReadTitles(player), "Text_Mail_Supply");
    }

    private static async Task<string[]> ReadTitles(ScriptedPlayer player) =>
        [.. (await player.Send("/mail/getMails")).GetProperty("mail_user").EnumerateArray().Select(static mail => mail.GetProperty("title").GetString()!)];

    /// <summary>Lists whatever the database dates more than two days ahead, apart from sent responses and the end of mails, which do last that long.</summary>
    private Task<string[]> FindDistantTimes() => Server.Ledger.Run(data =>
    {
        // Table names come from the schema, so a new table is searched without a change here. Each
        // value is turned into text, null into an empty one, and Moment finds 10-digit seconds
        // that start with 17 or 18, alone or followed by the 7 digits of ticks. Its first group is
        // the seconds in both cases: 17726000000000000 gives 1772600000. Other lengths, such as
        // milliseconds, do not match.
        long latest = Server.Clock.Now + 2 * Durations.DAY;
        return data.All<string>("select name from sqlite_master where type = 'table' and name not like 'sqlite%'")
            .SelectMany(table => data.All<dynamic>($"select * from {table}").Cast<IDictionary<string, object?>>()
                .SelectMany(static row => row)
                .Where(static field => field.Key is not ("expires" or "reply")).Select(field => (Name: $"{table}.{field.Key}", field.Value)))
            .Where(field => Moment().Matches(Convert.ToString(field.Value, CultureInfo.InvariantCulture)!)
                .Any(time => long.Parse(time.Groups[1].Value, CultureInfo.InvariantCulture) > latest))
            .Select(static field => $"{field.Name}: {field.Value}").ToArray();
    });

    /// <summary>Seconds or ticks since 1970, also within JSON.</summary>
    [GeneratedRegex(@"(?<!\d)(1[78]\d{8})(\d{7})?(?!\d)")]
    private static partial Regex Moment();

    private sealed class ComputerClock : TimeProvider
    {
        public DateTime Now { get; set; }

        /// <summary>
        /// The conversion treats a DateTime that is not marked as UTC as local time, so Now must be
        /// given with DateTimeKind.Utc.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => Now;
    }
}
