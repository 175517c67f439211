/*
 * Sorts soldiers by battle role; an unset role reads Assault.
 */
namespace Ironvale.Rules;

public enum CombatRole
{
    Assault,
    Heavy,
    Special,
}
