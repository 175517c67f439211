/*
 * Returns cur and, through areaUnlock, up to two buildings on new land.
 */
namespace Ironvale.Messages;

public class BuildingUpgradeResponse : BaseServerResponse
{
    public long[]? cur;
    public AreaUnlock? areaUnlock;
}
