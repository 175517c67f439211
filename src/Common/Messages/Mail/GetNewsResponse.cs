namespace Ironvale.Messages;

public class GetNewsResponse<T> : BaseServerResponse
{
    public T[]? featureNews;
    public T[]? news;
}
