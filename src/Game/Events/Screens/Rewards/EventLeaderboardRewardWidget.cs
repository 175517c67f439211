/*
 * Adds a bracket's rank texts to the image and quantity that the inherited Setup fills, and makes
 * a click on the reward open its tooltip.
 */
namespace Ironvale.Game;

/// <summary>A bracket of ranks and its reward.</summary>
public sealed class EventLeaderboardRewardWidget : EventRewardWidget
{
    [Authored] private Text m_RankPrefixText = null!;
    [Authored] private Text m_RankText = null!;

    public void Setup(LeaderboardReward reward)
    {
        Setup(reward, static clicked => RewardBar.ShowTooltip(clicked));
        LocUtil.AssignText(m_RankPrefixText, reward.GetDisplayRankPrefix());
        LocUtil.AssignText(m_RankText, reward.GetDisplayRank());
    }
}
