/*
 * Checks whom the server offers as opponents: invaders on the map, rivals in a fight and the rows
 * of the trophy board. Most of the tests load the invasion map first and then ask for one new
 * opponent after another on the same node through NextInvader. The clock stands still between
 * requests, so waiting times are tested with exact steps. Where a rule concerns stored state, such
 * as a shield or a regained area, the test writes that state with Change instead of playing up to
 * it.
 */
using System.Text.Json;

namespace Ironvale.Tests;

public sealed class OpponentTests : LivingWorldTest
{
    private const string NODE = "PVP_Z1_A2_N1";

    [Theory]
    [InlineData(3, 40)]
    [InlineData(8, 500)]
    public async Task Half_of_all_invaders_are_nearby_players_and_none_returns_soon(int hqLevel, int trophies)
    {
        ScriptedPlayer ann = await NewPlayer(hqLevel, trophies);
        await ann.Send(Routes.INVASION_LOAD);

        List<JsonElement> players = [];
        List<string> challenges = [];
        for (int i = 0; i < 60; i++)
        {
            JsonElement node = await NextInvader(ann);
            if (Text(node, "oppType") == "pvp")
                players.Add(node.GetProperty("oppData"));
            else
                challenges.Add(Text(node, "oppID"));
        }

        // Exactly 30 of 60, so the kinds must be shared out by a rule; independent draws would
        // miss this number in most runs.
        Assert.Equal(30, players.Count);
        // Pairs each challenge with the one before it, so only direct repeats fail.
        Assert.All(challenges.Skip(1).Zip(challenges), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.All(players, (player, i) =>
        {
            // With 40 trophies the allowed range is -110 to 190, with 500 it is 350 to 650.
            Assert.InRange(Items(player, "trophies")[1].GetInt32(), trophies - 150, trophies + 150);
            // Compares with the ten players met just before: for i = 12 these are entries 2 to 11,
            // and for i = 0 there are none.
            Assert.DoesNotContain(Text(player, "userid"), players.Take(i).TakeLast(10).Select(earlier => Text(earlier, "userid")));
            Assert.Contains(player.GetProperty("buildings").EnumerateObject(), building => Text(building.Value, "buildingType").StartsWith("SBuild_HQ"));
            Assert.Equal(0, Items(player, "currency")[(int)FactionCurrency.SkarnGold].GetInt64());
        });
    }

    [Fact]
    public async Task A_player_with_far_more_trophies_than_levels_still_meets_beatable_invaders()
    {
        ScriptedPlayer ann = await NewPlayer(hqLevel: 9, trophies: 6000);
        await ann.Send(Routes.INVASION_LOAD);
        HashSet<string> met = [];
        for (int i = 0; i < 20; i++)
        {
            JsonElement node = await NextInvader(ann);
            if (Text(node, "oppType") != "pvp")
                continue;
            JsonElement rival = node.GetProperty("oppData");
            met.Add(Text(rival, "userid"));
            string headquarters = rival.GetProperty("buildings").EnumerateObject()
                .Select(building => Text(building.Value, "buildingType")).Single(type => type.StartsWith("SBuild_HQ"));
            // The last two characters of the type are the level, so a name that ends in 09 gives
            // 9. The upper bound of 15 keeps the 6000 trophies from bringing much stronger bases.
            Assert.InRange(int.Parse(headquarters[^2..]), 9, 15);
        }

        // Half of the 20 invaders are players, and the set counts each ID once, so 10 also means
        // that none came twice.
        Assert.Equal(10, met.Count);
    }

    [Fact]
    public async Task A_real_player_invades_only_while_away_and_unshielded()
    {
        ScriptedPlayer ann = await NewPlayer();
        ScriptedPlayer bo = await NewPlayer();
        ScriptedPlayer cy = await NewPlayer();
        // A defence lost just now gives Cy a shield, which must still hold an hour later.
        await Change(cy, state => state.Sides[1].Defences.Add(new Defence(Server.Clock.Now, IsLost: true)));
        // Read while Bo and Cy have only just logged in, so neither counts as away yet.
        string[] first = [.. Items(await ann.Send(Routes.INVASION_LOAD), "addedNodes").Select(node => Text(node, "oppID"))];

        Server.MoveClock(TimeSpan.FromHours(1));
        // Two requests are enough to meet one player, as every second invader is one. Bo must be
        // in this pair and, having just been met, not in the next.
        string[] later = [Text(await NextInvader(ann), "oppID"), Text(await NextInvader(ann), "oppID")];
        string[] last = [Text(await NextInvader(ann), "oppID"), Text(await NextInvader(ann), "oppID")];

        Assert.Contains(bo.UserId, later);
        Assert.Empty(first.Concat(last).Intersect([bo.UserId, cy.UserId]));
    }

    [Fact]
    public async Task A_regained_area_stays_free_for_a_while_however_long_the_map_was_full()
    {
        ScriptedPlayer ann = await NewPlayer();
        // Two invaders fill the map, and ten more hours add none. One is then removed, and its
        // place is still empty after 40 minutes but taken after 45. The wait thus runs from the
        // moment the area was regained; if the ten hours counted, the place would be filled at
        // once.
        Assert.Equal(2, await CountInvaders());
        Server.MoveClock(TimeSpan.FromHours(10));
        Assert.Equal(2, await CountInvaders());

        await Change(ann, state => state.Played.Invasions.Remove(NODE));
        Server.MoveClock(TimeSpan.FromMinutes(40));
        Assert.Equal(1, await CountInvaders());
        Server.MoveClock(TimeSpan.FromMinutes(5));
        Assert.Equal(2, await CountInvaders());

        async Task<int> CountInvaders()
        {
            JsonElement map = await ann.Send(Routes.INVASION_LOAD);
            // An invader can be listed as new or as existing, depending on earlier loads, so both
            // lists are added up.
            return Items(map, "addedNodes").Length + Items(map, "existingNodes").Length;
        }
    }

    [Fact]
    public async Task A_beaten_simulated_player_is_poorer_for_a_day_and_invented_damage_is_capped()
    {
        const string RIVAL = "s-201";
        ScriptedPlayer ann = await NewPlayer();
        await Change(ann, state => state.Wallet.Amounts[(int)FactionCurrency.Oil] = 0);
        long before = await Scout();

        await ann.Send(Routes.PVP_START_PVP, new { userID = RIVAL });
        string[] squad = ["Troop_Deckhand", "Troop_Bosun"];
        // Each of the two units claims 9,000,000 against buildings and as much against soldiers,
        // 36,000,000 in all, far above the limits checked below.
        var damageInfo = squad.Select(unitID => new { unitID, damageToLandBuildings = 9_000_000, damageToSeaBuildings = 0, damageToSoldiers = 9_000_000 });
        JsonElement won = await ann.Send(Routes.PVP_FINISH_PVP, new
        {
            pvpID = 0, node = NODE, result = 2, OilPct_stored = 1, squad_units = squad, deployed_units = squad, damageInfo,
        });

        // The rival must lose exactly the Oil that the reply grants to Ann. The next line rules
        // out that both are zero.
        Assert.Equal(before - Number(won.GetProperty("rewards"), "Oil"), await Scout());
        Assert.True(await Scout() < before);
        // The field data1 is a string that itself holds JSON, so it is parsed a second time.
        JsonElement entry = JsonElement.Parse(Text(Items(await ann.Send(Routes.INVASION_LOAD), "activityLog")[0], "data1"));
        JsonElement profile = (await ann.Send(Routes.USER_BASE_GET_USER_STATS, new { userid = RIVAL, faction = 1 })).GetProperty("user_info");
        Assert.Equal((3, Text(profile, "alliance_name")), (Number(entry, "pvpTier"), Text(entry.GetProperty("alliance"), "name")));
        // Filled inside the callback, and ready once Change has been awaited.
        DamageLimits limits = null!;
        await Change(ann, state => limits = state.Played.Invasions[NODE].Opponent!.Limits);
        var report = Json.Read<UnitDamageDealtInfo[]>(JsonSerializer.Serialize(damageInfo))!;
        // No damage to sea buildings is claimed, so the capped total is the land limit plus the
        // soldiers' limit and nothing else.
        Assert.Equal(limits.Land + limits.Soldiers, DamageReport.Read(Tables, report, squad, limits).Sum(damage => damage.All));
        Assert.InRange(limits.Land, 20_000, 400_000);

        // Puts the rival on the node anew each time, so the Oil comes from the rival's present
        // state and not from the opponent stored before the fight.
        async Task<long> Scout()
        {
            await ann.Send(Routes.DEV_ADD_PVP_NODE, new { faction = 0, node = NODE, oppID = RIVAL });
            JsonElement node = Items(await ann.Send(Routes.INVASION_LOAD), "addedNodes").Single(node => Text(node, "node") == NODE);
            return Items(node.GetProperty("oppData"), "currency")[(int)FactionCurrency.SkarnOil].GetInt64();
        }
    }

    [Fact]
    public async Task Boards_hold_everybody_change_overnight_and_lead_to_profiles()
    {
        ScriptedPlayer ann = await NewPlayer(trophies: 0);
        JsonElement[] today = await ReadBoard(ann);
        // From Monday 15:00 to Tuesday 03:00 UTC, so a midnight lies between the two readings.
        Server.MoveClock(TimeSpan.FromHours(12));
        JsonElement[] tomorrow = await ReadBoard(ann);

        // The 600 simulated players and Ann, all with different names. With 0 trophies she belongs
        // near the bottom, at index 590 to 600.
        Assert.Equal(601, today.DistinctBy(row => Text(row, "name")).Count());
        Assert.InRange(Array.FindIndex(today, row => Text(row, "userID") == ann.UserId), 590, 600);
        Assert.InRange(Number(today[0], "points"), 6000, 6500);
        // Compares the boards place by place: more than 100 places must have changed hands.
        Assert.True(today.Zip(tomorrow).Count(pair => Text(pair.First, "userID") != Text(pair.Second, "userID")) > 100);
        foreach ((JsonElement row, int faction) in (ValueTuple<JsonElement, int>[])[(tomorrow[0], 0), (tomorrow[300], 1), (tomorrow[580], 0)])
        {
            JsonElement profile = await ann.Send(Routes.USER_BASE_GET_USER_STATS, new { userid = Text(row, "userID"), faction });
            Assert.Equal(Text(row, "name"), Text(profile.GetProperty("user_info"), "name"));
            Assert.True(Items(profile, "last_squad_units").Length >= 3 && Number(profile.GetProperty("stats"), "wins") > 0);
        }
    }

    private static async Task<JsonElement> NextInvader(ScriptedPlayer player) =>
        Items(await player.Send(Routes.INVASION_GET_NEW_OPPONENT, new { node = NODE }), "addedNodes")[0];

    /// <summary>
    /// Reads pages of 100 until one leaves the count off a multiple of 100: with 601 rows, six full
    /// pages and then a single row. The loop needs a total that is not itself a multiple of 100.
    /// </summary>
    private static async Task<JsonElement[]> ReadBoard(ScriptedPlayer player)
    {
        List<JsonElement> rows = [];
        while (rows.Count % 100 == 0)
            rows.AddRange(Items(await player.Send(Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD, new { startIndex = rows.Count }), "trophyLeaderboard"));
        return [.. rows];
    }
}
