/*
 * Pairs a coreid with its charges, for BattleResult.spell_units and ChargeUpdates.
 */
namespace Ironvale.Messages;

public class ChargeInfo
{
    public string coreid = "";
    public int charges;
}
