namespace Ironvale.Server;

/// <summary>One day's missions, which all start at the same time.</summary>
internal sealed class MissionSet
{
    public long Start { get; set; }

    /// <summary>By id.</summary>
    public SortedDictionary<string, TaskProgress> Missions { get; init; } = [];
}
