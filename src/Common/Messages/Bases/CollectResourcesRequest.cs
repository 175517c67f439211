namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_COLLECT_RESOURCE"/>.</summary>
public class CollectResourcesRequest
{
    public required int id;
}
