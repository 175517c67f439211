/*
 * Carries one leaderboard entry from a database query to the record that the client gets. A query
 * fills the properties that it selects, and the others keep their defaults. TrophyBoards then sets
 * Place on a copy and calls the Describe method for its kind of board.
 */
namespace Ironvale.Server;

/// <summary>A row of a player or alliance leaderboard, as queried.</summary>
internal sealed record BoardRow
{
    /// <summary>
    /// A player's id. The alliance query leaves it empty and fills AllianceId instead.
    /// </summary>
    public string Id { get; init; } = "";
    public string Name { get; init; } = "";
    public int Faction { get; init; }
    public long Points { get; init; }

    /// <summary>Among equals, whoever had the points first leads.</summary>
    public long Updated { get; init; }

    /// <summary>Zero-based.</summary>
    public int Place { get; init; }

    public int Level { get; init; }
    public int Tier { get; init; }
    public int AllianceId { get; init; }
    public int AllianceRank { get; init; }
    public string AllianceName { get; init; } = "";
    public int Banner { get; init; }

    /// <summary>
    /// Rank and Index both take Place, so players with equal points still get different ranks.
    /// </summary>
    public LeaderboardUserRecord DescribePlayer() => new()
    {
        UserID = Id,
        Name = Name,
        Level = Level,
        FactionIndex = Faction,
        Points = Points,
        Rank = Place,
        Index = Place,
        PvpTier = Tier,
        AllianceID = AllianceId,
        AllianceRank = AllianceRank,
        AllianceName = AllianceName,
        AllianceBanner = Banner,
    };

    /// <summary>
    /// Name is the alliance's own name here; AllianceName belongs to player rows.
    /// </summary>
    public LeaderboardAllianceRecord DescribeAlliance() => new()
    {
        AllianceID = AllianceId,
        Name = Name,
        FactionIndex = Faction,
        Banner = Banner,
        Points = Points,
        Rank = Place,
        Index = Place,
    };
}
