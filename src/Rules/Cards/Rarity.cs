/*
 * Grades cards by rarity; NumTypes counts the grades before it.
 */
namespace Ironvale.Rules;

public enum Rarity
{
    Common,
    Rare,
    Epic,
    Legendary,
    NumTypes,
}
