namespace Ironvale.Rules;

/// <summary>Draws names in the manner of each side. The caller brings the dice: a number from 0 up to, but not including, the given one.</summary>
public static class RandomNames
{
    /// <summary>One villain in so many goes by what he does to things.</summary>
    private const int COMPOUND_ONE_IN = 16;

    /// <summary>A name that will be accepted: some pairs of words are too long or meet in an ugly one.</summary>
    public static string DrawPlayer(DesignTables tables, Faction faction, Func<int, int> roll)
    {
        string name;
        do
            name = DrawAnyPlayer(faction, roll);
        while (!PlayerNameRules.IsAllowed(tables, name));
        return name;
    }

    public static string DrawAlliance(Func<int, int> roll) => $"{Pick(NameWords.AllianceFirst, roll)} {Pick(NameWords.AllianceSecond, roll)}";

    public static string DrawIsland(Func<int, int> roll) => Pick(NameWords.IslandFirst, roll) + Pick(NameWords.IslandSecond, roll);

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
