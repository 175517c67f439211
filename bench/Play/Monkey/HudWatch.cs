using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>Finds pages that leave the HUD or the resource bars to the next one in the wrong state.</summary>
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

    /// <summary>Null for pages that arrange the bars in several ways.</summary>
    private static Surroundings? Expected => Screens.GetTopScreen()?.Type switch
    {
        null when !Game.UI.Util.IsAnyMenuOpen() && !Screens.IsQuestionOpen => new(AreBarsOpen: true, ResourceCanvas.Layout.Main, ScreenDepth.Background, IsHudOpen: true),
        ScreenType.EventHub or ScreenType.BuyoutGacha => new(AreBarsOpen: true, ResourceCanvas.Layout.EventWithoutHardCurrency, ScreenDepth.SubTop, IsHudOpen: false),
        ScreenType.Achievements or ScreenType.LoginReward => new(AreBarsOpen: true, ResourceCanvas.Layout.Store, ScreenDepth.SubTop, IsHudOpen: false),
        _ => null,
    };

    /// <param name="seconds">The time since the last check.</param>
    public void Check(double seconds)
    {
        ResourceCanvas? bars = ResourceCanvas.Get();
        if (!IsSettled || bars == null || Expected is not { } expected)
        {
            m_Wrong = 0;
            return;
        }

        var actual = new Surroundings(bars.IsOpen(), bars.CurrentLayout, bars.Depth, Screens.IsScreenOpen(ScreenType.NonCombatHUD));
        m_Wrong = actual == expected ? 0 : m_Wrong + seconds;
        if (m_Wrong > LONGEST_CHANGE)
            throw new PlayFault($"{actual} instead of {expected}");
    }

    private sealed record Surroundings(bool AreBarsOpen, ResourceCanvas.Layout Layout, ScreenDepth Depth, bool IsHudOpen);
}
