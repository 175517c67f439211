namespace Ironvale.Server;

/// <summary>The missions of a day, all begun at the same moment.</summary>
internal sealed class MissionSet
{
    public long Start { get; set; }

    /// <summary>By id.</summary>
    public SortedDictionary<string, TaskProgress> Missions { get; init; } = [];
}
