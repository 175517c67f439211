/*
 * Binds one alliance's JSON entry to properties by explicit names, so a property can be renamed
 * without changing what is read; being abstract, it serves only as a base for concrete entries.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>An alliance on a board, as the server sends it.</summary>
public abstract class LeaderboardAlliance
{
    [JsonPropertyName("allianceID")]
    public int AllianceID { get; set; }

    [JsonPropertyName("faction")]
    public int Faction { get; set; }

    [JsonPropertyName("points")]
    public long Points { get; set; }

    [JsonPropertyName("rank")]
    public int Rank { get; set; }

    [JsonPropertyName("index")]
    public int Index { get; set; }

    [JsonPropertyName("name")]
    public string Name { get; set; } = "";

    [JsonPropertyName("banner")]
    public int Banner { get; set; }
}
