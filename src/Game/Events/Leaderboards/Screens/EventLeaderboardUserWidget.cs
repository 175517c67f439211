/*
 * Fills a player's name, alliance and level beside the rank and points of the base class, and
 * opens the profile card from the row.
 */
namespace Ironvale.Game.UI;

/// <summary>A player's row on an event leaderboard.</summary>
public sealed class EventLeaderboardUserWidget : EventLeaderboardRowWidget<EventLeaderboardUser>
{
    [Authored] private Text m_LevelText = null!, m_UsernameText = null!, m_AllianceNameText = null!;

    public void ButtonOnProfile()
    {
        // Does nothing while the row has no data or the leaderboard screen isn't there. The popup
        // belongs to the screen and is placed at this row.
        if (Data is { } user)
            EventLeaderboardScreen.Get()?.ProfilePopup.OpenCard(Transform.Position, user.Summary);
    }

    protected override void OnSetup(EventLeaderboardUser entry)
    {
        base.OnSetup(entry);
        LocUtil.AssignText(m_UsernameText, entry.Name);
        LocUtil.AssignText(m_AllianceNameText, entry.DisplayAllianceName);
        LocUtil.AssignText(m_LevelText, $"{entry.Level}");
    }
}
