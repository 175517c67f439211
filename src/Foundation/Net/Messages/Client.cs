/*
 * Wraps one IMessaging connection, opened with a login's credentials. Create connects the events
 * and subscribes to the first channels; callers pass plain channel names, and each call adds the
 * prefix. Statuses of subscriptions, sent messages and history pages go through HandleStatus,
 * which raises either the error event or the status and channel events. Member lists and counts
 * instead check errors in their own callbacks and hand over the result only on success.
 */
namespace Ironvale.Game.PubNubClient;

/// <summary>The messaging client for one login: adds the login's prefix to every channel name and reports failures.</summary>
public sealed class Client
{
    private readonly IMessaging m_Client;
    private readonly string m_ChannelPrefix;

    private Action<IReadOnlyList<string>>? m_CachedOnReceivedMemberListCallback;
    private Action<int>? m_CachedOnReceivedMessageHistoryCountCallback;

    private Client(ClientConfig config)
    {
        // The config is a struct, so a default one holds null here in spite of the declared type.
        m_ChannelPrefix = config.ChannelPrefix ?? "";
        // The endpoint is read once, at construction, so a changed endpoint reaches the messaging
        // only through a new Client.
        m_Client = Host.Services.Messaging(new MessagingSettings
        {
            Origin = EndpointManager.CurrentEndpoint?.GameServerLocation ?? "",
            UserId = config.UUID,
            SubscribeKey = config.SubKey,
            PublishKey = config.PubKey,
            AccessKey = config.AuthKey,
            CipherKey = EndpointManager.UsesEncryption ? GameClientRPC.DefaultEncryptionKey : "",
        });
        // The lambda looks up the event whenever a message arrives, so listeners that are added
        // after Create are called as well.
        m_Client.Message += message => OnMessageReceived?.Invoke(message);
        m_Client.Status += HandleStatus;
    }

    public event Action<MessageItem>? OnMessageReceived;

    public event Action<MessagingStatus>? OnStatusReceived;

    public event Action<string>? OnErrorReceived;

    public event Action<string>? OnSubscribe;

    public event Action<string>? OnUnsubscribe;

    public bool IsConnected => m_Client.IsConnected;

    public static Client Create(ClientConfig config, string[] channels)
    {
        Log.Info($"[PubNubClient] Initializing for user {config.UUID}");
        var client = new Client(config);
        client.Subscribe(channels);
        return client;
    }

    public void Subscribe(string[] channels)
    {
        if (channels.Length == 0)
            return;
        string[] names = [.. channels.Select(GetChannelNameWithPrefix)];
        Log.Info($"[PubNubClient] Subscribing to channels: {string.Join(", ", names)}");
        m_Client.Subscribe(names);
    }

    public void Unsubscribe(string channel) => m_Client.Unsubscribe([GetChannelNameWithPrefix(channel)]);

    /// <param name="id">Lets the message be sent again if its response is lost; the server stores it only once.</param>
    /// <param name="done">Called with the outcome.</param>
    public void SendMessage(string channel, string type, object data, bool shouldStore, string? id = null, Action<MessagingStatus>? done = null)
    {
        Envelope message = Envelope.Of(type, data);
        message.id = id;
        m_Client.Publish(GetChannelNameWithPrefix(channel), message, shouldStore, status =>
        {
            // Listeners of the general events hear of the outcome before the sender does. The
            // sender's callback runs on failure too, so it must check the status.
            HandleStatus(status);
            done?.Invoke(status);
        });
    }

    public void GetChannelMemberListAsync(string channel, Action<IReadOnlyList<string>> callback)
    {
        m_CachedOnReceivedMemberListCallback = callback;
        m_Client.Members(GetChannelNameWithPrefix(channel), (members, status) =>
        {
            // After an error the callback is not invoked; the caller learns of it only through
            // OnErrorReceived.
            if (HandleErrorStatus(status))
                return;
            Action<IReadOnlyList<string>>? waiting = m_CachedOnReceivedMemberListCallback;
            // Cleared before the call, so that a callback which asks for the members again can
            // store its next callback without losing it.
            m_CachedOnReceivedMemberListCallback = null;
            waiting?.Invoke(members);
        });
    }

    public void GetMessageHistoryCountAsync(string channel, Action<int>? callback)
    {
        // Read as a time token, 1 lies one tick after the start of 1970, before any stored
        // message, so the count leaves none out.
        const long ALL = 1;
        Log.Info($"[PubNubClient] Getting message count for {channel}");
        m_CachedOnReceivedMessageHistoryCountCallback = callback;
        m_Client.Count(GetChannelNameWithPrefix(channel), ALL, (count, status) =>
        {
            // Raised for failures as well, whereas HandleStatus raises this event only for
            // successes.
            OnStatusReceived?.Invoke(status);
            if (HandleErrorStatus(status))
                return;
            Log.Info($"[PubNubClient] Received message count for channel {channel}: {count}");
            Action<int>? waiting = m_CachedOnReceivedMessageHistoryCountCallback;
            m_CachedOnReceivedMessageHistoryCountCallback = null;
            waiting?.Invoke(count);
        });
    }

    public void GetMessageHistoryAsync(string channel, DateTime start, DateTime end, Action<List<MessageItem>>? callback)
    {
        Log.Info($"[PubNubClient] Getting message history for {channel}");
        // Each call gets its own getter, because a getter collects the results of one run.
        // HandleStatus is called for each page, the callback once at the end.
        new MessageGetter(m_Client, GetChannelNameWithPrefix(channel), start, end).Fetch(HandleStatus, callback);
    }

    public void CleanUp() => m_Client.Close();

    public string GetChannelNameWithPrefix(string channel) => m_ChannelPrefix + channel;

    private void HandleStatus(MessagingStatus status)
    {
        if (HandleErrorStatus(status))
            return;
        OnStatusReceived?.Invoke(status);
        // Other operations, such as a sent message, select no listeners, and the loop below then
        // does nothing. The names passed on are those the messaging reports, with the prefix.
        Action<string>? listeners = status.Operation switch
        {
            MessagingOperation.Subscribe => OnSubscribe,
            MessagingOperation.Unsubscribe => OnUnsubscribe,
            _ => null,
        };
        foreach (string channel in status.AffectedChannels)
            listeners?.Invoke(channel);
    }

    /// <summary>A connection that is lost or refused is no error, because it is tried again.</summary>
    private bool HandleErrorStatus(MessagingStatus status)
    {
        if (!status.IsError)
            return false;
        // The connection state only selects the log level. In both cases the error event is raised
        // and true is returned, which tells the caller to stop.
        Action<string> write = IsConnected ? Log.Error : Log.Warning;
        write($"[PubNubClient] Received error:\n{status.Operation}: {status.Error}");
        OnErrorReceived?.Invoke(status.Error!);
        return true;
    }
}
