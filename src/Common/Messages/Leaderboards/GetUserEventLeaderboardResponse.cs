/*
 * The constraint is LeaderboardPlace, not LeaderboardUserRecord, so an entry with a bare rank
 * fits, too.
 */
namespace Ironvale.Messages;

public class GetUserEventLeaderboardResponse<T> : BaseServerResponse
    where T : LeaderboardPlace
{
    public T[]? eventLeaderboard;
    public T? localUserEntry;
    public int entriesCount;
}
