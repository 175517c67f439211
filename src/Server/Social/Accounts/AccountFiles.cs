using System.Text.Json;
using System.Text.Json.Nodes;
using Dapper;

namespace Ironvale.Server;

/// <summary>Exports, imports and resets single accounts. The player has to log in again after an import or a reset.</summary>
internal sealed class AccountFiles(Departures departures, NewAccounts newAccounts, Hub hub, GameClock clock)
{
    private const string OWN = "where userid = @userId";

    /// <summary>What an account consists of, in a valid insertion order. Passwords that no device has ever used are left out.</summary>
    private static readonly (string Table, string Rows)[] s_Tables =
    [
        ("account", OWN),
        ("credential", OWN + " and last_used > 0"),
        ("link", OWN),
        ("player", OWN),
        ("log", OWN),
        ("mail", OWN),
        ("mail_read", OWN + " and mail in (select id from mail where userid = @userId)"),
        ("event_score", OWN),
    ];

    /// <summary>Membership belongs to the server that the account is on.</summary>
    private static readonly string[] s_Left = ["alliance_id", "alliance_rank", "alliance_joined", "simulated", "seed"];

    private static readonly JsonSerializerOptions s_Json = new() { WriteIndented = true };

    public static string Export(Transaction data, string userId)
    {
        Require(data, userId);
        var tables = new JsonObject();
        foreach ((string table, string rows) in s_Tables)
        {
            var read = data.All<object>($"select * from {table} {rows}", new { userId }).Cast<IDictionary<string, object?>>();
            tables[table] = JsonSerializer.SerializeToNode(read.Select(row => row.ExceptBy(s_Left, column => column.Key).ToDictionary()));
        }

        return tables.ToJsonString(s_Json);
    }

    /// <summary>
    /// Creates the account or returns it to the state in the file. What the file doesn't hold stays: an existing account keeps its
    /// alliance, its replays and newer mail. The file may come from another server, so a name that is taken has to be chosen anew.
    /// </summary>
    /// <returns>The id of the account.</returns>
    public string Import(Transaction data, string file)
    {
        JsonObject tables = Parse(file);
        JsonObject account = tables["account"]![0]!.AsObject();
        string userId = account["userid"]!.GetValue<string>();
        object? name = Read(account["folded_name"]);
        if (data.First<bool>("select count(*) from account where folded_name = @name and userid <> @userId", new { name, userId }))
        {
            account["name"] = PlayerNameRules.UNNAMED + userId;
            account["folded_name"] = PlayerNameRules.UNNAMED + userId;
        }

        // Whatever was collected since is missing from the imported wallet.
        data.Change("delete from mail_read where userid = @userId and mail in (select id from mail where userid = @userId)", new { userId });
        Dictionary<long, long> mails = [];
        foreach ((string table, _) in s_Tables)
        {
            foreach (JsonObject row in tables[table]!.AsArray().Select(row => row!.AsObject()))
            {
                if (table == "mail_read")
                {
                    if (!mails.TryGetValue(row["mail"]!.GetValue<long>(), out long mail))
                        continue;
                    row["mail"] = mail;
                }

                long? id = row["id"]?.GetValue<long>();
                long stored = Put(data, table, row);
                if (table == "mail")
                    mails[id!.Value] = stored;
            }
        }

        // Otherwise the account could not log in, and no copy of the database would count as good.
        if (!PlayerStore.CanRead(data, userId))
            throw new ArgumentException("The account in the file is damaged");
        EndSession(data, userId);
        return userId;
    }

    /// <summary>Resets an account's progress, keeping its id, name and passwords.</summary>
    public string Reset(Transaction data, string userId)
    {
        Player player = Require(data, userId);
        long now = clock.Now;
        departures.Leave(data, player, now);
        foreach (string table in (string[])["log", "mail", "mail_read", "event_score", "player"])
            data.Change($"delete from {table} {OWN}", new { userId });
        PlayerStore.Add(data, newAccounts.Make(userId, player.Name, now));
        EndSession(data, userId);
        return $"Reset {player.Name}";
    }

    public static Player Require(Transaction data, string userId) =>
        !SimulatedPlayer.Has(userId) && PlayerStore.Load(data, userId) is { } player
            ? player
            : throw new ArgumentException($"There is no account {userId}");

    private static JsonObject Parse(string file)
    {
        try
        {
            if (JsonNode.Parse(file) is JsonObject tables
                && s_Tables.All(part => tables[part.Table] is JsonArray)
                && tables["account"] is JsonArray and [JsonObject account]
                && account["userid"] is JsonValue)
                return tables;
        }
        catch (JsonException)
        {
        }

        throw new ArgumentException("The file contains no account");
    }

    private void EndSession(Transaction data, string userId)
    {
        Session.Close(data, userId);
        hub.Disconnect(data, userId);
    }

    /// <summary>
    /// Adds a row or updates the existing one; only columns that exist in the table are read from the file. A numbered row gets another
    /// number if its own is taken. A link moves here from the account that had it.
    /// </summary>
    /// <returns>The number of a numbered row.</returns>
    private static long Put(Transaction data, string table, JsonObject row)
    {
        string[] columns = [.. data.All<string>($"select name from pragma_table_info('{table}')").Where(row.ContainsKey).Except(s_Left)];
        var values = new DynamicParameters();
        foreach (string column in columns)
            values.Add(column, Read(row[column]));
        if (columns.Contains("id"))
        {
            string[] contents = [.. columns.Except(["id"])];
            data.Change($"delete from {table} where ({string.Join(", ", contents)}) = (@{string.Join(", @", contents)})", values);
            if (data.First<bool>($"select count(*) from {table} where id = @id", values))
                columns = contents;
        }

        return data.Insert(
            $"""
            insert into {table} ({string.Join(", ", columns)}) values (@{string.Join(", @", columns)})
            on conflict do update set {string.Join(", ", columns.Select(column => $"{column} = excluded.{column}"))}
            """,
            values);
    }

    private static object? Read(JsonNode? value) => value?.GetValueKind() switch
    {
        null => null,
        JsonValueKind.Number => value.GetValue<long>(),
        _ => value.GetValue<string>(),
    };
}
