/*
 * Finds its table row by the ID that Init stored.
 */
namespace Ironvale.Game;

public sealed class AchievementProgress : AchievableProgress<AchievementData>
{
    public override AchievementData GetData() => AchievementDB.Get(AchievableID)!;
}
