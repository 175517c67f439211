using System.Reflection;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>Opens the database file and migrates its schema.</summary>
internal static class Database
{
    /// <summary>
    /// Must match the last embedded script: raising it to 7 needs a Schema7.sql.
    /// </summary>
    private const int SCHEMA = 6;
    private const int COPIES_KEPT = 3;

    /// <summary>In pages; smaller logs are left to <see cref="Checkpoints"/>.</summary>
    private const int LARGEST_LOG = 20_000;

    /// <summary>Commits survive a crash of the program; <see cref="DiskSync"/> makes them survive one of the computer.</summary>
    public static PreparedConnection Open(string folder)
    {
        string path = PathIn(folder);
        PreparedConnection connection = OpenFile(path);
        connection.Execute($"pragma journal_mode = wal; pragma synchronous = normal; pragma wal_autocheckpoint = {LARGEST_LOG}");
        Migrate(connection, path);
        return connection;
    }

    public static string PathIn(string folder) => Path.Combine(folder, "ironvale.db");

    public static PreparedConnection OpenFile(string path)
    {
        // Without pooling, disposing the connection really closes the file, so that it can be
        // moved or replaced afterwards.
        var settings = new SqliteConnectionStringBuilder { DataSource = path, ForeignKeys = true, Pooling = false };
        var connection = new PreparedConnection(settings.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>Writes a compact copy that has no log of its own.</summary>
    public static void Copy(SqliteConnection connection, string path)
    {
        // VACUUM INTO refuses a target that already has content.
        File.Delete(path);
        connection.Execute("vacuum into @path", new { path });
    }

    /// <summary>Throws if the database was written by a newer version of the game.</summary>
    public static int GetVersion(SqliteConnection connection)
    {
        int version = connection.ExecuteScalar<int>("pragma user_version");
        return version <= SCHEMA
            ? version
            : throw new InvalidOperationException($"{connection.DataSource} was written by a newer version of the game");
    }

    public static void Migrate(SqliteConnection connection, string path)
    {
        int version = GetVersion(connection);
        // A new file has version 0 and nothing worth keeping.
        if (version > 0 && version < SCHEMA)
            KeepCopy(connection, path, version);

        while (version < SCHEMA)
        {
            // A file at version 4 runs Schema5.sql and then Schema6.sql, each in its own
            // transaction.
            version++;
            using SqliteTransaction transaction = connection.BeginTransaction();
            connection.Execute(ReadScript(version));
            // Committed together with the script, so after a failure the number still names the
            // last complete step and the next start goes on from there.
            connection.Execute($"pragma user_version = {version}");
            transaction.Commit();
        }
    }

    private static void KeepCopy(SqliteConnection connection, string path, int version)
    {
        Copy(connection, $"{path}.{DateTime.UtcNow:yyyyMMddHHmmss}.v{version}");
        // The timestamps have a fixed width, so descending names put the newest copy first, and
        // Skip spares the latest three.
        IEnumerable<string> copies = Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".*.v*").OrderDescending();
        foreach (string old in copies.Skip(COPIES_KEPT))
            File.Delete(old);
    }

    private static string ReadScript(int version)
    {
        Assembly assembly = typeof(Database).Assembly;
        using Stream stream = assembly.GetManifestResourceStream($"Schema{version}.sql")!;
        return new StreamReader(stream).ReadToEnd();
    }
}
