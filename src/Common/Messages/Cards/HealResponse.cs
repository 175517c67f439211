/*
 * Answers a healing request; a null cur is omitted, which means unchanged.
 */
namespace Ironvale.Messages;

public class HealResponse : BaseServerResponse
{
    public long[]? cur;
}
