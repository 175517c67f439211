namespace Ironvale.Server;

/// <summary>How far a player is with a task.</summary>
internal sealed class TaskProgress
{
    public int Count { get; set; }

    /// <summary>Tasks that offer a choice count each alternative for itself.</summary>
    public int First { get; set; }
    public int Second { get; set; }
    public bool Rewarded { get; set; }
}
