/*
 * Adds a name and a banner to the inherited rank, points and index; the generic alliance responses
 * accept subclasses of it.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>An alliance on a leaderboard.</summary>
public class LeaderboardAllianceRecord : LeaderboardRecord
{
    [JsonPropertyName("name")]
    public string Name { get; set; } = "";

    [JsonPropertyName("banner")]
    public int Banner { get; set; }
}
