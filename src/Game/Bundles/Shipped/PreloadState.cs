namespace Ironvale.Game;

/// <summary>How far the bundles are that ship with the program.</summary>
public enum PreloadState
{
    NotStarted,
    InProgress,
    ReadyToComplete,
    ErrorOnStart,
    ErrorOnFinish,
    Finished,
}
