namespace Ironvale.Game.Developer;

/// <summary>Which battle a <see cref="Fight"/> plays, and how.</summary>
public sealed record FightOptions
{
    /// <summary>Id of a <see cref="PveMapData"/> row, or the name of a <see cref="GeneratedBase"/>.</summary>
    public string Row { get; init; } = "";

    /// <summary>A player's base to attack in place of the row.</summary>
    public BaseSnapshot? Site { get; init; }

    /// <summary>Full card names; null for a squad that suits the row.</summary>
    public string[]? Squad { get; init; }

    /// <summary>Full card names, without the flare; null for spells that suit the row.</summary>
    public string[]? Spells { get; init; }

    public int Rank { get; init; }

    /// <summary>Chosen cards are this many levels above the row's.</summary>
    public int Levels { get; init; }

    /// <summary>Null for a different battle every time.</summary>
    public int? Seed { get; init; }

    /// <summary>A <see cref="ScriptedAttacker"/> plays.</summary>
    public bool Auto { get; init; }

    /// <summary>With <see cref="Auto"/>: a <see cref="SensibleAttacker"/> plays in its place.</summary>
    public bool Sensible { get; init; }

    /// <summary>The scripted attacker gives up once this many squads have landed and the attack is stuck.</summary>
    public int Landings { get; init; } = int.MaxValue;

    /// <summary>The name in the replay; null for the account's.</summary>
    public string? AttackerName { get; init; }

    /// <summary>The screens before the battle are shown.</summary>
    public bool Scout { get; init; }

    /// <summary>Where the replay is written when the battle ends.</summary>
    public string? RecordFile { get; init; }

    /// <summary>A replay to watch in place of a battle.</summary>
    public string? ReplayFile { get; init; }

    /// <summary>The arguments that make the game play this battle again.</summary>
    public string ToCommandLine() =>
        $"--fight {Row} {(Sensible ? "--sensible" : "--auto")} --seed {Seed} --rank {Rank}{FormatCards("--squad", Squad)}{FormatCards("--spells", Spells)}";

    private static string FormatCards(string option, string[]? cards) => cards == null ? "" : $" {option} \"{string.Join(',', cards)}\"";
}
