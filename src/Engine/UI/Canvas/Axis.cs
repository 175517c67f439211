/*
 * Selects X or Y in sizing and alignment code.
 */
namespace Ironvale.Engine;

public enum Axis
{
    Horizontal,
    Vertical,
}
