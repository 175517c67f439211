namespace Ironvale.Server;

/// <summary>An enemy on an area that a player holds.</summary>
internal sealed class Invasion
{
    /// <summary>The id of the battle that removes the enemy; empty if the enemy is another player.</summary>
    public string MapId { get; init; } = "";
    public Opponent? Opponent { get; init; }
    public long Since { get; set; }

    /// <summary>True once it has been sent to the client.</summary>
    public bool Known { get; set; }
}
