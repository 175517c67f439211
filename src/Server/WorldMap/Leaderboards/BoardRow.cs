namespace Ironvale.Server;

/// <summary>A place on a board of players or of alliances, as it is read and as clients know it.</summary>
internal sealed record BoardRow
{
    public string Id { get; init; } = "";
    public string Name { get; init; } = "";
    public int Faction { get; init; }
    public long Points { get; init; }

    /// <summary>From 0.</summary>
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
