/*
 * Adds the formatted points to the shared row and takes its badge from the leaderboard screen, or
 * no badge if there is no such screen.
 */
namespace Ironvale.Game.UI;

/// <summary>Base class for the rows of the trophy leaderboards.</summary>
public abstract class TrophyLeaderboardWidget<T> : LeaderboardRowWidget<T>
    where T : class, ILeaderboardEntry
{
    [Authored] private Text m_TrophyText = null!;

    protected override void OnSetup(T entry)
    {
        base.OnSetup(entry);
        LocUtil.AssignText(m_TrophyText, entry.DisplayPoints);
    }

    protected override Sprite? GetRankSprite(int rank) => LeaderboardScreen.Get()?.GetRankSprite(rank);
}
