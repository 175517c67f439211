using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>An alliance on a leaderboard.</summary>
public abstract class LeaderboardAlliance : LeaderboardEntry
{
    [JsonPropertyName("banner")]
    public int Banner { get; set; }

    [JsonIgnore]
    public override string UniqueID => $"{AllianceID}";
}
