/*
 * Separates soldier kinds; IsHumanoid accepts Troop and Hero, not Vehicle.
 */
namespace Ironvale.Rules;

public enum SoldierClass
{
    Troop,
    Hero,
    Vehicle,
}
