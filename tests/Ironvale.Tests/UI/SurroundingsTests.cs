/*
 * Checks what surrounds the pages of the base, which HudLine.Describe sums up as a text that can
 * be compared. The first test stacks pages on each other and expects the earlier text back after
 * each close, using Show and Close. The second takes the ways of a player by click and Escape key,
 * and Watch records each change of the text frame by frame. Both gather their faults in a list and
 * assert at the end, so that one run reports them all.
 */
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
        // The turret must be finished and the prompts that follow it gone, or they would mix with
        // the pages under test.
        turret.DoInstantCompletion();
        RunPastLevelUpsUntil(static () => !GameClientRPC.Instance!.IsBusy && !Game.UI.Util.IsAnyMenuOpenOrQueued());
        PlayerBuilding headquarters = Buildings.First(static building => building.IsHQ());
        // Starts an upgrade, so that the speed-up popup in the list has work in progress to show.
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
        // The base without any page, to which each lower page has to return when it closes.
        string home = HudLine.Describe();
        List<string> faults = [];
        foreach (Action lower in pages)
        {
            Screen below = Show(lower);
            string alone = HudLine.Describe();
            // Leaves out the page that is already open. The 16 pages give 16 * 15 = 240 pairs.
            foreach (Action upper in pages.Except([lower]))
            {
                Screen above = Show(upper);
                Close(above);
                // Compares with the lower page on its own, since that is what the player sees
                // again. The text found is not taken over as the new standard.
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

    /// <summary>They flash if they are arranged while one page has gone and the next has yet to load, to leave the queue or to be opened.</summary>
    [Fact]
    public void What_surrounds_the_pages_changes_at_most_once_from_one_to_the_next_while_the_first_fades_out()
    {
        PassToEvent("Event_Derby");
        EnterBase();
        ServerInterface.Get()!.JoinAlliance(3, null);
        WaitForServer();
        PlayerBuilding headquarters = Buildings.First(static building => building.IsHQ());
        Action back = static () => Input.Inject.Press(Key.Escape);
        (string Way, Action[] Steps)[] ways =
        [
            ("crates", [Click("NonCombatHUD/LowerLeft/Crates"), back]),
            ("store", [Click("NonCombatHUD/LowerLeft/Left"), back]),
            ("missions", [Click("NonCombatHUD/Left/Missions"), back]),
            ("upgrade", [() => BuildingUpgradeScreen.ShowFor(headquarters), back]),
            ("cards, card", [Click("NonCombatHUD/LowerLeft/Units"), Click("Rows/Owned/Hero_*/Level"), back, back]),
            ("event, Locker", [Click("NonCombatHUD/Left/Event"), Click("EventHub/Page/Header/Buttons/Locker"), back, back]),
            ("event, store", [Click("NonCombatHUD/Left/Event"), Click("EventHub/Page/Header/Buttons/Store"), back, back]),
            ("alliance, store", [Click("NonCombatHUD/LowerRight/Alliance"), Click("Summary/Store"), back, back]),
            ("queued pages",
                [static () => Array.ForEach([ScreenType.Achievements, ScreenType.PlayerProfileWithSettings], static page => Screens.EnqueueScreen(page)),
                    back, back]),
        ];
        List<string> faults = [];
        foreach ((string way, Action[] steps) in ways)
        {
            for (int i = 0; i < steps.Length; i++)
            {
                List<string> seen = Watch(steps[i]);
                // The first entry is the state before the step, so two entries mean one change. A
                // flash gives at least three, such as A -> B -> A.
                if (seen.Count > 2)
                    faults.Add($"{way}, step {i + 1}: {string.Join(" -> ", seen)}");
            }
        }

        Watch(NonCombatHud.ButtonAchievements);
        Screens.CloseScreen(ScreenType.Achievements);
        // A single frame after the close, when the page is still fading, the HUD has to be back
        // already.
        Host.Step(1 / 60.0);
        if (!Screens.IsScreenOpen(ScreenType.NonCombatHUD))
            faults.Add("The HUD doesn't return while the page fades out");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Only builds the action. The target is looked up when the step runs, as it may be on a page
    /// that the step before has opened.
    /// </summary>
    private static Action Click(string path) => () =>
    {
        SceneObject target = WalkTargets.Find(path) ?? throw new ArgumentException($"{path} is not shown");
        Input.Inject.Click(WalkTargets.PointOf(target, out string reason) ?? throw new ArgumentException($"{path}: {reason}"));
    };

    /// <summary>Returns what surrounds the pages before a change, and each time that it differs until all of them are at rest.</summary>
    private List<string> Watch(Action change)
    {
        // Counted in frames of 1/60 second: the 61st calm frame in a row ends the watch, after
        // about one second.
        const int LONG_ENOUGH = 60;
        List<string> seen = [HudLine.Describe()];
        int calm = 0;
        change();
        RunUntil(
            () =>
            {
                // Compares with the latest entry only, so a return to an earlier state is added
                // again and counts as a change.
                if (HudLine.Describe() is var now && now != seen[^1])
                    seen.Add(now);
                bool isMoving = Input.Inject.IsBusy || Screens.IsAnyScreenLoading || GameClientRPC.Instance!.IsBusy;
                // Input, loading or an open request starts the count again, so a slow page can't
                // end the watch too early.
                calm = isMoving ? 0 : calm + 1;
                return calm > LONG_ENOUGH;
            },
            frame: 1 / 60.0);
        return seen;
    }

    private Screen Show(Action open)
    {
        Screen? opened = null;
        // Keeps the latest opened screen that arranges the HUD and passes over others that open
        // along with it.
        Action<Screen> remember = screen => opened = screen is IArrangesHud ? screen : opened;
        ScreenManager.OnScreenOpened += remember;
        open();
        RunUntil(() => opened != null && !Screens.IsAnyScreenLoading);
        // Unsubscribed before returning, so that pages opened later don't reach this handler.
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
