using System.Text.Json;
using Ironvale.Game.PubNubClient;

namespace Ironvale.Game;

/// <summary>A line of the chat as the player sees it; its time comes from the messaging service.</summary>
public sealed class AllianceChatMessage : AllianceChatRecord
{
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

        var message = ServerJson.Read<AllianceChatMessage>(data);
        message?.SetTimestamp(MessageGetter.ToTime(item.Token));
        return message;
    }

    public void SetTimestamp(DateTime time) => Timestamp = time;

    public bool IsOwn() => SenderID == Played.UserID;
}
