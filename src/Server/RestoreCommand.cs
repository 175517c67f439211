/*
 * Shows the copies of the database in the data folder, or restores one by its number or file path.
 * A restore takes the server's lock, checks the chosen file, copies it to an unfinished file in
 * the data folder and only then swaps that in, so a failure before the swap leaves the present
 * database in place. Problems are thrown as exceptions, which ServerCommand.Guard turns into a
 * message and an exit code.
 */
using System.CommandLine;
using System.Globalization;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>Lists the copies of the database, or puts one in its place while the server is stopped.</summary>
internal sealed class RestoreCommand : Command
{
    private readonly Argument<string?> m_Copy = new("copy")
    {
        Description = "Number of the copy, or path of a database from another computer; omit it to list the copies",
        Arity = ArgumentArity.ZeroOrOne,
    };

    /// <param name="data">The option for the data folder.</param>
    public RestoreCommand(Option<string> data) : base("restore", "Go back to a copy of all accounts")
    {
        Add(m_Copy);
        SetAction(arguments => ServerCommand.Guard(() =>
        {
            string folder = Path.GetFullPath(arguments.GetRequiredValue(data));
            if (arguments.GetValue(m_Copy) is { } copy)
                Restore(folder, copy);
            else
                List(folder);
        }));
    }

    private static void List(string folder)
    {
        WorldCopy[] copies = WorldCopies.In(folder);
        Console.WriteLine(copies.Length == 0 ? $"There are no copies in {folder}" : $"Copies in {folder}:");
        foreach (WorldCopy copy in copies)
            Console.WriteLine($"{copy.Number,6}   {Describe(copy.Time)}   {DescribeContents(copy.Path)}");
    }

    private static string DescribeContents(string path)
    {
        // The check has three outcomes: true leads to a player count, false means damaged, and an
        // InvalidOperationException marks a newer version. Catching it here lets the list continue
        // with the next copy.
        try
        {
            return WorldCheck.Passes(path) ? $"{CountPlayers(path)} players" : "damaged";
        }
        catch (InvalidOperationException)
        {
            return "of a newer version of the game";
        }
    }

    private static void Restore(string folder, string copy)
    {
        // Text that parses as an integer is taken as a copy number, even if a file has that name.
        // To restore a file called 12, give ./12, which doesn't parse and so becomes a path.
        string path = int.TryParse(copy, CultureInfo.InvariantCulture, out int number)
            ? WorldCopies.In(folder).FirstOrDefault(known => known.Number == number)?.Path
                ?? throw new ArgumentException($"There is no copy {number} in {folder}")
            : Path.GetFullPath(copy);
        if (!File.Exists(path))
            throw new ArgumentException($"There is no file {path}");

        // The folder must exist before its lock can be taken. The lock is then held until the
        // method returns, so it covers the check, the copying and the swap.
        GameServer.CreateFolder(folder);
        using IDisposable folderLock = FolderLock.Take(folder, "server.lock")
            ?? throw new InvalidOperationException($"Stop the server first, which is running with the data in {folder}");
        if (!WorldCheck.Passes(path))
            throw new ArgumentException($"{path} is damaged, or no database of this game");

        // Read from the source, because the restored file is newly written and its own time
        // wouldn't tell how old the accounts are.
        DateTime time = File.GetLastWriteTimeUtc(path);
        // The block closes the source before the swap, which matters if the given path is the
        // present database itself.
        using (SqliteConnection world = Database.OpenFile(path))
            Database.Copy(world, WorldFile.UnfinishedIn(folder));
        string present = Database.PathIn(folder);
        // Picks the first unused name, so earlier replaced databases are kept: if .replaced1 and
        // .replaced2 exist, this one becomes .replaced3.
        string aside = Enumerable.Range(1, int.MaxValue).Select(i => $"{present}.replaced{i}").First(free => !File.Exists(free));
        WorldFile.Replace(folder, aside);
        Console.WriteLine($"Restored {CountPlayers(present)} players as of {Describe(time)}");
        // There is no such file if the folder held no database before.
        if (File.Exists(aside))
            Console.WriteLine($"The previous database is kept: {aside}");
    }

    private static string Describe(DateTime time) => time.ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    private static int CountPlayers(string path)
    {
        using SqliteConnection world = Database.OpenFile(path);
        // Simulated players have accounts too, but are left out of the count.
        return world.ExecuteScalar<int>("select count(*) from account where simulated = 0");
    }
}
