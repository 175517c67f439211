/*
 * Checks the alliances that the server itself keeps alive: their members, chat, card requests,
 * mail and rewards. A test creates scripted players, lets them join or found an alliance through
 * the server's routes and then moves the server's clock instead of waiting. What happened
 * meanwhile is read from the replies after a new login, or straight from the database through
 * Server.Ledger. Where a player has to be present, a real-time connection stays open while Pass
 * moves the clock in small steps.
 */
using System.Text.Json;
using Ironvale.Server.Tests;

namespace Ironvale.Tests;

public sealed class AllianceLifeTests : LivingWorldTest
{
    private const string CARD = "Troop_Deckhand";
    /// <summary>
    /// Times are in seconds, the unit of the server's clock and of Line.At.
    /// </summary>
    private const int GERMAN = 2, MINUTE = 60, HOUR = 3600;

    [Fact]
    public async Task Forty_led_alliances_wait_for_a_newcomer_and_fill_the_board()
    {
        ScriptedPlayer ann = await NewPlayer(trophies: 0);
        JsonElement[] all = await Search(ann);

        // Faction and visibility are 0 or 1 here, so their sums are counts: 20 of the 40 alliances
        // belong to the second faction, and 10 are private.
        Assert.Equal((40, 20, 10), (all.Length, all.Sum(one => Number(one, "faction")), all.Sum(one => Number(one, "visibility"))));
        Assert.Equal(AllianceBanners.COUNT, all.DistinctBy(one => Number(one, "banner")).Count());
        foreach (JsonElement alliance in all)
        {
            JsonElement[] members = await Members(ann, Number(alliance, "id"));
            Assert.InRange(members.Length, 8, 28);
            Assert.Single(members, member => Number(member, "rank") == AllianceRank.LEADER);
            Assert.InRange(members.Count(member => Number(member, "rank") == AllianceRank.OFFICER), 1, 3);
        }

        // Whatever language a newcomer plays in, at least one open alliance must turn up in the
        // search.
        foreach (int language in Enumerable.Range(0, Languages.Codes.Count))
            Assert.Contains(Items(await ann.Send(Routes.ALLIANCE_SEARCH, new { language }), "list"), one => Number(one, "visibility") == 0);
        JsonElement[] board = Items(await ann.Send(Routes.LEADERBOARD_GET_ALLIANCE_TROPHY_LEADERBOARD, new { startIndex = 0 }), "trophyLeaderboard");
        JsonElement third = await ann.Send(Routes.ALLIANCE_GET_ALLIANCE_INFO, new { allianceid = Number(board[2], "allianceID") });
        // Ranks count from zero: the third entry, board[2], must report rank 2 in its own info.
        // The board shows 20 of the 40 alliances.
        Assert.Equal((20, 2), (board.Length, Number(third.GetProperty("allianceInfo"), "rank")));
    }

    [Fact]
    public async Task Members_talk_at_their_pace_in_their_language_without_repeats_and_sleep_at_night()
    {
        ScriptedPlayer ann = await NewPlayer();
        int id = await Join(ann);
        long joined = Server.Clock.Now;
        // The chat must already hold lines at the moment of joining, so that a newcomer does not
        // enter a silent room.
        Assert.InRange((await ReadChat(id)).Length, 10, 40);

        using RealTimeClient socket = await Connect(ann);
        // Moves 14 hours in 1680 steps of 30 seconds, long enough to reach into the night.
        Pass(TimeSpan.FromHours(14), step: 30);

        Line[] evening = [.. (await ReadChat(id)).Where(line => line.At >= joined)];
        long[] talk = [.. evening.Where(line => IsGerman(line, Topic.Talk)).Select(line => line.At)];
        Assert.Contains("Tester 1", evening.First(line => IsGerman(line, Topic.Welcome)).Text);
        Assert.All(evening, line => Assert.Contains(Enum.GetValues<Topic>(), topic => IsGerman(line, topic)));
        // Each line finds itself, so a single match means that the same text does not occur again
        // within six hours.
        Assert.All(evening, line => Assert.Single(evening, other => other.Text == line.Text && Math.Abs(other.At - line.At) < 6 * HOUR));
        // Compares each line of talk with the next: the gaps must lie between 270 and 960 seconds.
        Assert.All(talk.Zip(talk.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 4.5 * MINUTE, 16 * MINUTE));
        // The clock ran for 14 hours, yet the last talk comes 7 to 8 hours after joining. The
        // silence after it is the night.
        Assert.InRange(talk[^1] - joined, 7 * HOUR, 8 * HOUR + MINUTE);
        Assert.All(evening.Zip(evening.Skip(1)), pair => Assert.True(pair.Second.At - pair.First.At >= 2));
    }

