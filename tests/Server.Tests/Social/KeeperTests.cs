/*
 * Runs the keeper's commands against real servers and checks their effects through game requests,
 * the real-time socket and the database. A command goes one of two ways: KeeperPipe.Send hands it
 * to the server that runs on a folder, while ServerCommand parses a command line and returns an
 * exit code, with or without a server. FoundAlliance prepares two players in one alliance for the
 * tests about names and messages, and ReadDatabase dumps the tables so that a test can assert that
 * a text is nowhere in them. Tests that start servers of their own do so in a subfolder.
 */
using System.Text.Json;
using Dapper;
using Ironvale.ServerBench;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server.Tests;

public sealed class KeeperTests : ServerTest
{
    private const string NODE = "PVP_Z1_A2_N1";

    [Fact]
    public async Task A_player_removed_during_play_leaves_the_alliance_and_no_trace_of_their_name()
    {
        (ScriptedPlayer founder, ScriptedPlayer friend, int id) = await FoundAlliance("Grapnel");
        // The id is kept in a local because the founder's login after the removal changes
        // founder.UserId.
        string channel = $"ironvale-alliance_{id}", userId = founder.UserId;
        await founder.Send("/user/updateCurrentFaction", new { faction = 1 });
        using RealTimeClient talker = await RealTimeClient.Connect(Server.Address, await founder.Login());
        using RealTimeClient line = await RealTimeClient.Connect(Server.Address, await friend.Login());
        await Say(talker, channel, "Ahoy");
        // The friend fights the founder, so that the search of the database at the end also covers
        // what a battle between them stores.
        await friend.Send("/dev/addPVPNode", new { faction = 0, node = NODE, oppID = userId });
        await friend.Send("/pvp/startPVP", new { userID = userId });
        await friend.Send("/pvp/finishPVP", new { pvpID = 0, node = NODE, result = 0 });
        await Server.Ledger.Run(data =>
        {
            // These points must outlive the player: at the end the sum over other user ids is
            // still 5, so the alliance's score does not shrink.
            data.Change("insert into event_contribution values ('Regatta', 'Laps', @id, @userId, 5, 0)", new { id, userId });
            // The friend's request holds 2 gifts under the founder's id. The removal must take out
            // that key and leave an empty object.
            data.Change(
                "insert into donation (alliance_id, userid, card, max, created, closes, gifts) values (@id, @UserId, '', 3, 0, 0, json_object(@userId, 2))",
                new { id, friend.UserId, userId });
        });
        // Three entries come from one installation, under an old name, no name and the current
        // name. They must go and the entry of the other installation must stay, so matching the
        // current name alone would not pass.
        await SendLog("earlier", "Old Name");
        await SendLog("other", "Somebody", installation: "0f0f0f0f");
        await SendLog("now", "");
        await SendLog("now", "Grapnel");
        // The friend subscribes after "Ahoy" and before the removal, so the next frame on this
        // line is the notice that somebody left.
        await line.Ask(new { id = 2, op = "sub", ch = new[] { channel } });

        Assert.Equal(new KeeperReply(true, "Removed Grapnel"), KeeperPipe.Send(Folder, ["remove", userId]));

        Assert.Equal("alliance-user-left", (await line.Next()).GetProperty("msg").GetProperty("type").GetString());
        // The founder led the alliance, so the friend must not only remain as its one member but
        // also move up to leader.
        JsonElement member = Assert.Single(
            (await friend.Send("/alliance/getAllianceInfo", new { allianceid = id })).GetProperty("memberInfo").EnumerateArray());
        Assert.Equal((friend.UserId, AllianceRank.LEADER), (member.GetProperty("userid").GetString(), member.GetProperty("rank").GetInt32()));
        // "Ahoy" was the only chat message. A count of 0 shows that it is gone, and that the
        // notice just received is not counted either.
        Assert.Equal(0, (await line.Ask(new { id = 3, op = "count", ch = channel, since = 0 })).GetProperty("n").GetInt32());
        // The old session must be refused. Try is used since this request is expected to fail.
        Assert.False((await founder.Try("/user/keep_alive")).GetProperty("success").GetBoolean());
        // The same device can still log in, but gets a new account under another id.
        await founder.Login();
        Assert.NotEqual(userId, founder.UserId);
        Assert.DoesNotContain("Grapnel", ReadDatabase());
        Assert.Equal(5, await Server.Ledger.Run(data => data.First<int>("select sum(points) from event_contribution where userid <> @userId", new { userId })));
        Assert.Equal("{}", await Server.Ledger.Run(data => data.First<string>("select gifts from donation")));
        Assert.Contains("Somebody", Assert.Single(File.ReadLines(Path.Combine(Folder, "client-logs.jsonl"))));

        async Task SendLog(string run, string name, string installation = "1a2b3c4d")
        {
            using var http = new HttpClient { BaseAddress = Server.Address };
            // The installation fills the first group of the client id and the rest is fixed, so
            // calls with the same installation send the same id, such as
            // 1a2b3c4d-0000-4000-8000-000000000000.
            string device = JsonSerializer.Serialize(new { clientID = installation + "-0000-4000-8000-000000000000" });
            var form = new Dictionary<string, string> { ["guid"] = run, ["userid"] = name, ["data"] = "", ["appData"] = device };
            (await http.PostAsync("elogs/elogs-save.php", new FormUrlEncodedContent(form))).EnsureSuccessStatusCode();
        }
    }

