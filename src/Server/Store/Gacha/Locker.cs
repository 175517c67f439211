namespace Ironvale.Server;

/// <summary>What a player has drawn from one run of a locker.</summary>
internal sealed class Locker
{
    public int Refills { get; set; }

    /// <summary>Pieces drawn from the present filling, by the id of their row.</summary>
    public Dictionary<string, int> Drawn { get; init; } = [];
}
