/*
 * Adds level, name and alliance to a player's row and opens the profile popup at the row when it
 * is selected.
 */
namespace Ironvale.Game.UI;

/// <summary>A player's row on a trophy leaderboard.</summary>
public sealed class TrophyLeaderboardUserWidget : TrophyLeaderboardWidget<TrophyLeaderboardUser>
{
    [Authored] private Text m_LevelText = null!, m_UsernameText = null!, m_AllianceNameText = null!;

    public void OnSelected()
    {
        // Data is null after a failed Setup, and a selection then does nothing.
        if (Data is { } user)
            LeaderboardScreen.Get()?.ProfilePopup.OpenCard(Transform.Position, user.Summary);
    }

    protected override void OnSetup(TrophyLeaderboardUser entry)
    {
        base.OnSetup(entry);
        LocUtil.AssignText(m_LevelText, $"{entry.Level}");
        LocUtil.AssignText(m_UsernameText, entry.Name);
        LocUtil.AssignText(m_AllianceNameText, entry.DisplayAllianceName);
    }
}
