/*
 * Carries rows and a count but, unlike the event board, no local entry.
 */
namespace Ironvale.Messages;

public class GetAllianceTrophyLeaderboardResponse<T> : BaseServerResponse
    where T : LeaderboardAllianceRecord
{
    public T[]? trophyLeaderboard;
    public int entriesCount;
}
