/*
 * Connects the game to the messaging of the current login. OnLogin replaces the Client and
 * subscribes to the player's, the system's and, if there is one, the alliance's channel; Dispatch
 * then unpacks each message and passes it to the handler registered for its type. Handlers belong
 * to this instance and the subscription events are static, so both outlast a change of connection,
 * but a host reset discards them. Alliance calls use the channel name that OnLogin or
 * HandleJoinAlliance stored last.
 */
using System.Text.Json;
using Ironvale.Game.PubNubClient;

namespace Ironvale.Game;

/// <summary>Dispatches real-time messages: one connection per login, one handler per message type.</summary>
public sealed class PubNubManager
{
    private const string SYSTEM_TO_USER_CHANNEL_FORMAT = "system-to-user_{0}";
    private const string ALLIANCE_CHANNEL_FORMAT = "alliance_{0}";
    private const string SYSTEM_CHANNEL = "system_all";

    private readonly Dictionary<string, MessageHandler> m_MessageHandlers = [];
    private Client? m_Client;

    /// <summary>The player's channel has been subscribed since the login.</summary>
    private bool m_WasConnected;

    /// <summary>
    /// Closes the old connection before replacing the instance, which would otherwise keep
    /// receiving messages. The static events don't go away with the instance, so they are cleared
    /// one by one.
    /// </summary>
    static PubNubManager() => Host.OnReset(static () =>
    {
        Instance.CleanUp();
        Instance = new PubNubManager();
        OnSubscribe = null;
        OnUnsubscribe = null;
        OnReconnected = null;
    });

    private PubNubManager()
    {
    }

    public static event Action<string>? OnSubscribe;

    public static event Action<string>? OnUnsubscribe;

    /// <summary>Raised when the connection is back. Messages may have been missed while it was down.</summary>
    public static event Action? OnReconnected;

    /// <summary>
    /// A reset replaces the instance, so code that keeps a reference across resets would talk to
    /// the old one.
    /// </summary>
    public static PubNubManager Instance { get; private set; } = new();

    public string SystemToUserChannel { get; private set; } = "";

    public string AllianceChannel { get; private set; } = "";

    public bool IsConnected => m_Client is { IsConnected: true };

    public static string GetSystemToUserChannelName(string userID) => string.Format(SYSTEM_TO_USER_CHANNEL_FORMAT, userID);

    public static string GetAllianceChannelName(int allianceID) => string.Format(ALLIANCE_CHANNEL_FORMAT, allianceID);

    /// <summary>For the names in the subscription events, which carry the login's prefix.</summary>
    public bool IsSystemToUserChannel(string channel) => channel == m_Client?.GetChannelNameWithPrefix(SystemToUserChannel);

    /// <summary>Replaces the connection of an earlier login; handlers are kept.</summary>
    public void OnLogin(string authKey, string pubKey, string subKey, string channelPrefix, string userID, int allianceID)
    {
        Log.Info("[PubNubManager] OnLogin()");
        CleanUp();
        // Makes the first subscription of the new login count as a start and not as a
        // reconnection.
        m_WasConnected = false;
        SystemToUserChannel = GetSystemToUserChannelName(userID);
        AllianceChannel = GetAllianceChannelName(allianceID);
        // An alliance ID below 1 means that the player has no alliance: with 0, only the player's
        // channel and the system channel are subscribed.
        string[] channels = allianceID >= 1
            ? [SystemToUserChannel, AllianceChannel, SYSTEM_CHANNEL]
            : [SystemToUserChannel, SYSTEM_CHANNEL];

        m_Client = Client.Create(new ClientConfig(userID, subKey, pubKey, authKey, channelPrefix), channels);
        m_Client.OnMessageReceived += Dispatch;
        m_Client.OnSubscribe += RaiseSubscribe;
        m_Client.OnUnsubscribe += RaiseUnsubscribe;
    }

    /// <summary>
    /// Does nothing without a client, so it can be called before the first login and repeatedly.
    /// </summary>
    public void CleanUp()
    {
        if (m_Client == null)
            return;
        // Detached before closing, so that events raised by the closing connection no longer reach
        // the game.
        m_Client.OnMessageReceived -= Dispatch;
        m_Client.OnSubscribe -= RaiseSubscribe;
        m_Client.OnUnsubscribe -= RaiseUnsubscribe;
        m_Client.CleanUp();
        m_Client = null;
    }

    public void RegisterHandler(string type, Action<DateTime> callback) =>
        m_MessageHandlers[type] = new MessageHandlerWithoutData(callback);

    /// <summary>
    /// Replaces an earlier handler of the same type, with or without data. The callback is skipped
    /// if the data can't be read as a T.
    /// </summary>
    public void RegisterHandler<T>(string type, Action<T, DateTime> callback) =>
        m_MessageHandlers[type] = new MessageHandlerWithData<T>(callback);

