/*
 * Adds the banner and name of an alliance to the rank and points that the base classes fill in.
 */
namespace Ironvale.Game.UI;

/// <summary>An alliance's row on an event leaderboard.</summary>
public sealed class EventLeaderboardAllianceWidget : EventLeaderboardRowWidget<EventLeaderboardAlliance>
{
    [Authored] private Image m_AllianceImage = null!;
    [Authored] private Text m_AllianceNameText = null!;

    protected override void OnSetup(EventLeaderboardAlliance entry)
    {
        base.OnSetup(entry);
        // The number is padded to two digits: banner 7 loads Icon_Alliance_07, banner 12 loads
        // Icon_Alliance_12.
        m_AllianceImage.Sprite = SpriteLoader.GetNamedImage($"Icon_Alliance_{entry.Banner:00}");
        LocUtil.AssignText(m_AllianceNameText, entry.Name);
    }
}
