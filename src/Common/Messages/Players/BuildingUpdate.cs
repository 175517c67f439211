/*
 * Holds one building's data as plain fields; the position and state are text, so compare them with
 * strings such as STATE_COMPLETED.
 */
namespace Ironvale.Messages;

public class BuildingUpdate
{
    public const string STATE_COMPLETED = "0";

    public string buildingType = "";
    public string x = "0";
    public string z = "0";
    public string state = "";
    public int faction;
    public long startTime;
    public long startTimeResource;
    public int uncollectedResource;
}
