namespace Ironvale.Server;

/// <summary>What a player has drawn from one instance of a locker.</summary>
internal sealed class Locker
{
    public int Refills { get; set; }

    /// <summary>The number of prizes drawn since the last refill, by row id.</summary>
    public Dictionary<string, int> Drawn { get; init; } = [];
}
