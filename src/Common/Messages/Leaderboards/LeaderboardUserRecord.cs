/*
 * Adds the player's identity and level to the inherited ranking members. The alliance's name and
 * banner are held in the row itself, beside the inherited AllianceID.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>A player on a leaderboard.</summary>
public class LeaderboardUserRecord : LeaderboardRecord
{
    /// <summary>
    /// Goes through PlayerNameConverter, unlike AllianceName, which has no converter of its own.
    /// </summary>
    [JsonPropertyName("name")]
    [JsonConverter(typeof(PlayerNameConverter))]
    public string Name { get; set; } = "";

    [JsonPropertyName("userID")]
    public string UserID { get; set; } = "";

    [JsonPropertyName("level")]
    public int Level { get; set; }

    [JsonPropertyName("pvpTier")]
    public int PvpTier { get; set; }

    [JsonPropertyName("allianceRank")]
    public int AllianceRank { get; set; }

    [JsonPropertyName("allianceName")]
    public string AllianceName { get; set; } = "";

    [JsonPropertyName("allianceBanner")]
    public int AllianceBanner { get; set; }
}
