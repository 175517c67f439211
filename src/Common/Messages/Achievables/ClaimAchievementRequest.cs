namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ACHIEVEMENT_COLLECT_REWARD"/>.</summary>
public class ClaimAchievementRequest
{
    public required string achievementid;
}
