namespace Ironvale.Messages;

public class GetEventProgressResponse<T> : BaseServerResponse
{
    public T[]? eventProgress;
}