    [Fact]
    public async Task A_player_gets_replies_within_two_minutes_but_only_five_in_a_row()
    {
        ScriptedPlayer ann = await NewPlayer();
        int id = await Join(ann);
        Server.MoveClock(TimeSpan.FromHours(9));
        using RealTimeClient socket = await Connect(ann);
        // Gives the alliance time to greet the player who has come online, so that this does not
        // land among the counted lines.
        Pass(TimeSpan.FromMinutes(2), step: 5);
        int before = (await ReadChat(id)).Length;
        var publish = new PublishRequest { id = 2, op = RealTimeRequest.PUBLISH, ch = Channels.Alliance(id), msg = Chat.Line("", "", "{0} Text_Mail_Welcome") };

        for (int i = 0; i < 7; i++)
        {
            await socket.AskText(MessageJson.Write(publish));
            Pass(TimeSpan.FromMinutes(2), step: 5);
        }

        Line[] lines = (await ReadChat(id))[before..];
        // P is a line of the player and S one of somebody else. Seven messages are sent: the first
        // five each get one reply and the last two none, which gives five times PS and then PP.
        Assert.Equal("PSPSPSPSPSPP", string.Concat(lines.Select(line => line.Sender == ann.UserId ? 'P' : 'S')));
        // The first ten lines form five pairs of message and reply, and each reply must take 20 to
        // 120 seconds.
        Assert.All(lines[..10].Chunk(2), pair => Assert.InRange(pair[1].At - pair[0].At, 20, 120));
    }

    [Fact]
    public async Task A_request_fills_card_by_card_also_while_away_and_there_is_always_room_to_give()
    {
        ScriptedPlayer ann = await NewPlayer();
        await Join(ann);
        Server.MoveClock(TimeSpan.FromHours(9));
        await ann.Login();
        await ann.Send(Routes.ALLIANCE_START_DONATION, new { coreid = CARD });

        // The player is connected only inside this block. Once the socket is disposed, the rest of
        // the request has to fill while nobody is there.
        using (RealTimeClient socket = await RealTimeClient.Connect(Server.Address, await ann.Login()))
        {
            await socket.Ask(new { id = 2, op = "sub", ch = new[] { Channels.User(ann.UserId) } });
            Pass(TimeSpan.FromMinutes(15), step: 60);
            Assert.Equal("alliance-donation", Text((await socket.Next()).GetProperty("msg"), "type"));
            // Some cards after 15 minutes, but not all at once: they arrive one by one.
            Assert.InRange(await CountSpare(ann), 1, 3);
        }

        int wanted = Number((await Requests(ann)).Single(request => Text(request, "userid") == ann.UserId), "maxRequests");
        // The 100 hours fill the request. The later absences must add nothing beyond the wanted
        // number, yet each time one to three requests of others must still be open to give to.
        foreach (int hours in (int[])[100, 1, 3, 24])
        {
            Server.MoveClock(TimeSpan.FromHours(hours));
            await ann.Login();
            Assert.Equal(wanted, await CountSpare(ann));
            Assert.InRange((await Requests(ann)).Count(request => Number(request, "received") < Number(request, "maxRequests")), 1, 3);
        }
    }

