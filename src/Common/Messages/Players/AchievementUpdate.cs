/*
 * Adds the achievement's id to the inherited counts, which do not say what they belong to.
 */
namespace Ironvale.Messages;

public class AchievementUpdate : AchievableUpdate
{
    public string achievementid = "";
}
