/*
 * Checks the raids that simulated or real players make on a base while its owner is away.
 * ReturnAfter moves the clock, logs the player in and returns the reports not seen before, which
 * Enter picks out by their IDs. Most tests leave m_Command null; the others replace the program
 * that fights raids with one that fails or hangs. They must set it before the first NewPlayer,
 * because that starts the server and Adjust hands the command over then.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Ironvale.Tests;

public sealed class RaidTests : LivingWorldTest
{
    private const int HOUR = 3600;

    /// <summary>
    /// Add returns false for a known ID, which is how Enter drops reports it has already returned.
    /// The set starts empty in each test, as xUnit makes a new instance for every one.
    /// </summary>
    private readonly HashSet<string> m_Seen = [];
    private RaidCommand? m_Command;

    [Fact]
    public async Task Raids_keep_their_pace_limits_and_shields_and_are_reported_once()
    {
        ScriptedPlayer ann = await NewPlayer();
        List<(long At, bool IsLost)> raids = [];
        foreach (int days in (int[])[1, 1, 2, 3, 30, 1, 4, 2])
        {
            long left = Server.Clock.Now;
            JsonElement[] reports = await ReturnAfter(ann, TimeSpan.FromDays(days));
            // The time of a raid is the present time minus its age. The list is extended before
            // the range check, so its count is 0 there only if no raid has come at all; the first
            // absence must therefore bring one.
            raids.AddRange(reports.Select(report => (Server.Clock.Now - Number(report, "elapsedTime"), Text(report, "logType").EndsWith("loss"))));

            // A shield from the last absence may cover a short one.
            Assert.InRange(reports.Length, days > 1 || raids.Count == 0 ? 1 : 0, 8);
            // Looks only at the raids of this absence: the first four hours after leaving are free
            // of them. The next line relies on the same rule with an absence of three hours.
            Assert.All(raids.TakeLast(reports.Length), raid => Assert.True(raid.At >= left + 4 * HOUR));
            Assert.Empty(await ReturnAfter(ann, TimeSpan.FromHours(3)));
        }

        // Both outcomes must occur, or the check of the shield below could pass without a single
        // lost raid.
        Assert.Equal(2, raids.DistinctBy(raid => raid.IsLost).Count());
        // After a lost raid the next one is at least 12 hours away. The list must be in order of
        // time for this, hence the oldest first in Enter.
        Assert.All(raids.Zip(raids.Skip(1)), pair => Assert.True(!pair.First.IsLost || pair.Second.At - pair.First.At >= 12 * HOUR));
        // Pairs each raid with the third one after it, so no four raids fall within less than 24
        // hours.
        Assert.All(raids.Zip(raids.Skip(3)), pair => Assert.True(pair.Second.At - pair.First.At >= 24 * HOUR));
    }

    [Fact]
    public async Task A_small_base_is_left_alone()
    {
        ScriptedPlayer ann = await NewPlayer(hqLevel: 2);

        Assert.Empty(await ReturnAfter(ann, TimeSpan.FromDays(5)));
    }

    [Fact]
    public async Task Raiders_are_little_ahead_of_a_base_however_many_trophies_it_has()
    {
        ScriptedPlayer ann = await NewPlayer(hqLevel: 9, trophies: 6000);

        JsonElement[] reports = await ReturnAfter(ann, TimeSpan.FromDays(10));

        Assert.NotEmpty(reports);
        // A base of level 9 may meet raiders up to the last player level before headquarters 12,
        // whatever its 6000 trophies suggest.
        Assert.All(reports, report =>
            Assert.InRange(Number(JsonElement.Parse(Text(report, "data1")), "level"), TypicalPlayer.GetLevel(9), TypicalPlayer.GetLevel(12) - 1));
    }

    [Fact]
    public async Task A_second_attacker_gets_loot_but_the_shield_protects_the_victim()
    {
        ScriptedPlayer bo = await NewPlayer();
        await bo.Send(Routes.USER_UPDATE_CURRENT_FACTION, new { faction = 1 });
        // Both attackers are created before the first fight, as the array is built in full before
        // the loop starts.
        foreach (ScriptedPlayer attacker in (ScriptedPlayer[])[await NewPlayer(), await NewPlayer()])
        {
            await attacker.Send(Routes.DEV_ADD_PVP_NODE, new { faction = 0, node = "PVP_Z1_A2_N1", oppID = bo.UserId });
            await attacker.Send(Routes.PVP_START_PVP, new { userID = bo.UserId });
            JsonElement won = await attacker.Send(Routes.PVP_FINISH_PVP, new { pvpID = 0, node = "PVP_Z1_A2_N1", result = 1 });
            Assert.Equal(28, Number(won.GetProperty("rewards"), "trophies"));
        }

        // Both attackers were paid 28 trophies, yet Bo has one report: the first defeat shields
        // him from the second.
        Assert.Single(await Enter(bo));
    }

    [Theory]
    [InlineData("no-such-program", "")]
    [InlineData("dotnet", "--version")]
    [InlineData("sh", "-c|sleep 600")]
    public async Task Chance_decides_when_the_game_is_missing_fails_or_hangs(string program, string arguments)
    {
        // The bar separates arguments, so "-c|sleep 600" becomes "-c" and "sleep 600". Half a
        // second of patience ends the sleeping program long before it would end by itself.
        m_Command = new RaidCommand(program, arguments.Split('|')) { Timeout = TimeSpan.FromSeconds(0.5) };
        ScriptedPlayer ann = await NewPlayer();

        JsonElement[] reports = await ReturnAfter(ann, TimeSpan.FromDays(1));
        // The program fails or times out in real time while the server's clock stands still, so
        // the reports are asked for again every 100 ms for up to 20 seconds.
        for (var waited = Stopwatch.StartNew(); reports.Length == 0 && waited.Elapsed.TotalSeconds < 20; await Task.Delay(100))
            reports = await Enter(ann);

        Assert.Equal(BattleSite.NO_REPLAY, Number(reports[0], "replay_id"));
    }

    [Fact]
    public async Task A_turret_that_is_finished_during_the_absence_meets_only_later_raiders()
    {
        const int ID = 999;
        // Sleeps for as long as the timeout allows, so the siege is still open when the test reads
        // it.
        m_Command = new RaidCommand("sh", "-c", "sleep 600") { Timeout = TimeSpan.FromMinutes(10) };
        ScriptedPlayer ann = await NewPlayer();
        long end = Server.Clock.Now + 20 * HOUR;
        var turret = new Building { Type = "BDef_MGTurret05", X = 0, Z = 0 };
        // Counted back from the wanted end, with the build time in minutes: 90 would put the start
        // 5400 seconds before it.
        turret.WorkStarted = end - (long)(Tables.Buildings.Get(NameId.Of(turret.Type))!.m_BuildTime * 60);
        await Change(ann, state => state[Faction.Brask].Buildings[ID] = turret);

        Server.MoveClock(TimeSpan.FromDays(3));
        await ann.Login();

        Siege siege = null!;
        await Change(ann, state => siege = state[Faction.Brask].Siege!);
        // The change falls on the exact second: a raider at end - 1 meets level 4, one at end
        // meets level 5.
        Assert.Equal(("BDef_MGTurret04", "BDef_MGTurret05"), (FindTurret(end - 1), FindTurret(end)));

        string FindTurret(long at) => siege.GetSite(at).Buildings.Single(static building => building.Id == ID).Type;
    }

    protected override ServerOptions Adjust(ServerOptions options) => options with { RaidCommand = m_Command };

    /// <summary>Returns the new reports, oldest first.</summary>
    private async Task<JsonElement[]> Enter(ScriptedPlayer player) =>
        [.. Items(await player.Send(Routes.USER_BASE_PROCESS_STOLEN_RESOURCE), "activityLog").Where(item => m_Seen.Add(Text(item, "id"))).Reverse()];

    private async Task<JsonElement[]> ReturnAfter(ScriptedPlayer player, TimeSpan absence)
    {
        Server.MoveClock(absence);
        await player.Login();
        await player.Login();
        return await Enter(player);
    }
}
