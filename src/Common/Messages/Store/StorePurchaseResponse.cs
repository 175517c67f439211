namespace Ironvale.Messages;

public class StorePurchaseResponse : BaseServerResponse
{
    public long cost;
    public long[]? cur;
}
