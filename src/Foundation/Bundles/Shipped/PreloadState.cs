namespace Ironvale.Game;

/// <summary>The loading state of the bundles that ship with the program.</summary>
public enum PreloadState
{
    NotStarted,
    InProgress,
    ReadyToComplete,
    ErrorOnStart,
    ErrorOnFinish,
    Finished,
}
