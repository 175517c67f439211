namespace Ironvale.Game.UI;

/// <summary>What the rows of players and alliances share: place, trophies, faction, and a highlight on the player's own row.</summary>
public abstract class TrophyLeaderboardWidget<T> : LeaderboardEntryWidget<T>
    where T : LeaderboardEntry
{
    [Authored] private Image m_RankImage = null!;
    [Authored] private Text m_RankText = null!, m_TrophyText = null!;
    [Authored] private SceneObject m_OwnHighlight = null!;

    protected override void OnSetup(T entry)
    {
        LocUtil.AssignText(m_RankText, entry.DisplayRank);
        LocUtil.AssignText(m_TrophyText, entry.DisplayPoints);
        m_RankImage.Sprite = LeaderboardScreen.Get()?.GetRankSprite(entry.Rank);
        m_OwnHighlight.Active = IsOwn(entry);
        foreach (FactionColorSwapper swapper in Object.GetAllBelow<FactionColorSwapper>(inactive: true))
            swapper.SetFaction(entry.Faction);
        foreach (FactionSpriteSwapper swapper in Object.GetAllBelow<FactionSpriteSwapper>(inactive: true))
            swapper.SetFaction(entry.Faction);
    }

    protected abstract bool IsOwn(T entry);
}
