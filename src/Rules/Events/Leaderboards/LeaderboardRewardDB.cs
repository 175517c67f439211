/*
 * Groups the leaderboard rewards by board once all sheets are loaded, and sorts each group so that
 * the best bracket comes first. The queries scan or index that sorted array, so the first match is
 * the best reward, and an index means a place in this order. A board without rewards gives an
 * empty array, null or -1.
 */
namespace Ironvale.Rules;

/// <summary>The leaderboard brackets: absolute ranks first, then percentiles, each starting with the best.</summary>
public sealed class LeaderboardRewardDB : DataBase<LeaderboardReward, string>
{
    private static readonly LeaderboardReward[] s_None = [];

    private Dictionary<string, LeaderboardReward[]> m_ByLeaderboardComponentID = [];

    public LeaderboardReward[] ByLeaderboardComponentID(string boardID) => m_ByLeaderboardComponentID.GetValueOrDefault(boardID, s_None);

    public LeaderboardReward[] GetRewardsOfType(string boardID, RankingType type) =>
        [.. ByLeaderboardComponentID(boardID).Where(row => row.RankingType == type)];

    public LeaderboardReward? GetHighestReward(string boardID) => ByLeaderboardComponentID(boardID).FirstOrDefault();

    /// <summary>The reward for a zero-based rank.</summary>
    public LeaderboardReward? GetRewardForRank(string boardID, int rank, int total)
    {
        // The cast prevents integer division, which would turn any share below 1 into 0.
        float share = (float)rank / total;
        foreach (LeaderboardReward row in ByLeaderboardComponentID(boardID))
        {
            // A zero-based rank meets a one-based limit, so an absolute bracket of 10 takes rank 9
            // but not 10. For percentiles, rank 20 of 100 gives 0.2 and fits a bracket of 25.
            if (row.RankingType == RankingType.Absolute ? row.RequiredRank > rank : share <= row.RequiredRank * 0.01f)
                return row;
        }

        return null;
    }

    public int GetRewardIndex(string boardID, LeaderboardReward reward) => Array.IndexOf(ByLeaderboardComponentID(boardID), reward);

    public LeaderboardReward? GetRewardByIndex(string boardID, int index) => ByLeaderboardComponentID(boardID).ElementAtOrDefault(index);

    /// <summary>
    /// Sorting by RankingType relies on Absolute being declared before Percentage.
    /// </summary>
    protected override void OnAllSheetsLoaded() =>
        m_ByLeaderboardComponentID = GetValues()
            .GroupBy(row => row.LeaderboardComponentID)
            .ToDictionary(rows => rows.Key, rows => rows.OrderBy(row => row.RankingType).ThenBy(row => row.RequiredRank).ToArray());
}
