using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>
/// Moves a damaged database aside and copies everything readable into a new file. If the players can't be read, the daily copy replaces it.
/// </summary>
internal static class DamagedWorld
{
    private const int CORRUPT = 11, TOO_BIG = 18, CONSTRAINT = 19, NO_DATABASE = 26;

    private static readonly string[] s_Needed = ["account", "player"];

    /// <returns>What the player must know, if players were lost.</returns>
    public static LostWorld? Salvage(string folder)
    {
        string path = Database.PathIn(folder), daily = DailyCopy.PathIn(folder), copy = path + ".copy", damaged = path + ".damaged";

        // The program was stopped between the two moves below.
        if (!File.Exists(path) && File.Exists(copy))
            File.Move(copy, path);

        // A new world has no daily copy yet.
        bool isGone = !File.Exists(path) || new FileInfo(path).Length == 0;
        if (isGone ? !File.Exists(daily) : IsSound(path))
            return null;

        File.Delete(copy);
        DateTime? copyTime = null;
        bool isSaved = !isGone && Save(path, copy);
        if (!isSaved)
        {
            File.Delete(copy);
            if (File.Exists(daily) && IsSound(daily))
            {
                File.Copy(daily, copy);
                copyTime = File.GetLastWriteTimeUtc(daily);
            }
        }

        foreach (string part in (string[])["", "-wal", "-shm"])
        {
            if (File.Exists(path + part))
                File.Move(path + part, damaged + part, overwrite: true);
        }

        if (File.Exists(copy))
            File.Move(copy, path);
        return isSaved ? null : new LostWorld(damaged, copyTime);
    }

    /// <summary>A full disk or a lock held by another process is not damage.</summary>
    private static bool IsSound(string path)
    {
        try
        {
            using SqliteConnection world = Database.OpenFile(path);
            return world.ExecuteScalar<string>("pragma quick_check(1)") == "ok";
        }
        catch (SqliteException e) when (IsDamage(e))
        {
            return false;
        }
    }

    /// <summary>Damaged values can also be too long, or break a constraint.</summary>
    private static bool IsDamage(SqliteException problem) => problem.SqliteErrorCode is CORRUPT or TOO_BIG or CONSTRAINT or NO_DATABASE;

    private static bool Save(string path, string copy)
    {
        using SqliteConnection world = Database.OpenFile(copy);
        Database.Migrate(world, copy);
        string[] tables = [.. world.Query<string>("select name from sqlite_master where type = 'table' and name not like 'sqlite_%'")];
        return Try(world, "pragma foreign_keys = off; attach @path as old", new { path })
            && tables.Count(table => !Copy(world, table) && s_Needed.Contains(table)) == 0;
    }

    /// <summary>
    /// An older database may lack columns, and a damaged row may break a constraint; it is left out. The WHERE clause keeps the database from copying the indexes along with their damage.
    /// </summary>
    private static bool Copy(SqliteConnection world, string table)
    {
        string columns = string.Join(", ", ColumnsOf(world, table, "main").Intersect(ColumnsOf(world, table, "old")));
        return Try(world, $"insert or ignore into main.{table} ({columns}) select {columns} from old.{table} where true");
    }

    private static IEnumerable<string> ColumnsOf(SqliteConnection world, string table, string schema) =>
        world.Query<string>("select name from pragma_table_info(@table, @schema)", new { table, schema });

    private static bool Try(SqliteConnection world, string sql, object? values = null)
    {
        try
        {
            world.Execute(sql, values);
            return true;
        }
        catch (SqliteException e) when (IsDamage(e))
        {
            return false;
        }
    }
}
