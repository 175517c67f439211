/*
 * Adds to the base response what completing a building brought: its cost, experience and optional
 * unlocks.
 */
namespace Ironvale.Messages;

public class BuildingCompletionUpdate : BaseServerResponse
{
    public long gemCost;
    public long[]? cur;
    public long expEarned;
    public long exp;
    public AreaUnlock? areaUnlock;
    public GetAchievableListResponse? achievables;
}
