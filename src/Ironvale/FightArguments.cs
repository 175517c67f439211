/*
 * Declares the options for starting a battle or replay directly and turns the parsed values into
 * FightOptions. PlayCommand adds the options in All to its own, so they are parsed and validated
 * with the rest, and then calls Read, whose null sends it on to normal play. It also calls Read
 * just to learn whether a run is scripted.
 */
using System.CommandLine;
using Ironvale.Game.Developer;
using Ironvale.Rules;

namespace Ironvale;

/// <summary>The command-line options that start a battle or a replay directly.</summary>
internal sealed class FightArguments
{
    private readonly Option<string?> m_Fight = new("--fight")
    {
        Description = "Starts a battle (Camp_B01, Chal_S07, Rival_B07_2, ...) on a throw-away account; with --headless the last line is its result",
    };

    private readonly Option<string?> m_Squad = new("--squad") { Description = "Unit cards of the fight: Hero_Grannik05,Troop_Deckhand05" };
    private readonly Option<string?> m_Spells = new("--spells") { Description = "Spell cards of the fight: Sp_B_Crate05,Sp_B_Soup05" };
    private readonly Option<int> m_Rank = new("--rank") { Description = "Rank of the fight's unit cards" };
    private readonly Option<bool> m_Auto = new("--auto") { Description = "Lets a scripted attacker play the fight" };
    /// <summary>
    /// Read also sets Auto for this option, so --sensible works without --auto.
    /// </summary>
    private readonly Option<bool> m_Sensible = new("--sensible") { Description = "The scripted attacker plays well instead of lazily" };
    private readonly Option<bool> m_Scout = new("--scout") { Description = "Begins the fight with scouting and the choice of the squad" };
    private readonly Option<string?> m_Record = new("--record") { Description = "Writes the replay of the fight into a file" };
    /// <summary>
    /// Enough on its own to make Read return options, which then carry an empty Row.
    /// </summary>
    private readonly Option<string?> m_Replay = new("--replay") { Description = "Plays a file that --record has written" };

    public FightArguments() => m_Rank.Validators.Add(static result =>
    {
        // Both bounds are valid ranks themselves.
        if (result.GetValueOrDefault<int>() is < RankupData.NO_RANK or > RankupData.MAX_RANK)
            result.AddError($"A rank is between {RankupData.NO_RANK} and {RankupData.MAX_RANK}");
    });

    /// <summary>
    /// Read looks values up by these same instances, so an option left out here would be unknown to
    /// the parser.
    /// </summary>
    public Option[] All => [m_Fight, m_Squad, m_Spells, m_Rank, m_Auto, m_Sensible, m_Scout, m_Record, m_Replay];

    /// <returns>Null if the options name neither a fight nor a replay.</returns>
    public FightOptions? Read(ParseResult arguments, int? seed) => (arguments.GetValue(m_Fight) ?? arguments.GetValue(m_Replay)) == null
        ? null
        : new FightOptions
        {
            Row = arguments.GetValue(m_Fight) ?? "",
            Squad = Split(arguments.GetValue(m_Squad)),
            Spells = Split(arguments.GetValue(m_Spells)),
            Rank = arguments.GetValue(m_Rank),
            Seed = seed,
            Auto = arguments.GetValue(m_Auto) || arguments.GetValue(m_Sensible),
            Sensible = arguments.GetValue(m_Sensible),
            Scout = arguments.GetValue(m_Scout),
            RecordFile = arguments.GetValue(m_Record),
            ReplayFile = arguments.GetValue(m_Replay),
        };

    /// <summary>
    /// Null stays null, so an absent option differs from an empty list. "A, ,B" gives A and B, as
    /// blank names are dropped after trimming.
    /// </summary>
    private static string[]? Split(string? names) => names?.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}
