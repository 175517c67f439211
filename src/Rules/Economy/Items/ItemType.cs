/*
 * Splits items into kinds; ItemData starts with Max.
 */
namespace Ironvale.Rules;

public enum ItemType
{
    Consume,
    Material,
    Max,
}
