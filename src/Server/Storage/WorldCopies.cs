using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>
/// Keeps the last good copies of the database, at most one a day. The highest number is the newest, so a wrong clock can't make a good copy look
/// old.
/// </summary>
internal static class WorldCopies
{
    private const int KEPT = 7;
    private const string SUFFIX = ".copy";

    /// <summary>Newest first.</summary>
    public static WorldCopy[] In(string folder)
    {
        string path = Database.PathIn(folder);
        if (!Directory.Exists(folder))
            return [];

        IEnumerable<WorldCopy> copies =
            from file in Directory.GetFiles(folder, Path.GetFileName(path) + SUFFIX + "*")
            let number = int.TryParse(file.AsSpan(path.Length + SUFFIX.Length), out int parsed) ? parsed : 0
            where number > 0
            orderby number descending
            select new WorldCopy(number, file);

        // Older versions of the game kept a single copy.
        var single = new WorldCopy(0, path + ".daily");
        return [.. copies, .. File.Exists(single.Path) ? [single] : Array.Empty<WorldCopy>()];
    }

    /// <summary>Reads only, so requests don't have to wait. Throws if the database is damaged, and then keeps the copies that exist.</summary>
    public static void Renew(string folder)
    {
        WorldCopy? last = In(folder).FirstOrDefault();
        if (last?.Time.Date == DateTime.UtcNow.Date)
            return;

        string next = WorldFile.UnfinishedIn(folder);
        using (SqliteConnection world = Database.OpenFile(Database.PathIn(folder)))
        {
            // Without a real player, there is nothing to lose.
            if (!world.ExecuteScalar<bool>("select exists (select 1 from credential)"))
                return;
            Database.Copy(world, next);
        }

        if (!WorldCheck.Passes(next))
        {
            File.Delete(next);
            throw new InvalidDataException("The database is damaged, so it was not copied. The next start of the server repairs it");
        }

        WorldFile.Keep(folder, Database.PathIn(folder) + SUFFIX + ((last?.Number ?? 0) + 1));
        foreach (WorldCopy old in In(folder).Skip(KEPT))
            File.Delete(old.Path);
    }
}
