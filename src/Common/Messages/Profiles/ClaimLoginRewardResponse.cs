/*
 * Returns the calendar of a claimed login reward, with optional cargo and currencies.
 */
namespace Ironvale.Messages;

public class ClaimLoginRewardResponse : BaseServerResponse
{
    public string? calendarid;
    public CargoOpenedResult? cargo_item;
    public long[]? cur;
}
