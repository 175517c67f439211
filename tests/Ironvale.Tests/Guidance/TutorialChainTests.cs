/*
 * Walks new and half-taught accounts through the tutorial up to free play, and checks the
 * pointing, the account and the log on the way. Play is the loop that the tests share: it runs a
 * frame with Step, asks a TutorialFollower for the next gesture, and calls back before a gesture
 * and after a key is granted, which is where each test does its mischief. Begin must come first
 * and again after each RestartGame. After the rails, FollowLessons takes over for lessons that
 * come between free actions.
 */
using System.Numerics;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The first hour of a new player who clicks and drags only where the tutorial points.</summary>
public sealed class TutorialChainTests : WholeGameTest
{
    /// <summary>
    /// Step relies on this dividing a second into whole frames, here 20.
    /// </summary>
    private const double FRAME = 1 / 20.0;

    private static readonly (int Width, int Height)[] s_Windows = [(960, 540), (1024, 768), (2520, 1080), (3840, 2160)];

    /// <summary>These open by themselves, and must wait for the end of the tutorial.</summary>
    private static readonly ScreenType[] s_Popups = [ScreenType.LoginReward, ScreenType.PlayerProgression, ScreenType.PlayerAttacked];

    /// <summary>
    /// Collected rather than asserted at once, so that one run reports the faults of the whole
    /// tutorial.
    /// </summary>
    private readonly List<string> m_Faults = [];
    /// <summary>
    /// Counts the calls of CheckPointing. It picks the window that stays afterwards, and its parity
    /// turns the wheel one way or the other in Misbehave.
    /// </summary>
    private int m_Resizes;

    protected override bool SkipsTutorial => false;

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    [Theory]
    [InlineData(Faction.Brask)]
    [InlineData(Faction.Skarn)]
    public void The_pointing_holds_in_every_window_and_language_and_stray_input_does_no_harm(Faction side)
    {
        HashSet<string> seen = [];
        Begin();
        Play(side, () =>
        {
            // Returning true lets the gesture go ahead. The position is added last, so it counts
            // as seen only once its tip is there to be checked.
            if (TutorialHUD.Get()?.IsConvoDone() != true || FindTip() == null || !seen.Add(TutorialFollower.Position))
                return true;
            Assert.Null(World.Find("NonCombatHUD/Left/Event"));
            CheckPointing();
            Misbehave();
            // The window has been resized and stray input sent, so the gesture worked out before
            // is stale and must be found anew.
            return false;
        });
        // The sides leave the result by different buttons, so both ways out are covered.
        LoseLastBattle(side == Faction.Brask ? GameMode.Base : GameMode.WorldMap);
        HearWhatIsNext(side);
        AssertFreePlay(side);
        Assert.Empty(m_Faults);
    }

    /// <summary>The worst moment to be killed: the server has done the deed of a chunk and has not heard of its key.</summary>
    [Fact]
    public void A_restart_that_loses_the_key_of_a_chunk_pays_nothing_twice()
    {
        HashSet<TutorialKey> toLose =
        [
            TutorialKey.FirstBuilding, TutorialKey.SkarnBattle, TutorialKey.Cargo, TutorialKey.ResourceChunk, TutorialKey.ResupplyUnit,
            TutorialKey.TipStartCrate,
        ];
        Begin();
        Play(Faction.Brask, static () => true, onKey: key =>
        {
            // Each key is lost only once. When the chunk earns FirstBuilding again after the
            // restart, Remove returns false and the key stays. This also absorbs repeated calls
            // for the same key.
            if (!toLose.Remove(key))
                return;
            // What the chunk did must have reached the server before the key is taken away, and
            // the key must be gone before the restart reads the account.
            WaitForServer();
            ChangePlayer(player => player.Belongings.Keys.Remove((int)key));
            RestartGame();
            Begin();
        });
        AssertFreePlay(Faction.Brask);
    }

