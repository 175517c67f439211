namespace Ironvale.Rules;

/// <summary>Validates player names.</summary>
public static class PlayerNameRules
{
    public const int SHORTEST = 3;
    public const int LONGEST = 15;

    /// <summary>The prefix of the names that the server gives new accounts. Players see a translated word instead.</summary>
    public const string UNNAMED = "user ";

    /// <summary>The fillers of the Korean script and the empty Braille pattern, which count as letters or symbols.</summary>
    private const string BLANK_LETTERS = "\u115F\u1160\u2800\u3164\uFFA0";

    public static bool IsUnnamed(string name) => name.StartsWith(UNNAMED, StringComparison.Ordinal);

    public static bool IsValidChar(char c) => c is ' ' or '.' or '[' or ']' || char.IsLetterOrDigit(c) && !IsInvisible(c);

    /// <summary>With such characters two names could look the same.</summary>
    public static bool IsInvisible(char c) =>
        c != ' ' && char.IsWhiteSpace(c) || char.GetUnicodeCategory(c) == UnicodeCategory.Format || BLANK_LETTERS.Contains(c);

    /// <summary>Checks length, characters and spaces, but not the meaning.</summary>
    public static bool IsWellFormed(string name) =>
        name.Length is >= SHORTEST and <= LONGEST
        && name.All(IsValidChar)
        && name[0] != ' '
        && name[^1] != ' '
        && !name.Contains("  ", StringComparison.Ordinal);

    public static bool IsAllowed(DesignTables tables, string name) =>
        IsWellFormed(name)
        && !IsUnnamed(name)
        && !tables.BannedWords.ContainsBannedWord(name);
}
