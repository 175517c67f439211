/*
 * Prepares the data that storage tests damage, and reads back what the players have afterwards.
 * The constructor lets a real server create the accounts, then writes two days of progress
 * straight into the database, with a copy taken in between. Tests take a folder from Copy and
 * leave the shared one alone. On theirs, Play starts a server and returns one Visit per player,
 * while Repair runs the recovery without a server. A player's day can be read from the state,
 * because Spend sets the amount of each test key to the day.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using Dapper;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

/// <summary>A stopped server's data: three players of one alliance, a copy of yesterday, and the files that a crash would have left today.</summary>
public sealed class SmallWorld : IDisposable
{
    /// <summary>
    /// The days are also amounts of keys, so a later day must have a higher number, and 0 must stay
    /// free for a player without such keys.
    /// </summary>
    public const int YESTERDAY = 1, TODAY = 2;

    /// <summary>Players have as many of these keys as days have passed. There are many, so that a state fills several pages.</summary>
    private const int FIRST_KEY = 9000, LAST_KEY = 9999;

    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-test-").FullName;

    public SmallWorld()
    {
        // The block ends the server before the database is opened directly below.
        using (GameServer server = Start(m_Folder))
        {
            for (int i = 0; i < 3; i++)
            {
                using var player = new ScriptedPlayer(server.Address);
                // A constructor cannot await, so it blocks until the login is done.
                player.Login().Wait();
                Players.Add((player.UserId, player.Password));
            }
        }

        string path = Database.PathIn(m_Folder);
        using PreparedConnection world = Database.Open(m_Folder);
        // Removes the letters that new accounts got, so that later counts find only those of Spend
        // or of a recovery.
        world.Execute("delete from mail");
        Spend(world, YESTERDAY);
        // Drops whatever copies the server has made, so that the next one gets number 1 and holds
        // yesterday's state.
        Array.ForEach(WorldCopies.In(m_Folder), copy => File.Delete(copy.Path));
        WorldCopies.Renew(m_Folder);
        // Moves yesterday's data into the main file and empties the log. What Spend writes next is
        // then in the log, so the two files have to be used together.
        world.Execute("pragma wal_checkpoint(truncate)");
        Spend(world, TODAY);
        // The files must be copied while the connection is open, as closing the last one would
        // merge the log into the database and delete it.
        foreach (string part in (string[])["", "-wal"])
            File.Copy(path + part, path + ".crashed" + part);
    }

    public List<(string UserId, string Password)> Players { get; } = [];

    /// <summary>The alliance that all joined today.</summary>
    public int Alliance { get; private set; }

    internal static GameServer Start(string folder) => GameServer.Start(GetOptions(folder));

    /// <summary>Returns a page in the middle of a player's state.</summary>
    public static int FindState(string path) =>
        File.ReadAllBytes(path).AsSpan().IndexOf(Encoding.UTF8.GetBytes($"\"{(FIRST_KEY + LAST_KEY) / 2}\":{TODAY}")) / 4096;

    /// <summary>
    /// A player without the first key counts as day 0, which is before yesterday.
    /// </summary>
    internal static int GetDay(Player player) => player.Belongings.Keys.GetValueOrDefault(FIRST_KEY);

    /// <summary>Returns a new folder with the same data.</summary>
    public string Copy()
    {
        string folder = Directory.CreateTempSubdirectory("ironvale-test-").FullName;
        // Takes the files of the folder itself, including the copy and the .crashed pair, but no
        // subfolders.
        foreach (string file in Directory.GetFiles(m_Folder))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        return folder;
    }

    public void Dispose() => Directory.Delete(m_Folder, true);

    internal void Repair(string folder)
    {
        // Builds just the parts that the recovery needs. Without a server's start, a test can
        // afford to repeat this for each page of the database.
        ServerOptions options = GetOptions(folder);
        var tables = new DesignTables(options.Sheets, _ => { });
        var settings = ServerSettings.Load(null);
        using var log = new ServerLog(folder, null);
        new DamagedWorld(options, settings, new GameClock(TimeProvider.System), new NewAccounts(tables, settings, new Calendars(tables)), log).Repair();
    }

    /// <summary>Everybody logs in with the password that they have.</summary>
    internal async Task<Visit[]> Play(string folder)
    {
        using GameServer server = Start(folder);
        var visits = new List<Visit>();
        foreach ((string userId, string password) in Players)
        {
            using var player = new ScriptedPlayer(server.Address);
            JsonElement login = await player.Send(Routes.USER_LOGIN, new { userid = userId, password });
            JsonElement user = login.GetProperty("user");
            // A lost account would show here, as the server answers unknown credentials with
            // another id.
            Assert.Equal(userId, user.GetProperty("userid").GetString());
            // The login was sent by hand with the stored password, so the session must be set by
            // hand too before the mails are requested.
            player.SessionId = login.GetProperty("sessionID").GetString()!;
            JsonElement mails = (await player.Send(Routes.MAIL_GET_MAILS)).GetProperty("mail_user");
            string[] titles = [.. mails.EnumerateArray().Select(mail => mail.GetProperty("title").GetString()!)];
            // The values follow the order of Visit: the amount of the first key as the day, the
            // notices, today's letters and the alliance.
            visits.Add(new Visit(
                user.GetProperty("keys").GetProperty(FIRST_KEY.ToString(CultureInfo.InvariantCulture)).GetInt32(),
                titles.Count(title => title == "Text_ERROR_LostTitle"),
                titles.Count(title => title == "A letter of today"),
                user.GetProperty("allianceinfo").GetProperty("allianceID").GetInt32()));
        }

        return [.. visits];
    }

    private static ServerOptions GetOptions(string folder) =>
        new() { DataFolder = folder, Sheets = new SmallDesign(), SkipTutorial = true, IsPopulated = false };

    private void Spend(PreparedConnection world, int day)
    {
        var data = new Transaction(world);
        // The alliance comes into being only today, so yesterday's copy has neither its row nor
        // members of it.
        if (day == TODAY)
        {
            Alliance = (int)data.Insert(
                """
                insert into alliance (name, folded_name, faction, private, min_trophies, language, banner, description, created)
                values ('Crew', 'crew', 1, 0, 0, 0, 0, '', 0)
                """);
        }

        foreach ((string userId, _) in Players)
        {
            Player player = PlayerStore.Load(data, userId)!;
            // Sets 1,000 keys, 9000 to 9999, to the day. FindState looks for the middle one, 18999
            // / 2 = 9499, which is stored today as "9499":2.
            for (int key = FIRST_KEY; key <= LAST_KEY; key++)
                player.Belongings.Keys[key] = day;
            if (day == TODAY)
            {
                player.AllianceId = Alliance;
                // The letter goes into the mailbox and not into the state, so it can outlast a
                // damaged state. It is valid for 30 days and so does not run out during a test.
                Mailbox.Put(data, userId, new Letter("A letter of today", ""), new GameClock(TimeProvider.System).Now, 30);
            }

            PlayerStore.Save(data, player);
        }
    }

    /// <param name="Day">The last day whose progress the player has.</param>
    /// <param name="Notices">The letters about a loss.</param>
    /// <param name="Letters">The letters sent today.</param>
    internal sealed record Visit(int Day, int Notices, int Letters, int Alliance);
}
