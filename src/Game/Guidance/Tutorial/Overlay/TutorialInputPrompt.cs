namespace Ironvale.Game;

/// <summary>The arrow that points at a target: down from above it, or up from below it.</summary>
public enum TutorialInputPrompt
{
    None,
    DownArrow,
    UpArrow,
}
