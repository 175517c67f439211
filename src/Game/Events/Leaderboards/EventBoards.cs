namespace Ironvale.Game;

/// <summary>The event of a leaderboard row, the texts of its brackets, and the bracket that the player is in.</summary>
public static class EventBoards
{
    extension(LeaderboardComponent board)
    {
        public ProgressionComponent? GetTrack() => ProgressionComponentDB.Get(board.ProgressionComponentID);

        public EventData? GetEventData() => board.GetTrack()?.GetEventData();

        public string GetEventInstanceID() => board.GetEventData()?.InstanceID ?? "";

        /// <summary>True while the ranks are final and their rewards can be claimed.</summary>
        public bool IsProgressionComponentComplete() => board.GetTrack()?.GetState() == EventState.PostPhase;
    }

    extension(LeaderboardReward reward)
    {
        public LeaderboardReward? GetPreviousReward() => Neighbour(reward, -1);

        public LeaderboardReward? GetNextReward() => Neighbour(reward, 1);

        public string GetDisplayRankPrefix() =>
            LocUtil.Localize(reward.RankingType == RankingType.Percentage ? "TXT_LeaderboardReward_Top" : "TXT_LeaderboardReward_Rank");

        /// <summary>A bracket starts one past the previous bracket of its kind: "2-3", "6%-20%".</summary>
        public string GetDisplayRank()
        {
            int start = reward.GetPreviousReward() is { } previous && previous.RankingType == reward.RankingType ? previous.RequiredRank + 1 : 1;
            string unit = reward.RankingType == RankingType.Percentage ? "%" : "";
            return start == reward.RequiredRank ? $"{start}{unit}" : $"{start}{unit}-{reward.RequiredRank}{unit}";
        }
    }

    extension(LeaderboardRewardDB table)
    {
        /// <summary>The reward for the rank that the player, or their alliance, had when the board was last read.</summary>
        public LeaderboardReward? GetRewardForLocalUserOrAlliance(string leaderboardID)
        {
            LeaderboardComponent? board = LeaderboardComponentDB.Get(leaderboardID);
            return board?.LeaderboardType == LeaderboardType.Alliance ? table.GetRewardForLocalAlliance(board) : table.GetRewardForLocalUser(board);
        }

        public LeaderboardReward? GetRewardForLocalUser(LeaderboardComponent? board) =>
            board == null ? null : table.GetLocalReward(EventLeaderboardManager.Instance!.GetUserLeaderboardCollection(board.ID));

        public LeaderboardReward? GetRewardForLocalAlliance(LeaderboardComponent? board) =>
            board == null ? null : table.GetLocalReward(EventLeaderboardManager.Instance!.GetAllianceLeaderboardCollection(board.ID));

        /// <summary>Null for a place without a reward, and until the entry has the least points for any.</summary>
        public LeaderboardReward? GetRewardForEntry(EventLeaderboardCollection board, ILeaderboardEntry entry) =>
            entry.Points >= LeaderboardComponentDB.Get(board.LeaderboardID)?.MinContribution
                ? table.GetRewardForRank(board.LeaderboardID, entry.Rank, board.TotalEntries)
                : null;

        private LeaderboardReward? GetLocalReward(EventLeaderboardCollection? board)
        {
            if (board is not { LocalEntry.Rank: >= 0 })
                return null;
            if (table.GetHighestReward(board.LeaderboardID) == null)
                Log.Warning($"Couldn't find any LeaderboardRewards for LeaderboardComponent {board.LeaderboardID}");
            return table.GetRewardForEntry(board, board.LocalEntry);
        }
    }

    private static LeaderboardReward? Neighbour(LeaderboardReward reward, int step)
    {
        LeaderboardRewardDB table = LeaderboardRewardDB.Instance;
        int index = table.GetRewardIndex(reward.LeaderboardComponentID, reward);
        return index < 0 ? null : table.GetRewardByIndex(reward.LeaderboardComponentID, index + step);
    }
}
