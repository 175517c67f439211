/*
 * Tells what a finger did between the previous frame and this one.
 */
namespace Ironvale.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Resting,
    Ended,
}
