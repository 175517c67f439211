namespace Ironvale.Messages;

/// <summary>The body of the requests for a page of any trophy leaderboard.</summary>
public class GetTrophyLeaderboardRequest
{
    public required int startIndex;
}
