using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>One news item, in the reader's language.</summary>
public class NewsRecord
{
    /// <summary>Stable, because the game uses it to remember what was read.</summary>
    [JsonPropertyName("id")]
    public int NewsID { get; set; }

    [JsonPropertyName("title")]
    public string TextTitle { get; set; } = "";

    [JsonPropertyName("description")]
    public string TextDescription { get; set; } = "";

    [JsonPropertyName("body")]
    public string TextBody { get; set; } = "";

    [JsonPropertyName("image")]
    public string Image { get; set; } = "";

    [JsonPropertyName("downloadImage")]
    public bool ShouldDownloadImage { get; set; }

    [JsonPropertyName("startTime")]
    public long StartTime { get; set; }

    /// <summary>0 for an item that does not expire.</summary>
    [JsonPropertyName("endTime")]
    public long EndTime { get; set; }

    [JsonPropertyName("useEndTime")]
    public bool ShowEndTimer { get; set; }

    [JsonPropertyName("priority")]
    public int Priority { get; set; }

    [JsonPropertyName("newsType")]
    public NewsType PrefabStyle { get; set; }

    [JsonPropertyName("newsCategory")]
    public NewsCategory NewsCategory { get; set; }

    [JsonPropertyName("externalUrl")]
    public string ExternalURL { get; set; } = "";

    /// <summary>The card that the item presents, or empty.</summary>
    [JsonPropertyName("characterID")]
    public string CharacterID { get; set; } = "";
}
