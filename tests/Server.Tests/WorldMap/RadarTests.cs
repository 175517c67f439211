/*
 * Takes one scripted player through building and then upgrading a radar, loading the invasion map
 * around each wait to check that the reported level follows elapsed time rather than the
 * completion request.
 */
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class RadarTests : ServerTest
{
    [Fact]
    public async Task The_map_knows_a_radar_whose_time_is_over_before_the_base_reports_it()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        JsonElement built = await player.Send(
            "/user_base/start_construction",
            new { buildingType = "BBuild_Radar01", x = -7, y = 0, z = -17, instantBuild = 0, topUp = 0, json = new { braskHero = "Hero_Grannik" } });
        int id = built.GetProperty("buildingID").GetInt32();
        Assert.Equal((0, false), await LoadMap(player));
        // No completion request is sent between this wait and the next load, so the step from
        // level 0 to 1 can only come from the time that has passed.
        Wait(TimeSpan.FromMinutes(1));
        Assert.Equal((1, true), await LoadMap(player));

        await player.Send("/user_base/complete_construction", new { id, instant_build = 0 });
        await player.Send("/user_base/start_upgrade", new { id, buildingType = "BBuild_Radar02", x = -7, z = -17, instantBuild = 0, topUp = 0 });
        // A running upgrade must not count early or take the radar away: level 1 and its open area
        // stay until the wait is over.
        Assert.Equal((1, true), await LoadMap(player));
        Wait(TimeSpan.FromMinutes(1));
        Assert.Equal((2, true), await LoadMap(player));
    }

    /// <summary>Returns the radar's level, and whether the area that is free from level 1 is open.</summary>
    private static async Task<(int Level, bool IsOpen)> LoadMap(ScriptedPlayer player)
    {
        JsonElement map = await player.Send("/invasion/load");
        // Only the presence of key "3" counts as open; its value is ignored. A missing radarLevel
        // or unlockedAreas throws and fails the test.
        return (map.GetProperty("radarLevel").GetInt32(), map.GetProperty("unlockedAreas").TryGetProperty("3", out _));
    }
}
