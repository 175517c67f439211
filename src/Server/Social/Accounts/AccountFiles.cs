using System.Text.Json;
using System.Text.Json.Nodes;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>Exports, imports and resets single accounts, for server operators. The player has to log in again afterwards.</summary>
internal static class AccountFiles
{
    /// <summary>The tables with an account's data, in a valid insertion order.</summary>
    private static readonly string[] s_Tables = ["account", "credential", "link", "player", "log", "mail", "mail_read", "event_score"];

    private static readonly JsonSerializerOptions s_Json = new() { WriteIndented = true };

    public static void Export(SqliteConnection world, string userId, string file)
    {
        Require(world, userId);
        var tables = new JsonObject();
        foreach (string table in s_Tables)
        {
            IEnumerable<IDictionary<string, object?>> rows =
                world.Query($"select * from {table} where userid = @userId", new { userId }).Cast<IDictionary<string, object?>>();
            tables[table] = JsonSerializer.SerializeToNode(rows);
        }

        File.WriteAllText(file, tables.ToJsonString(s_Json));
    }

    /// <summary>Replaces the account if it exists. Alliance membership is not imported.</summary>
    public static string Import(SqliteConnection world, string file)
    {
        JsonObject tables = JsonNode.Parse(File.ReadAllText(file))!.AsObject();
        string userId = tables["account"]![0]!["userid"]!.GetValue<string>();
        using SqliteTransaction transaction = world.BeginTransaction();
        world.Execute("delete from account where userid = @userId", new { userId });
        foreach (string table in s_Tables)
        {
            string[] columns = [.. world.Query<string>($"select name from pragma_table_info('{table}')")];
            foreach (JsonNode? row in tables[table]!.AsArray())
                Insert(world, table, columns, row!.AsObject());
        }

        world.Execute("update player set alliance_id = null, alliance_rank = 0 where userid = @userId", new { userId });
        transaction.Commit();
        return userId;
    }

    /// <summary>Resets an account's progress, keeping its id, name and passwords.</summary>
    public static void Reset(PreparedConnection world, string userId, DesignTables tables, ServerSettings settings)
    {
        Require(world, userId);
        string name = world.ExecuteScalar<string>("select name from account where userid = @userId", new { userId })!;
        Player player = new NewAccounts(tables, settings, new Calendars(tables)).Make(userId, name, new GameClock().Now);
        using SqliteTransaction transaction = world.BeginTransaction();
        foreach (string table in (string[])["session", "log", "mail", "mail_read", "event_score", "player"])
            world.Execute($"delete from {table} where userid = @userId", new { userId });
        PlayerStore.Add(new Transaction(world), player);
        transaction.Commit();
    }

    private static void Require(SqliteConnection world, string userId)
    {
        if (world.ExecuteScalar<int>("select count(*) from account where userid = @userId", new { userId }) == 0)
            throw new ArgumentException($"There is no account {userId}");
    }

    /// <summary>Only columns that exist in the table are read from the file.</summary>
    private static void Insert(SqliteConnection world, string table, string[] columns, JsonObject row)
    {
        string[] present = [.. columns.Where(row.ContainsKey)];
        var values = new DynamicParameters();
        foreach (string column in present)
            values.Add(column, Read(row[column]));
        world.Execute($"insert into {table} ({string.Join(", ", present)}) values (@{string.Join(", @", present)})", values);
    }

    private static object? Read(JsonNode? value) => value?.GetValueKind() switch
    {
        null => null,
        JsonValueKind.Number => value.GetValue<long>(),
        _ => value.GetValue<string>(),
    };
}
