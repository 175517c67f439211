/*
 * Stores alliance events as JSON rows and trims them on writing. Add inserts an entry and deletes
 * surplus ones in the same call, MarkAnswered rewrites a join request, and List turns the rows
 * into client messages. An empty Data3 marks a request as open, which protects it from trimming.
 */
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>An alliance's event log, newest first.</summary>
internal static class AllianceLog
{
    /// <summary>Older entries are deleted.</summary>
    private const int KEPT = 50;

    /// <summary>Stays until an officer has answered it, however much happens meanwhile.</summary>
    private const string IS_OPEN_REQUEST = "json_extract(entry, '$.Type') = 'join_request' and json_extract(entry, '$.Data3') = ''";

    /// <summary>
    /// Open requests don't count towards the 50. Each call can delete up to 9 entries, because
    /// answered requests join the count later: with 50 counted and 3 newly answered, the next
    /// ordinary entry makes 54, and 4 go.
    /// </summary>
    public static void Add(Transaction data, int alliance, long now, string type, string data1 = "", string data2 = "", string data3 = "") =>
        data.Change(
            $"""
            insert into alliance_log (alliance_id, created, entry) values (@alliance, @now, @entry);
            delete from alliance_log where id in (
                select id from alliance_log where alliance_id = @alliance and not ({IS_OPEN_REQUEST}) order by id desc limit 9 offset @KEPT)
            """,
            new { alliance, now, entry = JsonSerializer.Serialize(new Entry(type, data1, data2, data3)), KEPT });

    /// <summary>Marks a join request as answered, so that it is not offered again.</summary>
    public static void MarkAnswered(Transaction data, int alliance, string userId)
    {
        foreach (Row row in Read(data, alliance))
        {
            // Data2 of a request holds the id of the player who asked.
            if (row.Open() is not { Type: "join_request" } asked || asked.Data2 != userId)
                continue;

            // From now on the entry counts as an ordinary one, so a later Add may delete it.
            string entry = JsonSerializer.Serialize(asked with { Data3 = "true" });
            data.Change("update alliance_log set entry = @entry where id = @Id", new { entry, row.Id });
        }
    }

    public static IEnumerable<Messages.AllianceLog> List(Transaction data, int alliance, long now) =>
        from row in Read(data, alliance)
        let entry = row.Open()
        select Describe(row.Id, entry.Type, entry.Data1, entry.Data2, entry.Data3, now - row.Created);

    public static Messages.AllianceLog Describe(long id, string type, string data1, string data2, string data3, long elapsedTime) => new()
    {
        id = id,
        logType = type,
        data1 = data1,
        data2 = data2,
        data3 = data3,
        data4 = "",
        elapsedTime = elapsedTime,
    };

    /// <summary>
    /// Copies the rows into an array first, so MarkAnswered can update the table while looping over
    /// them.
    /// </summary>
    private static Row[] Read(Transaction data, int alliance) =>
    [
        .. data.All<Row>(
            "select id, created, entry as Text from alliance_log where alliance_id = @alliance order by id desc", new { alliance }),
    ];

    /// <summary>
    /// These names are also the JSON names in stored rows and in IS_OPEN_REQUEST, so renaming one
    /// breaks both.
    /// </summary>
    private sealed record Entry(string Type, string Data1, string Data2, string Data3);

    private sealed class Row
    {
        public long Id { get; init; }
        public long Created { get; init; }
        public string Text { get; init; } = "";

        public Entry Open() => JsonSerializer.Deserialize<Entry>(Text)!;
    }
}
