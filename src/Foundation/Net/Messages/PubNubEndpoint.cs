using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The message that announces changed endpoints, with one record per platform.</summary>
public sealed class PubNubEndpoint
{
    [JsonPropertyName("ios")]
    public Endpoint? iOS { get; set; }

    [JsonPropertyName("android")]
    public Endpoint? Android { get; set; }

    [JsonPropertyName("editor")]
    public Endpoint? Editor { get; set; }

    /// <summary>The endpoint for this build.</summary>
    public Endpoint? Endpoint => Android;
}
