/*
 * Requires full user records, unlike the event board, and has no local entry.
 */
namespace Ironvale.Messages;

public class GetUserTrophyLeaderboardResponse<T> : BaseServerResponse
    where T : LeaderboardUserRecord
{
    public T[]? trophyLeaderboard;
    public int entriesCount;
}