    [Fact]
    public async Task A_restored_copy_brings_a_removed_player_back_only_after_an_import()
    {
        string folder = Directory.CreateDirectory(Path.Combine(Folder, "world")).FullName, database = Database.PathIn(folder),
            copy = Path.Combine(Folder, "copy");
        string userId, password, file;
        using (GameServer server = Start(folder))
        {
            using var player = new ScriptedPlayer(server.Address);
            await player.Login();
            (userId, password) = (player.UserId, player.Password);
            // The export must come before the removal. The reply's text is the account itself,
            // which the import below takes as its argument.
            file = KeeperPipe.Send(folder, ["export", userId])!.Text;
            // "vacuum into" writes a complete copy while the server has the database open. The
            // player is still in it.
            using (SqliteConnection world = Database.OpenFile(database))
                world.Execute("vacuum into @copy", new { copy });
            KeeperPipe.Send(folder, ["remove", userId]);
        }

        // The database is replaced only between two servers; the using block above has stopped the
        // first one.
        Restore();
        using (GameServer server = Start(folder))
        {
            // The restored copy still holds the player, yet the old id is not accepted. The
            // removal is therefore known from something other than the database.
            Assert.NotEqual(userId, await Login(server));
            Assert.True(KeeperPipe.Send(folder, ["import", file])!.IsDone);
            Assert.Equal(userId, await Login(server));
        }

        // This puts back the copy from before the import. The old id works now, so the import has
        // also lifted the removal for good, not just added the account.
        Restore();
        using (GameServer server = Start(folder))
            Assert.Equal(userId, await Login(server));

        void Restore() => File.Copy(copy, database, overwrite: true);

        async Task<string> Login(GameServer server)
        {
            // Plays a device that remembers the old id and password. The returned id tells whether
            // the server accepted them or gave out another account.
            using var device = new ScriptedPlayer(server.Address);
            return (await device.Send("/user/login", new { userid = userId, password })).GetProperty("user").GetProperty("userid").GetString()!;
        }
    }

    [Fact]
    public async Task A_hurtful_text_disappears_from_names_and_messages()
    {
        (ScriptedPlayer founder, ScriptedPlayer friend, int id) = await FoundAlliance("Wet Sock");
        string channel = $"ironvale-alliance_{id}";
        using RealTimeClient line = await RealTimeClient.Connect(Server.Address, await friend.Login());
        await Say(line, channel, "He is a WET SOCK!");
        await Say(line, channel, "Socks are fine");

        // The case differs from both places where the text occurs, the name "Wet Sock" and the
        // message "WET SOCK", so the search must ignore case.
        KeeperReply reply = KeeperPipe.Send(Folder, ["erase", "wet sock"])!;

        // The text occurs twice, in a name and in a message, and the reply has two lines.
        Assert.Equal((true, 2), (reply.IsDone, reply.Text.Split('\n').Length));
        // Of the two messages only "Socks are fine" is left, which shares a word with the text but
        // does not contain it.
        Assert.Equal(1, (await line.Ask(new { id = 3, op = "count", ch = channel, since = 0 })).GetProperty("n").GetInt32());
        Assert.True(PlayerNameRules.IsUnnamed((await founder.Login()).GetProperty("user").GetProperty("name").GetString()!));
        Assert.DoesNotContain("wet sock", ReadDatabase(), StringComparison.OrdinalIgnoreCase);
        // Nothing is left to erase, and a command without any hit is reported as not done.
        Assert.False(KeeperPipe.Send(Folder, ["erase", "wet sock"])!.IsDone);
    }

