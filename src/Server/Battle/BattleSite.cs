namespace Ironvale.Server;

/// <summary>Where a battle was fought, against whom, and the loot available.</summary>
internal sealed record BattleSite
{
    public const int NO_REPLAY = -1;

    public required string Node { get; init; }

    /// <summary>The opponent's user id, or the id of the PvE battle.</summary>
    public required string OpponentId { get; init; }
    public string OpponentName { get; init; } = "";

    /// <summary>The opposing player's; in a PvE battle that of the headquarters.</summary>
    public int Level { get; init; }

    /// <summary>The opposing player's; 0 in a PvE battle.</summary>
    public int Tier { get; init; }

    /// <summary>The name of the opposing player's alliance, or empty.</summary>
    public string Alliance { get; init; } = "";
    public int Metal { get; init; }
    public int Oil { get; init; }
    public int Gold { get; init; }

    public bool IsPvp { get; init; }

    /// <summary>A tutorial battle, which costs no charge.</summary>
    public bool IsLesson { get; init; }
    public int ReplayId { get; init; } = NO_REPLAY;

    public static BattleSite Of(PveMapData map, string node) => new()
    {
        Node = node,
        OpponentId = map.m_ID,
        Level = map.m_Level,
        Metal = map.m_MetalContentValue,
        Oil = map.m_OilContentValue,
        Gold = map.m_IntelContentValue,
        IsLesson = map.m_Type == PveMapType.Tutorial,
    };
}
