/*
 * Wraps a list of charge counts, which stays empty rather than null if omitted.
 */
namespace Ironvale.Messages;

public class ChargeUpdates
{
    public List<ChargeInfo> units = [];
}
