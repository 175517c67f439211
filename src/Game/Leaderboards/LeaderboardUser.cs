/*
 * Binds one player's JSON entry to properties by explicit names, with the player's alliance
 * flattened into the same object; concrete entries derive from it.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A player on a board, as the server sends it.</summary>
public abstract class LeaderboardUser
{
    [JsonPropertyName("userID")]
    public string UserID { get; set; } = "";

    [JsonPropertyName("name")]
    public string Name { get; set; } = "";

    [JsonPropertyName("level")]
    public int Level { get; set; }

    [JsonPropertyName("faction")]
    public int Faction { get; set; }

    [JsonPropertyName("points")]
    public long Points { get; set; }

    [JsonPropertyName("rank")]
    public int Rank { get; set; }

    [JsonPropertyName("index")]
    public int Index { get; set; }

    [JsonPropertyName("pvpTier")]
    public int PvpTier { get; set; }

    [JsonPropertyName("allianceID")]
    public int AllianceID { get; set; }

    [JsonPropertyName("allianceRank")]
    public int AllianceRank { get; set; }

    /// <summary>
    /// Like the other properties, it keeps its initial value if the JSON lacks the field: empty for
    /// text, 0 for numbers.
    /// </summary>
    [JsonPropertyName("allianceName")]
    public string AllianceName { get; set; } = "";
}
