namespace Ironvale.Rules;

/// <summary>Validates player names.</summary>
public static class PlayerNameRules
{
    public const int SHORTEST = 3;
    public const int LONGEST = 15;

    /// <summary>The prefix of the names that the server gives new accounts. Players see a translated word instead.</summary>
    public const string UNNAMED = "user ";

    public static bool IsUnnamed(string name) => name.StartsWith(UNNAMED, StringComparison.Ordinal);

    public static bool IsValidChar(char c) => c is ' ' or '.' or '[' or ']' || char.IsLetterOrDigit(c);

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
