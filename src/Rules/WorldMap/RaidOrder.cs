namespace Ironvale.Rules;

/// <summary>A raid for the game to fight on the server's behalf. The two exchange it and its results as files in one folder.</summary>
public sealed record RaidOrder
{
    public const string FILE = "order.json";

    public required BaseSnapshot Site { get; init; }
    public required string AttackerName { get; init; }

    /// <summary>Full card names; the leader comes first.</summary>
    public required string[] Squad { get; init; }
    public required string[] Spells { get; init; }

    /// <summary>The number of squads that the attacker lands before giving up.</summary>
    public int Landings { get; init; }
    public int Seed { get; init; }
}
