namespace Ironvale.ContentBuild.Packing;

/// <summary>The names of the packed content; the game looks for exactly these.</summary>
public static class PackedNames
{
    /// <summary>The bundle that ships with the program and is always loaded.</summary>
    public const string RESOURCES = "resources";

    public const string GAME_SET = "ABM";
    public const string DATA_SET = "DataABM";

    /// <summary>Everything else belongs to the game's set.</summary>
    private static readonly string[] s_DataBundles = ["bin", "tutorial", "goto", "language_source"];

    public static string SetOf(string bundle) => s_DataBundles.Contains(bundle) ? DATA_SET : GAME_SET;
}
