namespace Ironvale.Game;

/// <summary>Whether a squad may be dropped on a tile, and if not, why.</summary>
public enum DeployableState
{
    None,
    Deployable,
    NotPlayable,
    Blocked,
    CantPathTo,
}
