/*
 * Places a banner through IAds.Create, where Center is the default, or IAd.Move.
 */
namespace Ironvale.Engine;

public enum AdPosition
{
    Top,
    Bottom,
    Center,
}
