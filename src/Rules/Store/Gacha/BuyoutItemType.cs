/*
 * Sorts locker prizes by the kind of thing won.
 */
namespace Ironvale.Rules;

public enum BuyoutItemType
{
    None,
    Currency,
    Item,
    Card,
    Cargo,
    Blank,
}
