/*
 * Runs a publish/subscribe client on two sides. The public methods register a callback under a
 * request id and queue the serialized frame; a background loop connects, shakes hands, then sends
 * and receives at the same time until the connection ends, and starts again. Everything the loop
 * learns goes back through Host.Post, so replies, messages and disconnects are handled there and
 * not on the loop's thread. No lock guards the waiting callbacks, the channel list or the last id,
 * so call the public methods on the thread that runs the posted callbacks. Only the outbox is used
 * from both sides.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;
using Ironvale.Messages;

namespace Ironvale.Engine;

/// <summary>
/// The client of our own server's messaging service: JSON frames over a WebSocket. It reconnects and resubscribes automatically.
/// </summary>
public sealed class SocketMessaging : IMessaging
{
    private const int BUFFER = 16 * 1024;
    /// <summary>
    /// Upper limit of the wait between connection attempts, in seconds.
    /// </summary>
    private const int LONGEST_PAUSE = 10;

    /// <summary>How long the server may be silent. Without a limit, a silent break of the network would never be noticed.</summary>
    private static readonly TimeSpan s_Timeout = TimeSpan.FromSeconds(10);

    private readonly MessagingSettings m_Settings;
    private readonly CancellationTokenSource m_End = new();
    /// <summary>
    /// Callbacks by request id. An entry leaves when its reply arrives, when the connection fails
    /// or on Close, so a callback runs at most once.
    /// </summary>
    private readonly Dictionary<int, Action<RealTimeFrame>> m_Waiting = [];
    /// <summary>
    /// The wanted subscriptions, kept across disconnects so that Connected can request them again.
    /// </summary>
    private readonly List<string> m_Channels = [];
    private readonly Channel<string> m_Outbox = Channel.CreateUnbounded<string>();
    private int m_LastId;

    public SocketMessaging(MessagingSettings settings)
    {
        m_Settings = settings;
        Task.Run(KeepConnected);
    }

    public event Action<MessageItem>? Message;

    public event Action<MessagingStatus>? Status;

    public bool IsConnected { get; private set; }

    public void Subscribe(IReadOnlyList<string> channels)
    {
        foreach (string channel in channels)
        {
            if (!m_Channels.Contains(channel))
                m_Channels.Add(channel);
        }

        // While disconnected, the next handshake subscribes to all channels.
        if (IsConnected)
            SendSubscription(RealTimeRequest.SUBSCRIBE, channels, MessagingOperation.Subscribe);
    }

    public void Unsubscribe(IReadOnlyList<string> channels)
    {
        // While disconnected, removing the names is enough, because the next handshake subscribes
        // only to what is left in the list.
        m_Channels.RemoveAll(channels.Contains);
        if (IsConnected)
            SendSubscription(RealTimeRequest.UNSUBSCRIBE, channels, MessagingOperation.Unsubscribe);
    }

    public void Publish(string channel, Envelope message, bool store, Action<MessagingStatus> done) => SendRequest(
        new PublishRequest { op = RealTimeRequest.PUBLISH, ch = channel, msg = message, store = store },
        MessagingOperation.Publish,
        (_, status) => done(status));

    public void Count(string channel, long since, Action<int, MessagingStatus> done) =>
        SendRequest(new CountRequest { op = RealTimeRequest.COUNT, ch = channel, since = since }, MessagingOperation.Count, (response, status) =>
            done(response.n ?? 0, status));

    /// <summary>
    /// If the reply has no end token, as after a failure, the page ends at its own start, so a
    /// caller that continues from there skips nothing.
    /// </summary>
    public void History(string channel, long start, long end, Action<MessagePage, MessagingStatus> done) => SendRequest(
        new HistoryRequest { op = RealTimeRequest.HISTORY, ch = channel, start = start, end = end },
        MessagingOperation.History,
        (response, status) =>
        {
            IEnumerable<MessageItem> items = (response.items ?? []).Select(item => new MessageItem(channel, item.token, item.msg));
            done(new MessagePage([.. items], response.endToken ?? start), status);
        });

    public void Members(string channel, Action<IReadOnlyList<string>, MessagingStatus> done) =>
        SendRequest(new ChannelRequest { op = RealTimeRequest.MEMBERS, ch = channel }, MessagingOperation.Members, (response, status) =>
            done(response.users ?? [], status));

    public void Close()
    {
        m_End.Cancel();
        // Drops the callbacks of pending requests without calling them; the disconnect that
        // follows finds nothing to fail.
        m_Waiting.Clear();
    }

    private bool IsPlain => m_Settings.CipherKey.Length == 0;

    private void SendSubscription(string operation, IReadOnlyList<string> channels, MessagingOperation kind) =>
        SendRequest(new SubscriptionRequest { op = operation, ch = [.. channels] }, kind, (response, status) =>
            Status?.Invoke(status with { AffectedChannels = status.IsError ? channels : response.affected ?? [] }));

    private void SendRequest(RealTimeRequest request, MessagingOperation operation, Action<RealTimeFrame, MessagingStatus> done)
    {
        request.id = ++m_LastId;
        // Registered before the frame is queued, so that even the fastest reply finds its
        // callback.
        m_Waiting[request.id] = response => done(response, new MessagingStatus(operation, ErrorOf(response)));
        m_Outbox.Writer.TryWrite(MessageJson.Write(request));
    }

    private static string? ErrorOf(RealTimeFrame response) => response.error == true ? response.info ?? "refused" : null;

    private async Task KeepConnected()
    {
        // Attempts that fail in a row are followed by waits of 1, 2, 4, 8 and then 10 seconds
        // each.
        for (int pause = 1; !m_End.IsCancellationRequested; pause = Math.Min(pause * 2, LONGEST_PAUSE))
        {
            try
            {
                using var socket = new ClientWebSocket();
                await Connect(socket);
                await Handshake(socket);
                // A completed handshake restarts the series: losing this connection costs a wait
                // of 1 second, and a failed attempt after that 2.
                pause = 1;
                await RunConnection(socket);
            }
            catch (Exception problem) when (problem is WebSocketException or OperationCanceledException or IOException or JsonException)
            {
                Host.Post(() => OnDisconnected(problem.Message));
            }

            if (!m_End.IsCancellationRequested)
                await Task.Delay(TimeSpan.FromSeconds(pause));
        }
    }

    private async Task Connect(ClientWebSocket socket)
    {
        socket.Options.Proxy = Proxy.Instance;
        socket.Options.KeepAliveInterval = socket.Options.KeepAliveTimeout = s_Timeout;
        // Linked, so that either the timeout or Close aborts the attempt. The limit covers
        // connecting only, not the handshake.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(m_End.Token);
        limit.CancelAfter(s_Timeout);
        await socket.ConnectAsync(SocketAddress(m_Settings.Origin), limit.Token);
    }

    private static Uri SocketAddress(string origin)
    {
        var address = new UriBuilder(origin.TrimEnd('/') + "/rt");
        address.Scheme = address.Scheme == Uri.UriSchemeHttps ? "wss" : "ws";
        return address.Uri;
    }

    private async Task Handshake(ClientWebSocket socket)
    {
        // Sent directly instead of through the outbox, whose sender starts only in RunConnection;
        // queued requests therefore cannot overtake the greeting.
        await Send(socket, MessageJson.Write(new HelloRequest { op = RealTimeRequest.HELLO, auth = m_Settings.AccessKey }));
        if (await Receive(socket) is not { } response || ErrorOf(response) != null)
            throw new WebSocketException("the server refused the connection");
        Host.Post(Connected);
    }

    private void Connected()
    {
        if (m_End.IsCancellationRequested)
            return;
        IsConnected = true;
        // Passes a copy, because the status callback may report these channels later, when the
        // list has already changed.
        if (m_Channels.Count > 0)
            SendSubscription(RealTimeRequest.SUBSCRIBE, [.. m_Channels], MessagingOperation.Subscribe);
    }

    /// <summary>Fails all pending requests, whose outcome is unknown. New requests wait for the next connection.</summary>
    private void OnDisconnected(string reason)
    {
        IsConnected = false;
        // Unsent frames are dropped because their callbacks are failed below; sending them later
        // would carry out requests already reported as failed.
        while (m_Outbox.Reader.TryRead(out _))
        {
        }

        // Copied and cleared before the calls, since a callback may send a new request. That one
        // then stays registered and queued for the next connection.
        Action<RealTimeFrame>[] waiting = [.. m_Waiting.Values];
        m_Waiting.Clear();
        var failure = new RealTimeFrame { error = true, info = reason };
        foreach (Action<RealTimeFrame> response in waiting)
            response(failure);
    }

    private async Task RunConnection(ClientWebSocket socket)
    {
        using var over = CancellationTokenSource.CreateLinkedTokenSource(m_End.Token);
        Task sending = SendAll(socket, over.Token);
        try
        {
            while (await Receive(socket) is { } frame)
                Host.Post(() => HandleFrame(frame));
        }
        finally
        {
            // Stops the sender and waits for it, so that the caller disposes the socket only when
            // no send is using it, and two senders never share the outbox.
            over.Cancel();
            await sending;
        }

        // An orderly close by the server takes the same path as a failure: KeepConnected catches
        // this, fails the pending requests and reconnects.
        throw new WebSocketException("the connection was closed");
    }

    private void HandleFrame(RealTimeFrame frame)
    {
        if (m_End.IsCancellationRequested)
            return;
        // Frames without an id are messages pushed by the server; the others answer a request. An
        // answer whose id is no longer waiting is ignored.
        if (frame.id is not { } id)
            Message?.Invoke(new MessageItem(frame.ch ?? "", frame.token ?? 0, frame.msg ?? default));
        else if (m_Waiting.Remove(id, out Action<RealTimeFrame>? response))
            response(frame);
    }

    private async Task SendAll(ClientWebSocket socket, CancellationToken over)
    {
        try
        {
            await foreach (string frame in m_Outbox.Reader.ReadAllAsync(over))
                await Send(socket, frame);
        }
        catch (Exception problem) when (problem is WebSocketException or OperationCanceledException)
        {
            // The receive loop sees the same failure and reconnects.
        }
    }

    /// <summary>
    /// Uses the token of the whole client, not that of the connection, so the end of a connection
    /// stops SendAll between frames and only Close cancels a send halfway.
    /// </summary>
    private Task Send(ClientWebSocket socket, string frame) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(IsPlain ? frame : AesText.Encrypt(frame, m_Settings.CipherKey)), WebSocketMessageType.Text, true, m_End.Token);

    /// <summary>Returns null once the server has closed the connection.</summary>
    private async Task<RealTimeFrame?> Receive(ClientWebSocket socket)
    {
        var text = new MemoryStream();
        byte[] buffer = new byte[BUFFER];
        while (true)
        {
            WebSocketReceiveResult part = await socket.ReceiveAsync(buffer, m_End.Token);
            if (part.MessageType == WebSocketMessageType.Close)
                return null;
            // A frame larger than the buffer arrives in parts. They are collected as bytes and
            // decoded once complete, because a part may end inside a UTF-8 character.
            text.Write(buffer, 0, part.Count);
            if (part.EndOfMessage)
                return Json.Read<RealTimeFrame>(Open(Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length)));
        }
    }

    /// <summary>
    /// Failed decryption counts as a connection error, so it leads to a disconnect and another
    /// attempt.
    /// </summary>
    private string Open(string frame) => IsPlain
        ? frame
        : AesText.Decrypt(frame, m_Settings.CipherKey) ?? throw new WebSocketException("the server uses a different key");
}
