/*
 * Checks raids between two players through the server's requests, and the replays uploaded after
 * them. Ann attacks and bo defends: addPVPNode puts bo on ann's map, startPVP opens the match,
 * finishPVP reports the result, and bo settles the loss later with process_stolen_resource. Meet
 * covers the steps up to the map, Result builds a victory of two stars, and Pack and Upload make
 * and send a replay file. Some tests reach past the requests, editing the stored player with
 * Change or running work on Server.Ledger.
 */
using System.IO.Compression;
using System.Net.Http.Headers;
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class MatchTests : ServerTest
{
    private const string NODE = "PVP_Z1_A2_N1";
    private const int OIL = 2;
    /// <summary>
    /// The attacker's and the defender's oil sit at different positions of the currency array,
    /// since bo defends as the other faction.
    /// </summary>
    private const int SKARN_OIL = 6;

    private static readonly string[] s_Squad = ["Troop_Deckhand", new('x', 900)];

    [Fact]
    public async Task A_raid_pays_the_attacker_once_and_costs_the_victim_on_their_return()
    {
        ScriptedPlayer ann = NewPlayer();
        ScriptedPlayer bo = NewPlayer();
        long[] before = Currency((await ann.Login()).GetProperty("user").GetProperty("currency"));
        await bo.Login();
        await bo.Send("/user/updateCurrentFaction", new { faction = 1 });
        await Change(bo, static defender => defender.Level = 2);
        await ann.Send("/dev/addPVPNode", new { faction = 0, node = NODE, oppID = bo.UserId });
        JsonElement enemy = Assert.Single((await ann.Send("/invasion/load")).GetProperty("addedNodes").EnumerateArray());
        Assert.Equal(("pvp", 28), (enemy.GetProperty("oppType").GetString(), enemy.GetProperty("trophyChangeWin").GetInt32()));
        Assert.Equal(
            "SBuild_HQ01", enemy.GetProperty("oppData").GetProperty("buildings").EnumerateObject().First().Value.GetProperty("buildingType").GetString());

        int match = (await ann.Send("/pvp/startPVP", new { userID = bo.UserId })).GetProperty("pvpID").GetInt32();
        JsonElement won = await ann.Send("/pvp/finishPVP", Result(match));
        // Sending the result of the same match again must return the very same text, so a client
        // that repeats the request sees its first answer and is paid once.
        JsonElement again = await ann.Send("/pvp/finishPVP", Result(match));

        Assert.Equal(won.GetRawText(), again.GetRawText());
        long loot = Currency(won.GetProperty("cur"))[OIL] - before[OIL];
        Assert.Equal((SmallDesign.RAID_OIL / 2, 28), (loot, won.GetProperty("totalTrophies")[0].GetInt32()));
        Assert.Contains("\"level\":2", (await ann.Send("/invasion/load")).GetProperty("activityLog")[0].GetProperty("data1").GetString());
        // The victim's side is settled here: the oil goes from 1500 to 1500 - loot and one report
        // appears. The second request below must find the same balance and still a single report,
        // or the raid would be charged twice.
        JsonElement home = await bo.Send("/user_base/process_stolen_resource");
        JsonElement report = Assert.Single(home.GetProperty("activityLog").EnumerateArray());
        Assert.Equal(("pvp defence loss", ann.UserId), (report.GetProperty("logType").GetString(), report.GetProperty("data2").GetString()));
        Assert.Contains("\"deployed_units\":[\"Troop_Deckhand\"]", report.GetProperty("data1").GetString());
        Assert.Equal(1500 - loot, Currency(home.GetProperty("cur"))[SKARN_OIL]);
        JsonElement later = await bo.Send("/user_base/process_stolen_resource");
        Assert.Single(later.GetProperty("activityLog").EnumerateArray());
        Assert.Equal(1500 - loot, Currency(later.GetProperty("cur"))[SKARN_OIL]);
    }

    /// <summary>The owner's client only reports that work is finished when they are back.</summary>
    [Theory]
    [InlineData("SDef_MGTurret01", 30, null)]
    [InlineData("SDef_MGTurret01", 60, "SDef_MGTurret01")]
    [InlineData("SDef_MGTurret02", 30, "SDef_MGTurret01")]
    [InlineData("SDef_MGTurret02", 60, "SDef_MGTurret02")]
    [InlineData("SBuild_OilProd02", 60, "SBuild_OilProd01")]
    public async Task Finished_guns_defend_while_their_owner_is_away_but_the_loot_stays_as_it_was(string type, int seconds, string? met)
    {
        const int ID = 999;
        ScriptedPlayer ann = NewPlayer(), bo = NewPlayer();
        await ann.Login();
        await bo.Login();
        // Puts the building straight into bo's Skarn base with work begun 30 or 60 seconds ago.
        // After 30 seconds a new SDef_MGTurret01 is not there yet and an SDef_MGTurret02 still
        // shows as 01; after 60 both are finished. SBuild_OilProd02 shows as 01 even after 60, as
        // finishing it would alter the loot.
        await Change(bo, defender =>
            defender[Faction.Skarn].Buildings[ID] = new Building { Type = type, X = -7, Z = -17, WorkStarted = Server.Clock.Now - seconds });

        await ann.Send("/dev/addPVPNode", new { faction = 0, node = NODE, oppID = bo.UserId });
        JsonElement enemy = Assert.Single((await ann.Send("/invasion/load")).GetProperty("addedNodes").EnumerateArray()).GetProperty("oppData");

        Assert.Equal(met, enemy.GetProperty("buildings").TryGetProperty($"{ID}", out JsonElement found) ? found.GetProperty("buildingType").GetString() : null);
    }

    [Fact]
    public async Task Both_sides_stakes_follow_from_the_trophies_before_the_battle()
    {
        (ScriptedPlayer ann, ScriptedPlayer bo) = await Meet();
        await Change(ann, static attacker => attacker[Faction.Brask].Trophies = 317);
        await Change(bo, static defender => defender[Faction.Skarn].Trophies = 300);
        await ann.Send("/pvp/startPVP", new { userID = bo.UserId });
        await ann.Send("/pvp/finishPVP", Result(0));

        int lost = 0;
        await Change(bo, defender => lost = Assert.Single(defender[Faction.Skarn].Raids).Trophies);
        // The loss is worked out from 300 against 317, the counts before the battle. If ann's
        // winnings were added first, GetLoss would have to be given more than 317. The stored raid
        // holds the loss as a negative number.
        Assert.Equal(-Trophies.GetLoss(300, 317), lost);
    }

    [Fact]
    public async Task A_result_with_the_previous_match_id_counts_for_the_current_match()
    {
        ScriptedPlayer ann = NewPlayer();
        ScriptedPlayer bo = NewPlayer();
        await ann.Login();
        await bo.Login();
        int first = await Fight(0);
        // The second fight reports its result under the first match's id. Treated as a repeat, it
        // would get the first reply with the same replay_id; a different id shows that the match
        // in progress was finished.
        Assert.NotEqual(first, await Fight(first));

        async Task<int> Fight(int known)
        {
            await ann.Send("/dev/addPVPNode", new { faction = 0, node = NODE, oppID = bo.UserId });
            await ann.Send("/pvp/startPVP", new { userID = bo.UserId });
            return (await ann.Send("/pvp/finishPVP", Result(known))).GetProperty("replay_id").GetInt32();
        }
    }

    [Fact]
    public async Task A_replay_is_accepted_once_from_its_attacker_and_served_by_url()
    {
        ScriptedPlayer ann = NewPlayer();
        ScriptedPlayer bo = NewPlayer();
        await ann.Login();
        await bo.Login();
        await ann.Send("/dev/addPVPNode", new { faction = 0, node = NODE, oppID = bo.UserId });
        await ann.Send("/pvp/startPVP", new { userID = bo.UserId });
        int id = (await ann.Send("/pvp/finishPVP", Result(0))).GetProperty("replay_id").GetInt32();

        byte[] replay = Pack(bo.UserId);
        // The refusals come before the accepted upload, because afterwards a refusal could also
        // mean that the replay is already there. Each differs from the valid one in one point: the
        // sender, the match id, the opponent named inside, the format, a cut-off end, the unpacked
        // size and the size of the file itself.
        Assert.False(await Upload(bo, id, replay));
        Assert.False(await Upload(ann, id + 1, replay));
        Assert.False(await Upload(ann, id, Pack("somebody-else")));
        Assert.False(await Upload(ann, id, [1, 2, 3]));
        Assert.False(await Upload(ann, id, replay[..20]));
        // The spaces pack down to a small file, so this one has to be caught by its unpacked size.
        Assert.False(await Upload(ann, id, Pack(bo.UserId, padding: 100_000_000)));
        Assert.False(await Upload(ann, id, [.. replay, .. new byte[5_000_000]]));
        Assert.True(await Upload(ann, id, replay));
        Assert.False(await Upload(ann, id, replay));

        JsonElement found = await bo.Send("/replay/download", new { replay_id = $"{id}", attacker_userid = ann.UserId });
        Assert.Equal("1.2", found.GetProperty("replay_version").GetString());
        using var http = new HttpClient { BaseAddress = Server.Address };
        Assert.Equal(replay, await http.GetByteArrayAsync(found.GetProperty("url").GetString()));
    }

    /// <summary>The ledger serves all players, so it must not be what unpacks a file.</summary>
    [Fact]
    public async Task A_file_that_is_no_replay_is_refused_while_the_ledger_is_busy()
    {
        ScriptedPlayer ann = NewPlayer();
        await ann.Login();
        using var release = new ManualResetEventSlim();
        // Holds up the ledger until release is set, so the login has to come before it. The upload
        // must be answered in the meantime; if it needed the ledger, the await would not return.
        Task busy = Server.Ledger.Run(_ => release.Wait());
        try
        {
            Assert.False(await Upload(ann, 1, Pack("somebody", padding: 100_000_000)));
            Assert.False(busy.IsCompleted);
        }
        finally
        {
            // Done even after a failed assertion, as the ledger would otherwise stay blocked.
            // Awaiting busy keeps release from being disposed while it is still waited on.
            release.Set();
            await busy;
        }
    }

    [Fact]
    public async Task A_result_without_a_started_match_changes_nothing()
    {
        (ScriptedPlayer ann, ScriptedPlayer bo) = await Meet();

        // Meet does not send startPVP, so there is no match for this result. The two stars it
        // claims must bring ann no trophies and bo no report.
        JsonElement response = await ann.Send("/pvp/finishPVP", Result(0));

        Assert.Equal(0, response.GetProperty("totalTrophies")[0].GetInt32());
        Assert.Empty((await bo.Send("/user_base/process_stolen_resource")).GetProperty("activityLog").EnumerateArray());
    }

    [Fact]
    public async Task Damage_earns_points_no_faster_than_it_can_be_dealt_also_by_summoned_units()
    {
        const int ALL = 2 * SmallDesign.BUILDING_HEALTH;
        (ScriptedPlayer ann, ScriptedPlayer bo) = await Meet();

        // The bounds allow for progress that adds up over the matches. A match of no length may
        // earn at most a tenth of ALL, and Troop_Bosun is not in the deployed squad, so a minute
        // adds next to nothing. Pet_Dumpling is not there either but counts as a summoned unit, so
        // after a minute the whole of ALL is credited.
        Assert.InRange(await Fight(TimeSpan.Zero, "Pet_Dumpling"), 0, ALL / 10);
        Assert.InRange(await Fight(TimeSpan.FromMinutes(1), "Troop_Bosun"), 0, ALL / 10);
        Assert.InRange(await Fight(TimeSpan.FromMinutes(1), "Pet_Dumpling"), ALL, ALL + ALL / 10);

        async Task<long> Fight(TimeSpan length, string unitID)
        {
            await ann.Send("/pvp/startPVP", new { userID = bo.UserId });
            Wait(length);
            await ann.Send("/pvp/finishPVP", new
            {
                pvpID = 0, node = NODE, result = 0, squad_units = s_Squad, deployed_units = s_Squad,
                damageInfo = new[] { new { unitID, damageToLandBuildings = 9_000_000, damageToSeaBuildings = 0, damageToSoldiers = 0 } },
            });
            JsonElement run = (await ann.Send("/event/getProgression")).GetProperty("eventProgress")[0];
            return run.GetProperty("progression").GetProperty("Wreckers").GetInt64();
        }
    }

    [Fact]
    public async Task An_attacker_pushes_out_only_their_own_replays()
    {
        const int SIZE = 300_000;
        (ScriptedPlayer ann, ScriptedPlayer bo) = await Meet();
        string settings = Path.Combine(Folder, "small.json");
        File.WriteAllText(settings, """{ "replayMegabytes": 1 }""");
        var options = new ServerOptions { DataFolder = Folder, Sheets = new SmallDesign() };
        var replays = new Replays(options, ServerSettings.Load(settings), Server.Ledger);
        int first = await Keep(ann);
        int[] many = [await Keep(bo), await Keep(bo), await Keep(bo), await Keep(bo)];

        int[] kept = await Server.Ledger.Run(data => data.All<int>("select match from replay order by id").ToArray());
        // One megabyte holds three files of 300,000 bytes; a fourth makes 1,200,000. Bo's third
        // and fourth files each go over the limit, and each time bo's oldest gives way. Ann's is
        // older than all of them but stays, leaving hers and bo's last two.
        Assert.Equal([first, .. many.TakeLast(2)], kept);

        Task<int> Keep(ScriptedPlayer attacker) => Server.Ledger.Run(data =>
            replays.Keep(data, attacker.UserId, "", new FoughtRaid(new RaidOutcome { Version = "1" }, new byte[SIZE]), Server.Clock.Now));
    }

    [Fact]
    public async Task Unowned_cards_and_invented_buildings_are_dropped_from_a_result()
    {
        (ScriptedPlayer ann, ScriptedPlayer bo) = await Meet();
        string[] squad = ["Troop_Deckhand", "BDef_TankTrap"];
        int headquarters = int.Parse((await ann.Send("/invasion/load")).GetProperty("addedNodes")[0]
            .GetProperty("oppData").GetProperty("buildings").EnumerateObject().First().Name);
        await ann.Send("/pvp/startPVP", new { userID = bo.UserId });

        await ann.Send(
            "/pvp/finishPVP",
            new { pvpID = 0, node = NODE, result = 1, squad_units = squad, deployed_units = squad, destroyed_buildings = new[] { headquarters, 9999 } });

        // Of each pair sent, only the first entry may reach the report: the owned card and the
        // building that exists. The closing bracket in the search text rules out a further entry.
        string report = (await ann.Send("/invasion/load")).GetProperty("activityLog")[0].GetProperty("data1").GetString()!;
        Assert.Contains("\"deployed_units\":[\"Troop_Deckhand\"]", report);
        Assert.Contains($"\"destroyed_buildings\":[{headquarters}]", report);
    }

    /// <summary>
    /// Brings both players to the point before a match: logged in, bo playing as faction 1 and
    /// present on ann's map. Tests send startPVP themselves.
    /// </summary>
    private async Task<(ScriptedPlayer Attacker, ScriptedPlayer Defender)> Meet()
    {
        ScriptedPlayer ann = NewPlayer();
        ScriptedPlayer bo = NewPlayer();
        await ann.Login();
        await bo.Login();
        await bo.Send("/user/updateCurrentFaction", new { faction = 1 });
        await ann.Send("/dev/addPVPNode", new { faction = 0, node = NODE, oppID = bo.UserId });
        return (ann, bo);
    }

    /// <summary>Half of the oil, won with one real and one unknown card.</summary>
    private static object Result(int match) =>
        new { pvpID = match, node = NODE, result = 2, OilPct_stored = 0.5f, squad_units = s_Squad, deployed_units = s_Squad };

    private static byte[] Pack(string defender, int padding = 0)
    {
        var file = new MemoryStream();
        // The writer must be closed before the bytes are taken, because that flushes the text and
        // writes the end of the gzip data. ToArray still works on the closed stream. Padding is
        // blank space after the JSON, so it changes the size but not the content.
        using (var text = new StreamWriter(new GZipStream(file, CompressionLevel.Fastest)))
            text.Write(JsonSerializer.Serialize(new { InitData = new { m_PvpOpponentID = defender } }) + new string(' ', padding));
        return file.ToArray();
    }

    private async Task<bool> Upload(ScriptedPlayer player, int id, byte[] replay)
    {
        using var http = new HttpClient { BaseAddress = Server.Address };
        using var form = new MultipartFormDataContent();
        var file = new ByteArrayContent(replay);
        file.Headers.ContentType = new MediaTypeHeaderValue("application/octet-stream");
        form.Add(file, "file", "../../battle.gz");
        form.Add(new StringContent(JsonSerializer.Serialize(new { replay_id = $"{id}", replay_version = "1.2" })), "json");
        http.DefaultRequestHeaders.Add("PHPSESSID", player.SessionId);
        try
        {
            using HttpResponseMessage answer = await http.PostAsync("/replay/upload", form);
            // Success is read from the body's text, so an error reply of whatever status simply
            // counts as refused.
            return (await answer.Content.ReadAsStringAsync()).Contains("\"success\":true", StringComparison.Ordinal);
        }
        catch (HttpRequestException)
        {
            // The server hangs up on a body that is too large.
            return false;
        }
    }
}
