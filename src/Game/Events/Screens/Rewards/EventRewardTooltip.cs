/*
 * Gathers up to three rewards into a Data object and gives each to its own item, which hides
 * itself when its reward is null. Opening by track looks the rewards up; opening with ready Data
 * skips that step, and both end in the same layout and placement.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the best rewards of a track and of its two leaderboards. The next press closes it.</summary>
public sealed class EventRewardTooltip : BaseTooltip
{
    [Authored] private EventRewardTooltipItem m_ProgressionRewardItem = null!;
    [Authored] private EventRewardTooltipItem m_SoloLeaderboardRewardItem = null!;
    [Authored] private EventRewardTooltipItem m_AllianceLeaderboardRewardItem = null!;

    public void Open(ProgressionComponent track) => Open(new Data
    {
        ProgressionReward = ProgressionRewardDB.Instance.GetFinalReward(track.ID),
        SoloLeaderboardReward = BestOf(LeaderboardComponentDB.Instance.GetSoloLeaderboard(track.ID)),
        AllianceLeaderboardReward = BestOf(LeaderboardComponentDB.Instance.GetAllianceLeaderboard(track.ID)),
    });

    public void Open(Data data)
    {
        OpenTooltip(data);
        m_ProgressionRewardItem.Setup(data.ProgressionReward);
        m_SoloLeaderboardRewardItem.Setup(data.SoloLeaderboardReward);
        m_AllianceLeaderboardRewardItem.Setup(data.AllianceLeaderboardReward);
        // Items have just been filled or hidden, which changes the layout, so it is rebuilt before
        // the tooltip is placed.
        LayoutPass.RebuildNow(Rect);
        PlaceAtPoint();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (Pointer.Down)
            CloseTooltip();
    }

    /// <summary>
    /// A track without this leaderboard yields null, which hides the matching item.
    /// </summary>
    private static LeaderboardReward? BestOf(LeaderboardComponent? board) => board == null ? null : LeaderboardRewardDB.Instance.GetHighestReward(board.ID);

    public sealed class Data() : TooltipData("EVENT_REWARD_TOOLTIP")
    {
        public ProgressionReward? ProgressionReward { get; init; }

        public LeaderboardReward? SoloLeaderboardReward { get; init; }

        public LeaderboardReward? AllianceLeaderboardReward { get; init; }
    }
}
