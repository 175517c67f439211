/*
 * Returns the time as a long, 0 if absent.
 */
namespace Ironvale.Messages;

public class GetTimeResponse : BaseServerResponse
{
    public long time;
}
