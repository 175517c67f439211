namespace Ironvale.Engine;

/// <summary>The names of navigation areas. Grids register theirs when they appear.</summary>
public static class NavAreas
{
    /// <summary>The only area that obstacles do not carve.</summary>
    public const string AIR = "Air";

    /// <summary>Added to an agent's areas, it opens the ground below all obstacles on them, as for a tunnel.</summary>
    public const int BELOW_OBSTACLES = 1 << 30;

    private static readonly List<string> s_Names = [];

    static NavAreas() => Host.OnReset(s_Names.Clear);

    /// <summary>Returns −1 if no grid defines the area.</summary>
    public static int Index(string name) => s_Names.IndexOf(name);

    /// <summary>Returns the area's bit in the masks of agents and cells.</summary>
    public static int Mask(string name) => 1 << (Index(name) & 31);

    internal static void Define(IEnumerable<string> names) => s_Names.AddRange(names.Except(s_Names).ToArray());
}
