using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class EventTests : ServerTest
{
    private const int DIAMONDS = 0;
    private const int CREDITS = 4;
    private const int TOKENS = 11;
    private const long FIRST_CYCLE = 1767225600;

    private static readonly TimeSpan s_Cycle = TimeSpan.FromDays(14);

    [Fact]
    public async Task Actions_earn_points_whose_reward_is_paid_once()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        for (int post = 0; post < 2; post++)
        {
            JsonElement early = await Claim(player);
            Assert.Equal(0, early[TOKENS].GetInt64());
            await player.Send("/user_base/start_construction", new { buildingType = "BDef_TankTrap01", x = -11.5f + 4 * post, y = 0, z = -21.5f });
        }

        await Claim(player);
        Assert.Equal(40, (await Claim(player))[TOKENS].GetInt64());
        JsonElement run = (await player.Send("/event/getProgression")).GetProperty("eventProgress")[0];
        Assert.Equal(2, run.GetProperty("progression").GetProperty("Builders").GetInt64());
        Assert.True(run.GetProperty("rewards").GetProperty("Step").GetBoolean());
        JsonElement boards = await player.Send("/leaderboard/getAllEventLeaderboards", new { eventInstanceID = run.GetProperty("eventInstanceID") });
        Assert.Equal(0, boards.GetProperty("soloLeaderboards").GetProperty("Board").GetProperty("localUserEntry").GetProperty("rank").GetInt32());
    }

    [Fact]
    public async Task A_locker_is_drawn_empty_before_its_best_piece_and_a_refill()
    {
        ScriptedPlayer player = NewPlayer();
        long[] before = Currency((await player.Login()).GetProperty("user").GetProperty("currency"));
        Assert.Empty((await Draw(player, "/buyout/claim_final")).GetProperty("cards").EnumerateArray());

        long[] drawn = Currency((await Draw(player, "/buyout/open")).GetProperty("cur"));
        Assert.Equal((-3, 30), (drawn[DIAMONDS] - before[DIAMONDS], drawn[CREDITS] - before[CREDITS]));
        Assert.Equal(5, (await Draw(player, "/buyout/claim_final")).GetProperty("cards")[0].GetProperty("quantity").GetInt32());
        Assert.Empty((await Draw(player, "/buyout/claim_final")).GetProperty("cards").EnumerateArray());

        JsonElement refilled = await player.Send("/buyout/reset", new { gachaid = "Locker" });
        Assert.Equal(drawn[DIAMONDS] - 2, Currency(refilled.GetProperty("cur"))[DIAMONDS]);
        JsonElement locker = (await player.Send("/buyout/get_list")).GetProperty("gacha_list")[0];
        Assert.Equal((1, 0), (locker.GetProperty("reset_cnt").GetInt32(), locker.GetProperty("buyouts").GetArrayLength()));
    }

    [Fact]
    public async Task Points_stay_with_the_alliance_they_were_earned_in_and_cannot_overflow()
    {
        Wait(s_Cycle - TimeSpan.FromSeconds((Server.Clock.Now - FIRST_CYCLE) % s_Cycle.TotalSeconds) + TimeSpan.FromHours(1));
        ScriptedPlayer winner = NewPlayer(), mover = NewPlayer(), idler = NewPlayer(), leaver = NewPlayer();
        int first = await Found(winner, "Winners");
        await Found(mover, "Movers");
        await AddPoints(winner, long.MaxValue);
        await AddPoints(winner, long.MaxValue);
        await AddPoints(mover, 50);
        ScriptedPlayer stayer = NewPlayer();
        int second = await Found(stayer, "Stayers");
        await mover.Send("/alliance/joinPublicAlliance", new { allianceid = second });
        await AddPoints(mover, 1);

        JsonElement board = (await mover.Send("/leaderboard/getEventLeaderboard", new { leaderboardID = "Pacts", startIndex = 0 }))
            .GetProperty("eventLeaderboard");
        Assert.Equal([int.MaxValue, 1], board.EnumerateArray().Select(row => row.GetProperty("points").GetInt64()));

        // A member without points of their own has a part in the alliance's place, but nobody who comes after the end.
        await idler.Login();
        await idler.Send("/alliance/joinPublicAlliance", new { allianceid = first });
        JsonElement own = (await idler.Send("/leaderboard/getEventLeaderboard", new { leaderboardID = "Pacts", startIndex = 0 }))
            .GetProperty("localAllianceEntry");
        Assert.Equal((0, int.MaxValue), (own.GetProperty("rank").GetInt32(), own.GetProperty("points").GetInt64()));
        JsonElement unranked = (await idler.Send("/leaderboard/getEventLeaderboard", new { leaderboardID = "Board", startIndex = 0 }))
            .GetProperty("localUserEntry");
        Assert.Equal((-1, "Winners"), (unranked.GetProperty("rank").GetInt32(), unranked.GetProperty("allianceName").GetString()));
        await leaver.Login();
        await leaver.Send("/alliance/joinPublicAlliance", new { allianceid = first });
        Wait(TimeSpan.FromDays(SmallDesign.HAULERS_DAYS));
        await mover.Login();
        await mover.Send("/alliance/joinPublicAlliance", new { allianceid = first });
        Assert.Equal((0, 500, 500), (await ClaimPlace(mover), await ClaimPlace(winner), await ClaimPlace(idler)));
        Assert.Equal(500, await ClaimPlace(idler));

        // Whoever leaves before collecting the reward gets it by mail.
        Assert.Equal((1, 0), (await CountRewardsAfterLeaving(leaver), await CountRewardsAfterLeaving(idler)));
    }

    private static async Task<int> CountRewardsAfterLeaving(ScriptedPlayer player)
    {
        await player.Send("/alliance/leaveAlliance");
        return (await player.Send("/mail/getMails")).GetProperty("mail_user").EnumerateArray()
            .Count(static mail => mail.GetRawText().Contains("Mail_Missed", StringComparison.Ordinal));
    }

    private static async Task<int> Found(ScriptedPlayer player, string name)
    {
        await player.Login();
        return (await player.Send("/alliance/create", new { name, visibility = 0, faction = 0, pvpTier = 0, banner = 0 })).GetProperty("id").GetInt32();
    }

    private static async Task AddPoints(ScriptedPlayer player, long progressToAdd)
    {
        JsonElement eventInstanceID = (await player.Send("/event/getProgression")).GetProperty("eventProgress")[0].GetProperty("eventInstanceID");
        await player.Send("/dev_event/addProgressToUser", new { eventInstanceID, progressionComponentID = "Haulers", progressToAdd });
    }

    /// <summary>Returns the event tokens in the wallet afterwards.</summary>
    private static async Task<long> ClaimPlace(ScriptedPlayer player)
    {
        await player.Login();
        await player.Send("/leaderboard/claimEventReward", new { leaderboardID = "Pacts" });
        return (await player.Send("/user_base/process_stolen_resource")).GetProperty("cur")[TOKENS].GetInt64();
    }

    private static async Task<JsonElement> Draw(ScriptedPlayer player, string path) =>
        (await player.Send(path, new { gachaid = "Locker", qty = 99 })).GetProperty("buyout_item");

    /// <summary>Returns the wallet after the attempt.</summary>
    private static async Task<JsonElement> Claim(ScriptedPlayer player)
    {
        JsonElement run = (await player.Send("/event/getProgression")).GetProperty("eventProgress")[0];
        await player.Send("/event/claimProgressionReward", new
        {
            eventInstanceID = run.GetProperty("eventInstanceID"),
            progressionComponentID = "Builders",
            rewardID = "Step",
        });
        return (await player.Send("/user_base/process_stolen_resource")).GetProperty("cur");
    }
}