    [Fact]
    public async Task Two_players_get_the_last_seat_but_only_one_gives_the_last_card()
    {
        ScriptedPlayer first = await NewPlayer();
        int id = Number((await Search(first)).First(one => Number(one, "num_members") == 28 && Number(one, "faction") == 0), "id");
        await first.Send(Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE, new { allianceid = id });
        ScriptedPlayer[] two = [await NewPlayer(), await NewPlayer()];
        // Both requests are sent at the same time. The alliance had 28 members and the first
        // player made it 29, so 31 shows that both got in.
        await Task.WhenAll(two.Select(player => player.Send(Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE, new { allianceid = id })));
        Assert.Equal(31, (await Members(first, id)).Length);

        int donationid = Number((await Requests(first))[0], "id");
        // Reduces every request to a single card of the kind both players hold. The name of the
        // constant doubles as that of the SQL parameter.
        await Server.Ledger.Run(data => data.Change("update donation set max = 1, card = @CARD", new { CARD }));
        await Task.WhenAll(two.Select(player => Change(player, state => state.Belongings.Cards[CARD].Spare = 1)));
        JsonElement[] gifts = await Task.WhenAll(two.Select(player => player.Send(Routes.ALLIANCE_DONATE, new { donationid })));

        // Exactly one of the two gifts sent at once may be told that the request is full.
        Assert.Single(gifts, gift => gift.GetProperty("full").GetBoolean());
        // Two spare cards existed and one was given, so one must be left; the refused player keeps
        // theirs.
        Assert.Equal(1, await CountSpare(two[0]) + await CountSpare(two[1]));
    }

    /// <summary>
    /// The alliance asks for 600 trophies, so the two cases lie on either side of the limit.
    /// </summary>
    [Theory]
    [InlineData(600, true)]
    [InlineData(599, false)]
    public async Task A_private_alliance_answers_by_mail_within_minutes(int trophies, bool isAccepted)
    {
        ScriptedPlayer ann = await NewPlayer(trophies: trophies);
        JsonElement wanted = (await Search(ann)).First(one => Number(one, "pvpTier") == 600 && Number(one, "faction") == 0);
        await ann.Send(Routes.ALLIANCE_JOIN_REQUEST, new { allianceid = Number(wanted, "id") });

        Server.MoveClock(TimeSpan.FromSeconds(55));
        // The first 55 seconds must bring no answer. It has to be there after 4 minutes and 55
        // seconds, whether it is yes or no.
        Assert.DoesNotContain(Text(wanted, "name"), await MailTitles(ann));
        Server.MoveClock(TimeSpan.FromMinutes(4));
        Assert.Contains(Text(wanted, "name"), await MailTitles(ann));
        Assert.Equal(isAccepted, (await ann.Login()).TryGetProperty("alliance", out _));
    }

    [Fact]
    public async Task A_founded_alliance_grows_to_fifteen_outlasts_an_absent_leader_and_ends_with_its_last_player()
    {
        // The name has the form of a text key on purpose: the mail about the alliance must carry
        // it unchanged in its title.
        const string NAME = "Text_Mail_Welcome";
        ScriptedPlayer ann = await NewPlayer();
        int id = await Found(ann, NAME, visibility: 0);

        // The 1 is the founder, who is counted along with the 3 to 6 members that have joined by
        // then.
        Assert.InRange(await CountAfter(TimeSpan.FromHours(3)), 1 + 3, 1 + 6);
        Assert.Equal(1 + 15, await CountAfter(TimeSpan.FromDays(1)));
        await CountAfter(TimeSpan.FromDays(15));
        // After the long absence somebody else leads, and the founder is still a member but only
        // an officer.
        Assert.Equal(AllianceRank.OFFICER, Number((await Members(ann, id)).Single(member => Text(member, "userid") == ann.UserId), "rank"));
        Assert.Contains(NAME, await MailTitles(ann));

        await ann.Send(Routes.ALLIANCE_LEAVE_ALLIANCE);
        // Only the 40 alliances from the beginning are left, so the founded one went with its last
        // player although it had other members.
        Assert.Equal(40, (await Search(ann)).Length);

        // Logs in after moving the clock, so the members are counted as a returning player finds
        // them.
        async Task<int> CountAfter(TimeSpan absence)
        {
            Server.MoveClock(absence);
            await ann.Login();
            return (await Members(ann, id)).Length;
        }
    }

