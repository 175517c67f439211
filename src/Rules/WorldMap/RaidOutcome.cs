namespace Ironvale.Rules;

/// <summary>How a <see cref="RaidOrder"/> ended.</summary>
public sealed record RaidOutcome
{
    public const string FILE = "outcome.json", REPLAY_FILE = "replay.gz";

    public int Stars { get; init; }

    /// <summary>The ids of buildings.</summary>
    public int[] Destroyed { get; init; } = [];

    /// <summary>Core names of the attacker's cards.</summary>
    public string[] Deployed { get; init; } = [];
    public string[] Injured { get; init; } = [];

    /// <summary>The fractions of the loot on offer that a victory takes.</summary>
    public float Metal { get; init; }
    public float Oil { get; init; }
    public float Gold { get; init; }

    /// <summary>The version of the game that fought it; only that version plays the replay.</summary>
    public string Version { get; init; } = "";
}
