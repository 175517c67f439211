/*
 * Serves one WebSocket from its hello to its close. Run receives a frame, handles it in a ledger
 * transaction and only then reads the next, while SendAll is the one place that writes to the
 * socket, fed by the outbox that responses and the hub's messages share. Both loops use the same
 * cancellation source, so a failure in one stops the other. An orderly end completes the outbox
 * instead, which lets the queued frames and the close go out first. Until a hello has set UserId,
 * any refusal ends the connection.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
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

    /// <summary>How long a client may take to say hello, or to confirm the close.</summary>
    private static readonly TimeSpan s_HandshakeTimeout = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Used as a set. It is concurrent because the hub looks up and removes channels while this
    /// connection handles its own frames.
    /// </summary>
    private readonly ConcurrentDictionary<string, bool> m_Channels = [];
    private readonly Channel<string> m_Outbox = Channel.CreateBounded<string>(MOST_UNSENT);
    /// <summary>
    /// Set by whichever thread ends the connection and read by the loop in Run.
    /// </summary>
    private volatile bool m_IsEnding;

    /// <summary>Null until the connection has authenticated.</summary>
    public string? UserId { get; private set; }

    public bool IsSubscribed(string channel) => m_Channels.ContainsKey(channel);

    public void Unsubscribe(string channel) => m_Channels.TryRemove(channel, out _);

    /// <summary>A client that falls too far behind is disconnected and will reconnect.</summary>
    public void Send(string frame)
    {
        // TryWrite doesn't wait: it fails when the outbox is full or already completed. Ending a
        // second time has no further effect.
        if (!m_Outbox.Writer.TryWrite(frame))
            End();
    }

    /// <summary>Sends the remaining frames, then closes the connection.</summary>
    public void End()
    {
        // This doesn't interrupt a pending receive. That one finishes when the client answers the
        // close that SendAll sends, or when the timeout set there runs out.
        m_IsEnding = true;
        m_Outbox.Writer.TryComplete();
    }

    public async Task Run(CancellationToken stop)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stop);
        // Runs until the first frame is handled successfully, which can only be a hello.
        end.CancelAfter(s_HandshakeTimeout);
        Task sending = SendAll(end);
        try
        {
            while (await Receive(end.Token) is { } frame && !m_IsEnding && await Handle(frame, end.Token))
            {
                // An ending connection keeps its timeout, because SendAll may have just set it to
                // limit the wait for the client's close.
                if (!m_IsEnding)
                    end.CancelAfter(Timeout.Infinite);
                // Delays the next receive instead of refusing frames that come too fast. UserId is
                // set here, since Handle returns true only for an authenticated connection.
                await hub.WaitForTurn(UserId!, end.Token);
            }

            // Waiting for the sender lets the last response out, such as the refusal of a wrong
            // key, before the socket is disposed of by the hub.
            End();
            await sending;
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            end.Cancel();
        }
    }

    /// <summary>
    /// A WebSocket allows one send at a time, so everything outgoing has to pass through this loop.
    /// It ends once the outbox is completed and empty.
    /// </summary>
    private async Task SendAll(CancellationTokenSource end)
    {
        try
        {
            await foreach (string frame in m_Outbox.Reader.ReadAllAsync(end.Token))
                await socket.SendAsync(Encoding.UTF8.GetBytes(key == null ? frame : AesText.Encrypt(frame, key)), WebSocketMessageType.Text, true, end.Token);
            // Only sends the close. Run's pending receive picks up the client's answer, and
            // CloseAsync would compete with it for incoming frames.
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, end.Token);
            end.CancelAfter(s_HandshakeTimeout);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            // Wakes the receive in Run, which would otherwise wait on a connection that can't be
            // answered.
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
            // Parts are appended and decoded together: 10,000 and 5,000 bytes become one text of
            // 15,000, and a letter split between them stays whole.
            ValueWebSocketReceiveResult part = await socket.ReceiveAsync(buffer.AsMemory(size), stop);
            size += part.Count;
            if (part.MessageType == WebSocketMessageType.Close)
                return null;
            if (!part.EndOfMessage)
                continue;
            string text = Encoding.UTF8.GetString(buffer, 0, size);
            return key == null ? text : AesText.Decrypt(text, key);
        }

        // The buffer is full and the message still goes on. A frame of exactly LARGEST_FRAME bytes
        // is accepted if its last part is marked as the end.
        return null;
    }

    /// <summary>Returns false to end the connection.</summary>
    private async Task<bool> Handle(string text, CancellationToken stop)
    {
        // Stays 0 in the response if the frame is refused before its id could be read.
        int id = 0;
        try
        {
            Fields frame = Fields.Parse(text);
            var request = frame.Read<RealTimeRequest>();
            id = request.id;
            // Waits before the transaction starts, so that a slowed-down player doesn't hold one
            // open.
            if (UserId != null && request.op == RealTimeRequest.PUBLISH)
                await hub.WaitToSpeak(UserId, stop);
            Respond(id, await ledger.Run(data => Handle(data, request.op, frame)));
            return true;
        }
        catch (Refusal refusal)
        {
            log.Write($"Real-time frame of {UserId} refused: {refusal.Message}");
            Respond(id, DescribeStatus([], refusal.Message));
            // A mistake costs an authenticated client only this request, but a failed hello closes
            // the connection.
            return UserId != null;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // No response is sent for an unexpected error; the connection just ends. A
            // cancellation is passed on to Run.
            log.Error($"Real-time frame of {UserId}", e);
            return false;
        }
    }

    private void Respond(int id, RealTimeFrame response)
    {
        response.id = id;
        Send(MessageJson.Write(response));
    }

    private RealTimeFrame Handle(Transaction data, string operation, Fields frame)
    {
        if (operation == RealTimeRequest.HELLO)
            return Authenticate(data, frame.Read<HelloRequest>().auth);
        // Looked up for each frame, so that the channel checks follow a change of alliance.
        Membership member = Membership.Of(data, UserId ?? throw new Refusal("no hello yet"));
        return operation switch
        {
            RealTimeRequest.SUBSCRIBE => Subscribe(member, frame.Read<SubscriptionRequest>().ch),
            RealTimeRequest.UNSUBSCRIBE => Unsubscribe(frame.Read<SubscriptionRequest>().ch),
            RealTimeRequest.PUBLISH => Publish(data, member, Read<PublishRequest>(frame, member)),
            RealTimeRequest.HISTORY => ListHistory(data, Read<HistoryRequest>(frame, member)),
            RealTimeRequest.COUNT => Count(data, Read<CountRequest>(frame, member)),
            RealTimeRequest.MEMBERS => new RealTimeFrame { users = [.. hub.Present(Read<ChannelRequest>(frame, member).ch)] },
            _ => throw new Refusal("unknown operation"),
        };
    }

    /// <summary>
    /// For operations on a single channel. Subscribe filters its list itself, and unsubscribing
    /// needs no permission.
    /// </summary>
    private static T Read<T>(Fields frame, Membership member)
        where T : ChannelRequest
    {
        var request = frame.Read<T>();
        return Channels.IsOpenTo(request.ch, member) ? request : throw new Refusal("not your channel");
    }

    /// <param name="channels">Those that the operation has affected.</param>
    /// <param name="problem">Null if it succeeded.</param>
    private static RealTimeFrame DescribeStatus(string[] channels, string? problem = null) =>
        new() { error = problem != null, info = problem ?? "", affected = channels };

    private RealTimeFrame Authenticate(Transaction data, string authKey)
    {
        // The subscriptions were checked against the first user.
        if (UserId != null)
            throw new Refusal("a second hello");
        UserId = data.First<string>("select userid from session where auth_key = @authKey", new { authKey })
            ?? throw new Refusal("unknown key");
        return new RealTimeFrame { ok = true };
    }

    private RealTimeFrame Subscribe(Membership member, string[] channels)
    {
        // Channels that aren't open are left out, and the response lists those that were accepted.
        // It is an error only if none remain, which includes an empty request.
        string[] open = Array.FindAll(channels, channel => Channels.IsOpenTo(channel, member));
        foreach (string channel in open)
            m_Channels[channel] = true;
        return DescribeStatus(open, open.Length == 0 ? "not your channels" : null);
    }

    /// <summary>Leaving an alliance has already ended the subscription when the client requests it.</summary>
    private RealTimeFrame Unsubscribe(string[] channels) => DescribeStatus(Array.FindAll(channels, channel => m_Channels.TryRemove(channel, out _)));

    private RealTimeFrame Publish(Transaction data, Membership member, PublishRequest request)
    {
        RealTimeFrame response = DescribeStatus([request.ch]);
        // A refusal thrown here skips the response above and is answered by the outer Handle.
        response.token = chat.Publish(data, hub, member, request.ch, request.msg);
        return response;
    }

    private static RealTimeFrame ListHistory(Transaction data, HistoryRequest request)
    {
        // An empty page returns the requested start as its end token, so a client that continues
        // from there keeps its place.
        IReadOnlyList<StoredMessages.Message> page = StoredMessages.Page(data, request.ch, request.start, request.end);
        return new RealTimeFrame
        {
            items = [.. page.Select(message => new StoredMessage { token = message.Token, msg = JsonElement.Parse(message.Envelope) })],
            endToken = page.Count == 0 ? request.start : page[^1].Token,
        };
    }

    private static RealTimeFrame Count(Transaction data, CountRequest request) =>
        new() { n = StoredMessages.Count(data, request.ch, request.since) };
}
