namespace Ironvale.Server;

/// <summary>An attack on a player's base while they were away. The losses are applied when they return to the base.</summary>
internal sealed record Raid
{
    public static IReadOnlyList<CurrencyType> Lootable { get; } = [CurrencyType.Metal, CurrencyType.Oil, CurrencyType.Gold];

    public required string AttackerId { get; init; }
    public required string AttackerName { get; init; }
    public Faction AttackerFaction { get; init; }
    public required string AttackerAlliance { get; init; }
    public int Level { get; init; }
    public int Tier { get; init; }
    public int Stars { get; init; }
    public int[] Destroyed { get; init; } = [];
    public string[] Deployed { get; init; } = [];
    public string[] Injured { get; init; } = [];
    public long Metal { get; init; }
    public long Oil { get; init; }
    public long Gold { get; init; }

    /// <summary>The defender's trophy change; negative for a loss.</summary>
    public int Trophies { get; init; }
    public int ReplayId { get; init; }
    public long At { get; init; }

    public long GetLoot(CurrencyType currency) => currency switch
    {
        CurrencyType.Metal => Metal,
        CurrencyType.Oil => Oil,
        _ => Gold,
    };
}
