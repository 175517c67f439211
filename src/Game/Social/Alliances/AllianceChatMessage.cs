using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>One line of an alliance's chat; its time comes from the messaging service.</summary>
public sealed class AllianceChatMessage
{
    [JsonPropertyName("SenderID")]
    public string SenderID { get; set; } = "";

    [JsonPropertyName("Message")]
    public string Message { get; set; } = "";

    public DateTime Timestamp { get; set; }

    public static AllianceChatMessage Create(string senderID, string message) =>
        new() { SenderID = senderID, Message = message, Timestamp = ServerTime.UtcNow };
}
