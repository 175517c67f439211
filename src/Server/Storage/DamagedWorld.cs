using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>
/// Moves a damaged database aside and copies everything readable into a new file. If the players can't be read, nothing is kept.
/// </summary>
internal static class DamagedWorld
{
    private const int CORRUPT = 11, NO_DATABASE = 26;

    private static readonly string[] s_Needed = ["account", "player"];

    public static void Salvage(string folder)
    {
        string path = Database.PathIn(folder);
        string copy = path + ".copy";
        if (!File.Exists(path) || IsSound(path))
            return;

        File.Delete(copy);
        bool isSaved = Save(path, copy);
        foreach (string part in (string[])["", "-wal", "-shm"])
        {
            if (File.Exists(path + part))
                File.Move(path + part, path + ".damaged" + part, overwrite: true);
        }

        if (isSaved)
            File.Move(copy, path);
        else
            File.Delete(copy);
    }

    /// <summary>A full disk or a lock held by another process is not damage.</summary>
    private static bool IsSound(string path)
    {
        try
        {
            using SqliteConnection world = Database.OpenFile(path);
            return world.ExecuteScalar<string>("pragma quick_check(1)") == "ok";
        }
        catch (SqliteException e) when (e.SqliteErrorCode is CORRUPT or NO_DATABASE)
        {
            return false;
        }
    }

    private static bool Save(string path, string copy)
    {
        using SqliteConnection world = Database.OpenFile(copy);
        Database.Migrate(world, copy);
        string[] tables = [.. world.Query<string>("select name from sqlite_master where type = 'table' and name not like 'sqlite_%'")];
        return Try(world, "pragma foreign_keys = off; attach @path as old", new { path })
            && tables.Count(table => !Copy(world, table) && s_Needed.Contains(table)) == 0;
    }

    /// <summary>
    /// An older database may lack columns. The WHERE clause keeps the database from copying the indexes along with their damage.
    /// </summary>
    private static bool Copy(SqliteConnection world, string table)
    {
        string columns = string.Join(", ", ColumnsOf(world, table, "main").Intersect(ColumnsOf(world, table, "old")));
        return Try(world, $"insert into main.{table} ({columns}) select {columns} from old.{table} where true");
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
        catch (SqliteException)
        {
            return false;
        }
    }
}
