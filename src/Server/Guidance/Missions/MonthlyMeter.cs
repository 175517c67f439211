namespace Ironvale.Server;

/// <summary>Gathers the points of claimed missions over a month.</summary>
internal sealed class MonthlyMeter
{
    public long Start { get; set; }
    public int Points { get; set; }

    /// <summary>Numbers of the tiers that were paid, from 1.</summary>
    public SortedSet<int> Claimed { get; init; } = [];
}
