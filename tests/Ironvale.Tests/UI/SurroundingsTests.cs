using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class SurroundingsTests : WholeGameTest
{
    private static ScreenManager Screens => ScreenManager.Get();

    [Fact]
    public void Each_page_above_each_other_finds_and_leaves_the_right_HUD_bars_and_markers()
    {
        PassToEvent("Event_Derby");
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        turret.DoInstantCompletion();
        RunPastLevelUpsUntil(static () => !GameClientRPC.Instance!.IsBusy && !Game.UI.Util.IsAnyMenuOpenOrQueued());
        PlayerBuilding headquarters = Buildings.First(static building => building.IsHQ());
        headquarters.ConfirmUpgrade();
        PlayerBaseMoveManager.Instance!.ClearBuildingSelection();
        Action[] pages =
        [
            NonCombatHud.ButtonStore, NonCombatHud.ShowCargoMenu, NonCombatHud.ButtonUnitCollection, NonCombatHud.ButtonMail,
            NonCombatHud.ButtonAchievements, NonCombatHud.ButtonLeaderboards, NonCombatHud.ButtonAds, EventHubScreen.Show, AllianceUIManager.OpenAllianceScreen,
            static () => Screens.OpenScreen(ScreenType.BuyoutGacha), static () => Screens.OpenScreen(ScreenType.PlayerProfileWithSettings),
            static () => Screens.OpenScreen(ScreenType.Social), () => BuildingInfoScreen.Show(turret), () => BuildingUpgradeScreen.ShowFor(turret),
            () => SpeedUpPopUp.Show(headquarters),
            static () => Screens.OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)!.Initialize(PlayerWallet.Get()!.GetCurrentRosterUnits().First()),
        ];
        string home = HudLine.Describe();
        List<string> faults = [];
        foreach (Action lower in pages)
        {
            Screen below = Show(lower);
            string alone = HudLine.Describe();
            foreach (Action upper in pages.Except([lower]))
            {
                Screen above = Show(upper);
                Close(above);
                Compare(alone, $"{above.Type} above {below.Type}");
            }

            Close(below);
            Compare(home, $"{below.Type}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Compare(string expected, string closed)
        {
            if (HudLine.Describe() is var found && found != expected)
                faults.Add($"after {closed}: {found} instead of {expected}");
        }
    }

    private Screen Show(Action open)
    {
        Screen? opened = null;
        Action<Screen> remember = screen => opened = screen is IArrangesHud ? screen : opened;
        ScreenManager.OnScreenOpened += remember;
        open();
        RunUntil(() => opened != null && !Screens.IsAnyScreenLoading);
        ScreenManager.OnScreenOpened -= remember;
        Idle(.1);
        return opened!;
    }

    private void Close(Screen screen)
    {
        screen.CloseNow();
        Idle(.1);
    }
}
