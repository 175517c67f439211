namespace Ironvale.Rules;

/// <summary>
/// Generates names in each faction's style. The caller supplies the random function, which returns a number from 0 up to, but not
/// including, its argument.
/// </summary>
public static class RandomNames
{
    /// <summary>One Skarn name in this many is a compound of a noun and a verb.</summary>
    private const int COMPOUND_ONE_IN = 16;

    /// <summary>Returns a valid name; some word pairs are too long or form a banned word.</summary>
    public static string DrawPlayer(DesignTables tables, Faction faction, Func<int, int> roll)
    {
        string name;
        do
            name = DrawAnyPlayer(faction, roll);
        while (!PlayerNameRules.IsAllowed(tables, name));
        return name;
    }

    public static string DrawAlliance(Func<int, int> roll) => $"{Pick(NameWords.AllianceFirst, roll)} {Pick(NameWords.AllianceSecond, roll)}";

    private static string DrawAnyPlayer(Faction faction, Func<int, int> roll)
    {
        if (faction == Faction.Brask)
            return $"{Pick(NameWords.HeroNicknames, roll)} {Pick(NameWords.HeroSurnames, roll)}";
        return roll(COMPOUND_ONE_IN) == 0
            ? Pick(NameWords.SkarnNouns, roll) + Pick(NameWords.SkarnVerbs, roll)
            : $"{Pick(NameWords.SkarnNicknames, roll)} {Pick(NameWords.SkarnSurnames, roll)}";
    }

    private static string Pick(IReadOnlyList<string> words, Func<int, int> roll) => words[roll(words.Count)];
}
