/*
 * Draws the card used for both the own standing and the leaders. Show and ShowNobody are the two
 * states, and either may follow the other on the same card. Each therefore sets the visibility of
 * every part that the other changes; a part added to one must be handled in both.
 */
namespace Ironvale.Game.UI;

/// <summary>A card beside an event leaderboard: one player or alliance with its place, points and reward.</summary>
public sealed class EventStandingWidget : Behaviour
{
    [Authored] private Text m_RankText = null!;
    [Authored] private Image m_RankImage = null!;

    /// <summary>The player's or the alliance's name, and below it a player's alliance.</summary>
    [Authored] private Text m_NameText = null!, m_AllianceNameText = null!;
    [Authored] private SceneObject m_RewardContainer = null!, m_PointsContainer = null!, m_FactionImageContainer = null!;
    [Authored] private EventRewardWidget m_Reward = null!;
    [Authored] private Image m_PointsImage = null!;
    [Authored] private Text m_PointsText = null!;

    public static string NoPlace => LocUtil.Localize("Text_Event_NoPlace");

    public void Show(LeaderboardComponent board, ILeaderboardEntry entry, LeaderboardReward? reward)
    {
        // Rank 0 is the first place and a negative rank means none. With rank -1 the card shows
        // NoPlace and hides the points, but keeps the name.
        bool hasPlace = entry.Rank >= 0;
        m_RankImage.Object.Active = true;
        ShowName(hasPlace ? entry.DisplayRank : NoPlace, entry.Name, entry.Rank);
        // An alliance entry is no LeaderboardUser, so the line below the name is hidden for it and
        // its text emptied.
        m_AllianceNameText.Object.Active = entry is LeaderboardUser;
        LocUtil.AssignText(m_AllianceNameText, (entry as LeaderboardUser)?.DisplayAllianceName ?? "");
        m_FactionImageContainer.Active = true;
        m_PointsContainer.Active = hasPlace;
        m_PointsImage.Sprite = board.GetTrack()?.GetPointsImage();
        LocUtil.AssignText(m_PointsText, entry.DisplayPoints);
        FactionSwappers.SetAllBelow(Object, entry.Faction);
        m_RewardContainer.Active = reward != null;
        // Without a reward the old content stays in m_Reward, hidden by its container.
        if (reward != null)
            m_Reward.Setup(reward, static clicked => RewardBar.ShowTooltip(clicked));
    }

    /// <param name="textKey">Stands in for the name.</param>
    /// <param name="place">Without one, the medal is hidden too.</param>
    public void ShowNobody(string textKey, string place = "")
    {
        ShowName(place, LocUtil.Localize(textKey), -1);
        // The own standing passes NoPlace and keeps the medal; the leader cards pass nothing and
        // lose it.
        m_RankImage.Object.Active = place.Length > 0;
        m_AllianceNameText.Object.Active = m_RewardContainer.Active = m_PointsContainer.Active = m_FactionImageContainer.Active = false;
    }

    private void ShowName(string displayRank, string name, int rank)
    {
        LocUtil.AssignText(m_RankText, displayRank);
        LocUtil.AssignText(m_NameText, name);
        // A negative rank is replaced by the largest number, so that it gets the sprite of the
        // lowest places and not that of a top one.
        m_RankImage.Sprite = SpriteLoader.GetLeaderboardRankSprite(rank < 0 ? int.MaxValue : rank);
    }
}
