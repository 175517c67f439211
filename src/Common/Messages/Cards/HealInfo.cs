/*
 * Lists units to heal; the two switches are ints without FlagConverter, so they take numbers, not
 * true or false.
 */
namespace Ironvale.Messages;

public class HealInfo
{
    public int instantBuild;
    public List<UnitHealInfo> units = [];
    public int instant_heal;
}
