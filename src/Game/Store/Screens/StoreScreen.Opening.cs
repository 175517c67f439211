using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The ways into the store, and what changes around it while it is open.</summary>
public sealed partial class StoreScreen
{
    /// <summary>They lie above the stack. The speed-up popup is first, because closing it may reopen the next.</summary>
    private static readonly ScreenType[] s_BuilderPopups =
        [ScreenType.SpeedUp, ScreenType.BuilderBusy, ScreenType.CantAfforBuildingBusyBuilder, ScreenType.CantAffordBuildingPurchase];

    private ResourceCanvas.Layout BarLayout => m_IsAllianceStore ? ResourceCanvas.Layout.AllianceStore
        : m_IsEventStore ? ResourceCanvas.Layout.EventWithHardCurrency
        : ResourceCanvas.Layout.Store;

    /// <summary>The alliance's page returns once the store has closed.</summary>
    public bool HoldsWhileClosing => true;

    /// <summary>
    /// Opens the resources page in place of all menus. They close without animation: a late cleanup would select a building again.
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

    public Surroundings Arrange(Surroundings below) => Surroundings.Page(BarLayout) with { IsShifted = true, HasMarkers = false };

    protected override void OnOpen()
    {
        UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(false);
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        AudioManager.Instance?.SetMenuOpenState(true);
        LetScroll(StorePage.Defence, TutorialKey.FirstBuilding);
        LetScroll(StorePage.Support, TutorialKey.SkarnPreBattle);
    }

    protected override void OnCloseDone()
    {
        // Must happen before the HUD counts new items.
        MarkSeen(m_CurrentPage);
        ReturnToAlliance();
        AudioManager.Instance?.SetMenuOpenState(false);
        m_TabJumpType = CurrencyType.Oil;
        m_CurrentPage = m_LastNonAlliancePage;

        // The popup of a soaked card needs other resource bars, and brings the stars back itself.
        if (!ScreenManager.Get().IsScreenOpen(ScreenType.UnitInfoScreen))
            UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(true);
    }

    /// <summary>A page must not scroll while the tutorial points at one of its buildings.</summary>
    private void LetScroll(StorePage page, TutorialKey learnt) =>
        StorePages[(int)page]!.Enabled = TutorialManager.Get() == null || PlayerWallet.Get()!.HasTutorialKey(learnt);
}
