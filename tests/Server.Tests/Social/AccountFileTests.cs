using System.Text.Json;
using Ironvale.ServerBench;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server.Tests;

public class AccountFileTests : ServerTest
{
    [Fact]
    public async Task An_account_can_be_exported_reset_and_imported()
    {
        ScriptedPlayer player = NewPlayer();
        long[] first = Currency((await player.Login()).GetProperty("user").GetProperty("currency"));
        await player.Send("/store/purchase_item", new { id = "Box" });
        long[] saved = await LoginAgain();
        string file = Path.Combine(Folder, "account.json");
        using PreparedConnection world = Database.Open(Folder);

        AccountFiles.Export(world, player.UserId, file);
        AccountFiles.Reset(world, player.UserId, new DesignTables(new SmallDesign(), Assert.Fail), ServerSettings.Load(null));
        Assert.Equal(first, await LoginAgain());

        AccountFiles.Import(world, file);
        Assert.Equal(saved, await LoginAgain());

        async Task<long[]> LoginAgain() => Currency((await player.Login()).GetProperty("user").GetProperty("currency"));
    }
    [Fact]
    public async Task An_account_moves_to_a_server_where_its_name_and_mail_numbers_are_taken()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/user/setUsername", new { newName = "Same" });
        await player.Send("/alliance/create", new { name = "Pact", visibility = 0, language = 1, faction = 0, pvpTier = 0, banner = 3 });
        string file = Path.Combine(Folder, "account.json"), folder = Directory.CreateDirectory(Path.Combine(Folder, "other")).FullName;
        using (PreparedConnection world = Database.Open(Folder))
            AccountFiles.Export(world, player.UserId, file);

        using GameServer other = GameServer.Start(new ServerOptions { DataFolder = folder, Sheets = new SmallDesign(), IsPopulated = false });
        using ScriptedPlayer stranger = new(other.Address), moved = new(other.Address);
        await stranger.Login();
        await stranger.Send("/user/setUsername", new { newName = "same" });
        using (PreparedConnection world = Database.Open(folder))
            AccountFiles.Import(world, file);

        JsonElement user = (await moved.Send("/user/login", new { userid = player.UserId, password = player.Password })).GetProperty("user");
        Assert.Equal(PlayerNameRules.UNNAMED + player.UserId, user.GetProperty("name").GetString());
        Assert.Equal(0, user.GetProperty("allianceinfo").GetProperty("allianceID").GetInt32());
    }

    [Fact]
    public async Task The_alliance_of_a_lone_founder_ends_with_their_reset_and_frees_its_name()
    {
        var pact = new { name = "Pact", visibility = 0, language = 1, faction = 0, pvpTier = 0, banner = 3 };
        ScriptedPlayer founder = NewPlayer(), other = NewPlayer();
        await founder.Login();
        await other.Login();
        await founder.Send("/alliance/create", pact);
        using PreparedConnection world = Database.Open(Folder);

        AccountFiles.Reset(world, founder.UserId, new DesignTables(new SmallDesign(), Assert.Fail), ServerSettings.Load(null));

        Assert.NotEqual(0, (await other.Send("/alliance/create", pact)).GetProperty("id").GetInt32());
    }

    [Fact]
    public async Task An_alliance_whose_leader_was_reset_gets_a_new_one()
    {
        ScriptedPlayer leader = NewPlayer(), member = NewPlayer();
        await leader.Login();
        await member.Login();
        JsonElement founded = await leader.Send("/alliance/create", new { name = "Pact", visibility = 0, language = 1, faction = 0, pvpTier = 0, banner = 3 });
        await member.Send("/alliance/joinPublicAlliance", new { allianceid = founded.GetProperty("id").GetInt32() });
        using PreparedConnection world = Database.Open(Folder);

        AccountFiles.Reset(world, leader.UserId, new DesignTables(new SmallDesign(), Assert.Fail), ServerSettings.Load(null));

        await member.Login();
        JsonElement reply = await member.Send("/alliance/getAllianceInfo", new { allianceid = founded.GetProperty("id").GetInt32() });
        Assert.Equal(AllianceRank.LEADER, Assert.Single(reply.GetProperty("memberInfo").EnumerateArray()).GetProperty("rank").GetInt32());
    }
}
