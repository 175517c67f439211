namespace Ironvale.Game;

/// <summary>The player's response to the tutorial's warning about a large download.</summary>
public static class DownloadWarningStep
{
    static DownloadWarningStep() => Host.OnReset(static () =>
    {
        Accepted = true;
        ShowedWarning = false;
    });

    /// <summary>True unless the player has declined.</summary>
    public static bool Accepted { get; set; } = true;

    public static bool ShowedWarning { get; set; }
}
