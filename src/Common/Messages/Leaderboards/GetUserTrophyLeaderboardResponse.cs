namespace Ironvale.Messages;

public class GetUserTrophyLeaderboardResponse<T> : BaseServerResponse
{
    public T[]? trophyLeaderboard;
    public int entriesCount;
}
