/*
 * Sends malformed, impossible, repeated and outdated requests to a server and checks that they
 * neither change the player nor leak anything into the logs. Two tables feed the two theories:
 * bodies in Refused must get a bare failure, bodies in Ignored a success without effect. Both
 * theories keep the user's record from a first login, send the body with the next message number
 * and end in AssertUnchanged, which logs in again, compares the records and then stops the server
 * to read its logs. The remaining tests cover message numbers, the life of sessions, and paths.
 */
using System.Net;
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class BadInputTests : ServerTest
{
    private const string TRICK = "'; drop table player; -- ../../etc/passwd %00 \\u0000 {0} <b>";

    /// <summary>
    /// A distinctive text, so that AssertUnchanged can search the logs for it without chance hits.
    /// </summary>
    protected override string Key => "a key text of this installation";

    /// <summary>Bodies that violate the protocol or the game's rules; # is the next message number.</summary>
    public static TheoryData<string, string> Refused => new()
    {
        { "/user_base/collect_resource", "{" },
        { "/user_base/collect_resource", "" },
        { "/user_base/collect_resource", "[]" },
        { "/user_base/collect_resource", """{"id":1}""" },
        { "/user_base/collect_resource", """{"msgNum":"#","id":1}""" },
        { "/user_base/collect_resource", """{"msgNum":#,"id":"1"}""" },
        { "/user_base/collect_resource", """{"msgNum":#,"id":99999999999999999999}""" },
        { "/user_base/collect_resource", """{"msgNum":#,"id":3}""" },
        { "/user_base/collect_resource", """{"msgNum":#,"id":-1}""" },
        { "/user_base/collect_resource", """{"msgNum":#,"id":1,"id":2}""" },
        { "/user_base/collect_resource", "{\"msgNum\":#,\"a\":" + new string('[', 500) + new string(']', 500) + "}" },
        { "/user_base/start_construction", """{"msgNum":#,"buildingType":"BDef_MGTurret01","x":1e30,"y":0,"z":0}""" },
        { "/user_base/start_construction", """{"msgNum":#,"buildingType":"BDef_MGTurret01","x":3,"y":0,"z":-17}""" },
        { "/user_base/start_construction", """{"msgNum":#,"buildingType":"BDef_MGTurret03","x":-7,"y":0,"z":-17}""" },
        { "/user_base/start_construction", """{"msgNum":#,"buildingType":"SDef_MGTurret01","x":-7,"y":0,"z":-17}""" },
        { "/user_base/start_construction", """{"msgNum":#,"buildingType":"BBuild_OilProd01","x":8,"y":0,"z":-6}""" },
        { "/user_base/start_upgrade", """{"msgNum":#,"id":1,"buildingType":"BBuild_HQ03","x":3,"z":-17}""" },
        { "/user_base/move_building", """{"msgNum":#,"id":1,"x":0,"z":0,"json":{"braskTTNetwork":{"n1":[null],"n2":[null]}}}""" },
        { "/unit/complete_heal", """{"msgNum":#,"units":[null]}""" },
        { "/user/updateCurrentFaction", """{"msgNum":#,"faction":2147483647}""" },
        { "/unit/lvl_up", """{"msgNum":#,"coreid":"Hero_Nobody"}""" },
        { "/user/updateRegion", """{"msgNum":#,"region":"\ud800"}""" },
    };

    [Theory]
    [MemberData(nameof(Refused))]
    public async Task An_invalid_request_is_refused_and_changes_nothing(string path, string body)
    {
        ScriptedPlayer player = NewPlayer();
        string before = (await player.Login()).GetProperty("user").GetRawText();

        // The number is raised first and then put in place of each #, so a quoted "#" becomes a
        // correct number of the wrong type. It is raised even for bodies without a #.
        JsonElement reply = await player.SendText(path, body.Replace("#", $"{++player.LastNumber}"));

        // Compares the whole text, so a reply that added a reason or any other detail would fail.
        Assert.Equal("""{"success":false}""", reply.GetRawText());
        await AssertUnchanged(player, before);
    }

    /// <summary>Failures that an honest player can cause too: the response has the current state and play continues.</summary>
    public static TheoryData<string, string> Ignored => new()
    {
        { "/store/purchase_item", """{"msgNum":#,"id":"TRICK"}""" },
        { "/store/open_cargo", """{"msgNum":#,"crateIndex":-1}""" },
        { "/store/open_cargo", """{"msgNum":#,"crateIndex":2147483647}""" },
        { "/store/open_cargo", """{"msgNum":#,"crateIndex":5}""" },
        { "/store/start_unlock", """{"msgNum":#,"crateIndex":14}""" },
        { "/user/setUsername", """{"msgNum":#,"newName":"TRICK"}""" },
        { "/user/giveKey", """{"msgNum":#,"addKey":666666,"quantity":2147483647}""" },
        { "/gifts/claimTutorialGift", """{"msgNum":#,"giftID":"TRICK"}""" },
        { "/unit/recharge", """{"msgNum":#,"units":[{"coreid":"Sp_Gen_Flare","charges":2147483647},{"coreid":"TRICK","charges":-5}]}""" },
        { "/unit/complete_heal", """{"msgNum":#,"units":[{"coreid":"TRICK"}]}""" },
        { "/alliance/create", """{"msgNum":#,"name":"TRICK","visibility":0,"language":1,"faction":0,"pvpTier":0,"banner":1,"description":""}""" },
        { "/alliance/joinPublicAlliance", """{"msgNum":#,"allianceid":-5}""" },
        { "/user_base/move_building", """{"msgNum":#,"id":1,"x":-30,"z":500}""" },
        { "/user_base/purchase_base_area", """{"msgNum":#,"baseAreaLevel":2}""" },
        { "/user_base/get_user_stats", """{"msgNum":#,"userid":"TRICK","faction":9}""" },
        { "/mail/consume", """{"msgNum":#,"id":-7,"messageType":"TRICK"}""" },
    };

    [Theory]
    [MemberData(nameof(Ignored))]
    public async Task An_impossible_request_changes_nothing(string path, string body)
    {
        ScriptedPlayer player = NewPlayer();
        string before = (await player.Login()).GetProperty("user").GetRawText();

        // JsonEncodedText escapes quotes and backslashes, so the body stays valid JSON and the
        // server reads the trick text exactly as it stands in the constant.
        JsonElement reply = await player.SendText(path, body.Replace("#", $"{++player.LastNumber}").Replace("TRICK", JsonEncodedText.Encode(TRICK).ToString()));

        Assert.True(reply.GetProperty("success").GetBoolean());
        await AssertUnchanged(player, before);
    }

    [Fact]
    public async Task A_repeated_number_gets_the_same_reply_and_an_old_or_borrowed_one_is_refused()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        string body = """{"msgNum":5,"id":"Box"}""";
        JsonElement first = await player.SendText("/store/purchase_item", body);
        JsonElement second = await player.SendText("/store/purchase_item", body);

        Assert.Equal(first.GetRawText(), second.GetRawText());
        // A number below the last one is refused, and so is the last one when it comes with
        // another path than before.
        Assert.False((await player.SendText("/store/purchase_item", """{"msgNum":4,"id":"Box"}""")).GetProperty("success").GetBoolean());
        Assert.False((await player.SendText("/user/keep_alive", """{"msgNum":5}""")).GetProperty("success").GetBoolean());
        // The bodies above carried their numbers themselves, so the player's own count has to
        // catch up before Send can go on. The count of 1 then shows that the repeated request
        // bought nothing more.
        player.LastNumber = 5;
        Assert.Equal(1, (await player.Send("/store/get_list")).GetProperty("storeitems_available")[0].GetProperty("cur_count").GetInt32());
    }

    [Fact]
    public async Task Sessions_end_with_the_next_login_and_after_a_month()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        string old = player.SessionId;
        await player.Login();
        string present = player.SessionId;
        player.SessionId = old;
        Assert.False((await player.Try("/user/keep_alive")).GetProperty("success").GetBoolean());

        player.SessionId = present;
        // Succeeds first, so that the refusal after 31 days can only come from the time that
        // passed.
        await player.Send("/user/keep_alive");
        Wait(TimeSpan.FromDays(31));
        Assert.False((await player.Try("/user/keep_alive")).GetProperty("success").GetBoolean());
    }

    [Fact]
    public async Task Oversized_bodies_unknown_paths_and_files_outside_are_not_served()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        Assert.False((await player.SendText("/user/login", new string('x', 600_000))).GetProperty("success").GetBoolean());

        // In the second address %2e%2e stands for two dots, so it asks for the database two
        // folders above /content/v1.
        using var http = new HttpClient { BaseAddress = Server.Address };
        using HttpResponseMessage nowhere = await http.PostAsync("/nowhere", new FormUrlEncodedContent([]));
        using HttpResponseMessage outside = await http.GetAsync("/content/v1/%2e%2e/%2e%2e/ironvale.db");
        Assert.Equal((HttpStatusCode.NotFound, HttpStatusCode.NotFound), (nowhere.StatusCode, outside.StatusCode));
    }

    /// <summary>Logs in again, which may only change the time, and checks everything that the server wrote for secrets and stack traces.</summary>
    private async Task AssertUnchanged(ScriptedPlayer player, string before)
    {
        // Collected before the login below, which replaces the session id; the requests under test
        // used this one.
        string[] secrets = [player.SessionId, player.Password, Key];
        JsonElement after = (await player.Login()).GetProperty("user");
        Assert.Equal(WithoutTimes(before), WithoutTimes(after.GetRawText()));

        // Ends the server so that its logs are complete and can be read. No request can follow, so
        // a test must call this method last.
        Server.Dispose();
        string logs = string.Concat(Directory.GetFiles(Folder, "*.log").Select(File.ReadAllText));
        Assert.DoesNotContain(secrets, secret => logs.Contains(secret));
        Assert.DoesNotContain("Exception", logs);
    }

    /// <summary>
    /// Cuts out each such field with its digits, so that the rest can be compared as plain text,
    /// order of keys included. {"a":1,"startTimeResource":17} becomes {"a":1,}, which is no longer
    /// JSON and serves for comparison only.
    /// </summary>
    private static string WithoutTimes(string record) =>
        System.Text.RegularExpressions.Regex.Replace(record, "\"startTimeResource\":\\d+", "");
}
