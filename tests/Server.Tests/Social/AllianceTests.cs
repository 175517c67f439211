/*
 * Plays through the life of an alliance over the game's own requests: founding, joining,
 * accepting, kicking, donating cards and editing the details. Found logs a leader in and creates
 * the alliance, and further players then apply to it or join it. GetAlliance reads a player's
 * membership by logging in, and that login is also the moment at which an accepted player is
 * admitted. A check with GetAlliance therefore changes state, and its place in a test matters.
 */
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class AllianceTests : ServerTest
{
    /// <summary>
    /// Index of the tokens in the currency array that the server sends.
    /// </summary>
    private const int TOKENS = 9;

    [Fact]
    public async Task A_private_alliance_admits_a_player_at_the_next_login_and_can_kick_them()
    {
        (ScriptedPlayer leader, int id) = await Found(visibility: 1);
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        // The reply to a refused join has no "info" property; the alliance is private, so the
        // player has to apply instead.
        Assert.False((await player.Send("/alliance/joinPublicAlliance", new { allianceid = id })).TryGetProperty("info", out _));
        await player.Send("/alliance/joinRequest", new { allianceid = id });
        // The applicant tries to accept their own request. Alliance id 0 at the next login shows
        // that this had no effect.
        await player.Send("/alliance/replyToRequest", new { userid = player.UserId, accept = 1, logID = 1 });
        Assert.Equal(0, await GetAlliance(player));

        // The same request from the leader counts, and the player's next login carries it out.
        await leader.Send("/alliance/replyToRequest", new { userid = player.UserId, accept = 1, logID = 1 });
        Assert.Equal(id, await GetAlliance(player));
        JsonElement joined = (await player.Send("/achievement/get_list ")).GetProperty("tips").GetProperty("Tip_Join");
        Assert.Equal(1, joined.GetProperty("cur_count").GetInt32());

        // A plain member tries to kick the leader, who must still be in the alliance afterwards.
        // The same kick sent by the leader does work.
        await player.Send("/alliance/kickUser", new { userid = leader.UserId });
        await leader.Send("/alliance/adjustRank", new { userid = player.UserId, newRank = 12000 });
        Assert.Equal(id, await GetAlliance(leader));
        await leader.Send("/alliance/kickUser", new { userid = player.UserId });
        Assert.Equal(0, await GetAlliance(player));
    }

    [Fact]
    public async Task Members_give_spare_cards_up_to_their_limit_and_earn_tokens()
    {
        (ScriptedPlayer asking, int id) = await Found(visibility: 0);
        ScriptedPlayer giver = NewPlayer();
        JsonElement login = await asking.Login();
        using RealTimeClient line = await RealTimeClient.Connect(Server.Address, login);
        // The subscription precedes the donations, so that the message about them reaches this
        // line.
        await line.Ask(new { id = 2, op = "sub", ch = new[] { "ironvale-system-to-user_" + asking.UserId } });
        await giver.Login();
        await giver.Send("/alliance/joinPublicAlliance", new { allianceid = id });
        await asking.Send("/alliance/startDonation", new { coreid = "Troop_Bosun" });
        // The wish for Bosun cards is not counted for the giver before they are given any of those
        // cards; with nine in hand the count becomes 1.
        Assert.Equal(0, await CountOpenRequests());
        await giver.Send("/dev/giveUnit", new { id = "Troop_Bosun01", amount = 9 });
        await asking.Send("/alliance/startDonation", new { coreid = "Troop_Deckhand" });
        // A second wish has been sent by now, yet the giver sees one entry. The asking player's
        // units at the end show that it is the Bosun wish.
        JsonElement wish = Assert.Single((await giver.Send("/alliance/getDonations")).GetProperty("donations").EnumerateArray());

        Assert.Equal(1, await CountOpenRequests());
        var answers = new List<(bool Full, int Received)>();
        // Three attempts meet a limit of two cards. The second still answers full = false with 2
        // received; the third is turned down with full = true and the number stays at 2.
        for (int i = 0; i < 3; i++)
        {
            JsonElement answer = await giver.Send("/alliance/donate", new { donationid = wish.GetProperty("id").GetInt64() });
            answers.Add((answer.GetProperty("full").GetBoolean(), answer.GetProperty("received").GetInt32()));
        }

        Assert.Equal([(false, 1), (false, 2), (true, 2)], answers);
        Assert.Equal(0, await CountOpenRequests());
        Assert.Equal("alliance-donation", (await line.Next()).GetProperty("msg").GetProperty("type").GetString());
        // Two accepted cards leave the giver with 10 tokens; the refused third adds nothing. This
        // request serves here as a way to read the currency.
        Assert.Equal(10, Currency((await giver.Send("/user_base/process_stolen_resource")).GetProperty("cur"))[TOKENS]);
        JsonElement units = (await asking.Login()).GetProperty("user").GetProperty("units");
        // Units are searched by their coreid, since the property names of the object are not used
        // as card names here.
        Assert.Contains(
            units.EnumerateObject(), unit => unit.Value.GetProperty("coreid").GetString() == "Troop_Bosun" && unit.Value.GetProperty("amount").GetInt32() == 2);

        // The badge on the alliance button counts these entries.
        async Task<int> CountOpenRequests() => (await giver.Send("/alliance/getLog")).GetProperty("logs").EnumerateArray()
            .Count(static entry => entry.GetProperty("logType").GetString() == "donation_request");
    }

    [Fact]
    public async Task Officers_edit_all_alliance_details_and_only_pay_for_the_name()
    {
        (ScriptedPlayer leader, int id) = await Found(visibility: 0);
        ScriptedPlayer soldier = NewPlayer();
        await soldier.Login();
        await soldier.Send("/alliance/joinPublicAlliance", new { allianceid = id });
        // An empty newname leaves the name as it is, so the leader's identical request costs 0.
        // The soldier's request is answered with the unchanged details: faction stays 0 although 1
        // was sent.
        var wish = new { newname = "", description = "Tea", banner = 7, visibility = 1, pvpTier = 200, faction = 1, language = 2 };

        Assert.Equal(0, (await soldier.Send("/alliance/updateInfo", wish)).GetProperty("allianceInfo").GetProperty("faction").GetInt32());
        JsonElement changed = await leader.Send("/alliance/updateInfo", wish);
        JsonElement info = changed.GetProperty("allianceInfo");
        Assert.Equal(0, changed.GetProperty("cost").GetInt32());
        // The request says "visibility" where the reply says "visible", so the two names have to
        // be matched by hand.
        Assert.Equal(
            ("Tea", 7, 1, 200, 1, 2),
            (info.GetProperty("description").GetString(), Number("banner"), Number("visible"), Number("pvpTier"), Number("faction"), Number("language")));
        // The other details repeat the stored values, so the cost of 10 is for the new name.
        Assert.Equal(
            10, (await leader.Send("/alliance/updateInfo", new { newname = "Kettle Crew", banner = 7, visibility = 1, pvpTier = 200, faction = 1 }))
                .GetProperty("cost").GetInt32());

        // A name that is refused takes nothing else with it.
        JsonElement unnamed = await leader.Send("/alliance/updateInfo", new { newname = "K", description = "Soup", banner = 7, visibility = 1, pvpTier = 200 });
        info = unnamed.GetProperty("allianceInfo");
        Assert.Equal(
            (0, "Kettle Crew", "Soup"),
            (unnamed.GetProperty("cost").GetInt32(), info.GetProperty("name").GetString(), info.GetProperty("description").GetString()));

        // Reads from whatever info holds at the time of the call, so info must be assigned before
        // Number is used.
        int Number(string name) => info.GetProperty(name).GetInt32();
    }

    [Fact]
    public async Task A_request_is_answered_although_the_alliance_has_opened_to_all()
    {
        (ScriptedPlayer leader, int id) = await Found(visibility: 0);
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        // A request can be filed although visibility 0 would let the player join at once, and the
        // leader's answer to it still counts.
        await player.Send("/alliance/joinRequest", new { allianceid = id });
        await leader.Send("/alliance/replyToRequest", new { userid = player.UserId, accept = 1, logID = 1 });
        Assert.Equal(id, await GetAlliance(player));

        // A second answer finds the player in this same alliance, which must not be reported as
        // membership in another one.
        JsonElement late = await leader.Send("/alliance/replyToRequest", new { userid = player.UserId, accept = 1, logID = 1 });
        Assert.False(late.GetProperty("userInOtherAlliance").GetBoolean());
    }

    [Fact]
    public async Task A_request_ends_when_the_player_joins_the_alliance_without_an_answer()
    {
        (ScriptedPlayer leader, int id) = await Found(visibility: 0);
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/alliance/joinRequest", new { allianceid = id });
        await player.Send("/alliance/joinPublicAlliance", new { allianceid = id });

        // Joining directly leaves the entry in the log but marks it as answered: data3 becomes
        // "true". Single also fails if the request was logged twice.
        JsonElement asked = (await leader.Send("/alliance/getLog")).GetProperty("logs").EnumerateArray()
            .Single(static entry => entry.GetProperty("logType").GetString() == "join_request");
        Assert.Equal("true", asked.GetProperty("data3").GetString());
    }

    [Fact]
    public async Task A_player_who_has_chosen_another_alliance_is_not_admitted_after_leaving_it()
    {
        (ScriptedPlayer leader, int id) = await Found(visibility: 1);
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/alliance/joinRequest", new { allianceid = id });
        // The acceptance waits for the player's next login. Founding another alliance before that
        // cancels it, so after leaving "Spoons" the login must not bring the player into the first
        // alliance.
        await leader.Send("/alliance/replyToRequest", new { userid = player.UserId, accept = 1, logID = 1 });
        await player.Send("/alliance/create", new { name = "Spoons", visibility = 0, faction = 0, pvpTier = 0, banner = 3 });
        await player.Send("/alliance/leaveAlliance");

        Assert.Equal(0, await GetAlliance(player));
    }

    [Fact]
    public async Task Accepted_requests_count_against_the_member_cap()
    {
        (ScriptedPlayer leader, int id) = await Found(visibility: 1);
        // As many applicants as the cap allows members make one too many, because the leader has a
        // seat already. With a cap of 3 there are three applicants for two seats.
        ScriptedPlayer[] applicants = [.. Enumerable.Range(0, SmallDesign.ALLIANCE_MEMBERS).Select(_ => NewPlayer())];
        foreach (ScriptedPlayer applicant in applicants)
        {
            await applicant.Login();
            await applicant.Send("/alliance/joinRequest", new { allianceid = id });
            // No applicant logs in again before all answers are given, so the seats are taken by
            // acceptance and not yet by members.
            await leader.Send("/alliance/replyToRequest", new { userid = applicant.UserId, accept = 1, logID = 1 });
        }

        // Task.WhenAll returns results in the order of its input, whichever login ends first, so
        // the last applicant is the one with 0.
        int[] joined = await Task.WhenAll(applicants.Select(GetAlliance));
        Assert.Equal([id, id, 0], joined);
    }

    [Fact]
    public async Task An_accepted_player_who_stays_away_loses_the_seat()
    {
        // The clock goes back 60 days before anything is accepted, which makes the acceptances 60
        // days old once the restart returns to the present.
        Wait(TimeSpan.FromDays(-60));
        (ScriptedPlayer leader, int id) = await Found(visibility: 1);
        ScriptedPlayer[] applicants = [.. Enumerable.Range(0, SmallDesign.ALLIANCE_MEMBERS).Select(_ => NewPlayer())];
        bool isFull = false;
        // Each pass overwrites isFull, so what remains is the answer for the last applicant, who
        // finds the seats taken by accepted players.
        foreach (ScriptedPlayer applicant in applicants)
            isFull = await Admit(applicant);
        Assert.True(isFull);

        // The restart sets the clock to today.
        Restart();
        await leader.Login();
        // The seats become free some time after the start and not at a fixed moment, so the last
        // applicant asks again every 100 ms, up to 100 times. That allows ten seconds plus the
        // time of the requests.
        for (int i = 0; i < 100 && isFull; i++)
        {
            await Task.Delay(100);
            isFull = await Admit(applicants[^1]);
        }

        Assert.False(isFull);
        Assert.Equal(id, await GetAlliance(applicants[^1]));

        // Logs the applicant in, files the request and has the leader accept it; returns whether
        // the alliance was full. The login comes before the acceptance, so the applicant is not
        // yet a member when this returns.
        async Task<bool> Admit(ScriptedPlayer applicant)
        {
            await applicant.Login();
            await applicant.Send("/alliance/joinRequest", new { allianceid = id });
            return (await leader.Send("/alliance/replyToRequest", new { userid = applicant.UserId, accept = 1, logID = 1 }))
                .GetProperty("allianceFull").GetBoolean();
        }
    }

    [Fact]
    public async Task A_member_cannot_donate_while_playing_the_other_side()
    {
        (ScriptedPlayer asking, int id) = await Found(visibility: 0);
        ScriptedPlayer giver = NewPlayer();
        await giver.Login();
        await giver.Send("/alliance/joinPublicAlliance", new { allianceid = id });
        await giver.Send("/dev/giveUnit", new { id = "Troop_Bosun01", amount = 9 });
        await asking.Send("/alliance/startDonation", new { coreid = "Troop_Bosun" });
        long donationid = (await giver.Send("/alliance/getDonations")).GetProperty("donations")[0].GetProperty("id").GetInt64();
        // The alliance was founded for faction 0 and the giver now plays faction 1. The refusal
        // uses the same full = true as a wish that is complete, although nothing has been given.
        await giver.Send("/user/updateCurrentFaction", new { faction = 1 });

        Assert.True((await giver.Send("/alliance/donate", new { donationid })).GetProperty("full").GetBoolean());
    }

    /// <summary>
    /// The first two cases send a banner outside the known range. The third pairs banner 7, which
    /// is accepted elsewhere, with an unknown language, and the banner must stay 3 as well: one bad
    /// value stops both.
    /// </summary>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(35, 1)]
    [InlineData(7, 99)]
    public async Task An_unknown_banner_or_language_is_not_stored(int banner, int language)
    {
        (ScriptedPlayer leader, _) = await Found(visibility: 0);

        JsonElement info = (await leader.Send("/alliance/updateInfo", new { banner, language, visibility = 0, pvpTier = 0 })).GetProperty("allianceInfo");

        Assert.Equal((3, 1), (info.GetProperty("banner").GetInt32(), info.GetProperty("language").GetInt32()));
    }

    /// <summary>
    /// Gives 0 for a player without an alliance. The login behind it admits a player who has been
    /// accepted.
    /// </summary>
    private static async Task<int> GetAlliance(ScriptedPlayer player) =>
        (await player.Login()).GetProperty("user").GetProperty("allianceinfo").GetProperty("allianceID").GetInt32();

    /// <summary>
    /// The name is fixed, so another alliance in the same test needs a different one.
    /// </summary>
    private async Task<(ScriptedPlayer Leader, int Id)> Found(int visibility)
    {
        ScriptedPlayer leader = NewPlayer();
        await leader.Login();
        JsonElement reply = await leader.Send("/alliance/create", new
        {
            name = "Pact",
            visibility,
            language = 1,
            faction = 0,
            pvpTier = 0,
            banner = 3,
            description = "",
        });
        return (leader, reply.GetProperty("id").GetInt32());
    }
}
