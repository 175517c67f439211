/*
 * Holds one leaderboard row as read from JSON and derives its display values on each access, which
 * JsonIgnore keeps out of the JSON.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A leaderboard entry, as the server sends it.</summary>
public abstract class LeaderboardEntry : ILeaderboardEntry
{
    [JsonPropertyName("name")]
    public virtual string Name { get; set; } = "";

    [JsonPropertyName("faction")]
    public int FactionIndex { get; set; }

    [JsonPropertyName("allianceID")]
    public int AllianceID { get; set; }

    [JsonPropertyName("points")]
    public long Points { get; set; }

    [JsonPropertyName("rank")]
    public int Rank { get; set; }

    [JsonPropertyName("index")]
    public int Index { get; set; }

    /// <summary>The event leaderboard that it is on; empty on a trophy leaderboard.</summary>
    [JsonIgnore]
    public string LeaderboardID { get; set; } = "";

    [JsonIgnore]
    public Faction Faction => Factions.IntToFaction(FactionIndex);

    [JsonIgnore]
    public abstract string UniqueID { get; }

    [JsonIgnore]
    public string DisplayPoints => Core.Util.FormatNumber(Points);

    /// <summary>
    /// Rank counts from zero, so rank 0 shows as "1" and rank 9 as "10"; a negative rank has no
    /// place and shows a dash.
    /// </summary>
    [JsonIgnore]
    public string DisplayRank => Rank < 0 ? "-" : $"{Rank + 1}";
}
