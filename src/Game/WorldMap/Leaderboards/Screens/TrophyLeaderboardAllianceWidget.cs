/*
 * Adds an alliance's name and banner to the shared row; the banner number is padded to two digits,
 * so banner 7 loads Icon_Alliance_07.
 */
namespace Ironvale.Game.UI;

/// <summary>An alliance's row on the trophy leaderboard.</summary>
public sealed class TrophyLeaderboardAllianceWidget : TrophyLeaderboardWidget<TrophyLeaderboardAlliance>
{
    [Authored] private Image m_AllianceImage = null!;
    [Authored] private Text m_AllianceNameText = null!;

    protected override void OnSetup(TrophyLeaderboardAlliance entry)
    {
        base.OnSetup(entry);
        LocUtil.AssignText(m_AllianceNameText, entry.Name);
        m_AllianceImage.Sprite = SpriteLoader.GetNamedImage($"Icon_Alliance_{entry.Banner:00}");
    }
}
