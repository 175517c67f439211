using System.Text.Json;
using System.Text.Json.Serialization;
using Ironvale.Game.PubNubClient;

namespace Ironvale.Game;

/// <summary>One line of an alliance's chat; its time comes from the messaging service.</summary>
public sealed class AllianceChatMessage
{
    public const string MESSAGE_TYPE = "alliance-chat";

    [JsonPropertyName("SenderID")]
    public string SenderID { get; set; } = "";

    /// <summary>The name at the time of writing; empty in a line that is being sent.</summary>
    [JsonPropertyName("SenderName")]
    [JsonConverter(typeof(PlayerNameConverter))]
    public string SenderName { get; set; } = "";

    [JsonPropertyName("Message")]
    public string Message { get; set; } = "";

    public DateTime Timestamp { get; private set; }

    public static AllianceChatMessage Create(string senderID, string message) =>
        new() { SenderID = senderID, Message = message, Timestamp = ServerTime.UtcNow };

    /// <returns>Null unless the stored item is a chat message.</returns>
    public static AllianceChatMessage? Create(MessageItem item)
    {
        if (item.Payload.ValueKind != JsonValueKind.Object || !PubNubManager.ValidateAndExtractPayload(item.Payload, out string type, out string data))
            return null;
        if (type != MESSAGE_TYPE)
        {
            Log.Warning($"Received invalid message type {type}, expected {MESSAGE_TYPE}");
            return null;
        }

        var message = ServerInterface.SafeDeserialize<AllianceChatMessage>(data);
        message?.SetTimestamp(MessageGetter.ToTime(item.Token));
        return message;
    }

    public void SetTimestamp(DateTime time) => Timestamp = time;

    public bool IsOwn() => SenderID == PlayerWallet.Get()?.GetUserID();
}
