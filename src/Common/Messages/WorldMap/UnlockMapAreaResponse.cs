/*
 * Returns the result of unlocking an area: added nodes, cost, currencies, trophies and
 * achievables.
 */
namespace Ironvale.Messages;

public class UnlockMapAreaResponse : BaseServerResponse
{
    public MapNode[]? addedNodes;
    public int areaID;
    public int[]? trophies;
    public long[]? cur;
    public int oilCost;
    public GetAchievableListResponse? achievables;
}
