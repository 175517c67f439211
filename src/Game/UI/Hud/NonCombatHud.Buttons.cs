/*
 * Turns button presses into screens to open or modes to request. Most handlers are static and go
 * straight to the ScreenManager; where a screen needs setting up, that is skipped if OpenScreen
 * returns null. The left and right buttons choose their action by the current mode and do nothing
 * outside the base and the map.
 */
namespace Ironvale.Game.UI;

/// <summary>Button handlers, bound by the templates.</summary>
public sealed partial class NonCombatHud
{
    private static ScreenManager Screens => ScreenManager.Get();

    public static void ClickLeftButton()
    {
        if (Mode == GameMode.Base)
            ButtonStore();
        else if (Mode == GameMode.WorldMap)
            ButtonLogs();
    }

    public static void ClickRightButton()
    {
        if (Mode == GameMode.Base)
            ClickedMap();
        else if (Mode == GameMode.WorldMap)
            ClickedBase();
    }

    public static void ClickedMap() => WorldMapButton.ClickedMap();

    public static void ClickedBase() => Modes.Request(GameMode.Base);

    public static void ButtonStore() => Screens.OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("base");

    public static void ButtonLogs() => Screens.OpenScreen(ScreenType.ActivityLog);

    public static void ButtonAchievements()
    {
        // The log is closed first, so it doesn't stay open along with the new screen.
        Screens.CloseScreen(ScreenType.ActivityLog);
        Screens.OpenScreen(ScreenType.Achievements);
    }

    public static void ButtonAds() => Screens.OpenScreen(ScreenType.AdsMenu);

    public void ButtonEventHub()
    {
        // The event may have ended since the button was last updated. SetButtonsActive then hides
        // the button, which is why this handler needs an instance.
        if (HasEvent)
        {
            EventHubScreen.Show();
            return;
        }

        Log.Error($"No active event!\n{EventDataDB.Instance.GetDebugString()}");
        SetButtonsActive();
    }

    public static void ButtonUnitCollection() => Screens.OpenScreen(ScreenType.UnitCollectionGrid);

    public static void ButtonMail() => Screens.OpenScreen(ScreenType.LoginReward);

    public static void ButtonLeaderboards() =>
        Screens.OpenScreen<LeaderboardScreen>(ScreenType.Leaderboard)?.Setup(TrophyLeaderboardManager.Instance.GetAllCollections());

    /// <summary>
    /// Opens the same screen as ButtonStore, but passes the packs page to start with.
    /// </summary>
    public static void ButtonTimedStoreItem() =>
        Screens.OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("Timed_Store_Item", StorePage.Packs, CurrencyType.None);

    public static void ShowCargoMenu()
    {
        Screens.CloseScreen(ScreenType.ActivityLog);
        Screens.OpenScreen<IMenuPage>(ScreenType.CargoMenu)?.Initialize();
    }

    public static void DevOpenLoginReward() => Screens.OpenScreen(ScreenType.LoginReward);
}
