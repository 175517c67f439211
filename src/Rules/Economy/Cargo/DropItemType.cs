/*
 * Selects how a drop row's item name is understood and what DropRoller does with it.
 */
namespace Ironvale.Rules;

public enum DropItemType
{
    None,
    Card,
    DropTable,
    Currency,
    Item,
    Cargo,
}
