using Microsoft.Win32.SafeHandles;

namespace Ironvale.Server;

/// <summary>Replaces the database file. An interrupted replacement is finished at the next start.</summary>
internal static class WorldFile
{
    private const int VERSIONS_OFFSET = 18;

    private static readonly string[] s_Parts = ["", "-journal", "-wal", "-shm"];

    /// <summary>Where the next database is written; whatever is left there after a crash is worthless.</summary>
    public static string UnfinishedIn(string folder) => Database.PathIn(folder) + ".new";

    /// <summary>Gives the file written there its name, once it has reached the disk.</summary>
    public static void Keep(string folder, string path)
    {
        using (SafeFileHandle file = File.OpenHandle(UnfinishedIn(folder), access: FileAccess.ReadWrite))
            RandomAccess.FlushToDisk(file);
        File.Move(UnfinishedIn(folder), path, overwrite: true);
    }

    /// <summary>Puts it in the place of the database, which moves to the given path.</summary>
    public static void Replace(string folder, string aside)
    {
        Keep(folder, FinishedIn(folder));
        Finish(folder, aside);
    }

    /// <summary>Call before the database is opened. Throws if it may not be written.</summary>
    public static void Recover(string folder, string aside)
    {
        if (File.Exists(FinishedIn(folder)))
            Finish(folder, aside);

        // SQLite would open it all the same, refuse every request, and leave an index of the log that stays write-protected.
        string path = Database.PathIn(folder), log = path + "-wal";
        if (File.Exists(path))
            File.OpenHandle(path, access: FileAccess.ReadWrite, share: FileShare.ReadWrite | FileShare.Delete).Dispose();

        // It would also apply the log of the previous database to a copy that was put in its place.
        if (File.Exists(log) && File.Exists(path) && !UsesLog(path))
        {
            File.Move(log, log + ".old", overwrite: true);
            File.Delete(path + "-shm");
        }
    }

    private static string FinishedIn(string folder) => Database.PathIn(folder) + ".next";

    private static void Finish(string folder, string aside)
    {
        string path = Database.PathIn(folder);
        if (File.Exists(path))
            Array.ForEach(s_Parts, part => File.Delete(aside + part));
        foreach (string part in s_Parts.Where(part => File.Exists(path + part)))
            File.Move(path + part, aside + part, overwrite: true);

        File.Move(FinishedIn(folder), path);
    }

    /// <summary>The running server's database has the file format versions 2; a copy has 1.</summary>
    private static bool UsesLog(string path)
    {
        Span<byte> versions = [0, 0];
        using SafeFileHandle file = File.OpenHandle(path);
        RandomAccess.Read(file, versions, VERSIONS_OFFSET);
        return versions is not [1, 1];
    }
}
