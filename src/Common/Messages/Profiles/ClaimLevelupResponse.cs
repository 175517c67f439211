/*
 * Returns the last rewarded level and, if present, opened cargo and currencies.
 */
namespace Ironvale.Messages;

public class ClaimLevelupResponse : BaseServerResponse
{
    public int lastLevelRewarded;
    public CargoOpenedResult? cargo_item;
    public long[]? cur;
}
