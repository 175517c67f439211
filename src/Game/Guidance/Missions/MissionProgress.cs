/*
 * Looks up a mission's data row in MissionDB by its AchievableID.
 */
namespace Ironvale.Game;

public sealed class MissionProgress : AchievableProgress<MissionData>
{
    public override MissionData GetData() => MissionDB.Get(AchievableID)!;
}
