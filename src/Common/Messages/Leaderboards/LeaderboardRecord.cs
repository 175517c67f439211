using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The members common to all leaderboard entries.</summary>
public abstract class LeaderboardRecord : LeaderboardPlace
{
    /// <summary>The number of entries in a full response; a shorter one is the last.</summary>
    public const int PAGE = 100;

    [JsonPropertyName("faction")]
    public int FactionIndex { get; set; }

    [JsonPropertyName("allianceID")]
    public int AllianceID { get; set; }

    [JsonPropertyName("points")]
    public long Points { get; set; }

    /// <summary>The position in the server's list, from 0.</summary>
    [JsonPropertyName("index")]
    public int Index { get; set; }
}
