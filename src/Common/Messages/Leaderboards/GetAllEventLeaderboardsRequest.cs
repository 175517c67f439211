namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.LEADERBOARD_GET_ALL_EVENT_LEADERBOARDS"/>.</summary>
public class GetAllEventLeaderboardsRequest
{
    public required string eventInstanceID;
}
