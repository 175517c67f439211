namespace Ironvale.Messages;

/// <summary>The lists of tasks, each with the player's progress.</summary>
public class GetAchievableListResponse : BaseServerResponse
{
    public Dictionary<string, MissionUpdate>? missions;
    public MegaMissionUpdate? mission_monthly;
    public Dictionary<string, AchievementUpdate>? achievements;
    public Dictionary<string, TipUpdate>? tips;
}
