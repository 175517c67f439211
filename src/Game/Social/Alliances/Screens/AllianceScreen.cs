/*
 * Chooses what the alliance page shows each time it opens: the main tab for members, the join
 * panel for players who have been in an alliance before, the splash panel for the rest. The
 * manager is initialized after loading, and its panels are hidden once the screen has closed.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The full page that hosts the <see cref="AllianceUIManager"/>.</summary>
public sealed class AllianceScreen : Screen, IArrangesHud
{
    [Authored] private AllianceUIManager m_AllianceManager = null!;

    public Action? OnOpenAllianceScreen { get; set; }

    public static AllianceScreen? Get() => ScreenManager.Get().GetScreen<AllianceScreen>(ScreenType.AllianceUI);

    public void ShowAdvancedSearchPanel() => m_AllianceManager.ShowAdvancedSearchPanel();

    public Surroundings Arrange(Surroundings below) => Surroundings.Page(ResourceCanvas.Layout.AllianceStore);

    protected override void OnPostLoadStart() => m_AllianceManager.Initialize();

    protected override void OnOpen()
    {
        OnOpenAllianceScreen?.Invoke();
        if (PlayerWallet.Get()!.GetPlayerAlliance() != 0)
            m_AllianceManager.ShowMainTab();
        else if (PlayerPreferences.HasJoinedAlliance || AllianceConfirmationPanel.IsRewardEarned)
            m_AllianceManager.ShowJoinPanel();
        else
            m_AllianceManager.ShowSplashPanel();
    }

    protected override void OnCloseDone() => m_AllianceManager.HidePanels();
}
