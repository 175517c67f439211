namespace Ironvale.Game.UI;

/// <summary>What the rows of all leaderboards share: place, faction, and a highlight on the row of the player or their alliance.</summary>
public abstract class LeaderboardRowWidget<T> : LeaderboardEntryWidget<T>
    where T : class, ILeaderboardEntry
{
    private static readonly string[] s_Podium = ["PanelFirst", "PanelSecond", "PanelThird"];

    [Authored] private Image m_RankImage = null!;
    [Authored] private Text m_RankText = null!;
    [Authored] private SceneObject m_OwnHighlight = null!;
    [Authored] private Transform m_Crest = null!;

    protected override void OnSetup(T entry)
    {
        LocUtil.AssignText(m_RankText, entry.DisplayRank);
        m_RankImage.Sprite = GetRankSprite(entry.Rank);
        m_OwnHighlight.Active = entry.IsOwn;
        ShowPodium(entry.Rank);
        FactionSwappers.SetAllBelow(Object, entry.Faction);

        // Most players of a list are on the same side, but they carry the colours of many alliances.
        if (entry is LeaderboardUser { AllianceID: > 0 } user)
            m_Crest.Get<Image>()!.Sprite = SpriteLoader.GetNamedImage($"Icon_Alliance_{user.AllianceBanner:00}");
    }

    protected abstract Sprite? GetRankSprite(int rank);

    /// <summary>Only the first three have a medal, before a ground of its metal.</summary>
    private void ShowPodium(int rank)
    {
        bool isOnPodium = rank >= 0 && rank < s_Podium.Length;
        Get<Image>()!.Sprite = Sprites.Find(isOnPodium ? s_Podium[rank] : "PanelQuiet");
        m_RankImage.Enabled = isOnPodium;
        m_RankImage.Transform.LocalScale = m_Crest.LocalScale = Vector3.One * (isOnPodium ? 1.5f - .1f * rank : 1);
    }
}
