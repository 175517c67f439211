namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.LEADERBOARD_GET_EVENT_LEADERBOARD"/>.</summary>
public class GetEventLeaderboardRequest
{
    public required int startIndex;
    public required string leaderboardID;
}
