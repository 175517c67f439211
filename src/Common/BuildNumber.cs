using System.Globalization;

namespace Ironvale;

/// <summary>
/// The number of the program that this content was built with. It changes with the source of the game, so that a server can tell whether a
/// game fits its content and rules.
/// </summary>
public static class BuildNumber
{
    private const string FILE = "build";

    /// <summary>0 if the folder doesn't have one.</summary>
    public static int Read(string contentFolder) =>
        File.Exists(PathIn(contentFolder)) ? int.Parse(File.ReadAllText(PathIn(contentFolder)), CultureInfo.InvariantCulture) : 0;

    public static void Write(string contentFolder, int number) => File.WriteAllText(PathIn(contentFolder), number.ToString(CultureInfo.InvariantCulture));

    private static string PathIn(string contentFolder) => Path.Combine(contentFolder, FILE);
}
