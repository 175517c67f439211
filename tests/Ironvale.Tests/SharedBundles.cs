namespace Ironvale.Tests;

/// <summary>The bundles that tests have downloaded, for all of them: downloading them anew took a sixth of each test.</summary>
internal static class SharedBundles
{
    private static readonly string s_Folder = Path.Combine(Path.GetTempPath(), "ironvale-test-bundles");

    /// <summary>Lets the game with this data folder use them. Windows allows links only to some users, so tests download there.</summary>
    public static void LinkTo(string dataFolder)
    {
        string link = Path.Combine(dataFolder, "bundles");
        if (OperatingSystem.IsWindows() || Path.Exists(link))
            return;
        Directory.CreateDirectory(s_Folder);
        Directory.CreateDirectory(dataFolder);
        Directory.CreateSymbolicLink(link, s_Folder);
    }
}
