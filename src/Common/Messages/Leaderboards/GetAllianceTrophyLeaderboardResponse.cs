namespace Ironvale.Messages;

public class GetAllianceTrophyLeaderboardResponse<T> : BaseServerResponse
{
    public T[]? trophyLeaderboard;
    public int entriesCount;
}
