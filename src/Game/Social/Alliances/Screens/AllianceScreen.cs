using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The full page that hosts the <see cref="AllianceUIManager"/>.</summary>
public sealed class AllianceScreen : Screen
{
    [Authored] private AllianceUIManager m_AllianceManager = null!;

    public Action? OnOpenAllianceScreen { get; set; }

    public static AllianceScreen? Get() => ScreenManager.Get().GetScreen<AllianceScreen>(ScreenType.AllianceUI);

    public void ShowAdvancedSearchPanel() => m_AllianceManager.ShowAdvancedSearchPanel();

    protected override void OnPostLoadStart() => m_AllianceManager.Initialize();

    protected override void OnOpen()
    {
        OnOpenAllianceScreen?.Invoke();
        BraskUtil.Manager?.HideMost();
        ShowResourceBars();
        if (PlayerWallet.Get()!.GetPlayerAlliance() != 0)
            m_AllianceManager.ShowMainTab();
        else if (PlayerPreferences.HasJoinedAlliance || AllianceConfirmationPanel.IsRewardEarned)
            m_AllianceManager.ShowJoinPanel();
        else
            m_AllianceManager.ShowSplashPanel();
    }

    protected override void OnClose()
    {
        BraskUtil.Manager?.ShowHUD();
        ResourceCanvas.Get()?.UseLayout(ResourceCanvas.Layout.Main);
        ResourceCanvas.Get()?.SetDepth(ScreenDepth.Background);
    }

    protected override void OnCloseDone() => m_AllianceManager.HidePanels();

    private static void ShowResourceBars()
    {
        if (ScreenManager.Get().OpenScreen<ResourceCanvas>(ScreenType.ResourceBars) is not { } bars)
            return;
        bars.UseLayout(ResourceCanvas.Layout.AllianceStore);
        bars.SetDepth(ScreenDepth.SubTop);
    }
}
