/*
 * Keeps featured news in a list of its own; a null list is omitted.
 */
namespace Ironvale.Messages;

public class GetNewsResponse<T> : BaseServerResponse
    where T : NewsRecord
{
    public T[]? featureNews;
    public T[]? news;
}
