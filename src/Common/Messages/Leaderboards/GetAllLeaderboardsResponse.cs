namespace Ironvale.Messages;

/// <summary>Each board is a whole response, with its own "success".</summary>
public class GetAllLeaderboardsResponse<TUser, TAlliance> : BaseServerResponse
    where TUser : LeaderboardUserRecord
    where TAlliance : LeaderboardAllianceRecord
{
    public Dictionary<string, GetUserEventLeaderboardResponse<TUser>>? soloLeaderboards;
    public Dictionary<string, GetAllianceEventLeaderboardResponse<TAlliance>>? allianceLeaderboards;
}
