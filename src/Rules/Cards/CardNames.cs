namespace Ironvale.Rules;

/// <summary>The names and name ids of cards at a level.</summary>
public static class CardNames
{
    /// <summary>Formats a level as in full names, with at least two digits.</summary>
    public static string LevelToString(int level) =>
        level <= 9 ? "0" + level.ToString(CultureInfo.InvariantCulture) : level.ToString(CultureInfo.InvariantCulture);

    public static string FullName(string name, int level) => name + LevelToString(level);

    public static int NameLevelToID(string name, int level) => NameId.Of(FullName(name, level));
}
