using Ironvale.Game.PubNubClient;

namespace Ironvale.Game;

/// <summary>The messages of the alliance chat: live ones as they arrive, and stored ones in windows that reach ever further back.</summary>
public sealed class AllianceChatManager
{
    public const int RETRIEVAL_RANGE_HOURS = 12;
    public const int HARD_CHARACTER_LIMIT_FOR_CHAT = AllianceChatRecord.LONGEST_MESSAGE;

    /// <summary>Ends the search for messages that were counted, but deleted before they were fetched.</summary>
    private const int OLDEST_MESSAGE_DAYS = 180;

    private readonly List<AllianceChatMessage> m_CachedMessages = [];

    /// <summary>The times of all items of the channel that have been seen, whatever their type.</summary>
    private readonly HashSet<DateTime> m_Seen = [];

    /// <summary>The player's lines that the server has not confirmed. They outlast the connection, and the login.</summary>
    private readonly List<UnsentLine> m_Unsent = [];
    private DateTime? m_Start;
    private int m_MessageCount;

    /// <summary>Counts the clean-ups, so that responses to earlier requests can be dropped.</summary>
    private int m_Generation;

    static AllianceChatManager() => Host.OnReset(static () =>
    {
        Instance = new();
        OnMessageReceived = null;
        OnCacheChanged = null;
    });

    private AllianceChatManager()
    {
    }

    public static event Action<AllianceChatMessage>? OnMessageReceived;

    /// <summary>Raised when stored messages have arrived or the cache was emptied.</summary>
    public static event Action? OnCacheChanged;

    public static AllianceChatManager Instance { get; private set; } = new();

    public static bool IsConnected => Hub.IsConnected && Hub.AllianceChannel.Length > 0;

    /// <summary>The number of stored messages is known.</summary>
    public bool Initialized { get; private set; }

    public bool GettingMessages { get; private set; }

    public bool RetrievedEntireHistory =>
        Initialized && (m_Seen.Count >= m_MessageCount || m_Start < ServerTime.UtcNow.AddDays(-OLDEST_MESSAGE_DAYS));

    private static PubNubManager Hub => PubNubManager.Instance;

    /// <summary>Keeps the line until the server has confirmed it, and sends it again after a lost connection.</summary>
    public void SendMessage(string text)
    {
        var line = new UnsentLine(Hub.AllianceChannel, AllianceChatMessage.Create(Played.UserID, text));
        m_Unsent.Add(line);
        Send(line);
    }

    /// <summary>The lines that wait for a connection, or that the server has refused.</summary>
    public IEnumerable<AllianceChatMessage> GetFailedMessages() =>
        m_Unsent.Where(static line => line.HasFailed && line.Channel == Hub.AllianceChannel).Select(static line => line.Message);

    public void Initialize()
    {
        Log.Info("[AllianceChatManager] Initialize()");
        CleanUp();
        GameFlowManager.OnGameModeChanged += OnGameModeChanged;
        PubNubManager.OnSubscribe += OnSubscribe;
        PubNubManager.OnUnsubscribe += OnUnsubscribe;
        Hub.RegisterHandler<AllianceChatMessage>(AllianceChatMessage.MESSAGE_TYPE, OnLiveMessage);
        Hub.GetAllianceMessageCount(UnlessCleanedUp<int>(OnMessageCount));
        SendAgain();
    }

    public void CleanUp()
    {
        Log.Info("[AllianceChatManager] CleanUp()");
        m_Generation++;
        m_Start = null;
        m_MessageCount = 0;
        Initialized = false;
        GettingMessages = false;
        m_CachedMessages.Clear();
        m_Seen.Clear();
        Hub.DeregisterHandler(AllianceChatMessage.MESSAGE_TYPE);
        GameFlowManager.OnGameModeChanged -= OnGameModeChanged;
        PubNubManager.OnSubscribe -= OnSubscribe;
        PubNubManager.OnUnsubscribe -= OnUnsubscribe;
        OnCacheChanged?.Invoke();
    }

    public void UpdateWithNewAllianceStatus(bool belongsToAlliance)
    {
        if (!belongsToAlliance && Initialized)
            CleanUp();
    }

    /// <summary>The newest comes first.</summary>
    public List<AllianceChatMessage> GetSortedCachedMessages() => [.. m_CachedMessages.OrderByDescending(static message => message.Timestamp)];

    public AllianceChatMessage? FindLatestMessage() => m_CachedMessages.MaxBy(static message => message.Timestamp);

