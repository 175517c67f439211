namespace Ironvale.Server;

/// <summary>A row of a player or alliance leaderboard, as queried and as sent to clients.</summary>
internal sealed record BoardRow
{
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

    public object DescribePlayer() => new
    {
        userID = Id,
        name = Name,
        level = Level,
        faction = Faction,
        points = Points,
        rank = Place,
        index = Place,
        pvpTier = Tier,
        allianceID = AllianceId,
        allianceRank = AllianceRank,
        allianceName = AllianceName,
    };

    public object DescribeAlliance() => new
    {
        allianceID = AllianceId,
        name = Name,
        faction = Faction,
        banner = Banner,
        points = Points,
        rank = Place,
        index = Place,
    };
}
