/*
 * Returns the cost of a new opponent; NewOpponentResponse extends it.
 */
namespace Ironvale.Messages;

public class NewOpponentCostResponse : BaseServerResponse
{
    public int new_opponent_cost;
}
