using System.Globalization;

namespace Ironvale.Server;

/// <summary>The texts that simulated members write.</summary>
internal sealed class Phrasebook(ServerTexts texts)
{
    /// <summary>No text is used twice within this time.</summary>
    private const int EVENING = 6 * Durations.HOUR;

    public string[] GetKeys(Topic topic) =>
    [
        .. Enumerable.Range(1, 99).Select(number => string.Create(CultureInfo.InvariantCulture, $"Text_Ally_{topic}{number:00}"))
            .TakeWhile(key => texts.Get(Languages.ENGLISH, key) != key),
    ];

    /// <summary>Words a cue with one of the texts that were used longest ago; null if all are too recent.</summary>
    public string? Word(Crew crew, Cue cue)
    {
        Dictionary<string, long> said = crew.Agenda.Said;
        string? key = GetKeys(cue.Topic).Where(key => Math.Abs(cue.At - said.GetValueOrDefault(key)) >= EVENING)
            .MinBy(key => said.GetValueOrDefault(key) + Dice.Shared.Next(Durations.HOUR));
        if (key == null)
            return null;
        said[key] = cue.At;
        string argument = PlayerNameRules.IsUnnamed(cue.Argument) ? texts.Get(crew.Language, "Text_PlayerName_Default") : cue.Argument;
        return texts.Get(crew.Language, key).Replace("{0}", argument, StringComparison.Ordinal);
    }

    public string GetName(Crew crew, SquadData card) => texts.Get(crew.Language, card.m_TextName);

    public string GetMotto(string language, int number) =>
        GetKeys(Topic.Motto) is { Length: > 0 } keys ? texts.Get(language, keys[number % keys.Length]) : "";
}
