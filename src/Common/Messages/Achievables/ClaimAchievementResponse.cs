/*
 * Adds the achievement's id, null unless set, to the claim fields.
 */
namespace Ironvale.Messages;

public class ClaimAchievementResponse : ClaimResponse
{
    public string? achievementid;
}
