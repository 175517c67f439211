/*
 * Tells what a price component consists of; CostData starts with Max.
 */
namespace Ironvale.Rules;

public enum CostType
{
    Item,
    Material,
    Currency,
    Max,
}
