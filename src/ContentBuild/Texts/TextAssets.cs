/*
 * Turns the language files in the texts folder into two JSON files with one object per language.
 * One holds all texts, the other only those whose key has an early stem. Each gets a version
 * computed from its bytes, so unchanged texts keep their version.
 */
using System.Text.Json;
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Texts;

/// <summary>Provides all texts as the game loads them, and the few that it needs before anything is loaded.</summary>
internal sealed class TextAssets : IAssetSource
{
    private const string BUNDLE = "language_source";
    private const string FILE = "LanguageSource.bytes";

    /// <summary>
    /// Prefixes, matched without regard to case; a full key listed here also admits longer keys
    /// that start with it.
    /// </summary>
    private static readonly string[] s_EarlyStems =
    [
        "Text_FE_", "Text_Install_", "Text_UI_", "Text_ERROR_", "Text_WARNING_", "Text_Error_", "Text_Privacy_", "Text_BTN_",
        "Text_Common_Okay", "Text_Settings_Terms", "Text_Settings_Privacy", "Text_Language_", "Text_Scripts_SocialLinking_", "Language_",
    ];

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        // Problems found while reading go into a throwaway list and are not reported from here.
        var texts = new TextFolder(Path.Combine(content, "texts"), []);
        byte[] all = WriteAll(texts);
        byte[] early = Write(texts, IsEarly);
        yield return new AssetFile(BUNDLE, FILE, VersionOf(all), () => all) { Source = "texts" };
        yield return new AssetFile(PackedNames.RESOURCES, FILE, VersionOf(early), () => early) { Source = "texts" };
    }

    public static byte[] WriteAll(TextFolder texts) => Write(texts, _ => true);

    private static bool IsEarly(string key) => Array.Exists(s_EarlyStems, stem => key.StartsWith(stem, StringComparison.OrdinalIgnoreCase));

    /// <summary>Writes a JSON object of languages, each with its texts by key. Languages without texts are omitted.</summary>
    private static byte[] Write(TextFolder texts, Predicate<string> wanted) => JsonSerializer.SerializeToUtf8Bytes(
        Languages.Codes
            .Where(code => texts[code].Count > 0)
            .ToDictionary(code => code, code => texts.Complete(code).Where(text => wanted(text.Key)).ToDictionary()));

    /// <summary>
    /// Sixteen hex digits are the first 8 bytes of the hash.
    /// </summary>
    private static string VersionOf(byte[] bytes) =>
        Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(bytes))[..16];
}
