namespace Ironvale.Engine;

/// <summary>Posts records to the game server. Batches wait until its address is known, which is only after the player's consent.</summary>
public sealed class ServerSink : IDataStream
{
    /// <summary>Half of what the server accepts in one request.</summary>
    private const int MAX_POST_BYTES = 512 * 1024;

    private Action? m_Waiting;

    /// <summary>Without a trailing slash; empty until <see cref="Connect"/>.</summary>
    public string Address { get; private set; } = "";

    public void Connect(string address)
    {
        Address = address.TrimEnd('/');
        Action? waiting = m_Waiting;
        m_Waiting = null;
        waiting?.Invoke();
    }

    /// <summary>The game server needs no credentials.</summary>
    public void Credentials(string identityPool, string region)
    {
    }

    public void Send(string stream, IReadOnlyList<byte[]> records, Action<string?> done)
    {
        if (Address.Length == 0)
            m_Waiting += () => Send(stream, records, done);
        else
            Post($"{Address}/records/{stream}", new Queue<byte[]>(records), done);
    }

    private static void Post(string url, Queue<byte[]> records, Action<string?> done)
    {
        using var body = new MemoryStream();
        while (body.Length < MAX_POST_BYTES && records.TryDequeue(out byte[]? record))
            body.Write(record);

        WebTransfer transfer = WebTransfer.PostBytes(url, body.ToArray()).SendInBackground();
        transfer.Ended += () =>
        {
            if (transfer.NetworkError || transfer.HttpError)
                done(transfer.ErrorText);
            else if (records.Count > 0)
                Post(url, records, done);
            else
                done(null);
        };
    }
}
