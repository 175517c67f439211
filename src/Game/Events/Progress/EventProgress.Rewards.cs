/*
 * Answers from the record's dictionaries which track and leaderboard rewards the player has earned
 * and not yet taken. The two CanCollect methods join the stored points, ranks and flags with the
 * database rows, and the list, Has and count methods run the keys of the flag dictionaries through
 * them. A reward whose ID is not a key is therefore never listed or counted. Nothing is granted
 * here: the setters only mark a reward as taken, so whoever pays it must also set its flag, or it
 * stays on offer.
 */
namespace Ironvale.Game;

/// <summary>Which rewards of the tracks and leaderboards are collected, and which can be.</summary>
public sealed partial class EventProgress
{
    /// <summary>
    /// The threshold itself is enough: with 500 points required, 500 passes and 499 does not. A
    /// track that the record doesn't list fails even if the reward needs 0 points, because
    /// TryGetProgress returns false.
    /// </summary>
    public bool CanCollectProgressionReward(string progressionRewardID) =>
        ProgressionRewardDB.TryGet(progressionRewardID, out ProgressionReward? reward)
        && TryGetProgress(reward.ProgressionComponentID, out long points) && points >= reward.PointsRequired
        && !IsProgressionRewardCollected(progressionRewardID);

    /// <summary>
    /// An ID that the record doesn't list reads as not collected.
    /// </summary>
    public bool IsProgressionRewardCollected(string rewardID) => ProgressionRewards.GetValueOrDefault(rewardID);

    public void SetProgressionRewardCollected(string rewardID) => SetCollected(ProgressionRewards, rewardID);

    /// <summary>The rewards that are reached and not collected; a null group means all groups.</summary>
    public List<string> GetUncollectedProgressionRewardIDs(string progressionComponentID, int? displayGroup = null) =>
    [
        .. from id in ProgressionRewards.Keys
           where CanCollectProgressionReward(id)
           let reward = ProgressionRewardDB.Get(id)!
           where reward.ProgressionComponentID == progressionComponentID && (displayGroup == null || reward.DisplayGroupIndex == displayGroup)
           select id,
    ];

    public List<string> GetSortedUncollectedProgressionRewardIDs(string progressionComponentID, int? displayGroup = null)
    {
        List<string> ids = GetUncollectedProgressionRewardIDs(progressionComponentID, displayGroup);
        // Sorting in place is harmless, as the list was built for this call and isn't part of the
        // record.
        ids.Sort(EventRewards.CompareByPointsRequired);
        return ids;
    }

    public bool HasUncollectedProgressionRewards(string progressionComponentID, int? displayGroup = null) =>
        GetUncollectedProgressionRewardIDs(progressionComponentID, displayGroup).Count > 0;

    /// <summary>
    /// The rank only has to be present; its value isn't looked at, so the -1 of an empty record
    /// passes this step. The reward lookup and the minimum contribution then decide: with a minimum
    /// of 100, 99 points give nothing even if the rank has a reward.
    /// </summary>
    public bool CanCollectLeaderboardReward(string leaderboardComponentID) =>
        !IsLeaderboardRewardCollected(leaderboardComponentID)
        && TryGetLeaderboardRank(leaderboardComponentID, out _)
        && LeaderboardPoints.TryGetValue(leaderboardComponentID, out long points)
        && LeaderboardComponentDB.TryGet(leaderboardComponentID, out LeaderboardComponent? board)
        && board.IsProgressionComponentComplete()
        && LeaderboardRewardDB.Instance.GetRewardForLocalUserOrAlliance(leaderboardComponentID) != null
        && points >= board.MinContribution;

    public bool IsLeaderboardRewardCollected(string leaderboardComponentID) => LeaderboardRewards.GetValueOrDefault(leaderboardComponentID);

    public void SetLeaderboardRewardCollected(string leaderboardComponentID) => SetCollected(LeaderboardRewards, leaderboardComponentID);

    /// <summary>The leaderboards whose reward can be collected; a null track means all tracks.</summary>
    public List<string> GetUncollectedLeaderboardIDs(string? progressionComponentID = null) =>
    [
        .. LeaderboardRewards.Keys.Where(id => CanCollectLeaderboardReward(id)
            && (progressionComponentID == null || LeaderboardComponentDB.Get(id)!.ProgressionComponentID == progressionComponentID)),
    ];

    public bool HasUncollectedLeaderboardRewards(string? progressionComponentID = null) => GetUncollectedLeaderboardIDs(progressionComponentID).Count > 0;

    public bool HasUncollectedProgressionOrLeaderboardRewards(string progressionComponentID) =>
        HasUncollectedProgressionRewards(progressionComponentID) || HasUncollectedLeaderboardRewards(progressionComponentID);

    /// <summary>
    /// Covers the whole event: rewards of all tracks plus one for each leaderboard that can be
    /// collected.
    /// </summary>
    public int GetUncollectedRewardCount() => ProgressionRewards.Keys.Count(CanCollectProgressionReward) + GetUncollectedLeaderboardIDs().Count;

    public void ResetRewardState() => SetAllCollected(false);

    /// <summary>
    /// Keeps the set of IDs and gives each the same flag. With true, every CanCollect check on a
    /// listed ID fails from then on; with false, what has been earned can be collected again.
    /// </summary>
    public void SetAllCollected(bool isCollected)
    {
        // A new dictionary replaces the old one, so a reference taken before this call still shows
        // the old flags.
        ProgressionRewards = ProgressionRewards.Keys.ToDictionary(static id => id, _ => isCollected);
        LeaderboardRewards = LeaderboardRewards.Keys.ToDictionary(static id => id, _ => isCollected);
    }

    private static void SetCollected(Dictionary<string, bool> flags, string id)
    {
        // Unknown IDs are ignored, so marking a reward can't add a key that the lists above would
        // then go through.
        if (flags.ContainsKey(id))
            flags[id] = true;
    }
}
