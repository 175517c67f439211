/*
 * Returns the state of the world map, with added nodes kept apart from existing ones and unlocked
 * areas keyed by text.
 */
namespace Ironvale.Messages;

public class InvasionLoadResponse : BaseServerResponse
{
    public MapNode[]? addedNodes;
    public MapNode[]? existingNodes;
    public Dictionary<string, int>? unlockedAreas;
    public int radarLevel;
    public int[]? trophies;
    public long serverTime;
    public ActivityLogItem[]? activityLog;
}
