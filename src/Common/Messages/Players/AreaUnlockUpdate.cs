/*
 * Reports an area unlock; baseAreaLevel is written even when the nullable members are omitted.
 */
namespace Ironvale.Messages;

public class AreaUnlockUpdate : BaseServerResponse
{
    public long[]? cur;
    public long baseAreaLevel;
    public AreaUnlock? areaUnlock;
    public GetAchievableListResponse? achievables;
}
