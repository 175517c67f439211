/*
 * Checks campaign camps, invasions, tutorial battles and the cards and spells used in them by
 * talking to the server as a game client would. A test logs a scripted player in, posts a battle
 * result built by Result and compares the JSON replies, often with a balance read beforehand. For
 * an invasion it first unlocks an area and loads the map, since the map names the node to report.
 * Wait shifts the server's clock, so hours and days pass within a test.
 */
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class BattleTests : ServerTest
{
    /// <summary>
    /// Positions in the array that Currency makes from a reply's currency list; a wrong index would
    /// compare another currency without any error.
    /// </summary>
    private const int DIAMONDS = 0;
    private const int OIL = 2;

    [Fact]
    public async Task The_first_full_victory_over_a_camp_pays_more_than_the_next_ones()
    {
        ScriptedPlayer player = NewPlayer();
        long[] before = Currency((await player.Login()).GetProperty("user").GetProperty("currency"));

        JsonElement first = await player.Send("/invasion/campaign_battle_done", Result(3, "ID", "Camp_1"));
        JsonElement second = await player.Send("/invasion/campaign_battle_done", Result(3, "ID", "Camp_1"));

        long[] after = Currency(second.GetProperty("cur"));
        // Both battles together: Result claims half of the oil, so two victories add up to one
        // full CAMP_OIL, while CAMP_DIAMONDS comes in just once. If the second victory paid
        // diamonds too, the first number would be too high.
        Assert.Equal((SmallDesign.CAMP_DIAMONDS, SmallDesign.CAMP_OIL), (after[DIAMONDS] - before[DIAMONDS], after[OIL] - before[OIL]));
        Assert.Equal("Bronze", first.GetProperty("cargoReward").GetProperty("type").GetString());
        Assert.False(second.GetProperty("giveCargoReward").GetBoolean());
        Assert.Equal(10, second.GetProperty("battle_cargo").GetProperty("bc_count").GetInt32());
        JsonElement login = await player.Login(), user = login.GetProperty("user");
        Assert.Equal(3, user.GetProperty("keys").GetProperty("30001").GetInt32());
        // Result sends an addKey of 30002 along with each battle; the player must not get that key
        // merely because the client names it.
        Assert.False(user.GetProperty("keys").TryGetProperty("30002", out _));
        // Result lists two injured cards but deploys only Troop_Deckhand, so only one may come out
        // soaked.
        Assert.Equal(1, CountSoaked(login));
    }

    [Fact]
    public async Task A_camps_crate_waits_for_a_free_place_and_others_are_lost()
    {
        const int PLACES = 4;
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/invasion/unlock_area", new { areaID = 2, instantBuild = 0 });
        // Runs five times for four places: i from 0 to 3 brings a crate, and with i = 4 the places
        // are full, so the reply has no cargoReward.
        for (int i = 0; i <= PLACES; i++)
        {
            JsonElement map = await player.Send("/invasion/load");
            JsonElement node = map.GetProperty("addedNodes").EnumerateArray().Concat(map.GetProperty("existingNodes").EnumerateArray()).First();
            JsonElement invasion = await player.Send("/invasion/pve_done", Result(3, "node", node.GetProperty("node").GetString()!));
            Assert.Equal(i < PLACES, invasion.TryGetProperty("cargoReward", out _));
            Wait(TimeSpan.FromHours(1));
        }

        // With the places still full, the camp's crate is announced by giveCargoReward but not
        // handed over as cargoReward.
        JsonElement camp = await player.Send("/invasion/campaign_battle_done", Result(3, "ID", "Camp_1"));
        Assert.True(camp.GetProperty("giveCargoReward").GetBoolean());
        Assert.False(camp.TryGetProperty("cargoReward", out _));
        // Opening one crate frees a place that the camp's waiting crate takes, so the count stays
        // at 4. The second opening leaves 3, which shows that the fifth invasion's crate was
        // dropped rather than kept waiting as well.
        Assert.Equal(PLACES, await OpenCrate());
        Assert.Equal(PLACES - 1, await OpenCrate());

        async Task<int> OpenCrate()
        {
            await player.Send("/store/start_unlock", new { crateIndex = 1 });
            Wait(TimeSpan.FromHours(12));
            JsonElement opened = await player.Send("/store/open_cargo", new { crateIndex = 1 });
            return opened.GetProperty("cargos").EnumerateArray().Take(PLACES).Count(crate => crate.ValueKind == JsonValueKind.Object);
        }
    }

    [Fact]
    public async Task A_camp_opens_only_after_the_one_before()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        Assert.False((await player.Try("/invasion/campaign_battle_done", Result(3, "ID", "Camp_2"))).GetProperty("success").GetBoolean());
    }

    [Fact]
    public async Task An_invasion_is_won_once_and_frees_its_area()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/invasion/unlock_area", new { areaID = 2, instantBuild = 0 });
        JsonElement map = await player.Send("/invasion/load");
        string node = Assert.Single(map.GetProperty("addedNodes").EnumerateArray()).GetProperty("node").GetString()!;
        Assert.Equal(0, await CountAreas(player));

        // The same victory is reported twice. The second reply must still show a total of 28
        // trophies, not 56, and the log below may hold one entry only.
        JsonElement won = await player.Send("/invasion/pve_done", Result(2, "node", node));
        JsonElement again = await player.Send("/invasion/pve_done", Result(2, "node", node));

        Assert.Equal(28, won.GetProperty("rewards").GetProperty("trophies").GetInt32());
        Assert.Equal(28, again.GetProperty("totalTrophies")[0].GetInt32());
        Assert.Equal(1, await CountAreas(player));
        JsonElement report = Assert.Single((await player.Send("/invasion/load")).GetProperty("activityLog").EnumerateArray());
        Assert.Equal("pve win", report.GetProperty("logType").GetString());
    }

    [Fact]
    public async Task A_clock_that_was_ahead_dates_nothing_in_the_future()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        // Everything from the next login to the load is recorded while the clock is one day ahead.
        // Once it is set back, those times lie 86,400 seconds in the future, and a plain
        // subtraction would give a negative elapsedTime.
        Wait(TimeSpan.FromDays(1));
        await player.Login();
        await player.Send("/invasion/unlock_area", new { areaID = 2, instantBuild = 0 });
        await player.Send("/invasion/campaign_battle_done", Result(3, "ID", "Camp_1"));
        await player.Send("/invasion/load");
        Wait(TimeSpan.FromDays(-1));
        await player.Login();

        JsonElement map = await player.Send("/invasion/load");
        // The first load already delivered the node, so it is now found in existingNodes.
        foreach (string list in (string[])["existingNodes", "activityLog"])
            Assert.InRange(Assert.Single(map.GetProperty(list).EnumerateArray()).GetProperty("elapsedTime").GetInt32(), 0, 60);
    }

    [Fact]
    public async Task A_freed_area_earns_from_the_victory_on_without_a_boat_request()
    {
        const int CREDITS = 4;
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/invasion/unlock_area", new { areaID = 2, instantBuild = 0 });
        string node = (await player.Send("/invasion/load")).GetProperty("addedNodes")[0].GetProperty("node").GetString()!;
        long before = Currency((await player.Send("/invasion/pve_done", Result(2, "node", node))).GetProperty("cur"))[CREDITS];

        Wait(TimeSpan.FromHours(3));

        // Three hours at AREA_CREDITS an hour. No boat request is sent between the victory and
        // this one, so the earnings must be counted from the victory itself; starting at the first
        // boat request would yield nothing.
        Assert.Equal(before + 3 * SmallDesign.AREA_CREDITS, Currency((await player.Send("/user_base/collect_resource_boat")).GetProperty("cur"))[CREDITS]);
    }

    /// <summary>The lesson starts over if the game closes before it has reported the end.</summary>
    [Fact]
    public async Task A_tutorial_battle_costs_no_charge_and_pays_once_but_soaks_each_time()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        JsonElement first = await player.Send("/invasion/campaign_battle_done", Result(3, "ID", "Lesson"));
        // Drying the card between the battles lets the test tell a second soaking from what is
        // left of the first. The reply also gives the balance to compare with, taken after any
        // cost of drying.
        JsonElement dried = await player.Send("/unit/start_heal", new { units = new[] { new { coreid = "Troop_Deckhand" } } });
        JsonElement second = await player.Send("/invasion/campaign_battle_done", Result(3, "ID", "Lesson"));

        Assert.Equal(SmallDesign.CAMP_OIL / 2, first.GetProperty("rewards").GetProperty("Oil").GetInt64());
        Assert.Equal(Currency(dried.GetProperty("cur")), Currency(second.GetProperty("cur")));
        Assert.False(second.GetProperty("giveCargoReward").GetBoolean());
        Assert.Equal(1, CountSoaked(await player.Login()));
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(2, false)]
    public async Task Three_stars_in_a_tutorial_battle_bring_a_crate_once_crates_are_known(int stars, bool bringsCrate)
    {
        const int CRATES_SHOWN = 170;
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/user/giveKey", new { addKey = CRATES_SHOWN, quantity = 1 });

        JsonElement reply = await player.Send("/invasion/campaign_battle_done", Result(stars, "ID", "Lesson"));

        Assert.Equal(bringsCrate, reply.TryGetProperty("cargoReward", out _));
    }

    [Fact]
    public async Task A_card_that_has_dried_by_itself_costs_nothing()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/invasion/campaign_battle_done", Result(0, "ID", "Camp_1"));
        Wait(TimeSpan.FromHours(13));
        // The balance is read after 13 hours and compared after 26. Equal arrays mean that
        // start_heal charged nothing for the card soaked in the battle, and that nothing else
        // changed the balance in between.
        long[] before = Currency((await player.Send("/user_base/process_stolen_resource")).GetProperty("cur"));
        Wait(TimeSpan.FromHours(13));

        Assert.Equal(before, Currency((await player.Send("/unit/start_heal", new { units = new[] { new { coreid = "Troop_Deckhand" } } })).GetProperty("cur")));
    }

    [Fact]
    public async Task A_spell_that_was_used_up_stays_so_until_it_is_paid_for()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        Dictionary<string, object> result = Result(0, "ID", "Camp_1");
        result["spell_units"] = new[] { new { coreid = "Sp_Gen_Flare", charges = 0 } };
        await player.Send("/invasion/campaign_battle_done", result);

        JsonElement units = (await player.Login()).GetProperty("user").GetProperty("units");

        Assert.Equal(
            0, Assert.Single(units.EnumerateObject(), unit => unit.Value.GetProperty("coreid").GetString() == "Sp_Gen_Flare").Value.GetProperty("charges")
                .GetInt32());
    }

    [Fact]
    public async Task Spells_recharged_together_cost_one_top_up()
    {
        string[] spells = ["Sp_Gen_Flare", "Sp_B_Crate"];
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/dev/addUnitsByLevel", new { units = spells.Select(coreid => new { coreid, level = 1, amount = 0 }) });
        Dictionary<string, object> result = Result(0, "ID", "Camp_1");
        result["spell_units"] = spells.Select(coreid => new { coreid, charges = 2 }).ToArray();
        await player.Send("/invasion/campaign_battle_done", result);
        // Leaves no Metal and a single diamond, so the recharge can only succeed if the missing
        // price of both spells is covered by one top-up. One for each spell would ask for more
        // diamonds than there are.
        await player.Send("/dev/addUnitsByLevel", new { units = new[] { new { coreid = "Metal", amount = 0 }, new { coreid = "HardCurrency", amount = 1 } } });

        JsonElement paid = await player.Send("/unit/recharge", new { units = spells.Select(coreid => new { coreid, charges = 3 }) });

        Assert.Equal(0, Currency(paid.GetProperty("cur"))[DIAMONDS]);
        JsonElement units = (await player.Login()).GetProperty("user").GetProperty("units");
        // Both spells come back from 2 charges to 3. As the expected values are equal, the order
        // of the units does not matter, but their number does.
        Assert.Equal([3, 3], units.EnumerateObject().Where(unit => spells.Contains(unit.Value.GetProperty("coreid").GetString()))
            .Select(unit => unit.Value.GetProperty("charges").GetInt32()));
    }

    private static async Task<int> CountAreas(ScriptedPlayer player) =>
        (await player.Send("/user_base/process_stolen_resource")).GetProperty("resourceBoat").GetProperty("nodeCount").GetInt32();

    /// <summary>
    /// A card without an injuryState counts as dry; only state 2 is taken as soaked.
    /// </summary>
    private static int CountSoaked(JsonElement login) => login.GetProperty("user").GetProperty("units").EnumerateObject()
        .Count(unit => unit.Value.TryGetProperty("injuryState", out JsonElement state) && state.GetInt32() == 2);

    /// <summary>Half of the oil, and one of the two squads is soaked.</summary>
    private static Dictionary<string, object> Result(int stars, string place, string id) => new()
    {
        [place] = id,
        ["addKey"] = 30002,
        ["result"] = stars,
        ["hqDestroyed"] = stars == 3,
        ["OilPct_stored"] = 0.5f,
        ["squad_units"] = new[] { "Troop_Deckhand", "Troop_Bosun" },
        ["deployed_units"] = new[] { "Troop_Deckhand" },
        ["injured_units"] = new[] { "Troop_Deckhand", "Troop_Bosun" },
    };
}
