namespace Ironvale.Engine;

/// <summary>The configuration of a walk.</summary>
public sealed record WalkOptions
{
    /// <summary>The file with the steps, one per line.</summary>
    public required string File { get; init; }

    /// <summary>The folder for screenshots.</summary>
    public string Shots { get; init; } = ".";

    /// <summary>Advances the clocks of game and server; if null, a walk can't skip time.</summary>
    public Action<TimeSpan>? MoveClock { get; init; }

    /// <summary>True while the server still has requests to answer; time is skipped only after that.</summary>
    public Func<bool>? IsServerBusy { get; init; }

    /// <summary>Grants a thing by name, amount and level; if null, a walk can't cheat.</summary>
    public Action<string, int, int>? Give { get; init; }

    /// <summary>Finds what else is wrong with the screen as it is now, besides the faults of any layout.</summary>
    public Func<IEnumerable<string>>? Inspect { get; init; }

    /// <summary>Plays wherever the game itself points. Gets the step's arguments and an action that takes a named screenshot.</summary>
    public Func<string[], Action<string>, System.Collections.IEnumerator>? Follow { get; init; }
}
