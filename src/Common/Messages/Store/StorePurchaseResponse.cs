/*
 * Adds a cost and currencies to CargoResponse, so a purchase can also deliver cargo.
 */
namespace Ironvale.Messages;

public class StorePurchaseResponse : CargoResponse
{
    public long cost;
    public long[]? cur;
}
