namespace Ironvale.Game.UI;

/// <summary>What helps against a defender. Each has texts of its own.</summary>
public enum Remedy
{
    AimUp,
    GoClose,
    KeepAway,
    SendSturdy,

    /// <summary>With a spell that the player owns.</summary>
    Stop,
    JoinForces,
    LandAway,
}
