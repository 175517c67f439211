/*
 * Applies a list of patterns to the German, French and Spanish texts. A rule in s_Rules applies if
 * its language, its pattern for the key and its pattern for the text all match. Check walks the
 * texts, and FindError returns the message of the first such rule, so a text gets one problem at
 * most.
 */
using System.Text.RegularExpressions;
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>German, French and Spanish texts use their own typography, say what they mean, and keep the voice of each side.</summary>
internal sealed class EuropeanTextCheck : ITableCheck
{
    private const string GERMAN = "de", FRENCH = "fr", SPANISH = "es-US";
    private const string NO_BREAK = "\u00A0";

    /// <summary>
    /// The empty pattern matches every key. The other picks Skarn's lines by key, for example one
    /// that ends in "_Tut12_S".
    /// </summary>
    private static readonly Regex s_Any = new(""), s_Skarn = new(@"_Skarn$|_Tut\d+_S$|_Talk_S[01]");

    /// <summary>
    /// The French rule for marks lets ? and ! follow each other: in "?!" only the first needs the
    /// blank before it.
    /// </summary>
    private static readonly (string Language, Regex Key, Regex Wrong, string Message)[] s_Rules =
    [
        (GERMAN, s_Any, new Regex($"(?<!{NO_BREAK})%"), "needs a non-breaking blank before %"),
        (FRENCH, s_Any, new Regex($"(?<!{NO_BREAK})%"), "needs a non-breaking blank before %"),
        (SPANISH, s_Any, new Regex($"(?<!{NO_BREAK})%"), "needs a non-breaking blank before %"),
        (FRENCH, s_Any, new Regex($"(?<![{NO_BREAK}?!])[:;?!]|(?<!{NO_BREAK})»|«(?!{NO_BREAK})"), "needs non-breaking blanks before : ; ? ! and inside « »"),
        (FRENCH, s_Any, new Regex("^Plus d[e']"), "can be read as \"no more\" as well as \"more\""),
        (GERMAN, s_Skarn, new Regex(@"\b(du|dir|dich|dein\w*)\b", RegexOptions.IgnoreCase), "is familiar, but Skarn is formal"),
        (FRENCH, s_Skarn, new Regex(@"\b(tu|te|toi|ton|ta|tes)\b|\bt'", RegexOptions.IgnoreCase), "is familiar, but Skarn is formal"),
        (SPANISH, s_Skarn, new Regex(@"\b(tú|tu|tus|ti|te|contigo)\b", RegexOptions.IgnoreCase), "is familiar, but Skarn is formal"),
    ];

    /// <summary>
    /// A language has several rules; without Distinct its texts would be walked, and reported, once
    /// for each of them.
    /// </summary>
    public IEnumerable<Problem> Check(DesignSheets design) =>
        from language in s_Rules.Select(rule => rule.Language).Distinct()
        from text in design.Texts[language]
        let error = FindError(language, text.Key, text.Value)
        where error != null
        select new Problem(language, text.Key, "text", error);

    public static string? FindError(string language, string key, string text) =>
        s_Rules.Where(rule => rule.Language == language && rule.Key.IsMatch(key) && rule.Wrong.IsMatch(text)).Select(rule => rule.Message).FirstOrDefault();
}
