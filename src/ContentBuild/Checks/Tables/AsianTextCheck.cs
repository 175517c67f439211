/*
 * Tests each Japanese, Korean and Chinese text and reports the first error it finds in it. Check
 * walks the texts of the four languages and hands them to FindError, which looks for unwanted
 * words first and then for punctuation of the wrong width. Korean ends there with a test of its
 * particles; the others go on to FindForeign, which only has something to compare for the two
 * Chinese scripts.
 */
using System.Text;
using System.Text.RegularExpressions;
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Japanese, Korean and Chinese texts use their own punctuation, characters and grammar, and one word for one thing.</summary>
internal sealed partial class AsianTextCheck : ITableCheck
{
    private const string JAPANESE = "ja", KOREAN = "ko", SIMPLIFIED = "zh-CN", TRADITIONAL = "zh-TW";

    /// <summary>Code pages. The one that is found by the name "gb2312" also has traditional characters.</summary>
    private const int GB2312 = 20936, BIG5 = 950;

    /// <summary>Languages are listed under their own names.</summary>
    private const string LANGUAGE_NAME = "Language_";

    /// <summary>Simplified Chinese keeps this one, but the old encoding lacks it.</summary>
    private const string KEPT = "瞭";

    /// <summary>Each has the characters of one script only.</summary>
    private static readonly Dictionary<string, Encoding> s_Scripts = new()
    {
        [SIMPLIFIED] = CodePagesEncodingProvider.Instance.GetEncoding(GB2312)!,
        [TRADITIONAL] = CodePagesEncodingProvider.Instance.GetEncoding(BIG5)!,
    };

    /// <summary>
    /// Wrong is matched as a plain substring, within longer words too. It must not be contained in
    /// the Right word of its own language, or the corrected text would be reported again.
    /// </summary>
    private static readonly (string Language, string Wrong, string Right)[] s_Words =
    [
        (JAPANESE, "ストア", "ショップ"), (JAPANESE, "マップ", "地図"), (JAPANESE, "基地", "拠点"), (JAPANESE, "地雷", "機雷"), (JAPANESE, "砲台", "砲塔"),
        (JAPANESE, "照明弾", "信号弾"), (JAPANESE, "アップグレード", "強化"),
        (KOREAN, "업그레이드", "강화"), (KOREAN, "유닛", "분대"), (KOREAN, "지뢰", "기뢰"), (KOREAN, "병력", "병사"), (KOREAN, "연동", "연결"),
        (SIMPLIFIED, "地雷", "水雷"), (SIMPLIFIED, "磕头机", "油泵"), (SIMPLIFIED, "信用船", "收账船"), (SIMPLIFIED, "木匠", "工匠"),
        (TRADITIONAL, "地雷", "水雷"), (TRADITIONAL, "卡片", "卡牌"), (TRADITIONAL, "木匠", "師傅"),
    ];

    public IEnumerable<Problem> Check(DesignSheets design) =>
        from language in (string[])[JAPANESE, KOREAN, SIMPLIFIED, TRADITIONAL]
        from text in design.Texts[language]
        where !text.Key.StartsWith(LANGUAGE_NAME, StringComparison.Ordinal)
        let error = FindError(language, text.Value)
        where error != null
        select new Problem(language, text.Key, "text", error);

    /// <summary>
    /// Returns null for a text without errors. The order of the tests decides which error is named
    /// if there are several.
    /// </summary>
    public static string? FindError(string language, string text)
    {
        // The loop only serves to take the first hit: it returns in its first pass, or is skipped
        // if no word matches.
        foreach ((_, string wrong, string right) in s_Words.Where(word => word.Language == language && text.Contains(word.Wrong, StringComparison.Ordinal)))
            return $"says {wrong} where other texts say {right}";

        // Korean is written with half-width punctuation, so the test is the reverse of the one
        // below.
        if (language == KOREAN)
        {
            return FullWidth().Match(text) is { Success: true } wide ? $"has the full-width {wide.Value}"
                : Particle().Match(text) is { Success: true } particle ? $"the particle in {particle.Value} depends on what is filled in"
                : null;
        }

        // Tags go first, so that punctuation inside them isn't taken for text. What stood around
        // them closes up: "1<b>,</b>000" is tested as "1,000" and passes.
        return HalfWidth().Match(Tag().Replace(text, "")) is { Success: true } narrow ? $"has the half-width {narrow.Value}"
            : FindForeign(language, text) is { } letter ? $"{letter} belongs to the other Chinese script"
            : null;
    }

    /// <summary>
    /// A letter that the code page lacks doesn't survive being encoded and decoded again, and so
    /// gives itself away. Japanese has no entry in s_Scripts and gets null.
    /// </summary>
    private static string? FindForeign(string language, string text) => s_Scripts.TryGetValue(language, out Encoding? script)
        ? Ideograph().Matches(text).Select(match => match.Value).FirstOrDefault(letter => letter != KEPT && script.GetString(script.GetBytes(letter)) != letter)
        : null;

    /// <summary>Within numbers and times it is right.</summary>
    [GeneratedRegex(@"(?<!\d)[,:;!?()]|[,:;!?()](?!\d)|(?<=\P{IsBasicLatin})\.")]
    private static partial Regex HalfWidth();

    [GeneratedRegex("[、。，：；！？（）]")]
    private static partial Regex FullWidth();

    /// <summary>
    /// These particles change with the last sound of the word before them, which isn't known for a
    /// placeholder. "{0}을" is found, but "{0}이라" isn't, because another letter follows the
    /// particle.
    /// </summary>
    [GeneratedRegex(@"\{\d\}[’”]?(은|는|이|가|을|를|과|와|으로|로)(?!\p{L})")]
    private static partial Regex Particle();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex Ideograph();
}
