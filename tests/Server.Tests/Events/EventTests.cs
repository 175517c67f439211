using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class EventTests : ServerTest
{
    private const int DIAMONDS = 0;
    private const int CREDITS = 4;
    private const int TOKENS = 11;

    [Fact]
    public async Task Deeds_earn_points_whose_reward_is_paid_once()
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
