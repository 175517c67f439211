/*
 * Plays the opening battle from a cold launch, with a TutorialFollower acting for the player and
 * the tests stepping in where behaviour matters. Launch loads the boot scene, Play lets the
 * follower act until a condition holds, and the step it stopped at decides what the test does
 * next. Launch has to come before Play, and again after RestartGame. The two helpers for cards
 * take their points from the drag that the tutorial shows, so they need a card step on screen.
 */
using System.Numerics;
using Ironvale.Game.Core;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The opening battle, and the switch from the shipped content to the downloaded one.</summary>
public sealed class OpeningTests : WholeGameTest
{
    private const double FRAME = 1 / 15.0, TIMEOUT = 240;

    protected override bool SharesBundles => false;

    protected override bool SkipsTutorial => false;

    /// <summary>
    /// Null as long as any link of the chain is missing, so conditions can poll it from the first
    /// frame of loading.
    /// </summary>
    private static TutorialStep? Step => TutorialChunkPlayer.Get()?.GetCurrentChunk()?.GetCurrentStep();

    [Fact]
    public void A_player_who_quits_once_and_hesitates_at_every_card_wins_without_a_download_and_arrives_home()
    {
        const double HESITATION = 40;
        // In the order in which the battle asks for them; a fifth card step would make Dequeue
        // throw.
        var cards = new Queue<string>(["Text_Troop_Lobber", "Text_Sea_Tug", "Text_Sp_B_Mail", "Text_Air_Postcopter"]);
        Launch();
        Play(static () => Step is CardStep { m_IsSpell: true });
        // Quits in the middle of the battle. The queue is still full, so the second launch must
        // begin with the first card again.
        RestartGame();
        Launch();
        // The lambda sees each new value of played, which keeps Play from stopping at the card
        // just dealt with. The pattern covers both step types, and reaching DownloadInitStep ends
        // the loop.
        for (TutorialStep? played = null; Play(() => Step != played && Step is CardStep or DownloadInitStep) is CardStep card; played = card)
        {
            double end = Time.Now + HESITATION;
            RunUntil(() => Time.Now > end, TIMEOUT, FRAME);
            // Forty seconds of game time may neither move the tutorial on nor decide the battle.
            Assert.Same(card, Step);
            Assert.Equal(BattleEnding.None, VictoryConditions.Get()!.Ending);
            DropBesideTheRing(cards.Dequeue());
            Assert.Same(card, Step);
            PlayByClicks();
            Assert.NotSame(card, Step);
        }

        // Read before the walk home, so it covers the log only up to the end of the card loop.
        Assert.DoesNotContain(Lines, static line => line.Text.Contains("Starting download", StringComparison.Ordinal));
        Play(IsAtHome);
        Assert.True(PlayerWallet.Get()!.HasKey((int)TutorialKey.BigBattle));
        Assert.DoesNotContain(PlayerWallet.Get()!.GetCurrentRosterUnits(), static unit => unit.IsInjured());
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void The_shipped_pictures_are_there_when_the_battle_begins()
    {
        Launch();
        RunUntil(SpriteLoader.IsDoneLoading, TIMEOUT);
        Assert.All(BattleInitData.Get().GetCards(), static card =>
            Assert.NotSame(SpriteLoader.GetNoImage(), SpriteLoader.GetImage(DBManager.Tables.Soldiers.Get(card.ID)!.m_CoreID)));
    }

    [Fact]
    public void The_back_key_closes_the_account_page_in_the_middle_of_the_opening()
    {
        Launch();
        // The skip button is required for both kinds of step, because the pattern binds tighter
        // than the &&.
        RunUntil(static () => Step is CardStep or ConvoStep && TutorialSkip.Get()?.Object.ActiveInTree == true, TIMEOUT, FRAME);
        TutorialSkip skip = TutorialSkip.Get()!;
        skip.ButtonOpenSocialPopUp();
        Idle(1);
        Assert.True(skip.AccountConflictPopup.Object.Active);
        Input.Inject.Press(Key.Escape);
        Idle(1);
        Assert.False(skip.AccountConflictPopup.Object.Active);
    }

    [Fact]
    public void A_player_who_declines_the_download_fights_again_for_nothing_and_is_asked_again()
    {
        Launch();

        // Left over from another account that was used in this run.
        BattleInitData.Get().SetPvp(true);
        DebugOption.IsDeveloperRun = true;
        BraskDebugOptions.SimulateRemoteContent.Set();
        Play(static () => ScreenManager.Exists() && ScreenManager.Get().IsScreenOpen(ScreenType.BigBattleDownloadPopup));
        Idle();
        // Taken before declining, to show below that winning the second fight pays no oil.
        long oil = Oil;
        Do("Buttons/Later");
        RunUntil(ServerScreen.IsOpen);
        ServerScreen.Get()!.ButtonReject();

        Play(static () => Step is CardStep);
        Assert.Equal(GameMode.BattleLite, GameFlowManager.GetMode());
        Play(static () => Step is DownloadWarningStep);
        Assert.Equal(oil, Oil);
        Play(IsAtHome);
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    /// <summary>
    /// The mode alone is not enough, since a change of mode may still be running.
    /// </summary>
    private static bool IsAtHome() => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes();

    /// <summary>The card comes back, and the tutorial says why.</summary>
    private void DropBesideTheRing(string cardName)
    {
        (Vector2 card, Vector2 ring) = TutorialDrag.Get()!.Path!.Value;
        // Lands at the height of the ring but on the far side: in a window 1000 wide, a ring at
        // 300 gives 850 and one at 700 gives 150.
        new Gesture(card, ring with { X = Display.Width * (ring.X < Display.Width / 2 ? 0.85f : 0.15f) }).Perform();
        RunUntil(static () => !Input.Inject.IsBusy, TIMEOUT, FRAME);
        Idle();
        Assert.Equal(LocUtil.Localize("Text_Step_InsideRing", LocUtil.Localize(cardName)), TutorialTips.Get()!.ToolTip.Desc!.Value);
    }

    /// <summary>Clicks the card, then the ring.</summary>
    private void PlayByClicks()
    {
        (Vector2 card, Vector2 ring) = TutorialDrag.Get()!.Path!.Value;
        foreach (Vector2 point in new[] { card, ring })
        {
            Input.Inject.Click(point);
            // The click on the card must be finished before the ring is clicked.
            RunUntil(static () => !Input.Inject.IsBusy, TIMEOUT, FRAME);
            Idle();
        }
    }

    private static void Launch()
    {
        DBManager.Source = null;
        AccountsManager.SetGDPRAccepted();
        GameWorld.RegisterMaterials();
        Scenes.Load("Bootstrap");
    }

    /// <returns>The step at which the player has stopped.</returns>
    private TutorialStep? Play(Func<bool> until)
    {
        // The follower runs as a routine inside the game while RunUntil advances the frames. Its
        // failure shows only in the handle, hence the check of Failed with the end of the log.
        RoutineHandle player = GameFlowManager.Get().Run(new TutorialFollower(Faction.Brask).Follow(until));
        RunUntil(() => !player.Running, TIMEOUT, FRAME);
        Assert.False(player.Failed, string.Join("\n", Lines.TakeLast(40)));
        return Step;
    }
}
