/*
 * Reports a speed-up as a plain number, so 0 is still written.
 */
namespace Ironvale.Messages;

public class SpeedUpResponse : BaseServerResponse
{
    public int speedupAmount;
}
