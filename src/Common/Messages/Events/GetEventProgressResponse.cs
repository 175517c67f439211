/*
 * Generic so that a subclass of EventProgressRecord can take the record's place.
 */
namespace Ironvale.Messages;

public class GetEventProgressResponse<T> : BaseServerResponse
    where T : EventProgressRecord
{
    public T[]? eventProgress;
}
