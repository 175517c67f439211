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

    /// <summary>Grants a thing by name, amount and level; if null, a walk can't cheat.</summary>
    public Action<string, int, int>? Give { get; init; }
}
