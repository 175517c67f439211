using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>One news item.</summary>
public sealed class NewsItem
{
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

    [JsonPropertyName("characterID")]
    public string CharacterID { get; set; } = "";

    /// <summary>Negative once the end time has passed.</summary>
    [JsonIgnore]
    public double SecondsLeft => EndTime - (ServerTime.UtcNow - ServerTime.Epoch).TotalSeconds;

    /// <summary>Set from the list that the item came in.</summary>
    public bool Featured { get; set; }

    /// <summary>Stored on this device only.</summary>
    public bool NewsSeen { get; set; }
}