    /// <summary>Fetches windows until one holds a message; does nothing while it is busy or has everything.</summary>
    public void GetOlderMessages()
    {
        if (IsConnected && GetRefusal() == null)
            GetNextMessagesAsync(OnInitialMessagesReceived);
    }

    public void GetNextMessagesAsync(Action<List<AllianceChatMessage>>? callback)
    {
        if (GetRefusal() is { } refusal)
        {
            Log.Error(refusal);
            callback?.Invoke([]);
            return;
        }

        GettingMessages = true;
        DateTime end = m_Start ?? ServerTime.UtcNow.AddHours(1);
        DateTime start = (m_Start ?? ServerTime.UtcNow).AddHours(-RETRIEVAL_RANGE_HOURS);
        Log.Info($"[AllianceChatManager] GetNextMessagesAsync(): {start}, {end}");
        Hub.GetAllianceMessageHistory(start, end, UnlessCleanedUp<List<MessageItem>>(items =>
        {
            m_Start = start;
            List<AllianceChatMessage> messages = Cache(items);
            callback?.Invoke(messages);
        }));
    }

    private void SendAgain()
    {
        m_Unsent.RemoveAll(static line => line.IsRefused || line.Channel != Hub.AllianceChannel || !line.Message.IsOwn());
        m_Unsent.ForEach(Send);
    }

    private void Send(UnsentLine line) => Hub.SendAllianceChatMessage(line.Message.Message, line.Id, status => OnSent(line, status));

    private void OnSent(UnsentLine line, MessagingStatus status)
    {
        bool wasShown = line.HasFailed;
        line.HasFailed = status.IsError;
        line.IsRefused = status.IsError && Hub.IsConnected;
        if (!status.IsError)
            m_Unsent.Remove(line);
        if (wasShown || status.IsError)
            OnCacheChanged?.Invoke();
    }

    private string? GetRefusal() => this switch
    {
        { Initialized: false } => "Tried getting messages before AllianceChatManager is Initialized",
        { GettingMessages: true } => "Tried getting messages while already retrieving messages",
        { RetrievedEntireHistory: true } => "Already retrieved the entire message history",
        _ => null,
    };

    private Action<T> UnlessCleanedUp<T>(Action<T> callback)
    {
        int generation = m_Generation;
        return response =>
        {
            if (generation == m_Generation)
                callback(response);
        };
    }

    private List<AllianceChatMessage> Cache(List<MessageItem> items)
    {
        Log.Info($"[AllianceChatManager] Received message history with {items.Count} messages");
        GettingMessages = false;
        List<AllianceChatMessage> messages =
            [.. items.Where(item => m_Seen.Add(MessageGetter.ToTime(item.Token))).Select(AllianceChatMessage.Create).OfType<AllianceChatMessage>()];
        m_CachedMessages.AddRange(messages);
        if (messages.Count > 0)
            OnCacheChanged?.Invoke();
        return messages;
    }

    private void OnMessageCount(int count)
    {
        Log.Info($"[AllianceChatManager] Received alliance message count: {count}");
        m_MessageCount = count;
        Initialized = true;
        GetOlderMessages();
    }

    private void OnInitialMessagesReceived(List<AllianceChatMessage> messages)
    {
        Log.Info($"[AllianceChatManager] OnInitialMessagesReceived(), count: {messages.Count}, RetrievedEntireHistory: {RetrievedEntireHistory}");
        if (messages.Count == 0)
            GetOlderMessages();
    }

    private void OnLiveMessage(AllianceChatMessage message, DateTime time)
    {
        m_MessageCount++;
        if (!m_Seen.Add(time))
            return;
        message.SetTimestamp(time);
        m_CachedMessages.Add(message);
        OnMessageReceived?.Invoke(message);
    }

    private void OnGameModeChanged(GameMode mode)
    {
        if (mode == GameMode.Login)
            CleanUp();
    }

    /// <summary>Messages may have been missed while the connection was down.</summary>
    private void OnSubscribe(string channel)
    {
        if (!Hub.IsSystemToUserChannel(channel))
            return;
        Log.Info("Resubscribing to chat.");
        Initialize();
    }

    private void OnUnsubscribe(string channel) => CleanUp();

    private sealed record UnsentLine(string Channel, AllianceChatMessage Message)
    {
        /// <summary>The server stores a line only once, however often it is sent.</summary>
        public string Id { get; } = Guid.NewGuid().ToString();

        public bool HasFailed { get; set; }
        public bool IsRefused { get; set; }
    }
}
