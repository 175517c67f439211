namespace Ironvale.Game.Developer;

/// <summary>
/// A scene for viewing and trying one thing in isolation. Every implementation appears in the developer menu and opens with
/// <c>--scene</c> and its class name.
/// </summary>
public interface IDeveloperScene
{
    /// <summary>Fills the new, empty scene.</summary>
    void Open();
}
