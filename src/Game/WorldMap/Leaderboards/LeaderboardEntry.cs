using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A leaderboard entry, as the server sends it.</summary>
public abstract class LeaderboardEntry
{
    [JsonPropertyName("name")]
    public string Name { get; set; } = "";

    [JsonPropertyName("faction")]
    public int Faction { get; set; }

    [JsonPropertyName("allianceID")]
    public int AllianceID { get; set; }

    [JsonPropertyName("points")]
    public long Points { get; set; }

    [JsonPropertyName("rank")]
    public int Rank { get; set; }

    [JsonPropertyName("index")]
    public int Index { get; set; }
}
