namespace Ironvale.Server;

/// <summary>An attack on a player's base while he was away. It is taken from him when he comes home.</summary>
internal sealed record Raid
{
    public required string AttackerId { get; init; }
    public required string AttackerName { get; init; }
    public Faction AttackerFaction { get; init; }
    public required string AttackerAlliance { get; init; }
    public int Level { get; init; }
    public int Tier { get; init; }
    public int Stars { get; init; }
    public int[] Destroyed { get; init; } = [];
    public string[] Deployed { get; init; } = [];
    public long Metal { get; init; }
    public long Oil { get; init; }
    public long Gold { get; init; }

    /// <summary>What the defence wins, or loses when it is below 0.</summary>
    public int Trophies { get; init; }
    public int ReplayId { get; init; }
    public long At { get; init; }
}
