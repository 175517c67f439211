using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class TaskTests : ServerTest
{
    [Fact]
    public async Task Actions_complete_tasks_and_each_is_paid_once()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        Assert.Equal(0, await Claim(player, "/mission/collect_reward ", new { missionid = "Mission_Build" }));

        await player.Send("/user_base/start_construction", new
        {
            buildingType = "BDef_TankTrap01",
            x = -11.5f,
            y = 0,
            z = -21.5f,
            instantBuild = 0,
            topUp = 0,
            json = new { braskHero = "Hero_Grannik" },
        });

        Assert.Equal(SmallDesign.TASK_DIAMONDS, await Claim(player, "/mission/collect_reward ", new { missionid = "Mission_Build" }));
        Assert.Equal(0, await Claim(player, "/mission/collect_reward ", new { missionid = "Mission_Build" }));
        Assert.Equal(0, await Claim(player, "/mission/collect_reward ", new { missionid = "Mission_Crate" }));
        Assert.Equal(SmallDesign.TASK_DIAMONDS, await Claim(player, "/achievement/collect_reward ", new { achievementid = "Tip_Hero" }));
        JsonElement tier = await player.Send("/mission/collect_reward_monthly ", new { tierno = 1 });
        Assert.Equal("Bronze", tier.GetProperty("cargo_item").GetProperty("cargoCoreID").GetString());
        Assert.False((await player.Send("/mission/collect_reward_monthly ", new { tierno = 1 })).TryGetProperty("cargo_item", out _));

        // The tier's crate was opened like any other.
        Assert.Equal(SmallDesign.TASK_DIAMONDS, await Claim(player, "/mission/collect_reward ", new { missionid = "Mission_Crate" }));
    }

    [Fact]
    public async Task Steps_of_an_achievement_are_claimed_in_order_and_know_what_was_reached_before()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/user_base/start_upgrade", new { id = 1, buildingType = "BBuild_HQ02", x = 3, z = -17, instantBuild = 1, topUp = 0 });

        Assert.Equal(0, await Claim(player, "/achievement/collect_reward ", new { achievementid = "Ach_HQ2" }));
        Assert.Equal(SmallDesign.TASK_DIAMONDS, await Claim(player, "/achievement/collect_reward ", new { achievementid = "Ach_HQ1" }));
        Assert.Equal(SmallDesign.TASK_DIAMONDS, await Claim(player, "/achievement/collect_reward ", new { achievementid = "Ach_HQ2" }));
    }

    [Fact]
    public async Task A_new_set_of_missions_waits_for_rewards_that_are_due_however_long_the_player_is_away()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/store/open_cargo", new { crateIndex = 4 });
        long first = await GetStart(player);

        Wait(TimeSpan.FromDays(10));
        await player.Login();
        Assert.Equal(first, await GetStart(player));
        Assert.Equal(SmallDesign.TASK_DIAMONDS, await Claim(player, "/mission/collect_reward ", new { missionid = "Mission_Crate" }));
        Assert.NotEqual(first, await GetStart(player));
    }

    [Fact]
    public async Task A_month_that_ended_right_before_a_long_absence_is_still_mailed()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await Change(player, static state =>
        {
            state.Belongings.Meter.Points = 30;
            state.Belongings.Meter.Start -= 30 * Durations.DAY;
        });
        await player.Send("/mission/get_list ");
        Wait(TimeSpan.FromDays(40));
        await player.Login();

        var mails = (await player.Send("/mail/getMails")).GetProperty("mail_user").EnumerateArray();
        Assert.Contains(mails, static mail => mail.GetRawText().Contains("Mail_Missed"));
    }

    private static async Task<long> GetStart(ScriptedPlayer player) =>
        (await player.Send("/mission/get_list ")).GetProperty("missions").GetProperty("Mission_Crate").GetProperty("start_time").GetInt64();

    /// <summary>Returns the Diamonds that the claim brought.</summary>
    private static async Task<long> Claim(ScriptedPlayer player, string path, object body)
    {
        long before = await CountDiamonds(player);
        await player.Send(path, body);
        return await CountDiamonds(player) - before;
    }

    private static async Task<long> CountDiamonds(ScriptedPlayer player) =>
        Currency((await player.Send("/user_base/process_stolen_resource")).GetProperty("cur"))[0];
}
