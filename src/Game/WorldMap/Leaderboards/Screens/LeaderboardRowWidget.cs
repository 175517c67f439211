namespace Ironvale.Game.UI;

/// <summary>What the rows of all leaderboards share: place, faction, and a highlight on the row of the player or their alliance.</summary>
public abstract class LeaderboardRowWidget<T> : LeaderboardEntryWidget<T>
    where T : class, ILeaderboardEntry
{
    [Authored] private Image m_RankImage = null!;
    [Authored] private Text m_RankText = null!;
    [Authored] private SceneObject m_OwnHighlight = null!;

    protected override void OnSetup(T entry)
    {
        LocUtil.AssignText(m_RankText, entry.DisplayRank);
        m_RankImage.Sprite = GetRankSprite(entry.Rank);
        m_OwnHighlight.Active = entry.IsOwn;
        FactionSwappers.SetAllBelow(Object, entry.Faction);
    }

    protected abstract Sprite? GetRankSprite(int rank);
}
