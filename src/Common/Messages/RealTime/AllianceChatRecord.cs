using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>One line of an alliance's chat.</summary>
public class AllianceChatRecord
{
    public const string MESSAGE_TYPE = "alliance-chat";

    public const int LONGEST_MESSAGE = 140;

    [JsonPropertyName("SenderID")]
    public string SenderID { get; set; } = "";

    /// <summary>The name at the time of writing, for those who read the line after its sender has left; empty in a line that is being sent.</summary>
    [JsonPropertyName("SenderName")]
    [JsonConverter(typeof(PlayerNameConverter))]
    public string SenderName { get; set; } = "";

    [JsonPropertyName("Message")]
    public string Message { get; set; } = "";
}
