namespace Ironvale.Rules;

/// <summary>The languages of the game by their codes. English comes first: the others are held against it.</summary>
public static class Languages
{
    public const string ENGLISH = "en";

    public static IReadOnlyList<string> Codes { get; } = [ENGLISH, "fr", "de", "ko", "ja", "zh-CN", "zh-TW", "es-US"];
}
