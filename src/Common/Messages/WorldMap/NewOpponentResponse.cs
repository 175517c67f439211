/*
 * Adds map nodes and currencies to the cost of a new opponent.
 */
namespace Ironvale.Messages;

public class NewOpponentResponse : NewOpponentCostResponse
{
    public MapNode[]? addedNodes;
    public long[]? cur;
}