    public bool DeregisterHandler(string type) => m_MessageHandlers.Remove(type);

    /// <summary>
    /// Before a login only the name is stored, and OnLogin later overwrites it with the channel of
    /// its own alliance ID.
    /// </summary>
    public void HandleJoinAlliance(int allianceID)
    {
        AllianceChannel = GetAllianceChannelName(allianceID);
        m_Client?.Subscribe([AllianceChannel]);
    }

    public void HandleLeaveAlliance() => m_Client?.Unsubscribe(AllianceChannel);

    public void GetAllianceMessageCount(Action<int>? onComplete)
    {
        if (m_Client != null)
        {
            m_Client.GetMessageHistoryCountAsync(AllianceChannel, onComplete);
            return;
        }

        Log.Warning("[PubNubManager] Tried getting alliance message count before client is created");
        // Answers with 0, so that the caller isn't left waiting. With a client, the callback comes
        // only if the count succeeds.
        onComplete?.Invoke(0);
    }

    public void GetAllianceMessageHistory(DateTime start, DateTime end, Action<List<MessageItem>>? onComplete)
    {
        // The channel name is empty until the first login or joined alliance. In either case the
        // caller gets an empty list at once.
        if (m_Client == null || Str.IsEmpty(AllianceChannel))
        {
            Log.Error($"[PubNubManager] GetAllianceMessageHistory(), client is null: {m_Client == null}, "
                + $"channel is null or empty: {Str.IsEmpty(AllianceChannel)}");
            onComplete?.Invoke([]);
            return;
        }

        Log.Info($"[PubNubManager] Getting alliance message history, start: {start:u}, end: {end:u}");
        m_Client.GetMessageHistoryAsync(AllianceChannel, start, end, onComplete);
    }

    /// <summary>
    /// Without a client, nothing is sent and the outcome callback doesn't run.
    /// </summary>
    public void SendAllianceChatMessage(string message, string? id = null, Action<MessagingStatus>? done = null) => m_Client?.SendMessage(
        AllianceChannel, AllianceChatMessage.MESSAGE_TYPE, AllianceChatMessage.Create(Played.UserID, message), shouldStore: true, id, done);

    /// <summary>Parses a message envelope; returns false if it has no type.</summary>
    public static bool ValidateAndExtractPayload(JsonElement payload, out string type, out string data)
    {
        // The payload must be a JSON object, because TryGetProperty throws on other kinds; both
        // callers check this first.
        type = "";
        data = "";
        if (!payload.TryGetProperty("type", out JsonElement typeValue))
        {
            Log.Error($"Payload is missing param! {payload}");
            return false;
        }

        type = TextOf(typeValue);
        // Data that is missing or not a string still counts as valid: {"type":"a","data":5}
        // returns true with empty data. A type that is not a string becomes empty and returns
        // false.
        if (payload.TryGetProperty("data", out JsonElement dataValue))
            data = TextOf(dataValue);
        return type.Length > 0;
    }

    private static string TextOf(JsonElement value) => value.ValueKind == JsonValueKind.String ? value.GetString()! : "";

    private static void RaiseUnsubscribe(string channel) => OnUnsubscribe?.Invoke(channel);

    /// <summary>
    /// Tells a reconnection from the first connection by the player's own channel, which each login
    /// subscribes to. Its first subscription only sets the flag; each later one under the same
    /// login raises OnReconnected. Other channels raise just OnSubscribe.
    /// </summary>
    private void RaiseSubscribe(string channel)
    {
        OnSubscribe?.Invoke(channel);
        if (!IsSystemToUserChannel(channel))
            return;
        if (m_WasConnected)
            OnReconnected?.Invoke();
        m_WasConnected = true;
    }

    /// <summary>
    /// The checks build on each other: a default JsonElement is Undefined, and only an object may
    /// be searched for properties. A message that fails a check is logged and dropped. The handler
    /// receives the time from the message's token, not the time of arrival.
    /// </summary>
    private void Dispatch(MessageItem message)
    {
        if (message.Payload.ValueKind is JsonValueKind.Undefined or JsonValueKind.Null)
            Log.Error("Message did not contain a payload!");
        else if (message.Payload.ValueKind != JsonValueKind.Object)
            Log.Error($"Received invalid payload type: {message.Payload.ValueKind}");
        else if (!ValidateAndExtractPayload(message.Payload, out string type, out string data))
            Log.Error("Error while validating payload");
        else if (!m_MessageHandlers.TryGetValue(type, out MessageHandler? handler))
            Log.Warning($"Received message without handler! Type: {type}");
        else
            handler.HandleMessage(data, MessageGetter.ToTime(message.Token));
    }
}
