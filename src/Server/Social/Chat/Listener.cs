using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Ironvale.Server;

/// <summary>
/// One player's real-time connection: handles incoming frames in order and sends outgoing ones. With a key, frames are encrypted like
/// requests.
/// </summary>
internal sealed class Listener(WebSocket socket, string? key, Ledger ledger, Hub hub, Chat chat, ServerLog log)
{
    private const int LARGEST_FRAME = 16 * 1024;
    private const int MOST_UNSENT = 1000;
    private const string PUBLISH = "pub";

    /// <summary>How long a client may take to say hello, or to confirm the close.</summary>
    private static readonly TimeSpan s_HandshakeTimeout = TimeSpan.FromSeconds(5);

    private readonly ConcurrentDictionary<string, bool> m_Channels = [];
    private readonly Channel<string> m_Outbox = Channel.CreateBounded<string>(MOST_UNSENT);
    private volatile bool m_IsEnding;

    /// <summary>Null until the connection has authenticated.</summary>
    public string? UserId { get; private set; }

    public bool IsSubscribed(string channel) => m_Channels.ContainsKey(channel);

    public void Unsubscribe(string channel) => m_Channels.TryRemove(channel, out _);

    /// <summary>A client that falls too far behind is disconnected and will reconnect.</summary>
    public void Send(string frame)
    {
        if (!m_Outbox.Writer.TryWrite(frame))
            End();
    }

    /// <summary>Sends the remaining frames, then closes the connection.</summary>
    public void End()
    {
        m_IsEnding = true;
        m_Outbox.Writer.TryComplete();
    }

    public async Task Run(CancellationToken stop)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stop);
        end.CancelAfter(s_HandshakeTimeout);
        Task sending = SendAll(end);
        try
        {
            while (await Receive(end.Token) is { } frame && !m_IsEnding && await Handle(frame, end.Token))
            {
                if (!m_IsEnding)
                    end.CancelAfter(Timeout.Infinite);
                await hub.WaitForTurn(UserId!, end.Token);
            }

            End();
            await sending;
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            end.Cancel();
        }
    }

    private async Task SendAll(CancellationTokenSource end)
    {
        try
        {
            await foreach (string frame in m_Outbox.Reader.ReadAllAsync(end.Token))
                await socket.SendAsync(Encoding.UTF8.GetBytes(key == null ? frame : AesText.Encrypt(frame, key)), WebSocketMessageType.Text, true, end.Token);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end.Token);
            end.CancelAfter(s_HandshakeTimeout);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            end.Cancel();
        }
    }

    /// <summary>Returns null if the client is gone or its frame can't be decrypted.</summary>
    private async Task<string?> Receive(CancellationToken stop)
    {
        byte[] buffer = new byte[LARGEST_FRAME];
        int size = 0;
        while (size < buffer.Length)
        {
            ValueWebSocketReceiveResult part = await socket.ReceiveAsync(buffer.AsMemory(size), stop);
            size += part.Count;
            if (part.MessageType == WebSocketMessageType.Close)
                return null;
            if (!part.EndOfMessage)
                continue;
            string text = Encoding.UTF8.GetString(buffer, 0, size);
            return key == null ? text : AesText.Decrypt(text, key);
        }

        return null;
    }

    /// <summary>Returns false to end the connection.</summary>
    private async Task<bool> Handle(string text, CancellationToken stop)
    {
        int id = 0;
        try
        {
            Fields frame = Fields.Parse(text);
            id = frame.Int("id");
            if (UserId != null && frame.Text("op") == PUBLISH)
                await hub.WaitToSpeak(UserId, stop);
            object answer = await ledger.Run(data => Handle(data, id, frame));
            Send(Envelope.ToJson(answer));
            return true;
        }
        catch (Refusal refusal)
        {
            log.Write("Real-time frame refused: " + refusal.Message);
            Send(Envelope.ToJson(new { id, error = true, info = refusal.Message, affected = Array.Empty<string>() }));
            return UserId != null;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            log.Error("Real-time frame", e);
            return false;
        }
    }

    private object Handle(Transaction data, int id, Fields frame)
    {
        string operation = frame.Text("op");
        if (operation == "hello")
            return Authenticate(data, id, frame.Text("auth"));

        Membership member = Membership.Of(data, UserId ?? throw new Refusal("no hello yet"));
        if (operation is "sub" or "unsub")
            return Subscribe(id, member, frame.Texts("ch"), operation == "sub");

        string channel = frame.Text("ch");
        if (!Channels.IsOpenTo(channel, member))
            throw new Refusal("not your channel");
        return operation switch
        {
            PUBLISH => new { id, error = false, info = "", affected = new[] { channel }, token = chat.Publish(data, hub, member, channel, frame.Object("msg")) },
            "hist" => History(data, id, channel, frame.Long("start"), frame.Long("end")),
            "count" => new { id, n = StoredMessages.Count(data, channel, frame.Long("since")) },
            "here" => new { id, users = hub.Present(channel) },
            _ => throw new Refusal("unknown operation"),
        };
    }

    private object Authenticate(Transaction data, int id, string authKey)
    {
        // The subscriptions were checked against the first user.
        if (UserId != null)
            throw new Refusal("a second hello");
        UserId = data.First<string>("select userid from session where auth_key = @authKey", new { authKey })
            ?? throw new Refusal("unknown key");
        return new { id, ok = true };
    }

    private object Subscribe(int id, Membership member, string[] channels, bool on)
    {
        string[] affected = [.. channels.Where(channel => on ? Channels.IsOpenTo(channel, member) : IsSubscribed(channel))];
        foreach (string channel in affected)
        {
            if (on)
                m_Channels[channel] = true;
            else
                Unsubscribe(channel);
        }

        // Leaving an alliance has already ended the subscription when the client requests it.
        bool error = on && affected.Length == 0;
        return new { id, error, info = error ? "not your channels" : "", affected };
    }

    private static object History(Transaction data, int id, string channel, long start, long end)
    {
        IReadOnlyList<StoredMessages.Message> page = StoredMessages.Page(data, channel, start, end);
        return new
        {
            id,
            items = page.Select(message => new { token = message.Token, msg = Envelope.Parse(message.Envelope) }),
            endToken = page.Count == 0 ? start : page[^1].Token,
        };
    }
}
