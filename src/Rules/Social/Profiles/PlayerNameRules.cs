namespace Ironvale.Rules;

/// <summary>What a player may call himself.</summary>
public static class PlayerNameRules
{
    public const int SHORTEST = 3;
    public const int LONGEST = 15;

    /// <summary>The beginning of names that nobody chose.</summary>
    public const string UNNAMED = "user ";

    public static bool IsValidChar(char c) => c is ' ' or '.' or '[' or ']' || char.IsLetterOrDigit(c);

    /// <summary>Length, characters and blanks; says nothing about what the name means.</summary>
    public static bool IsWellFormed(string name) =>
        name.Length is >= SHORTEST and <= LONGEST
        && name.All(IsValidChar)
        && name[0] != ' '
        && name[^1] != ' '
        && !name.Contains("  ", StringComparison.Ordinal);

    public static bool IsAllowed(DesignTables tables, string name) =>
        IsWellFormed(name)
        && !name.StartsWith(UNNAMED, StringComparison.Ordinal)
        && !tables.BannedWords.ContainsBannedWord(name);
}
