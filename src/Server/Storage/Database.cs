using System.Reflection;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>Opens the file that holds the world and brings its tables up to date.</summary>
internal static class Database
{
    private const string FILE = "ironvale.db";
    private const int SCHEMA = 2;
    private const int COPIES_KEPT = 3;

    /// <summary>The first bytes of every database.</summary>
    private static ReadOnlySpan<byte> MARK => "SQLite format 3\0"u8;

    /// <summary>In pages; smaller logs are left to <see cref="Checkpoints"/>.</summary>
    private const int LARGEST_LOG = 20_000;

    public static SqliteConnection Open(string folder)
    {
        string path = Path.Combine(folder, FILE);
        var settings = new SqliteConnectionStringBuilder { DataSource = path, ForeignKeys = true, Pooling = false };
        var connection = new SqliteConnection(settings.ToString());
        connection.Open();
        connection.Execute($"pragma journal_mode = wal; pragma synchronous = full; pragma wal_autocheckpoint = {LARGEST_LOG}");
        BringUpToDate(connection, path);
        return connection;
    }

    /// <summary>What does not begin like a database is kept beside the new one, for whoever may still read it.</summary>
    public static void PutDamagedAside(string folder)
    {
        string path = Path.Combine(folder, FILE);
        if (!File.Exists(path))
            return;

        byte[] start = new byte[MARK.Length];
        using (FileStream file = new(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete))
        {
            if (file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) == 0 || MARK.SequenceEqual(start))
                return;
        }

        foreach (string part in (string[])["", "-wal", "-shm"])
        {
            if (File.Exists(path + part))
                File.Move(path + part, path + ".damaged" + part, overwrite: true);
        }
    }

    private static void BringUpToDate(SqliteConnection connection, string path)
    {
        int version = connection.ExecuteScalar<int>("pragma user_version");
        if (version > SCHEMA)
            throw new InvalidOperationException($"{path} was written by a newer version of the game");
        if (version > 0 && version < SCHEMA)
            KeepCopy(connection, path, version);

        while (version < SCHEMA)
        {
            version++;
            using SqliteTransaction transaction = connection.BeginTransaction();
            connection.Execute(ReadScript(version));
            connection.Execute($"pragma user_version = {version}");
            transaction.Commit();
        }
    }

    private static void KeepCopy(SqliteConnection connection, string path, int version)
    {
        connection.Execute("vacuum into @copy", new { copy = $"{path}.{DateTime.UtcNow:yyyyMMddHHmmss}.v{version}" });
        IEnumerable<string> copies = Directory.GetFiles(Path.GetDirectoryName(path)!, FILE + ".*.v*").OrderDescending();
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
