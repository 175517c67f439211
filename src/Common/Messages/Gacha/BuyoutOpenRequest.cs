namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.BUYOUT_OPEN"/>.</summary>
public class BuyoutOpenRequest
{
    public required string gachaid;
    public required int qty;
}
