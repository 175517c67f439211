/*
 * Returns cur alone, which stays null unless set.
 */
namespace Ironvale.Messages;

public class AdjustCurrencyResponse : BaseServerResponse
{
    public long[]? cur;
}
