using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>Checks whether a file is a database of this game that can be read completely, including every player's state.</summary>
internal static class WorldCheck
{
    private const int CORRUPT = 11, TOO_BIG = 18, CONSTRAINT = 19, NO_DATABASE = 26;

    private static readonly string[] s_Tables = ["account", "credential", "mail_read", "player"];

    public static bool Passes(string path)
    {
        try
        {
            using SqliteConnection world = Database.OpenFile(path);
            return HasTables(world)
                && world.ExecuteScalar<string>("pragma quick_check(1)") == "ok"
                && !PlayerStore.FindUnreadable(world).Any();
        }
        catch (SqliteException e) when (IsDamage(e))
        {
            return false;
        }
    }

    /// <summary>True for a file that is missing, or in which nothing has been stored yet.</summary>
    public static bool IsEmpty(string path)
    {
        if (new FileInfo(path) is not { Exists: true, Length: > 0 })
            return true;

        try
        {
            using SqliteConnection world = Database.OpenFile(path);
            return !world.ExecuteScalar<bool>("select exists (select 1 from sqlite_master)");
        }
        catch (SqliteException e) when (IsDamage(e))
        {
            return false;
        }
    }

    /// <summary>False for the database of another application. Throws if it was written by a newer version of the game.</summary>
    public static bool HasTables(SqliteConnection world)
    {
        if (world.ExecuteScalar<int>("select count(*) from sqlite_master where name in @s_Tables", new { s_Tables }) < s_Tables.Length)
            return false;
        Database.GetVersion(world);
        return true;
    }

    /// <summary>Damaged values can also be too long, or break a constraint. A full disk or a lock held by another process is not damage.</summary>
    public static bool IsDamage(SqliteException problem) => problem.SqliteErrorCode is CORRUPT or TOO_BIG or CONSTRAINT or NO_DATABASE;
}