    /// <summary>Skarn's pump was built in a lesson, and the lessons came in another order.</summary>
    [Fact]
    public void An_account_from_the_middle_of_the_earlier_lessons_goes_on()
    {
        int[] keys = [100, 105, 110, 120, 130, 140, 150, 160, 170, 180, 190, 191, 192, 230, 250, 270, 321, 330];
        Begin();
        RunUntil(static () => TutorialManager.Get()?.IsInitialized() == true);
        WaitForServer();
        ChangePlayer(player =>
        {
            player.Faction = Faction.Skarn;
            Array.ForEach(keys, key => player.Belongings.Keys[key] = 1);
            SortedDictionary<int, Building> buildings = player.Played.Buildings;
            // Throws if the starting account has no pump, so the test cannot quietly run without
            // its premise.
            buildings.Remove(buildings.First(static building => building.Value.Type == "SBuild_OilProd01").Key);
        });
        RestartGame();
        Begin();

        // The result of the battle already offers to dry the squad that the lesson is about.
        bool isDried = false;
        // Clicks the button once, as soon as it shows, and has the follower look at the screen
        // again. After that each gesture goes ahead.
        Play(Faction.Skarn, () =>
        {
            if (isDried || World.Find("BattleRewards/Panels/Squad/Body/DryOut") is not { ActiveInTree: true } dryOut)
                return true;
            Gesture.Click(((RectTransform)dryOut.Transform).ScreenRect.Center).Perform();
            isDried = true;
            return false;
        });
        WaitForServer();
        // The squad is dry already, so the lesson about it must be skipped rather than wait for
        // something that cannot happen.
        Assert.Contains(Lines, static line => line.Text == $"[Tutorial] Skip chunk {TutorialKey.ResupplyUnit}");
        Assert.True(Wallet.HasTutorialKey(TutorialKey.ThirdBattleSkarn));
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    /// <summary>
    /// Keeps everything above plain information, and of that only the tutorial's own lines.
    /// </summary>
    private static bool IsOfInterest((LogKind Kind, string Text) line) => line.Kind != LogKind.Information || line.Text.StartsWith("[Tutorial");

    /// <summary>
    /// The arm for a step that has not started must stay first, or its tip would be reported before
    /// it is shown. A TipStep is judged by its first tip.
    /// </summary>
    private static TutorialTips.Data? FindTip() => TutorialChunkPlayer.Get()?.GetCurrentChunk()?.GetCurrentStep() switch
    {
        { } waiting when !waiting.IsStarted() => null,
        ButtonStep step => step.m_Tip,
        CardStep step => step.m_Tip,
        SelectBuildingStep step => step.m_Tip,
        MoveBuildingStep step => step.m_Tip,
        TipStep step => step.m_Tips[0],
        _ => null,
    };

    /// <summary>Resizes the window in the middle of the step, with the tip in each language.</summary>
    private void CheckPointing()
    {
        // Checks the step first as the player has it, before language and window change. AddRange
        // runs the lazy iterator at once, so the faults belong to this layout.
        m_Faults.AddRange(FindFaults().Select(fault => $"{TutorialFollower.Position}: {fault}"));
        // The codes run backwards, so the language listed first is the one left set. Windows are
        // dealt out in turn: with four of them, the fifth language gets 960x540 again.
        foreach ((int index, string language) in LocUtil.GetLanguageCodes().Reverse().Index())
        {
            LocUtil.SetLanguage(language);
            // The open tip is filled again by hand in the new language, and two frames then pass
            // before anything is measured.
            LocUtil.AssignText(TutorialTips.Get()!.ToolTip.Desc, FindTip()?.GetText() ?? "");
            Display.Resize(s_Windows[index % s_Windows.Length].Width, s_Windows[index % s_Windows.Length].Height);
            Step();
            Step();
            m_Faults.AddRange(FindFaults().Select(fault => $"{TutorialFollower.Position} {language} {Display.Width}x{Display.Height}: {fault}"));
        }

        (int width, int height) = s_Windows[m_Resizes++ % s_Windows.Length];
        // The step is played on in this window. Calls one to four take the windows in order, and
        // the fifth starts over.
        Display.Resize(width, height);
    }

    /// <summary>
    /// Yields one text for each broken rule in the present layout. Tip, arrow, drag and hole may
    /// each be missing, and a check whose part is missing is passed over.
    /// </summary>
    private static IEnumerable<string> FindFaults()
    {
        var window = new Rect(0, 0, Display.Width, Display.Height);
        Rect? tip = TutorialTips.Get()!.IsToolTipOpen() ? ((RectTransform)TutorialTips.Get()!.ToolTip.Transform).ScreenRect : null;
        Rect? arrow = (World.Find("TutorialInputBlocker/Arrow")?.Transform as RectTransform)?.ScreenRect;
        if (tip != null && !Holds(window, tip.Value))
            yield return "the tip leaves the window";
        if (tip != null && !Holds(tip.Value, TutorialTips.Get()!.ToolTip.Desc!.Rect.ScreenRect))
            yield return "the text leaves the tip";
        // The pattern does not match a null path, so a step without a drag is not a fault.
        if (TutorialDrag.Get()!.Path is var (from, to) && !(window.Contains(from) && window.Contains(to)))
            yield return "the drag leaves the window";
        if (TutorialDrag.Get()!.Goal is { } goal && tip?.Overlaps(goal) == true)
            yield return "the tip covers the end of the drag";
        if (World.Find("BuildingContext/Frame/Head")?.Transform is RectTransform name && tip?.Overlaps(name.ScreenRect) == true)
            yield return "the tip covers the building's name";
        // The checks below are all about the target, and without a hole there is none.
        if (TutorialInputBlocker.Get()!.Hole is not { } hole)
            yield break;
        if (!window.Contains(hole.Center) || tip?.Overlaps(hole) == true)
            yield return "the target is hidden";
        bool isCovered = World.FindAll("TutorialInputBlocker/*").Any(side => side.Get<Image>() is { } image && image.Rect.Contains(hole.Center));
        // The target should be covered exactly when it is only being explained and the tutorial
        // may do more than point. A covered ButtonStep gives the first text; an uncovered TipStep,
        // outside that mode, gives the second.
        if (isCovered != (TutorialChunkPlayer.Get()!.GetCurrentChunk()?.GetCurrentStep() is TipStep && !TutorialManager.MayOnlyPoint()))
            yield return isCovered ? "the blocker covers the target" : "a target that is only explained takes clicks";
        // The arrow may be off by less than a sixth of the target's width, but the limit never
        // drops below 5: a target 120 wide allows 20, one 24 wide allows 5 instead of 4.
        if (arrow is { } at && !(Holds(window, at) && MathF.Abs(at.Center.X - hole.Center.X) < MathF.Max(5, hole.Width / 6)))
            yield return "the arrow is off its target";

        // Two opposite corners are enough, because both rectangles are upright.
        static bool Holds(Rect outer, Rect inner) => outer.Contains(inner.Position) && outer.Contains(inner.Position + inner.Size);
    }

    /// <summary>A running fight goes on without a player who is held back.</summary>
    private static bool IsFightHeldBack() => TutorialManager.MayOnlyPoint()
        && (TutorialBG.Get()!.Object.Active || TutorialInputBlocker.Get()!.m_IsBlocking || InterceptInputBehaviour.IgnoreInput());

    private static void Begin()
    {
        DBManager.Source = null;
        // Has to be set at each start, since LoseLastBattle turns it off.
        EntryPrompts.Enabled = true;
        AccountsManager.SetGDPRAccepted();
        GameWorld.RegisterMaterials();
        Scenes.Load("Bootstrap");
    }

    /// <summary>Escape, the wheel over the target, and clicks and a drag beside it.</summary>
    private void Misbehave()
    {
        // CheckPointing has just resized the window, so a frame must pass before the hole is read.
        Step();
        var window = new Vector2(Display.Width, Display.Height);
        Rect hole = TutorialInputBlocker.Get()!.Hole ?? default;
        Input.Inject.Press(Key.Escape);
        Input.Inject.Move(hole.Center);
        Input.Inject.Wheel(m_Resizes % 2 == 0 ? 3 : -3);
        if (TutorialChunkPlayer.Get()!.GetCurrentChunk()?.GetCurrentStep() is TipStep)
            return;
        // Fractions of the window: at 960x540 the last is the point (384, 324). Points inside the
        // hole are left out, as a click there would be the right move and not a stray one.
        Vector2[] places = [new(0.05f, 0.1f), new(0.95f, 0.1f), new(0.95f, 0.95f), new(0.4f, 0.6f)];
        foreach (Vector2 point in places.Select(place => place * window).Where(point => !hole.Contains(point)))
            Gesture.Click(point).Perform();
        if (!hole.Contains(window * 0.7f))
            new Gesture(window * 0.7f, window * 0.2f).Perform();
    }

    /// <param name="side">The side to choose.</param>
    /// <param name="onPrompt">Called before each gesture; returns false to look at the screen again first.</param>
    /// <param name="onKey">Called when a chunk has granted its key.</param>
    private void Play(Faction side, Func<bool> onPrompt, Action<TutorialKey>? onKey = null)
    {
        var follower = new TutorialFollower(side);
        TutorialKey playing = TutorialKey.None;
        // A missing or uninitialised manager counts as still on the rails, so the loop carries on
        // through loading and through a restart made by onKey.
        while (TutorialManager.Get()?.IsInitialized() != true || TutorialManager.IsOnRails())
        {
            Step();
            Assert.False(IsFightHeldBack(), TutorialFollower.Position);
            // Here playing is still the chunk of the frame before, so its key is noticed even if
            // the next chunk has already begun. The call repeats for as long as the chunk stays
            // current with its key, so onKey must bear that.
            if (playing != TutorialKey.None && PlayerWallet.Get()?.HasKey((int)playing) == true)
                onKey?.Invoke(playing);
            playing = TutorialChunkPlayer.Get()?.GetCurrent() ?? TutorialKey.None;
            if (playing != TutorialKey.None)
                Assert.DoesNotContain(s_Popups, ScreenManager.Get().IsScreenOpen);
            try
            {
                // With no gesture to make, onPrompt is not asked and the loop just runs another
                // frame.
                if (follower.NextGesture() is { } gesture && onPrompt())
                    gesture.Perform();
            }
            catch (WalkException stuck)
            {
                // The follower's own message tells only where it got stuck, so the window size and
                // the last twelve telling log lines go with it.
                string log = string.Join('\n', Lines.Where(IsOfInterest).TakeLast(12));
                Assert.Fail($"{stuck.Message} in a window of {Display.Width}x{Display.Height}. The log ended with:\n{log}");
            }
        }
    }

    /// <summary>Runs a frame in which the clocks of game and server advance as far as game time does.</summary>
    private void Step()
    {
        // Work on other threads needs real time, so loading gets a short sleep per frame. A chunk
        // that plays with nothing loading runs at full speed.
        if (!TutorialChunkPlayer.IsPlaying() || !LoadingManager.Get().IsDoneLoading)
            Thread.Sleep(2);
        // Transfers finish before the frame, so what it sees does not depend on their speed.
        WebTransfer.WaitForAll();
        Host.Step(FRAME);
        // Twenty frames of 1/20 second make one second, and every twentieth frame passes that
        // second on.
        if (Time.FrameCount % (int)(1 / FRAME) == 0)
            Pass(TimeSpan.FromSeconds(1));
    }

    /// <summary>The rails end on the squad screen of a battle that the player may give up. A hero does not fight alone.</summary>
    private void LoseLastBattle(GameMode next)
    {
        Idle();
        // A unit has to join the squad before the battle button is pressed.
        Gesture.Click(TutorialManager.Get()!.GetTarget(TutorialButton.UnitSelect)!.ScreenRect.Center).Perform();
        Idle();
        Do("Slots/Battle");
        RunUntil(static () => BattleTimer.Get() is { IsDoneLoading: true }, 60);
        VictoryConditions.Get()!.Retreat();
        RunUntil(static () => World.Find("BattleRewards/Buttons/Base") != null, 60, FRAME);
        Idle(2);
        EntryPrompts.Enabled = false;
        Do(next == GameMode.Base ? "BattleRewards/Buttons/Base" : "BattleRewards/Buttons/Map");
        // The result screen is left only when the new mode has been reached and the change is
        // over.
        RunUntil(() => GameFlowManager.GetMode() == next && !GameFlowManager.IsChangingModes(), 60, FRAME);
    }

    /// <summary>At home the headquarters grows; on the map the first camp is selected. Each visit has one lesson.</summary>
    private void HearWhatIsNext(Faction side)
    {
        // Whoever comes out on the map has no lesson at home to hear here, and goes straight to
        // the one below.
        if (GameFlowManager.GetMode() == GameMode.Base)
        {
            FollowLessons(side, static () => Wallet.HasKey((int)TutorialKey.UpgradeBuildingChunk));
            WorldMapButton.ClickedMap();
        }

        FollowLessons(side, static () => Wallet.HasKey((int)TutorialKey.LastOnRailsChunk));
        Assert.NotNull(WorldMapManager.Get()?.SelectedArea);
    }

    /// <summary>Closes whatever the game celebrates in between.</summary>
    private void FollowLessons(Faction side, Func<bool> until)
    {
        var follower = new TutorialFollower(side);
        RunPastLevelUpsUntil(() =>
        {
            // A menu that opens without a lesson guiding through it would block the follower, so
            // it gets Escape on every thirtieth frame until it closes.
            if (TutorialChunkPlayer.IsGuiding() || !Game.UI.Util.IsAnyMenuOpen())
                follower.NextGesture()?.Perform();
            else if (Time.FrameCount % 30 == 0)
                Input.Inject.Press(Key.Escape);
            // The key can come before the chunk has ended, so the lesson must also have stopped
            // playing.
            return until() && !TutorialChunkPlayer.IsPlaying();
        });
    }

    private void AssertFreePlay(Faction side)
    {
        WaitForServer();
        // Comparing texts instead of counting puts each distinct error into the failure message.
        // The wait above lets late answers from the server reach the log first.
        Assert.Equal("", string.Join('\n', Lines.Where(static line => line.Kind >= LogKind.Error).Select(static line => line.Text).Distinct()));
        Assert.False(TutorialInputBlocker.Get()!.m_IsBlocking || InterceptInputBehaviour.IgnoreInput());

        EnterBaseAgain();
        FollowLessons(side, static () => Wallet.HasKey((int)TutorialKey.UpgradeBuildingChunk));
        Assert.Equal(side, Wallet.GetPlayerFaction());
        // Dropping the first letter makes one list do for both sides: SBuild_OilProd01 becomes
        // Build_OilProd01. The sequences must match exactly, so a building granted twice fails as
        // surely as a missing one.
        Assert.Equal(
            ["Build_HQ02", "Build_MetalStor01", "Build_OilProd01", "Build_OilStor01", "Build_Radar01", "Def_MGTurret01"],
            Buildings.Select(static building => building.GetData().m_FullName[1..]).Order(StringComparer.Ordinal));
        Assert.DoesNotContain(Wallet.GetCurrentRosterUnits(), static card => card.IsInjured());
        // Once the lessons are over, no currency may still have a modifier on its display.
        Assert.Empty(Enum.GetValues<CurrencyType>().SelectMany(CurrencyManager.Instance.GetDisplayModifiersWithType));
    }
}
