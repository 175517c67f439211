/*
 * One row shows either a player or an alliance, depending on which Initialize fills it. Both
 * overloads write the main name and the ranking, and leave the texts of the other kind as they
 * were. The player overload also stores the id and faction that ClickContext later hands to the
 * context menu.
 */
namespace Ironvale.Game.UI;

/// <summary>A row for the records of the older, unpaged leaderboard.</summary>
/// <remarks>Unused: retired with LeaderboardManager.</remarks>
public sealed class LeaderPanel : Behaviour
{
    [Authored] private Text m_RankingNumber = null!, m_MainName = null!, m_SecondaryName = null!, m_Level = null!;
    [Authored] private Text m_TrophyNumber = null!, m_WarNumber = null!;

    private string m_PlayerId = "";
    private int m_Faction;

    /// <param name="rank">0 for the first place.</param>
    /// <param name="faction">The server's index of the faction.</param>
    public void Initialize(LeaderboardManager.LeaderboardPlayer player, int rank, int faction)
    {
        m_PlayerId = player.userid;
        m_Faction = faction;
        m_MainName.Value = player.name;
        m_SecondaryName.Value = player.allianceinfo?.name ?? "No Alliance";
        m_Level.Value = $"{player.level}";
        // The faction is used as an index, so it must be below the length of the player's
        // trophies.
        m_TrophyNumber.Value = Core.Util.FormatNumber(player.trophies[faction]);
        // A player's rank counts from 0, so 0 is shown as 1, while an alliance's worldranking is
        // shown unchanged.
        m_RankingNumber.Value = $"{rank + 1}";
    }

    public void Initialize(LeaderboardManager.LeaderboardAlliance alliance)
    {
        m_MainName.Value = alliance.alliancename;
        m_WarNumber.Value = Core.Util.FormatNumber(alliance.trophies);
        m_RankingNumber.Value = $"{alliance.worldranking}";
    }

    public void ClickContext(RectTransform anchor) =>
        PlayerContextMenuCanvas.Get()?.ContextMenu.OpenMenu(m_PlayerId, m_Faction, m_MainName.Value, anchor, left: true);
}