    [Fact]
    public async Task Commands_work_beside_a_running_server_and_without_one_but_never_create_a_world()
    {
        string folder = Path.Combine(Folder, "world"), sheets = Path.Combine(Folder, "sheets"), file = Path.Combine(Folder, "account.json");
        // Writes the small design as sheets on disk, because the commands read theirs from the
        // folder given by --sheets.
        SheetPack.Write(sheets, [.. Sheets.All.Select(static sheet => sheet.Name).Distinct(), LanguageSource.NAME], new SmallDesign());
        // The folder does not exist yet. Once it does, an import into it must fail as well and
        // leave it empty.
        Assert.Equal(1, Run("players"));
        Directory.CreateDirectory(folder);
        Assert.Equal(1, Run("import", file));
        Assert.Empty(Directory.EnumerateFileSystemEntries(folder));

        string userId;
        using (GameServer server = Start(folder))
        {
            using var player = new ScriptedPlayer(server.Address);
            await player.Login();
            userId = player.UserId;
            Assert.Equal(0, Run("export", userId, file));
            Assert.Equal(1, Run("remove", "nobody"));
        }

        Assert.Equal(0, Run("remove", userId));
        // The export fails since the player is gone. It must leave the earlier file as it was,
        // because the next command imports it.
        Assert.Equal(1, Run("export", userId, file));
        Assert.Equal(0, Run("import", file));
        Assert.Equal(0, Run("reset", userId));
        // The file holds an account, so only its owner may read or write it. Windows has no such
        // mode to ask for.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        // Returns the exit code: 0 when the command has done its work, 1 when it could not.
        int Run(params string[] command) => new ServerCommand().Parse([.. command, "--data", folder, "--sheets", sheets]).Invoke();
    }

    private static GameServer Start(string folder) =>
        GameServer.Start(new ServerOptions { DataFolder = folder, Sheets = new SmallDesign(), IsPopulated = false });

    /// <summary>
    /// The message is wrapped twice: data is a JSON text within the JSON frame. Awaiting the reply
    /// makes sure that the server has handled the message before the test goes on.
    /// </summary>
    private static Task Say(RealTimeClient line, string channel, string text) =>
        line.Ask(new { id = 2, op = "pub", ch = channel, msg = new { type = "alliance-chat", data = JsonSerializer.Serialize(new { Message = text }) } });

    private async Task<(ScriptedPlayer Founder, ScriptedPlayer Member, int Alliance)> FoundAlliance(string founderName)
    {
        ScriptedPlayer founder = NewPlayer(), member = NewPlayer();
        await founder.Login();
        await member.Login();
        // The name is set before the alliance is created, so the founder already bears it in
        // whatever the alliance stores.
        await founder.Send("/user/setUsername", new { newName = founderName });
        int id = (await founder.Send("/alliance/create", new { name = "Pact", visibility = 0, language = 1, faction = 0, pvpTier = 0, banner = 3 }))
            .GetProperty("id").GetInt32();
        await member.Send("/alliance/joinPublicAlliance", new { allianceid = id });
        return (founder, member, id);
    }

    private string ReadDatabase()
    {
        using SqliteConnection world = Database.OpenFile(Database.PathIn(Folder));
        IEnumerable<string> tables = world.Query<string>("select name from sqlite_master where type = 'table'");
        // A table's name cannot be a query parameter, so it is put into the text. The serializer
        // escapes characters beyond ASCII, so search the result for plain ASCII texts only.
        return JsonSerializer.Serialize(tables.SelectMany(table => world.Query($"select * from {table}")));
    }
}
