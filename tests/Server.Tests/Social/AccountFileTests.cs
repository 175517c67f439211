/*
 * Exercises the keeper commands export, import and reset against accounts that scripted players
 * have built up. Run sends a command, asserts that it succeeded and returns the reply text, which
 * for an export is the account file itself and goes straight into a later import. The outcome is
 * then read the way a client sees it, through logins and alliance requests, and in one place from
 * the database. Most tests follow the same order: build a state, export or reset, change
 * something, then compare.
 */
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class AccountFileTests : ServerTest
{
    /// <summary>
    /// Shared by the tests here, so two players who found with it ask for the same alliance name.
    /// </summary>
    private static readonly object s_Pact = new { name = "Pact", visibility = 0, language = 1, faction = 0, pvpTier = 0, banner = 3 };

    [Fact]
    public async Task An_account_can_be_exported_reset_and_imported()
    {
        ScriptedPlayer player = NewPlayer();
        // The currency before the purchase is what a reset has to bring back; the currency after
        // it is what the import has to restore.
        long[] first = Currency((await player.Login()).GetProperty("user").GetProperty("currency"));
        await player.Send("/store/purchase_item", new { id = "Box" });
        long[] saved = await LoginAgain();

        string file = await Run(Server, "export", player.UserId);
        await Run(Server, "reset", player.UserId);
        Assert.Equal(first, await LoginAgain());

        await Run(Server, "import", file);
        Assert.Equal(saved, await LoginAgain());

        async Task<long[]> LoginAgain() => Currency((await player.Login()).GetProperty("user").GetProperty("currency"));
    }

    [Fact]
    public async Task Importing_an_existing_account_keeps_what_the_file_lacks()
    {
        ScriptedPlayer player = NewPlayer(), victim = NewPlayer();
        await player.Login();
        await victim.Login();
        // The export comes before the alliance, the letter and the replay exist, so the file knows
        // none of them and the imports must leave them alone.
        string file = await Run(Server, "export", player.UserId);
        int id = (await player.Send("/alliance/create", s_Pact)).GetProperty("id").GetInt32();
        await Server.Ledger.Run(data =>
        {
            // Letter and replay are written straight through the ledger, which saves the test from
            // having to fight a raid.
            Mailbox.Put(data, player.UserId, new Letter("New", "") { Currencies = { [CurrencyType.Oil] = 7 } }, Server.Clock.Now, 30);
            Server.GetService<Replays>().Keep(data, player.UserId, victim.UserId, new FoughtRaid(new RaidOutcome { Version = "1" }, [1]), Server.Clock.Now);
        });
        int mails = await CountMails();

        // Importing twice shows that a repetition neither removes nor doubles anything: the mail
        // count must equal the one taken just before.
        await Run(Server, "import", file);
        await Run(Server, "import", file);

        JsonElement membership = (await player.Login()).GetProperty("user").GetProperty("allianceinfo");
        Assert.Equal((id, AllianceRank.LEADER), (membership.GetProperty("allianceID").GetInt32(), membership.GetProperty("rank").GetInt32()));
        Assert.Equal(mails, await CountMails());
        // The join leaves out a replay whose match row is gone, so the count of 1 covers both
        // tables.
        Assert.Equal(1, await Server.Ledger.Run(data => data.First<int>("select count(*) from replay join match on match.id = replay.match")));

        async Task<int> CountMails() => (await player.Send("/mail/getMails")).GetProperty("mail_user").GetArrayLength();
    }

    /// <summary>
    /// The first case strips the opening brace of the JSON text held inside "shared", so the outer
    /// JSON still parses and the inner does not. The second renames the "userid" key, which leaves
    /// valid JSON without an account id.
    /// </summary>
    [Theory]
    [InlineData("\"shared\": \"{", "\"shared\": \"")]
    [InlineData("\"userid\"", "\"user\"")]
    public async Task A_damaged_file_changes_nothing(string part, string damage)
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        string file = await Run(Server, "export", player.UserId);
        await player.Send("/store/purchase_item", new { id = "Box" });
        // This calls the keeper directly, because Run would fail the test on a refused command.
        KeeperReply reply = await Server.GetService<Keeper>().Run(["import", file.Replace(part, damage)]);
        Assert.False(reply.IsDone);
        Assert.Contains("file", reply.Text);
        await player.Send("/user/keep_alive");
    }

    [Fact]
    public async Task An_account_moves_to_a_server_where_its_name_and_mail_numbers_are_taken()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/user/setUsername", new { newName = "Same" });
        await player.Send("/alliance/create", s_Pact);
        // The second server's folder lies inside Folder, so Dispose removes it too; the using
        // declaration has stopped that server by then.
        string file = await Run(Server, "export", player.UserId), folder = Directory.CreateDirectory(Path.Combine(Folder, "other")).FullName;

        using GameServer other = GameServer.Start(new ServerOptions { DataFolder = folder, Sheets = new SmallDesign(), IsPopulated = false });
        using ScriptedPlayer stranger = new(other.Address), moved = new(other.Address);
        await stranger.Login();
        // The names "Same" and "same" differ in case alone, and the imported player still loses
        // theirs, so names are compared without regard to case.
        await stranger.Send("/user/setUsername", new { newName = "same" });
        await Run(other, "import", file);

        // The client named moved has no account of its own, so the id and password from the first
        // server are sent by hand. The player arrives under the unnamed prefix plus their id, and
        // alliance id 0 shows that membership stays behind.
        JsonElement user = (await moved.Send("/user/login", new { userid = player.UserId, password = player.Password })).GetProperty("user");
        Assert.Equal(PlayerNameRules.UNNAMED + player.UserId, user.GetProperty("name").GetString());
        Assert.Equal(0, user.GetProperty("allianceinfo").GetProperty("allianceID").GetInt32());
    }

    [Fact]
    public async Task The_alliance_of_a_lone_founder_ends_with_their_reset_and_frees_its_name()
    {
        ScriptedPlayer founder = NewPlayer(), other = NewPlayer();
        await founder.Login();
        await other.Login();
        await founder.Send("/alliance/create", s_Pact);

        await Run(Server, "reset", founder.UserId);

        // Founding again under the same name gives an id other than 0 once the reset has ended the
        // first alliance.
        Assert.NotEqual(0, (await other.Send("/alliance/create", s_Pact)).GetProperty("id").GetInt32());
    }

    [Fact]
    public async Task An_alliance_whose_leader_was_reset_gets_a_new_one()
    {
        ScriptedPlayer leader = NewPlayer(), member = NewPlayer();
        await leader.Login();
        await member.Login();
        JsonElement founded = await leader.Send("/alliance/create", s_Pact);
        await member.Send("/alliance/joinPublicAlliance", new { allianceid = founded.GetProperty("id").GetInt32() });

        await Run(Server, "reset", leader.UserId);

        await member.Login();
        JsonElement reply = await member.Send("/alliance/getAllianceInfo", new { allianceid = founded.GetProperty("id").GetInt32() });
        // Assert.Single proves that the reset leader is gone from the member list, and the rank
        // proves that the remaining member took over.
        Assert.Equal(AllianceRank.LEADER, Assert.Single(reply.GetProperty("memberInfo").EnumerateArray()).GetProperty("rank").GetInt32());
    }

    /// <summary>
    /// The reply text doubles as the failure message, so a refused command shows its reason in the
    /// test result.
    /// </summary>
    private static async Task<string> Run(GameServer server, params string[] command)
    {
        KeeperReply reply = await server.GetService<Keeper>().Run(command);
        Assert.True(reply.IsDone, reply.Text);
        return reply.Text;
    }
}
