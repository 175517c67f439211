namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.STORE_GET_LIST"/>.</summary>
public class GetStoreItemListRequest
{
    public int dev_current_ts;
}
