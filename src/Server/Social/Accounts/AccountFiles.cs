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

    /// <summary>
    /// Replaces the account if it exists. The file may come from another server: alliance membership is not imported, and a name that is
    /// taken has to be chosen anew.
    /// </summary>
    public static string Import(PreparedConnection world, string file)
    {
        JsonObject tables = JsonNode.Parse(File.ReadAllText(file))!.AsObject();
        JsonObject account = tables["account"]![0]!.AsObject();
        string userId = account["userid"]!.GetValue<string>();
        using SqliteTransaction transaction = world.BeginTransaction();
        RemoveFromAlliance(world, userId, () => world.Execute("delete from account where userid = @userId", new { userId }));
        if (Has(world, "account", "folded_name", account["folded_name"]))
        {
            account["name"] = PlayerNameRules.UNNAMED + userId;
            account["folded_name"] = PlayerNameRules.UNNAMED + userId;
        }
        foreach (JsonNode? player in tables["player"]!.AsArray())
            Array.ForEach(["alliance_id", "alliance_rank", "alliance_joined"], column => player!.AsObject().Remove(column));

        Dictionary<long, long> mails = [];
        foreach (string table in s_Tables)
        {
            string[] columns = [.. world.Query<string>($"select name from pragma_table_info('{table}')")];
            foreach (JsonObject row in tables[table]!.AsArray().Select(row => row!.AsObject()))
            {
                if (table == "mail_read" && mails.TryGetValue(row["mail"]!.GetValue<long>(), out long mail))
                    row["mail"] = mail;
                else if (table == "mail_read" && !Has(world, "mail", "id", row["mail"]))
                    continue;
                long? id = row["id"]?.GetValue<long>();
                if (id != null && Has(world, table, "id", row["id"]))
                    row.Remove("id");
                Insert(world, table, columns, row);
                if (table == "mail")
                    mails[id!.Value] = world.ExecuteScalar<long>("select last_insert_rowid()");
            }
        }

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
        RemoveFromAlliance(world, userId, () =>
        {
            foreach (string table in (string[])["session", "log", "mail", "mail_read", "event_score", "player"])
                world.Execute($"delete from {table} where userid = @userId", new { userId });
        });
        PlayerStore.Add(new Transaction(world), player);
        transaction.Commit();
    }

    /// <summary>The alliance of a lone founder ends with the removal, and its name is free again.</summary>
    private static void RemoveFromAlliance(PreparedConnection world, string userId, Action remove)
    {
        var data = new Transaction(world);
        int? alliance = data.First<int?>("select alliance_id from player where userid = @userId", new { userId });
        remove();
        if (alliance is { } left)
            Departures.EndOrFindHeir(data, left);
    }

    private static void Require(SqliteConnection world, string userId)
    {
        if (world.ExecuteScalar<int>("select count(*) from account where userid = @userId", new { userId }) == 0)
            throw new ArgumentException($"There is no account {userId}");
    }

    private static bool Has(SqliteConnection world, string table, string column, JsonNode? value) =>
        world.ExecuteScalar<bool>($"select count(*) from {table} where {column} = @value", new { value = Read(value) });

    /// <summary>Only columns that exist in the table are read from the file. A link moves here from the account that had it.</summary>
    private static void Insert(SqliteConnection world, string table, string[] columns, JsonObject row)
    {
        string[] present = [.. columns.Where(row.ContainsKey)];
        var values = new DynamicParameters();
        foreach (string column in present)
            values.Add(column, Read(row[column]));
        world.Execute($"insert {(table == "link" ? "or replace " : "")}into {table} ({string.Join(", ", present)}) values (@{string.Join(", @", present)})", values);
    }

    private static object? Read(JsonNode? value) => value?.GetValueKind() switch
    {
        null => null,
        JsonValueKind.Number => value.GetValue<long>(),
        _ => value.GetValue<string>(),
    };
}
