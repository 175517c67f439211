using System.Text.RegularExpressions;
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>A translated text calls a card or building by its translated name, where the English text has the English one.</summary>
internal sealed partial class TranslatedNameCheck : ITableCheck
{
    /// <summary>Names are inflected by no more than this many letters at the end of a word.</summary>
    private const int ENDING = 2;

    /// <summary>Both sides read this one, and only Ironvale's store has the English name.</summary>
    private const string FREE = "Text_Hint13";

    private static readonly string[] s_Languages = ["de", "fr", "es-US"], s_Sheets = ["UnitData", "BuildingData", "SpellData"];

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        IReadOnlyDictionary<string, string> english = design.Texts[Languages.ENGLISH];
        HashSet<string> keys =
        [
            .. s_Sheets.SelectMany(sheet => design.Rows[sheet].Cast<CardData>()).Select(card => card.m_TextName).Where(english.ContainsKey),
        ];
        return
            from name in keys.ToLookup(key => english[key])
            let mention = new Regex($@"(?<=[a-z,] ){Regex.Escape(name.Key)}s?\b")
            from text in english
            where text.Key != FREE && !keys.Contains(text.Key) && text.Value.Contains(name.Key, StringComparison.Ordinal) && mention.IsMatch(text.Value)
            from language in s_Languages
            let translated = design.Texts[language]
            where translated.ContainsKey(text.Key) && !name.Any(key => IsNamed(translated[text.Key], translated.GetValueOrDefault(key, "")))
            select new Problem(language, text.Key, "text", $"has another name for {translated.GetValueOrDefault(name.First(), name.Key)}");
    }

    public static bool IsNamed(string text, string name) =>
        LongWord().Matches(name).All(word => text.Contains(word.Value[..^ENDING], StringComparison.CurrentCultureIgnoreCase));

    /// <summary>Articles and prepositions may change with the sentence.</summary>
    [GeneratedRegex(@"\w{4,}")]
    private static partial Regex LongWord();
}
