/*
 * Sorts spells by purpose; None is the value when unset.
 */
namespace Ironvale.Rules;

public enum SpellRole
{
    None,
    Attack,
    Defense,
    Control,
}
