/*
 * Holds the loaded language source and the current language code, and turns text keys into display
 * text. Lookups go through Find, then Localize falls back to the key, and Fill inserts arguments.
 * UpdateSources supplies the texts and SetLanguage selects among them; both raise
 * OnLanguageChanged so that subscribers such as LocalizeText write their text again. Until a
 * source is set, keys are shown as they are and English is the only language listed.
 */
using System.Globalization;

namespace Ironvale.Game;

/// <summary>Translates keys into the player's language. A missing key is shown as is; "{n}" is a line break.</summary>
public static class LocUtil
{
    public const string ENGLISH = "English";
    public const string KOREAN = "Korean";
    public const string BUNDLE_NAME = "language_source";
    public const string ASSET_NAME = "LanguageSource";

    private const string ENUM = "Text_ENUM_";

    /// <summary>Code, name and the text key of the display name.</summary>
    private static readonly (string Code, string Name, string Key)[] s_Languages =
    [
        (Languages.ENGLISH, ENGLISH, "Language_English"),
        ("fr", "French", "Language_French"),
        ("de", "German", "Language_German"),
        ("ko", KOREAN, "Language_Korean"),
        ("ja", "Japanese", "Language_Japanese"),
        ("zh-CN", "Chinese (Simplified)", "Language_Mandarin"),
        ("zh-TW", "Chinese (Traditional)", "Language_Cantonese"),
        ("es-US", "Spanish", "Language_Spanish_LatinAmerica"),
    ];

    private static LanguageSource? s_Source;
    private static string s_Code = Languages.ENGLISH;

    /// <summary>
    /// Subscribers are dropped before the language is set, so a reset doesn't notify objects from
    /// the previous run.
    /// </summary>
    static LocUtil() => Host.OnReset(static () =>
    {
        s_Source = null;
        OnLanguageChanged = null;
        SetLanguage(Languages.ENGLISH);
    });

    /// <summary>Raised so that visible texts can refresh.</summary>
    public static event Action? OnLanguageChanged;

    /// <summary>
    /// An empty translation counts as missing here and shows the key, although KeyExists returns
    /// true for it.
    /// </summary>
    public static string Localize(string key) => Find(key) is { Length: > 0 } text ? text.Replace("{n}", "\n") : key;

    public static string Localize(string key, params ReadOnlySpan<object?> arguments) => Fill(Localize(key), arguments);

    /// <summary>
    /// Upper-casing comes after the arguments are filled in, so they are upper-cased too.
    /// </summary>
    public static string LocalizeUpper(string key, params ReadOnlySpan<object?> arguments) => Upper(Localize(key, arguments));

    public static IEnumerable<string> GetKeys() => s_Source?[s_Code].Keys ?? [];

    public static bool KeyExists(string key) => Find(key) != null;

    /// <summary>
    /// The key is the prefix plus the member's name, such as "Text_ENUM_Brask" for Faction.Brask.
    /// Renaming an enum member therefore changes its key.
    /// </summary>
    public static string LocalizeEnum(Enum value, params ReadOnlySpan<object?> arguments) => Localize(ENUM + value, arguments);

    /// <summary>Uses the replacement name if the value equals the filter.</summary>
    public static string LocalizeEnum<T>(T value, T filter, string replacement)
        where T : struct, Enum =>
        Localize(ENUM + (value.Equals(filter) ? replacement : value.ToString()));

    public static string LocalizeEnumUpper(Enum value, params ReadOnlySpan<object?> arguments) => Upper(LocalizeEnum(value, arguments));

    public static string LocalizeEnumDescription(Enum value) => Localize($"{ENUM}{value}_Desc");

    /// <summary>Formats a number; any other text is a key.</summary>
    public static string LocalizeGeneric(string text) => decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out decimal number)
        ? number.ToString("#,0.######", NumberFormat.Spaced)
        : Localize(text);

    /// <summary>Sets a text and disables its automatic localization.</summary>
    public static void AssignText(Text? text, string value)
    {
        if (!text.Exists())
            return;
        // An active LocalizeText would overwrite the value at the next language change. From here
        // on the caller must refresh the text itself.
        if (text.Get<LocalizeText>() is { } automatic)
            automatic.Enabled = false;
        text.Value = value;
    }

    public static void LocalizeAndAssignText(Text? text, string key, params ReadOnlySpan<object?> arguments) =>
        AssignText(text, Localize(key, arguments));

    public static void LocalizeAndAssignText(Text? text, Enum value) => AssignText(text, LocalizeEnum(value));

    public static bool IsLanguage(string? code) => code != null && GetLanguageCodes().Contains(code);

    /// <summary>
    /// Array.Find returns a default tuple with null fields when nothing matches, so the fallback is
    /// needed although the fields are declared non-null.
    /// </summary>
    public static string GetLanguageForCode(string code) => Array.Find(s_Languages, language => language.Code == code).Name ?? "";

    public static string GetCodeForLanguage(string name) => Array.Find(s_Languages, language => language.Name == name).Code ?? "";

    public static string GetLanguageKeyFromCode(string code) => Array.Find(s_Languages, language => language.Code == code).Key ?? code;

    public static IReadOnlyList<string> GetLanguageCodes() => s_Source?.Codes ?? [Languages.ENGLISH];

    public static IEnumerable<string> GetLanguageNames() => GetLanguageCodes().Select(GetLanguageForCode);

    /// <summary>
    /// Gives null for a negative index or one past the end.
    /// </summary>
    public static string? LanguageIndexToCode(int index) => GetLanguageCodes().ElementAtOrDefault(index);

    public static string GetCurrentLanguageCode() => s_Code;

    /// <summary>The index in the list of codes; that of English if the language has no texts.</summary>
    public static int GetCurrentLanguageIndex() => Math.Max(0, GetLanguageCodes().ToList().IndexOf(s_Code));

    public static void SetLanguage(string code)
    {
        // The code, style and separator are set before the event, because handlers localize at
        // once and must see the new language.
        s_Code = code;
        TypeStyles.Language = code;
        // NumberFormat.Spaced is shared, so this changes the decimal sign wherever it is used: 0.5
        // is written "0,5" in German and French.
        NumberFormat.Spaced.NumberDecimalSeparator = code is "de" or "fr" ? "," : ".";
        OnLanguageChanged?.Invoke();
    }

    public static void UpdateSources(LanguageSource? source)
    {
        if (source == null)
        {
            // The previous source stays in use.
            Log.Error("LocUtil.UpdateSources() Language source is null");
            return;
        }

        s_Source = source;
        // The language is the same, but its texts may differ, so visible texts must be written
        // again.
        OnLanguageChanged?.Invoke();
    }

    /// <summary>
    /// Null means that either no source is loaded or the current language lacks the key.
    /// </summary>
    private static string? Find(string key) => s_Source?[s_Code].GetValueOrDefault(key);

    private static string Upper(string text) => text.ToUpperInvariant();

    /// <summary>A translation with invalid placeholders is shown unformatted.</summary>
    private static string Fill(string text, ReadOnlySpan<object?> arguments)
    {
        // Without arguments the text skips string.Format, so braces in it are shown literally and
        // can't cause a format error.
        if (arguments.IsEmpty)
            return text;
        try
        {
            return string.Format(NumberFormat.Spaced, text, arguments);
        }
        catch (FormatException)
        {
            // Reached when a placeholder is malformed or its index has no argument, such as "{1}"
            // with one argument. Surplus arguments don't throw.
            Log.Warning($"[LocUtil] \"{text}\" can't take {arguments.Length} arguments");
            return text;
        }
    }
}
