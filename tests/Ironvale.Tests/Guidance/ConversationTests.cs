/*
 * Runs the dialogue window, the tutorial gifts, the rating popup and the unlockable objects inside
 * a whole game. Conversations are started through DialogueManager, moved on with the back key and
 * watched through Hud and the speakers' models on the stage. LinesOf supplies the lines that a
 * conversation should show, so the tests know how many presses it takes. The gift tests compare
 * the real amount of oil with the displayed one, because a gift may be paid before it is shown.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Conversations, gifts and the choice of side, in the player's base.</summary>
public sealed class ConversationTests : WholeGameTest
{
    private static TutorialHUD Hud => TutorialHUD.Get()!;

    [Fact]
    public void Every_camp_conversation_plays_with_its_speakers_and_fits_in_every_language()
    {
        EnterBase();
        // A campaign map names up to four conversations, and empty ids mean that it has none at
        // that point.
        string[] conversations =
        [
            .. PveMapDB.GetValues().Where(static map => map.m_Type == PveMapType.Campaign)
                .SelectMany(static map => new[]
                {
                    map.m_PreBattleDialogueCoreID, map.m_PostBattleDialogueCoreID, map.m_BaseDialogueCoreID, map.m_WorldMapDialogueCoreID,
                })
                .Where(static conversation => conversation.Length > 0),
        ];
        foreach (string conversation in conversations)
        {
            DialogueManager.Get()!.StartConversation(conversation, DialogueManager.NO_KEY);

            // Without a texture, the speakers' camera would clear the window.
            Assert.NotNull(Hud.Object.GetBelow<CameraView>()!.Camera!.Target);
            foreach (DialogueData line in LinesOf(conversation))
            {
                // One press moves on by one line, so the conversation must be unfinished before
                // each line and finished after the last. A conversation of three lines takes three
                // presses.
                Assert.False(Hud.IsConvoDone(), line.m_DialogueID);
                // The models may appear some frames after the line, so the test waits for both
                // speakers before it presses on.
                RunUntil(() => IsOnStage("Left", line.m_LeftUnitCoreID) && IsOnStage("Right", line.m_RightUnitCoreID));
                Input.Inject.Press(Key.Escape);
                Idle(.1);
            }

            Assert.True(Hud.IsConvoDone(), conversation);
        }

        // Must come before AssertLinesFit, which starts a conversation and leaves it open.
        Assert.False(InterceptInputBehaviour.IgnoreInput());
        AssertLinesFit(conversations);
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void The_back_key_skips_no_line_behind_the_story_of_the_first_installation()
    {
        EnterBase();

        // The start has already told it, and it is told only once.
        Prefs.SetInt("SkipInstallStory", 0);
        LoadingScreen.ShowStory();
        string conversation = PveMapDB.GetValues().First(static map => map.m_PreBattleDialogueCoreID.Length > 0).m_PreBattleDialogueCoreID;
        DialogueManager.Get()!.StartConversation(conversation, DialogueManager.NO_KEY);
        // As many presses as there are lines would finish the conversation if the story in front
        // did not keep them from it.
        PressForEachLine();
        Assert.False(Hud.IsConvoDone());

        World.First<InstallScreen>()!.ButtonDestroy();
        Idle();
        // With the story gone, the same number of presses reaches the end.
        PressForEachLine();
        Assert.True(Hud.IsConvoDone());

        void PressForEachLine()
        {
            foreach (DialogueData _ in LinesOf(conversation))
            {
                Input.Inject.Press(Key.Escape);
                Idle(.1);
            }
        }
    }

    [Fact]
    public void A_gift_is_paid_once_and_stays_hidden_until_it_is_used()
    {
        const string GIFT = "Gift_210_Oil";
        EnterBase();
        long before = Oil;
        int claims = 0;
        // The claims are counted over both rounds: four calls, with the base entered again
        // halfway, must give one callback and one payment. The displayed oil stays at the old
        // amount throughout, because Reveal is not called.
        for (int start = 0; start < 2; start++)
        {
            TutorialGiftManager.Instance.TryClaimGift(GIFT, TutorialKey.UpgradeBuildingChunk, _ => claims++);
            TutorialGiftManager.Instance.TryClaimGift(GIFT, TutorialKey.UpgradeBuildingChunk, _ => claims++);
            WaitForServer();
            Assert.Equal((1, before + TutorialGiftDB.Get(GIFT)!.CurrencyAmount), (claims, Oil));
            Assert.Equal(before, CurrencyManager.Instance.GetDisplayAmountOf(CurrencyType.Oil));
            if (start == 0)
                EnterBaseAgain();
        }
    }

    [Fact]
    public void A_gift_that_arrives_after_its_step_is_over_is_shown_at_once()
    {
        const TutorialKey STEP = TutorialKey.UpgradeBuildingChunk;
        EnterBase();
        long before = Oil;
        TutorialGiftManager.Instance.TryClaimGift("Gift_210_Oil", STEP, null);
        // Has to come before WaitForServer: the step is over while the claim is still unanswered,
        // so nothing would reveal the gift later.
        TutorialGiftManager.Instance.Reveal(STEP);
        WaitForServer();
        Assert.True(Oil > before);
        Assert.Equal(Oil, CurrencyManager.Instance.GetDisplayAmountOf(CurrencyType.Oil));
    }

    [Fact]
    public void The_rating_popup_waits_for_a_button_and_then_releases_the_input()
    {
        EnterBase();
        var step = new RateUsStep();
        step.Update();
        Idle();
        AssertTextsFit(ScreenManager.Get().GetScreen(ScreenType.RateUsPopup)!);
        // The back key must neither close the popup nor finish the step.
        Input.Inject.Press(Key.Escape);
        Idle();
        Assert.True(IsOnStage("Left", "Hero_Grannik") && !step.IsDone());

        // The button ends the step and the conversation, and both locks on the input must be gone
        // with them.
        Do("Buttons/Later");
        Assert.True(step.IsDone() && Hud.IsConvoDone());
        Assert.False(InterceptInputBehaviour.IgnoreInput() || TutorialInputBlocker.Get()!.m_IsBlocking);
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public void An_unlockable_needs_all_or_any_of_its_keys_and_keeps_locked_objects_hidden()
    {
        EnterBase();
        foreach (TutorialUnlockable.Logic logic in Enum.GetValues<TutorialUnlockable.Logic>())
        {
            var unlockable = World.Create("Unlockable").Add<TutorialUnlockable>();
            SceneObject feature = World.Create("Feature");
            unlockable.m_Requires = logic;
            unlockable.m_Unlocked = [feature];
            // The player holds one of these keys and lacks the other, so Any is met and a demand
            // for both is not.
            unlockable.m_Keys = [TutorialKey.BigBattle, TutorialKey.TheBeast];
            Idle(.2);
            // There is no frame between this line and the check, so a locked object must be hidden
            // again in the very act of being activated.
            feature.Active = true;
            Assert.Equal(logic == TutorialUnlockable.Logic.Any, feature.Active);
        }
    }

    /// <summary>
    /// The asterisks stay in the text and the tags go inside them. In the second case the third
    /// asterisk has no partner and is left as it is.
    /// </summary>
    [Theory]
    [InlineData("a *b* c *d* e", "a *<i>b</i>* c *<i>d</i>* e")]
    [InlineData("*a* and * alone", "*<i>a</i>* and * alone")]
    public void Pairs_of_asterisks_set_italics(string text, string expected) => Assert.Equal(expected, StoryDialogueBox.InsertItalics(text));

    private static List<DialogueData> LinesOf(string conversation) => DBManager.Tables.Dialogues.GetConversation(conversation)!.ConversationBlock;

    /// <summary>
    /// Keys without a chunk add nothing. The override lines are included because they need to fit
    /// as well.
    /// </summary>
    private static IEnumerable<DialogueData> TutorialLines() =>
        from key in Enum.GetValues<TutorialKey>()
        from step in TutorialManager.Get()!.GetChunk(key)?.Steps.OfType<ConvoStep>() ?? []
        from line in step.m_Data.Concat(step.m_OverrideData)
        select line;

    /// <summary>
    /// The asterisk at the end lets the name of the model go on after the speaker's id.
    /// </summary>
    private static bool IsOnStage(string side, string speaker) => World.Find($"Stage/{side}/Model/{speaker}*") != null;

    private void AssertLinesFit(string[] conversations)
    {
        DialogueManager.Get()!.StartConversation(conversations[0], DialogueManager.NO_KEY);
        Idle();
        // One text box measures the lines in turn, which saves playing them in each language.
        Text text = Hud.Object.GetBelow<StoryDialogueBox>()!.Object.GetBelow<Text>()!;
        foreach (string language in LocUtil.GetLanguageCodes())
        {
            LocUtil.SetLanguage(language);
            foreach (DialogueData line in conversations.SelectMany(LinesOf).Concat(TutorialLines()))
            {
                text.Value = LocUtil.Localize(line.m_TextConvoLocKey);
                // One unit of tolerance: in a box 100 high, a text of 101 passes and one of 102
                // fails.
                Assert.True(text.PreferredHeight <= text.Rect.Size.Y + 1, $"{language}: {text.Value}");
            }
        }
    }
}
