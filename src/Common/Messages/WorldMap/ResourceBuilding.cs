/*
 * Holds one building's uncollected resources; the start time is an int here, but a long in
 * BuildingUpdate.
 */
namespace Ironvale.Messages;

public class ResourceBuilding
{
    public int id;
    public int startTimeResource;
    public int uncollectedResource;
}
