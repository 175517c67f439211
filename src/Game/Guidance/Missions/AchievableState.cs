/*
 * The order matters: missions are sorted by descending state, Claimed first.
 */
namespace Ironvale.Game;

public enum AchievableState
{
    None,
    Available,
    Complete,
    Claimed,
}
