/*
 * Fills the points column shared by player and alliance rows, and supplies the rank sprites that
 * the general leaderboard row asks for.
 */
namespace Ironvale.Game.UI;

/// <summary>Base class for the rows of the event leaderboards.</summary>
public abstract class EventLeaderboardRowWidget<T> : LeaderboardRowWidget<T>
    where T : class, ILeaderboardEntry
{
    [Authored] private Image m_PointsImage = null!;
    [Authored] private Text m_PointsText = null!;

    protected override void OnSetup(T entry)
    {
        base.OnSetup(entry);
        // The icon belongs to the track, so it is reached through the entry's board; the sprite is
        // null if either is missing.
        m_PointsImage.Sprite = LeaderboardComponentDB.Get(entry.LeaderboardID)?.GetTrack()?.GetPointsImage();
        LocUtil.AssignText(m_PointsText, entry.DisplayPoints);
    }

    protected override Sprite? GetRankSprite(int rank) => SpriteLoader.GetLeaderboardRankSprite(rank);
}
