using Dapper;
using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;

namespace Ironvale.Server;

/// <summary>Copies the database once a day, for the case that it gets damaged.</summary>
internal static class DailyCopy
{
    public static string PathIn(string folder) => Database.PathIn(folder) + ".daily";

    /// <summary>Reads only, so requests don't have to wait.</summary>
    public static void Renew(string folder)
    {
        string path = PathIn(folder), next = path + ".new";
        if (File.Exists(path) && File.GetLastWriteTimeUtc(path).Date == DateTime.UtcNow.Date)
            return;

        using SqliteConnection world = Database.OpenFile(Database.PathIn(folder));
        // Without a real player, there is nothing to lose.
        if (!world.ExecuteScalar<bool>("select exists (select 1 from credential)"))
            return;
        File.Delete(next);
        world.Execute("vacuum into @next", new { next });
        using (SafeFileHandle file = File.OpenHandle(next, access: FileAccess.ReadWrite))
            RandomAccess.FlushToDisk(file);
        File.Move(next, path, overwrite: true);
    }
}
