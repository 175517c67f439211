namespace Ironvale.Engine;

/// <summary>What a walk needs from outside.</summary>
public sealed record WalkOptions
{
    /// <summary>The steps, one a line.</summary>
    public required string File { get; init; }

    /// <summary>Where pictures go.</summary>
    public string Shots { get; init; } = ".";

    /// <summary>Moves the clocks of game and server on. Without it, a walk can't.</summary>
    public Action<TimeSpan>? MoveClock { get; init; }
}
