/*
 * Serializes a mail under JSON names that partly differ from the properties, such as
 * "send_date_ts" for SentTime. GetMailResponse accepts this type or a subclass for both of its
 * lists.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>One mail, from the list or from a real-time message.</summary>
public class MailRecord
{
    [JsonPropertyName("id")]
    public int MailID { get; set; }

    [JsonPropertyName("messageType")]
    public string MailType { get; set; } = "";

    /// <summary>
    /// When null, it is omitted from a response, unlike the empty texts below.
    /// </summary>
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
}
