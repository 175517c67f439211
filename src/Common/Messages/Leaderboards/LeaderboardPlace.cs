using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>All that is known about the player's entry on a leaderboard that doesn't exist.</summary>
public class LeaderboardPlace
{
    /// <summary>0 for the first place.</summary>
    [JsonPropertyName("rank")]
    public int Rank { get; set; }
}
