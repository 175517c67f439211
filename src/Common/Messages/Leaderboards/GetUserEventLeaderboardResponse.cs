namespace Ironvale.Messages;

public class GetUserEventLeaderboardResponse<T> : BaseServerResponse
{
    public T[]? eventLeaderboard;
    public T? localUserEntry;
    public int entriesCount;
}
