/*
 * Joins two kinds of check. CheckKeys starts from the places that use a text, in code and in
 * marked table cells, and looks the key up in English. CheckLanguage then compares each language
 * with English, which serves as the reference for keys and arguments. Both rely on ArgumentsOf to
 * read the numbered holes in a text, and CountArguments turns these into the number of arguments
 * that the caller has to supply.
 */
using System.Text.RegularExpressions;
using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Texts;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Every player-facing text exists in every selectable language, with the same arguments and without placeholders. The game can be tried
/// before a text is translated.
/// </summary>
internal sealed partial class TextCheck : ITableCheck
{
    /// <summary>Case-sensitive, because "todo" is an ordinary word in Spanish.</summary>
    private static readonly string[] s_Unfinished = ["Lorem", "TODO", "TBD", "PLACEHOLDER", "XXX"];

    public IEnumerable<Problem> Check(DesignSheets design) =>
        CheckKeys(design).Concat(Languages.Codes.SelectMany(code => CheckLanguage(design.Texts, code)));

    /// <summary>Returns null when the text exists and needs no more arguments than the mark promises.</summary>
    public static string? FindError(string key, TextKeyAttribute mark, TextFolder texts) =>
        !texts[Languages.ENGLISH].TryGetValue(key, out string? text) ? $"there is no text {key}"
        : CountArguments(text) > mark.Arguments ? $"the game fills {mark.Arguments} arguments into {key}"
        : null;

    /// <summary>Each key used by code or tables exists in English.</summary>
    private static IEnumerable<Problem> CheckKeys(DesignSheets design)
    {
        IReadOnlyDictionary<string, string> english = design.Texts[Languages.ENGLISH];
        foreach ((string key, int arguments) in design.Texts.UsedKeys)
        {
            if (!english.TryGetValue(key, out string? text))
                yield return new Problem("keys", key, "key", "there is no text");
            else if (CountArguments(text) > arguments)
                yield return new Problem(Languages.ENGLISH, key, "text", $"the game fills in {arguments} arguments");
        }

        // Empty cells refer to no text and are skipped. A key shared by several cells is checked
        // once, with the mark of the first cell found.
        foreach ((Cell cell, TextKeyAttribute mark) in Cell.Marked<TextKeyAttribute>(design)
            .Where(found => found.Cell.Text.Length > 0).DistinctBy(found => found.Cell.Text))
        {
            // A missing key is handled before FindError so that the problem can name the row and
            // column that need it; what FindError still finds here is a text that wants too many
            // arguments.
            if (!english.ContainsKey(cell.Text))
                yield return new Problem(
                    Languages.ENGLISH, cell.Text, "", $"there is no text with this key; {Cell.KeyOf(cell.Row)} needs it as its {cell.Field.Name}");
            else if (FindError(cell.Text, mark, design.Texts) is { } error)
                yield return cell.Report(error);
        }
    }

    private static IEnumerable<Problem> CheckLanguage(TextFolder texts, string code)
    {
        IReadOnlyDictionary<string, string> own = texts[code];
        if (own.Count == 0)
        {
            yield return new Problem(code, "", "", "the language has no texts");
            yield break;
        }

        // A key that is absent and one with an empty text both count as untranslated. They give a
        // single warning, which names the first key and the total, so unfinished translation
        // doesn't flood the report.
        List<string> untranslated = [.. texts[Languages.ENGLISH].Keys.Where(key => own.GetValueOrDefault(key, "").Length == 0)];
        if (untranslated.Count > 0)
            yield return new Problem(code, untranslated[0], "", $"is only in English; texts to translate: {untranslated.Count}") { IsWarning = true };

        // The untranslated keys are taken out first, which is why the lookup of own[key] below
        // can't miss.
        foreach ((string key, string english) in texts[Languages.ENGLISH].ExceptBy(untranslated, text => text.Key))
        {
            string text = own[key];
            // The sets of holes are compared, not their positions, so a translation may reorder or
            // repeat them: "{1} of {0}" matches "{0}: {1}", but dropping {1} is reported.
            if (!ArgumentsOf(text).SequenceEqual(ArgumentsOf(english)))
                yield return new Problem(code, key, "text", "has other arguments than in English");
            else if (Array.Exists(s_Unfinished, word => text.Contains(word, StringComparison.Ordinal)))
                yield return new Problem(code, key, "text", "is unfinished");
        }

        foreach (string key in own.Keys.Where(key => !texts[Languages.ENGLISH].ContainsKey(key)))
            yield return new Problem(code, key, "key", "doesn't exist in English");
    }

    /// <summary>
    /// The highest index decides, not the number of holes: a text with just "{2}" needs 3
    /// arguments, since 0 and 1 must be passed too. The character after the brace is turned into a
    /// digit, and a text without holes gives 0.
    /// </summary>
    private static int CountArguments(string text) => ArgumentsOf(text).Select(argument => argument[1] - '0' + 1).DefaultIfEmpty(0).Max();

    /// <summary>
    /// Distinct and ordinal order give equal sequences for texts that use the same holes, which the
    /// comparison of languages depends on.
    /// </summary>
    private static IEnumerable<string> ArgumentsOf(string text) =>
        Argument().Matches(text).Select(match => match.Value).Distinct().Order(StringComparer.Ordinal);

    /// <summary>
    /// Matches one digit between braces and nothing else, which lets CountArguments read the index
    /// from a single character. A wider pattern would need a change there too.
    /// </summary>
    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Argument();
}
