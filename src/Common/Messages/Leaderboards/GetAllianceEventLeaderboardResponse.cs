namespace Ironvale.Messages;

public class GetAllianceEventLeaderboardResponse<T> : BaseServerResponse
{
    public T[]? eventLeaderboard;
    public T? localAllianceEntry;
    public int entriesCount;
}
