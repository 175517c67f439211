namespace Ironvale.Server;

/// <summary>
/// Caches the last responses of every session. A client that lost a response repeats the request with the same number and gets the cached
/// response instead of a second execution. Requests that changed nothing are not cached.
/// </summary>
internal static class ReplyCache
{
    private const int KEPT = 32;

    /// <summary>Returns the cached response for this number, or null if the number is new.</summary>
    public static string? Find(Transaction data, string sid, int number, string path)
    {
        var known = data.First<Known>(
            "select msg_num as Number, path, reply from reply where sid = @sid and msg_num >= @number order by msg_num limit 1", new { sid, number });
        if (known == null)
            return null;
        if (known.Number != number)
            throw new Refusal("its message number is out of date");
        return known.Path == path ? known.Reply : throw new Refusal("its number belongs to another request");
    }

    public static void Add(Transaction data, string sid, int number, string path, long now, string reply)
    {
        data.Change("insert into reply values (@sid, @number, @path, @now, @reply)", new { sid, number, path, now, reply });
        data.Change("delete from reply where sid = @sid and msg_num <= @number - @KEPT", new { sid, number, KEPT });
    }

    private sealed class Known
    {
        public int Number { get; init; }
        public string Path { get; init; } = "";
        public string Reply { get; init; } = "";
    }
}
