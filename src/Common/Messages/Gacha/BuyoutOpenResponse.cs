/*
 * Wraps the drawn prizes; ClaimFinalItemResponse inherits the same shape.
 */
namespace Ironvale.Messages;

public class BuyoutOpenResponse : BaseServerResponse
{
    public BuyoutItemInfo? buyout_item;
}
