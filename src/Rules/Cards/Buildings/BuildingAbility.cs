/*
 * Lists what buildings can do; None fills unset ability slots.
 */
namespace Ironvale.Rules;

public enum BuildingAbility
{
    None,
    Spawn,
    ProduceResource,
    StoreResource,
}
