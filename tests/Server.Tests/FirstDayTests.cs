using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class FirstDayTests : ServerTest
{
    private const int OIL = 2;

    protected override string Key => "a key text of this installation";

    [Fact]
    public async Task A_player_builds_collects_levels_up_opens_crates_and_finds_everything_again()
    {
        ScriptedPlayer player = NewPlayer();
        JsonElement first = await player.Login();
        Assert.Equal("user " + player.UserId, first.GetProperty("user").GetProperty("name").GetString());

        JsonElement turret = await Build(player, "BDef_MGTurret01", -7, -17);
        int turretId = turret.GetProperty("buildingID").GetInt32();
        Assert.Equal(1500 - SmallDesign.TURRET_OIL, Currency(turret.GetProperty("cur"))[OIL]);
        Wait(TimeSpan.FromMinutes(1));
        JsonElement done = await player.Send("/user_base/complete_construction", new { id = turretId, instant_build = 0 });
        Assert.Equal(SmallDesign.TURRET_XP, done.GetProperty("expEarned").GetInt32());
        JsonElement again = await player.Send("/user_base/complete_construction", new { id = turretId, instant_build = 0 });
        Assert.Equal(0, again.GetProperty("expEarned").GetInt32());

        int pumpId = (await Build(player, "BBuild_OilProd01", -6, -5.5f)).GetProperty("buildingID").GetInt32();
        await player.Send("/user_base/complete_construction", new { id = pumpId, instant_build = 1 });
        Wait(TimeSpan.FromHours(1));
        long before = Currency((await player.Send("/user_base/process_stolen_resource")).GetProperty("cur"))[OIL];
        JsonElement collected = await player.Send("/user_base/collect_resource", new { id = pumpId });
        Assert.Equal(before + SmallDesign.PUMP_CAPACITY, Currency(collected.GetProperty("cur"))[OIL]);

        JsonElement crate = await player.Send("/store/open_cargo", new { crateIndex = 4 });
        Assert.Equal(14, crate.GetProperty("cargos").GetArrayLength());
        Assert.NotEmpty(crate.GetProperty("cargo_item").GetProperty("dropTableResult").GetProperty("cards").EnumerateArray());
        JsonElement card = (await player.Send("/unit/lvl_up", new { coreid = "Troop_Deckhand", instantBuild = 0 })).GetProperty("unit");
        Assert.Equal(2, card.GetProperty("level").GetInt32());
        long[] wallet = Currency((await player.Send("/user_base/process_stolen_resource")).GetProperty("cur"));

        Restart();
        JsonElement user = (await player.Login()).GetProperty("user");

        Assert.Equal(wallet, Currency(user.GetProperty("currency")));
        Assert.Equal("0", user.GetProperty("buildings").GetProperty($"{turretId}").GetProperty("state").GetString());
        Assert.Contains(user.GetProperty("units").EnumerateObject(), unit => unit.Value.GetProperty("coreid").GetString() == "Troop_Deckhand"
            && unit.Value.GetProperty("level").GetInt32() == 2);
    }

    [Fact]
    public async Task An_upgrade_keeps_the_old_level_until_it_is_done_and_the_builder_busy()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/user_base/start_upgrade", new { id = 1, buildingType = "BBuild_HQ02", x = 3, z = -17, instantBuild = 0, topUp = 0 });

        JsonElement refused = await player.Try("/user_base/start_construction", Turret(-7, -17));
        Assert.False(refused.GetProperty("success").GetBoolean());

        JsonElement early = await player.Send("/user_base/complete_construction", new { id = 1, instant_build = 0 });
        Assert.Equal(0, early.GetProperty("expEarned").GetInt32());
        Wait(TimeSpan.FromMinutes(8));
        JsonElement done = await player.Send("/user_base/complete_construction", new { id = 1, instant_build = 0 });
        Assert.Equal(20, done.GetProperty("expEarned").GetInt32());
        await player.Send("/user_base/start_construction", Turret(-7, -17));
    }

    [Fact]
    public async Task Diamonds_make_up_for_missing_oil_only_when_the_player_agrees()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/user_base/start_upgrade", new { id = 1, buildingType = "BBuild_HQ02", x = 3, z = -17, instantBuild = 0, topUp = 0 });
        await player.Send("/user_base/complete_construction", new { id = 1, instant_build = 1 });
        await player.Send("/user_base/start_upgrade", new { id = 1, buildingType = "BBuild_HQ03", x = 3, z = -17, instantBuild = 0, topUp = 0 });
        await player.Send("/user_base/complete_construction", new { id = 1, instant_build = 1 });
        for (int post = 0; post < 5; post++)
            await player.Send("/user_base/start_construction", new
            {
                buildingType = "BDef_TankTrap01", x = -11.5f + 4 * post, y = 0, z = -21.5f, instantBuild = 0, topUp = 0,
            });
        long[] cur = Currency((await player.Send("/user_base/process_stolen_resource")).GetProperty("cur"));
        Assert.Equal((450, 56), (cur[OIL], cur[0]));
    }

    private static object Turret(float x, float z) => new { buildingType = "BDef_MGTurret01", x, y = 0, z, instantBuild = 0, topUp = 0 };

    private static Task<JsonElement> Build(ScriptedPlayer player, string type, float x, float z) =>
        player.Send(
            "/user_base/start_construction", new { buildingType = type, x, y = 0, z, instantBuild = 0, topUp = 0, json = new { braskHero = "Hero_Grannik" } });
}
