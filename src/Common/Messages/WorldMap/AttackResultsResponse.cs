/*
 * Returns what an attack can affect: resource buildings, currencies, log, trophies and resource
 * boat, each null if absent.
 */
namespace Ironvale.Messages;

public class AttackResultsResponse : BaseServerResponse
{
    public ResourceBuilding[]? resourceBuildings;
    public long[]? cur;
    public ActivityLogItem[]? activityLog;
    public int[]? totalTrophies;
    public ResourceBoat? resourceBoat;
}
