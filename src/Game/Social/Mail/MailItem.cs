using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>One mail, from the list or from a real-time message.</summary>
public sealed class MailItem
{
    [JsonPropertyName("id")]
    public int MailID { get; set; }

    [JsonPropertyName("messageType")]
    public string MailType { get; set; } = "";

    [JsonPropertyName("contents")]
    public MailContents? Contents { get; set; }

    [JsonPropertyName("title")]
    public string Title { get; set; } = "";

    [JsonPropertyName("description")]
    public string Description { get; set; } = "";

    [JsonPropertyName("consumed")]
    public bool Consumed { get; set; }

    [JsonPropertyName("send_date_ts")]
    public long SentTime { get; set; }

    /// <summary>Used for sorting; not part of the wire format.</summary>
    public DateTime Timestamp { get; set; }
}
