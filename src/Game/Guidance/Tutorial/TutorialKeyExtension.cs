namespace Ironvale.Game;

/// <summary>Distinguishes the linear tutorial of a new player (on rails) from the later, optional chunks (off rails).</summary>
public static class TutorialKeyExtension
{
    public static bool IsOnRails(this TutorialKey key) => key is > TutorialKey.None and < TutorialKey.LastOnRailsChunk;

    public static bool IsOffRails(this TutorialKey key) => key is > TutorialKey.OffRails_First and < TutorialKey.OffRails_Last;
}
