namespace Ironvale.Messages;

public class GetAllLeaderboardsResponse<TUser, TAlliance> : BaseServerResponse
{
    public Dictionary<string, GetUserEventLeaderboardResponse<TUser>>? soloLeaderboards;
    public Dictionary<string, GetAllianceEventLeaderboardResponse<TAlliance>>? allianceLeaderboards;
}
