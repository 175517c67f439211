namespace Ironvale.Server;

/// <summary>The stored chat lines. A token is a time in ticks of 100 ns since 1970, unique within its channel.</summary>
internal static class StoredMessages
{
    private const int PAGE = 100;

    /// <summary>Per channel; older ones are deleted.</summary>
    private const int KEPT = 500;

    public static void Add(Transaction data, string channel, long token, string envelope) => data.Change(
        """
        insert into message values (@channel, @token, @envelope);
        delete from message where channel = @channel and token in (
            select token from message where channel = @channel order by token desc limit 9 offset @KEPT)
        """,
        new { channel, token, envelope, KEPT });

    public static long LastToken(Transaction data, string channel) =>
        data.First<long?>("select max(token) from message where channel = @channel", new { channel }) ?? 0;

    /// <summary>Returns the token of the message with that id; null if it isn't stored.</summary>
    public static long? Find(Transaction data, string channel, string id) => data.First<long?>(
        "select token from message where channel = @channel and json_extract(envelope, '$.id') = @id", new { channel, id });

    public static int Count(Transaction data, string channel, long since) => data.First<int>(
        "select count(*) from message where channel = @channel and token > @since", new { channel, since });

    /// <summary>Returns one page of messages after the start token and up to the end token, oldest first.</summary>
    public static IReadOnlyList<Message> Page(Transaction data, string channel, long start, long end) =>
    [
        .. data.All<Message>(
            """
            select token, envelope from message where channel = @channel and token > @start and token <= @end
            order by token limit @PAGE
            """,
            new { channel, start, end, PAGE }),
    ];

    internal sealed class Message
    {
        public long Token { get; init; }
        public string Envelope { get; init; } = "";
    }
}
