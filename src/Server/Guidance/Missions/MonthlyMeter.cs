namespace Ironvale.Server;

/// <summary>Accumulates the points of claimed missions over a month.</summary>
internal sealed class MonthlyMeter
{
    public long Start { get; set; }
    public int Points { get; set; }

    /// <summary>The tiers that were paid, numbered from 1.</summary>
    public SortedSet<int> Claimed { get; init; } = [];
}
