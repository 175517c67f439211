/*
 * Names one unit in HealInfo.units; an omitted coreid stays empty, not null.
 */
namespace Ironvale.Messages;

public class UnitHealInfo
{
    public string coreid = "";
}
