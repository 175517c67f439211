/*
 * Holds the resource boat's start time, node count and amount.
 */
namespace Ironvale.Messages;

public class ResourceBoat
{
    public long startTime;
    public int nodeCount;
    public long amount;
}
