namespace Ironvale.Game;

/// <summary>What the player said to a large download that the tutorial announced.</summary>
public static class DownloadWarningStep
{
    static DownloadWarningStep() => Host.OnReset(static () =>
    {
        Accepted = true;
        ShowedWarning = false;
    });

    /// <summary>True until he refuses.</summary>
    public static bool Accepted { get; set; } = true;

    public static bool ShowedWarning { get; set; }
}