    [Fact]
    public async Task A_private_founder_chooses_among_applicants()
    {
        ScriptedPlayer ann = await NewPlayer();
        int id = await Found(ann, "Closed Doors", visibility: 1);
        Server.MoveClock(TimeSpan.FromHours(6));
        using RealTimeClient socket = await Connect(ann);

        // Applicants appear as join requests in the alliance's log, with the applicant's user id
        // in data2.
        JsonElement[] asking = [.. Items(await ann.Send(Routes.ALLIANCE_GET_LOG), "logs").Where(entry => Text(entry, "logType") == "join_request")];
        await ann.Send(Routes.ALLIANCE_REPLY_TO_REQUEST, new { userid = Text(asking[0], "data2"), accept = 1 });
        await ann.Send(Routes.ALLIANCE_REPLY_TO_REQUEST, new { userid = Text(asking[1], "data2"), accept = 0 });
        Pass(TimeSpan.FromSeconds(5), step: 5);

        // Only the founder and the accepted applicant may be members; those refused or not yet
        // answered may not. Both sides are sorted because the order of members does not matter.
        Assert.Equal(new[] { ann.UserId, Text(asking[0], "data2") }.Order(), (await Members(ann, id)).Select(member => Text(member, "userid")).Order());
    }

    [Fact]
    public async Task A_member_is_mailed_the_rank_rewards_of_the_ended_event_and_of_no_other()
    {
        ScriptedPlayer ann = await NewPlayer();
        // A sum of zero means that both values are zero: an open alliance of the first faction.
        // The largest one is taken.
        JsonElement largest = (await Search(ann))
            .Where(one => Number(one, "faction") + Number(one, "visibility") == 0).MaxBy(one => Number(one, "num_members"));
        await ann.Send(Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE, new { allianceid = Number(largest, "id") });
        Server.MoveClock(TimeSpan.FromDays(8));
        await ann.Login();

        // Single fails on a second mail of this title too, so rewards of any other event would be
        // noticed.
        JsonElement mail = Items(await ann.Send(Routes.MAIL_GET_MAILS), "mail_user").Single(mail => Text(mail, "title") == Texts["en"]["Text_Mail_Missed"]);
        int tracks = Tables.ProgressionComponents.ByEventID("Event_Regatta").Count(track => track.MatchesFaction(Faction.Brask));
        Assert.Equal(tracks, Items(mail.GetProperty("contents"), "cargo_item").Length);
    }

    [Fact]
    public async Task A_members_rank_rewards_are_not_mailed_again_when_their_points_expire()
    {
        ScriptedPlayer ann = await NewPlayer();
        await Join(ann);
        await ann.Send(Routes.DEV_EVENT_ADD_PROGRESS_TO_USER, new
        {
            eventInstanceID = Text(Items(await ann.Send(Routes.EVENT_GET_PROGRESSION), "eventProgress")[0], "eventInstanceID"),
            progressionComponentID = "Track_Regatta_Wins",
            progressToAdd = 1,
        });
        // The points are 29.8 days old at the first count and 30.2 at the second, so they pass the
        // limit of 30 days in between.
        Server.MoveClock(TimeSpan.FromDays(29.8));
        int before = await CountMissed();
        Server.MoveClock(TimeSpan.FromDays(.4));
        // Removes the expired points. If the server decided by them whether the player had been
        // rewarded, the next login would send the mail again.
        await Server.Ledger.Run(data => data.Change("delete from event_score where updated < @since", new { since = Server.Clock.Now - 30 * 24 * HOUR }));

        Assert.Equal((1, 1), (before, await CountMissed()));

        // The login comes first because a mail that is due must have its chance to be sent before
        // the count.
        async Task<int> CountMissed()
        {
            await ann.Login();
            return await Server.Ledger.Run(data => data.First<int>(
                "select count(*) from mail where userid = @UserId and instr(record, 'Text_Mail_Missed_Body')", new { ann.UserId }));
        }
    }

