namespace Ironvale.Server;

/// <summary>A player's progress in one task.</summary>
internal sealed class TaskProgress
{
    public int Count { get; set; }

    /// <summary>Tasks with alternatives count each one separately.</summary>
    public int First { get; set; }
    public int Second { get; set; }
    public bool Rewarded { get; set; }
}
