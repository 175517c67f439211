namespace Ironvale.Game.UI;

/// <summary>What the player can do next with the active locker.</summary>
public enum GachaStatus
{
    Normal,
    ReadyToClaim,
    ReadyToReset,

    /// <summary>There is no locker, or its counts make no sense.</summary>
    Max,
}
