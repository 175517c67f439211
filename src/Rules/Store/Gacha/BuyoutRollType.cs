/*
 * Tells how a prize is won; BuyoutRoller leaves out BuyoutFinalItem.
 */
namespace Ironvale.Rules;

public enum BuyoutRollType
{
    None,
    Guaranteed,
    Random,
    BuyoutRandom,
    BuyoutFinalItem,
}
