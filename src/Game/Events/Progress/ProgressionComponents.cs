namespace Ironvale.Game;

/// <summary>The player's progress on a track, and the track's rewards and leaderboards.</summary>
public static class ProgressionComponents
{
    extension(ProgressionComponent track)
    {
        /// <summary>The name of the unit whose damage counts, so that one text can serve every unit.</summary>
        public string[] GetDescriptionArgs() =>
            track is { ProgressionTrigger: AchievableType.DealDamageWithUnit, TriggerVar01.Length: > 0 }
            && CardDB.GetCardDataByName(track.TriggerVar01) is { } unit
                ? [unit.GetTextName()]
                : [];

        public LeaderboardComponent[] GetLeaderboards() => LeaderboardComponentDB.Instance.ByProgressionComponentID(track.ID);

        public bool HasLeaderboards() => track.GetLeaderboards().Length > 0;

        /// <summary>Null only if the track's event doesn't exist.</summary>
        public EventProgress? GetEventProgress() =>
            track.GetEventData() is { } row ? EventProgressionManager.Instance!.GetCachedProgress(row.InstanceID) : null;

        public long GetProgressValue() => track.GetEventProgress()?.GetProgress(track.ID) ?? 0;

        public ProgressionReward[] GetRewards() => ProgressionRewardDB.Instance.ByProgressionComponentID(track.ID);

        /// <summary>The first reward that isn't collected yet; null after the last.</summary>
        public ProgressionReward? GetNextReward() =>
            Array.Find(track.GetRewards(), reward => track.GetEventProgress()?.IsProgressionRewardCollected(reward.ID) != true);

        public long GetFinalRewardValue() => ProgressionRewardDB.Instance.GetFinalReward(track.ID)?.PointsRequired ?? 0;
    }

    /// <summary>How full a bar is on which each of these consecutive rewards has an equal segment; negative before its start.</summary>
    public static float GetSegmentedShare(IReadOnlyList<ProgressionReward> rewards, float points)
    {
        int reached = rewards.TakeWhile(reward => points >= reward.PointsRequired).Count();
        if (reached == rewards.Count)
            return reached == 0 ? 0 : 1;
        float from = rewards[reached].GetPreviousReward()?.PointsRequired ?? 0, to = rewards[reached].PointsRequired;
        return (reached + (to > from ? (points - from) / (to - from) : 0)) / rewards.Count;
    }
}
