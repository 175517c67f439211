using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Hides other UI while the store is open and restores it afterwards.</summary>
public sealed partial class StoreScreen
{
    /// <summary>They lie above the stack. The speed-up popup is first, because closing it may reopen the next.</summary>
    private static readonly ScreenType[] s_BuilderPopups =
        [ScreenType.SpeedUp, ScreenType.BuilderBusy, ScreenType.CantAfforBuildingBusyBuilder, ScreenType.CantAffordBuildingPurchase];

    /// <summary>Pages that can stay open under the store and have no HUD.</summary>
    private static readonly ScreenType[] s_FullPages =
    [
        ScreenType.UnitInfoScreen, ScreenType.UnitCollectionRoom, ScreenType.UnitCollectionGrid, ScreenType.GarrisonScreen,
        ScreenType.AllianceUI, ScreenType.EventHub, ScreenType.BuyoutGacha,
    ];

    private ScreenDepth m_CachedResourceCanvasDepth;
    private ResourceCanvas.Layout m_CachedResourceCanvasLayout;
    private bool m_CachedResourceCanvasTimewarp;

    private ResourceCanvas.Layout BarLayout => m_IsAllianceStore ? ResourceCanvas.Layout.AllianceStore
        : m_IsEventStore ? ResourceCanvas.Layout.EventWithHardCurrency
        : ResourceCanvas.Layout.Store;

    /// <summary>
    /// Opens the resources page in place of all menus. They close without animation: a late cleanup would bring the HUD back and move the
    /// resource bars behind the store.
    /// </summary>
    public static void ShowResources(string source, CurrencyType missing, Action? onClosed = null)
    {
        ScreenManager screens = ScreenManager.Get();
        foreach (ScreenType popup in s_BuilderPopups)
            screens.GetScreen(popup)?.CloseNow();
        screens.UnwindStack();
        screens.OpenScreen<StoreScreen>(ScreenType.Store, onClosed)?.Initialize(source, StorePage.Resources, missing);
    }

    /// <summary>Opens the resources page above the others, which wait behind it.</summary>
    public static void ShowResourcesAbove(string source, CurrencyType missing) =>
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize(source, StorePage.Resources, missing);

    protected override void OnOpen()
    {
        if (ResourceCanvas.Get() is { } bars)
        {
            m_CachedResourceCanvasDepth = bars.Depth;
            m_CachedResourceCanvasLayout = bars.CurrentLayout;
            m_CachedResourceCanvasTimewarp = bars.IsTimeWarped();
            bars.SetDepth(ScreenDepth.SubTop);
            bars.DoTheTimeWarp();
            bars.UseLayout(BarLayout);
        }

        UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(false);
        WorldUINotificationManager.ShowResourceMarkers(false);
        BraskUtil.Manager?.HideMost();
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        AudioManager.Instance?.SetMenuOpenState(true);
        LetScroll(StorePage.Defence, TutorialKey.FirstBuilding);
        LetScroll(StorePage.Support, TutorialKey.SkarnPreBattle);
    }

    protected override void OnCloseDone()
    {
        if (ResourceCanvas.Get() is { } bars)
        {
            bars.SetDepth(m_CachedResourceCanvasDepth);
            bars.UseLayout(m_CachedResourceCanvasLayout);
            if (!m_CachedResourceCanvasTimewarp)
                bars.UndoTheTimeWarp();
        }

        // Must happen before the HUD counts new items.
        MarkSeen(m_CurrentPage);
        RestoreHud();
        ReturnToAlliance();
        AudioManager.Instance?.SetMenuOpenState(false);
        m_TabJumpType = CurrencyType.Oil;
        m_CurrentPage = m_LastNonAlliancePage;

        // The popup of a soaked card needs other resource bars, and brings the stars back itself.
        if (!ScreenManager.Get().IsScreenOpen(ScreenType.UnitInfoScreen))
            UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(true);
    }

    /// <summary>The HUD stays hidden if the store returns to another full page.</summary>
    private void RestoreHud()
    {
        WorldUINotificationManager.ShowResourceMarkers(true);
        BraskUtil.Manager?.ShowHUD();
        if (!s_FullPages.Any(ScreenManager.Get().IsScreenOpen))
            return;
        BraskUtil.Manager?.HideMost();
        ResourceCanvas.Get()?.UseLayout(m_CachedResourceCanvasLayout);
    }

    /// <summary>A page must not scroll while the tutorial points at one of its buildings.</summary>
    private void LetScroll(StorePage page, TutorialKey learnt) =>
        StorePages[(int)page]!.Enabled = TutorialManager.Get() == null || PlayerWallet.Get()!.HasTutorialKey(learnt);
}
