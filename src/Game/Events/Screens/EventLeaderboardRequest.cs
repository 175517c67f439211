using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>What the event leaderboard screen is opened with.</summary>
/// <param name="Track">The track whose leaderboards it shows.</param>
/// <param name="CollectsRewards">Whether it pays the rank rewards at once.</param>
/// <param name="OnCollected">Called when they have been paid.</param>
public sealed record EventLeaderboardRequest(ProgressionComponent Track, bool CollectsRewards = false, Action? OnCollected = null) : IScreenData
{
    public void Open() => ScreenManager.Get().OpenScreen(ScreenType.EventLeaderboard, this);
}
