using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A player on a leaderboard.</summary>
public abstract class LeaderboardUser : LeaderboardEntry
{
    [JsonPropertyName("name")]
    [JsonConverter(typeof(PlayerNameConverter))]
    public override string Name { get; set; } = "";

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

    [JsonIgnore]
    public override string UniqueID => UserID;

    [JsonIgnore]
    public string DisplayAllianceName => AllianceID < 1 ? LocUtil.Localize("Text_Alliance_None") : AllianceName;

    [JsonIgnore]
    public PlayerSummary Summary => new(UserID, Name, AllianceName, Level, PvpTier, Faction);
}
