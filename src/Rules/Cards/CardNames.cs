namespace Ironvale.Rules;

/// <summary>The names and name ids of cards at a level.</summary>
public static class CardNames
{
    /// <summary>The level as it stands in full names: at least two digits.</summary>
    public static string LevelToString(int level) =>
        level <= 9 ? "0" + level.ToString(CultureInfo.InvariantCulture) : level.ToString(CultureInfo.InvariantCulture);

    public static string FullName(string name, int level) => name + LevelToString(level);

    public static int NameLevelToID(string name, int level) => NameId.Of(FullName(name, level));
}
