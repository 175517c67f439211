using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The news that endpoints have changed, with a record for each platform.</summary>
public sealed class PubNubEndpoint
{
    [JsonPropertyName("ios")]
    public Endpoint? iOS { get; set; }

    [JsonPropertyName("android")]
    public Endpoint? Android { get; set; }

    [JsonPropertyName("editor")]
    public Endpoint? Editor { get; set; }

    /// <summary>The one that is meant for this build.</summary>
    public Endpoint? Endpoint => Android;
}
