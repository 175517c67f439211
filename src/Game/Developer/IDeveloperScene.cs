namespace Ironvale.Game.Developer;

/// <summary>
/// Something to look at and to try out on its own. Every class that implements it stands in the developers' menu and
/// opens with <c>--scene</c> and its class name.
/// </summary>
public interface IDeveloperScene
{
    /// <summary>Fills the new, empty scene.</summary>
    void Open();
}
