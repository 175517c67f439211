/*
 * Builds one row per reward of a board from an example row. Setup is called after the screen has
 * been opened and can be repeated for another board.
 */
namespace Ironvale.Game.UI;

/// <summary>Lists the brackets of a leaderboard with their rewards.</summary>
public sealed class EventLeaderboardRewardScreen : Screen
{
    private readonly List<EventLeaderboardRewardWidget> m_Rows = [];

    [Authored] private Text m_TitleText = null!;
    [Authored] private EventLeaderboardRewardWidget m_RewardExample = null!;
    [Authored] private ScrollView m_ScrollBox = null!;

    public void Setup(LeaderboardComponent board)
    {
        LocUtil.AssignText(m_TitleText, LocUtil.Localize("Text_EventLeaderboard_RewardTitle", board.GetTrack()?.LocalizedTitle));
        // Rows of an earlier setup go first, or the brackets of two boards would be mixed.
        m_Rows.DestroyRows();
        foreach (LeaderboardReward reward in LeaderboardRewardDB.Instance.ByLeaderboardComponentID(board.ID))
        {
            m_Rows.Add(m_ScrollBox.AddRow(m_RewardExample));
            m_Rows[^1].Setup(reward);
        }
    }
}
