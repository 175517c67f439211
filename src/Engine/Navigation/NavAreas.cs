namespace Ironvale.Engine;

/// <summary>Maps the names of navigation areas to mask bits. Each grid defines its areas when it is created.</summary>
public static class NavAreas
{
    /// <summary>The only area that obstacles do not carve.</summary>
    public const string AIR = "Air";

    private static readonly List<string> s_Names = [];

    static NavAreas() => Host.OnReset(s_Names.Clear);

    /// <summary>−1 when no grid has such an area.</summary>
    public static int Index(string name) => s_Names.IndexOf(name);

    /// <summary>The bit of an area in the masks of agents and cells.</summary>
    public static int Mask(string name) => 1 << (Index(name) & 31);

    internal static void Define(IEnumerable<string> names) => s_Names.AddRange(names.Except(s_Names).ToArray());
}
