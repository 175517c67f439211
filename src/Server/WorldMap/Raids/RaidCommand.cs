namespace Ironvale.Server;

/// <summary>The program that fights raids. It gets the raid's folder as a further argument, and must end when its input closes.</summary>
public sealed record RaidCommand(string Program, params string[] Arguments)
{
    private const string GAME = "Ironvale", OPTION = "--raid";

    /// <summary>A raid that takes longer is ended and decided by chance.</summary>
    public TimeSpan Timeout { get; init; } = TimeSpan.FromMinutes(2);

    /// <summary>The game next to the running program; null if it isn't there.</summary>
    public static RaidCommand? FindGame()
    {
        bool isStartedByDotnet = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet";
        string ending = isStartedByDotnet ? ".dll"
            : OperatingSystem.IsWindows() ? ".exe"
            : "";
        string file = Path.Combine(AppContext.BaseDirectory, GAME + ending);
        if (!File.Exists(file))
            return null;
        return isStartedByDotnet ? new RaidCommand(Environment.ProcessPath!, file, OPTION) : new RaidCommand(file, OPTION);
    }
}
