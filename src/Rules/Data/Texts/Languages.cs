namespace Ironvale.Rules;

/// <summary>The game's languages by code. English comes first; the others are checked against it.</summary>
public static class Languages
{
    public const string ENGLISH = "en";

    /// <summary>In a search, the number that stands for all languages.</summary>
    public const int ANY = -1;

    public static IReadOnlyList<string> Codes { get; } = [ENGLISH, "fr", "de", "ko", "ja", "zh-CN", "zh-TW", "es-US"];
}
