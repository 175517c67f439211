/*
 * Returns alliance rows beside the local alliance's own entry, which is omitted when null.
 */
namespace Ironvale.Messages;

public class GetAllianceEventLeaderboardResponse<T> : BaseServerResponse
    where T : LeaderboardAllianceRecord
{
    public T[]? eventLeaderboard;
    public T? localAllianceEntry;
    public int entriesCount;
}
