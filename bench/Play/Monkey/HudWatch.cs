/*
 * Compares what surrounds the open pages with what HudArranger expects, and throws a PlayFault
 * when the two differ for too long. Check is called at intervals with the time that has passed,
 * and Read collects the actual state for it. Differences are normal while something moves, so they
 * only count in settled moments and only if they last.
 */
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>Finds what changes the HUD, the resource bars or the markers behind the back of the open pages.</summary>
internal sealed class HudWatch
{
    /// <summary>In seconds of play; longer than any animation.</summary>
    private const double LONGEST_CHANGE = 4;

    private double m_Wrong;

    public static bool IsSettled =>
        GameFlowManager.GetMode() is GameMode.Base or GameMode.WorldMap && !PlayHost.IsLoading && Time.Scale > 0
        && !CargoManager.IsCargoSequenceActive && !TutorialManager.IsOnRails() && !TutorialChunkPlayer.IsPlaying()
        && !World.All<Screen>().Exists(static screen => screen.IsClosing() || screen.IsWaitingToOpen());

    private static ScreenManager Screens => ScreenManager.Get();

    /// <param name="seconds">The time since the last check.</param>
    public void Check(double seconds)
    {
        if (!IsSettled || ResourceCanvas.Get() is not { } bars || HudArranger.FindWanted() is not { } expected)
        {
            m_Wrong = 0;
            return;
        }

        Surroundings actual = Read(bars);
        // One match clears the sum. With checks a second apart, the fourth wrong one in a row
        // still passes, and the fifth throws.
        m_Wrong = actual == expected ? 0 : m_Wrong + seconds;
        if (m_Wrong > LONGEST_CHANGE)
            throw new PlayFault($"{actual} instead of {expected}");
    }

    /// <summary>
    /// Needs a settled game, which Check makes sure of first: the HUD and the parent of the markers
    /// are taken for granted here.
    /// </summary>
    private static Surroundings Read(ResourceCanvas bars) => new()
    {
        HasHud = Screens.IsScreenOpen(ScreenType.NonCombatHUD),
        HasLeftButtons = NonCombatHud.Get()!.HasLeftButtons,
        HasPlate = Screens.IsScreenOpen(ScreenType.PlayerInfo) && Screens.IsScreenOpen(ScreenType.ChatWidget),
        Bars = bars.IsOpen() ? bars.CurrentLayout : null,
        Depth = bars.Depth,
        IsShifted = bars.IsTimeWarped(),
        HasMarkers = WorldUINotificationManager.Get()!.ResourceCollectionMarkerParent!.Object.Active,
    };
}