    /// <summary>
    /// A text counts as German if it begins and ends like one of the topic's templates. A template
    /// such as "Hallo {0}!" is cut into "Hallo " and "!", so any name may stand between. Without a
    /// placeholder the only part serves as both beginning and end.
    /// </summary>
    private static bool IsGerman(Line line, Topic topic) => Texts["de"].Any(text =>
        text.Key.StartsWith($"Text_Ally_{topic}")
        && text.Value.Split("{0}") is var parts && line.Text.StartsWith(parts[0]) && line.Text.EndsWith(parts[^1]));

    /// <summary>
    /// The limits are wide enough to exclude nobody, so only the language narrows the result.
    /// </summary>
    private static async Task<JsonElement[]> Search(ScriptedPlayer player, int language = Languages.ANY) => Items(
        await player.Send(Routes.ALLIANCE_ADVANCED_SEARCH, new { id = 0, language, minRank = 0, minMembers = 0, maxMembers = 99 }), "list");

    private static async Task<int> Join(ScriptedPlayer player)
    {
        int allianceid = Number((await Search(player, GERMAN)).First(one => Number(one, "faction") == 0), "id");
        await player.Send(Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE, new { allianceid });
        return allianceid;
    }

    private static async Task<int> Found(ScriptedPlayer player, string name, int visibility) =>
        Number(await player.Send(Routes.ALLIANCE_CREATE, new { name, visibility, language = 0, faction = 0, pvpTier = 0, banner = 1 }), "id");

    private static async Task<JsonElement[]> Members(ScriptedPlayer player, int allianceid) =>
        Items(await player.Send(Routes.ALLIANCE_GET_ALLIANCE_INFO, new { allianceid }), "memberInfo");

    private static async Task<JsonElement[]> Requests(ScriptedPlayer player) => Items(await player.Send(Routes.ALLIANCE_GET_DONATIONS), "donations");

    private static async Task<IEnumerable<string>> MailTitles(ScriptedPlayer player) =>
        Items(await player.Send(Routes.MAIL_GET_MAILS), "mail_user").Select(mail => Text(mail, "title"));

    private async Task<RealTimeClient> Connect(ScriptedPlayer player) => await RealTimeClient.Connect(Server.Address, await player.Login());

    /// <summary>
    /// Reads the stored player and not a reply, so cards that arrived without any request from the
    /// player are counted too.
    /// </summary>
    private Task<int> CountSpare(ScriptedPlayer player) => Server.Ledger.Run(data => PlayerStore.Load(data, player.UserId)!.Belongings.Cards[CARD].Spare);

    /// <summary>
    /// Moves the clock in steps, so that whatever is due in between happens at its own time and not
    /// all at the end. The time is rounded up to whole steps: 100 seconds in steps of 30 become
    /// 120. The step must be positive, or the loop would not end.
    /// </summary>
    private void Pass(TimeSpan time, int step)
    {
        for (int passed = 0; passed < time.TotalSeconds; passed += step)
            Server.MoveClock(TimeSpan.FromSeconds(step));
    }

    /// <summary>
    /// Each stored envelope holds its data as a JSON text of its own, hence the two rounds of
    /// parsing. The token is a time in ticks, cut to whole seconds here. The order by token
    /// matters, because callers compare neighbouring lines and slice off the earlier ones.
    /// </summary>
    private Task<Line[]> ReadChat(int id) => Server.Ledger.Run(data => (Line[])
    [
        .. from message in data.All<StoredMessages.Message>(
               "select token, envelope from message where channel = @channel order by token", new { channel = Channels.Alliance(id) })
           let line = JsonDocument.Parse(Json.Read<Envelope>(message.Envelope)!.data!).RootElement
           select new Line(message.Token / TimeSpan.TicksPerSecond, Text(line, "SenderID"), Text(line, "Message")),
    ]);

    private sealed record Line(long At, string Sender, string Text);
}
