namespace Ironvale.Server;

/// <summary>An enemy on an area that a player holds.</summary>
internal sealed class Invasion
{
    /// <summary>Id of the battle that drives him off; empty when he is another player.</summary>
    public string MapId { get; init; } = "";
    public Opponent? Opponent { get; init; }
    public long Since { get; init; }

    /// <summary>The client was told of it.</summary>
    public bool Known { get; set; }
}
