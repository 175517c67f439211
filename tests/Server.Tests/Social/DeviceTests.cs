/*
 * Covers what happens to an account when several devices share it, when the clock jumps and when
 * the server's own storage is harmed. The first tests use the server of the base class and move
 * its clock. The last one runs servers of its own in a subfolder: Play starts one, logs in and
 * stops it, and between two runs the test harms the database and then checks which account comes
 * back. Its local functions share the folder and the variable that holds the last reported loss.
 */
using System.Text.Json;
using Dapper;
using Ironvale.ServerBench;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server.Tests;

/// <summary>How a player's devices and their clocks affect the account.</summary>
public class DeviceTests : ServerTest
{
    [Fact]
    public async Task A_device_keeps_its_password_however_often_others_start()
    {
        const int STARTS = 20;
        ScriptedPlayer first = NewPlayer();
        await first.Login();
        var account = new { platform = "GP", platform_id = new string('7', 32) };
        await first.Send("/social_link/set", new { account.platform, account.platform_id, userid = first.UserId, password = first.Password });

        // One scripted client plays both devices: asking for the linked account returns a password
        // that a second device would use.
        JsonElement second = await first.Send("/social_link/get", account);
        string password = second.GetProperty("password").GetString()!;
        await LogIn(password);
        for (int i = 0; i < STARTS; i++)
        {
            // Twenty rounds an hour apart ask for the account and log in again; the password
            // handed out before them must still work afterwards.
            Wait(TimeSpan.FromHours(1));
            await first.Send("/social_link/get", account);
            await first.Login();
        }

        await LogIn(password);

        // On a bad connection the client retries many times within a second.
        for (int i = 0; i < STARTS; i++)
            second = await first.Send("/social_link/get", account);
        // Without any time between the requests, the password from the last answer has to work as
        // well.
        await LogIn(second.GetProperty("password").GetString()!);

        // Sends the login by hand, because the test has to choose the password.
        async Task LogIn(string with) => Assert.Equal(
            first.UserId,
            (await first.Send("/user/login", new { userid = first.UserId, password = with })).GetProperty("user").GetProperty("userid").GetString());
    }

    [Fact]
    public async Task A_clock_that_was_ahead_leaves_nothing_waiting()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        // Construction and cargo start 400 days ahead, then the clock returns, so their stored
        // times would lie far in the future. The next login has to pull them back.
        Wait(TimeSpan.FromDays(400));
        await player.Login();
        await player.Send("/user_base/start_construction", new { buildingType = "BDef_MGTurret01", x = -7, y = 0, z = -17, instantBuild = 0, topUp = 0 });
        await player.Send("/store/open_cargo", new { crateIndex = 4 });
        Wait(TimeSpan.FromDays(-400));

        JsonElement user = (await player.Login()).GetProperty("user");
        // Read after the login, so times that the login itself sets cannot be later than now.
        long now = Server.Clock.Now;
        Assert.All(user.GetProperty("buildings").EnumerateObject(), building => Assert.InRange(building.Value.GetProperty("startTime").GetInt64(), 0, now));
        // A crate may start up to 8 * 3600 = 28,800 seconds, or eight hours, after now; a building
        // may not start later than now.
        Assert.All(user.GetProperty("crates").EnumerateArray(), crate => Assert.InRange(crate.GetProperty("startTime").GetInt64(), 0, now + 8 * 3600));
    }

    [Fact]
    public void An_unwritable_log_is_not_an_error()
    {
        // The path is an existing directory, so it cannot be opened as a log file. The test passes
        // if creating, appending and disposing all go without an exception.
        using var log = new RollingFile(Folder);
        log.Append("a line");
    }

    [Fact]
    public async Task An_embedded_server_recovers_from_a_lost_password_and_a_damaged_database()
    {
        const int PAGE = 4096;
        string folder = Path.Combine(Folder, "own");
        ServerOptions options = new() { DataFolder = folder, Sheets = new SmallDesign(), IsPlayersOwn = true };
        LostWorld? lost = null;
        string first = await Play();
        Assert.Equal(first, await Play(first));
        int index;
        using (SqliteConnection connection = Database.Open(folder))
        {
            // SQLite keeps the root page number of each index in sqlite_master. Deleting the
            // credentials in the same step stands for the lost password.
            index = connection.ExecuteScalar<int>("select rootpage from sqlite_master where name = 'mail_owner'");
            connection.Execute("delete from credential");
        }

        // SQLite numbers its pages from 1, so page n starts at (n - 1) * PAGE; page 3 would start
        // at byte 8192. Clearing an index page harms no table row, so the account survives, the
        // damaged file is set aside and no loss is reported.
        Damage(index * PAGE - PAGE, PAGE);
        Assert.Equal(first, await Play(first));
        Assert.True(File.Exists(Path.Combine(folder, "ironvale.db.damaged")));
        Assert.Null(lost);
        // The number of leading bytes left intact: with 0 the whole file is cleared, with 5000 the
        // first page of 4096 bytes and 904 bytes of the second remain.
        foreach (int sound in (int[])[0, 5000])
        {
            // The copy must be made before the damage. The account then returns from it, CopyTime
            // is set, and the damaged file is kept byte for byte.
            WorldCopies.Renew(folder);
            byte[] world = Damage(sound);
            Assert.Equal(first, await Play(first));
            Assert.NotNull(lost?.CopyTime);
            Assert.Equal(world, File.ReadAllBytes(lost.DamagedFile));

            Array.ForEach(WorldCopies.In(folder), copy => File.Delete(copy.Path));
            Damage(sound);
            // C# evaluates the first argument before the assignment in the second, so the old id
            // is compared with the new one. Without a copy a new account appears, and later steps
            // go on with its id.
            Assert.NotEqual(first, first = await Play(first));
            Assert.Null(lost.CopyTime);
        }

        WorldCopies.Renew(folder);
        // A database that is gone and one of zero length must both be replaced from the copy.
        foreach (Action<string> lose in (Action<string>[])[File.Delete, static file => File.WriteAllBytes(file, [])])
        {
            lose(Path.Combine(folder, "ironvale.db"));
            Assert.Equal(first, await Play(first));
            Assert.NotNull(lost?.CopyTime);
        }

        // Clears length bytes from the given position, or all up to the end, and returns the
        // resulting content. The server must be stopped, since the file is rewritten as a whole.
        byte[] Damage(int from, int? length = null)
        {
            string file = Path.Combine(folder, "ironvale.db");
            byte[] world = File.ReadAllBytes(file);
            world.AsSpan(from, length ?? world.Length - from).Clear();
            File.WriteAllBytes(file, world);
            return world;
        }

        // Starts a server, notes the loss it reports and returns the id of the account it logs in.
        // A second server on the same folder must fail with an IOException while the first runs.
        // The password from the first login must work for the next and stay the same. Leaving the
        // method stops the server, which frees the files for the next step.
        async Task<string> Play(string userId = "")
        {
            using GameServer server = GameServer.Start(options);
            Assert.Throws<IOException>(() => GameServer.Start(options));
            lost = server.LostWorld;
            using var player = new ScriptedPlayer(server.Address);
            JsonElement user = (await player.Send("/user/login", new { userid = userId, password = "" })).GetProperty("user");
            string password = user.GetProperty("password").GetString()!;
            JsonElement again = await player.Send("/user/login", new { userid = user.GetProperty("userid").GetString(), password });
            Assert.Equal(password, again.GetProperty("user").GetProperty("password").GetString());
            return user.GetProperty("userid").GetString()!;
        }
    }
}
