/*
 * Drives the tutorial by hand. Chunks are read from JSON templates, handed to the manager and
 * advanced with Update, so a test decides how far a chunk gets before it is abandoned or skipped.
 * The wallet receives the key that a chunk gives, which tells whether that chunk counts as played.
 * The remaining tests cover the conditions in templates, the curtain over other canvases and the
 * registry of targets.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

/// <summary>Picking chunks, playing their steps, and the conditions of both.</summary>
public sealed class TutorialTests : GameTest
{
    /// <summary>
    /// Without a delay or a condition, this step is over after one Update, so the number of updates
    /// equals the number of steps played.
    /// </summary>
    private const string BLANK = """{ "type": "BlankStep" }""";

    private readonly PlayerWallet m_Wallet = World.Create("Wallet").Add<PlayerWallet>();
    private readonly TutorialManager m_Manager = TutorialManager.Create();

    /// <summary>T and F stand for a condition that holds and one that doesn't.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("T F", false)]
    [InlineData("Not F", true)]
    [InlineData("Not Not T", false)]
    [InlineData("Not F T", true)]
    [InlineData("Or F", true)]
    [InlineData("F Or T", true)]
    [InlineData("T F Or T F", false)]
    [InlineData("F Not Or T", false)]
    [InlineData("T Not Or T", true)]
    [InlineData("F Not T Or T", true)]
    public void A_list_of_conditions_holds_if_one_of_its_groups_does(string list, bool holds)
    {
        // No game mode is set, so "GameMode None" holds and "GameMode Base" doesn't. Or separates
        // groups, and within a group each condition has to hold. An empty group holds, which makes
        // "" and "Or F" true. Not applies to the next condition alone ("Not F T" is true), and two
        // in a row count as one, so "Not Not T" is false. A Not right before Or also keeps the T
        // behind it from saving the list: "F Not Or T" is false.
        IEnumerable<string> entries = list.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static word => word switch { "T" => "GameMode None", "F" => "GameMode Base", _ => word });
        Assert.Equal(holds, new TutorialConditions { m_Conditions = [.. entries.Select(TutorialCondition.Parse)] }.Evaluate());
    }

    /// <summary>
    /// The error has to come while the template is read, not later when the condition is evaluated.
    /// The rows have an unknown condition, a missing argument, an unknown screen and a word that is
    /// no rank.
    /// </summary>
    [Theory]
    [InlineData("Sometimes")]
    [InlineData("GameMode")]
    [InlineData("ScreenOpen Kitchen")]
    [InlineData("PvPRank high")]
    public void A_misspelt_condition_is_a_content_error(string text) =>
        Assert.Throws<ContentException>(() => TestTemplates.Read<TutorialConditions>($"[\"{text}\"]"));

    [Fact]
    public void Chunks_play_by_priority_then_in_order_and_later_tips_wait_for_the_name()
    {
        // The list is not in playing order. Cargo and PickNameBrask have no special priority and
        // keep their order; PickNameSkarn comes before PickNameBrask here but needs its key;
        // TipPostHero stands first, yet plays after both names; RatedUs is OffRails and plays
        // last. The second Cargo is reported as a duplicate and does not play.
        m_Manager.Initialize(
        [
            Chunk("TipPostHero", type: "TutorialChunkConditional"),
            Chunk("RatedUs", """ "m_Priority": "OffRails", """),
            Chunk("PickNameSkarn", """ "m_RequiredKey": "PickNameBrask", """),
            Chunk("Cargo"),
            Chunk("PickNameBrask"),
            Chunk("Cargo", """ "m_Priority": "None", """),
        ]);

        List<TutorialKey> played = [];
        // One Update finishes a chunk of one blank step, and the next request then finds the
        // chunks that its key has unlocked. The loop ends when the manager has nothing left to
        // offer.
        while (m_Manager.RequestNextChunkInstance() is { } chunk)
        {
            Assert.True(TutorialManager.InProgress(chunk.Key));
            played.Add(chunk.Key);
            chunk.Update();
        }

        Assert.Equal([TutorialKey.Cargo, TutorialKey.PickNameBrask, TutorialKey.PickNameSkarn, TutorialKey.TipPostHero, TutorialKey.RatedUs], played);
        Assert.Single(Problems, static problem => problem.EndsWith("duplicate key Cargo", StringComparison.Ordinal));
    }

    [Fact]
    public void A_curtain_also_hides_canvases_that_enable_themselves()
    {
        Scenes.Create("Base");
        Canvas bars = World.CreateRect("Bars").Add<Canvas>();
        // This behaviour enables the canvas again in each frame, so a curtain that hid it just
        // once would lose.
        bars.Object.Add<AlwaysShown>();
        SceneObject curtain = World.Create("Curtain");
        curtain.Add<SkitCurtain>();
        Simulate(1);
        Assert.False(bars.Enabled);
        World.Destroy(curtain);
        Simulate(1);
        Assert.True(bars.Enabled);
    }

    /// <summary>
    /// The key comes after the step with the given index, or at the end for -1. With three blank
    /// steps, two updates and -1 leave the chunk at step 2 without a key, and the third gives it.
    /// With 1, the first update ends step 0 and gives nothing, while the second ends step 1 and
    /// gives the key.
    /// </summary>
    [Theory]
    [InlineData(-1, 2, false)]
    [InlineData(-1, 3, true)]
    [InlineData(1, 1, false)]
    [InlineData(1, 2, true)]
    public void An_interrupted_chunk_plays_again_unless_it_has_given_its_key(int giveKeyAfter, int frames, bool isOver)
    {
        m_Manager.Initialize([Chunk("Cargo", $""" "m_GiveKeyAfterStep": {giveKeyAfter}, """, steps: [BLANK, BLANK, BLANK])]);
        TutorialChunkBase first = m_Manager.RequestNextChunkInstance()!;
        for (int frame = 0; frame < frames; frame++)
            first.Update();

        Assert.Equal((frames, isOver), (first.StepIndex, m_Wallet.HasKey((int)TutorialKey.Cargo)));
        // A chunk without its key is offered again from step 0, not from where the first instance
        // stopped. With the key there is nothing left to offer, hence null.
        Assert.Equal(isOver ? null : 0, m_Manager.RequestNextChunkInstance()?.StepIndex);
    }

    [Fact]
    public void A_waiting_step_locks_the_world_until_it_starts_or_is_skipped()
    {
        const string WAITING = """{ "type": "BlankStep", "m_LockAllInput": true, "m_StartDelay": 1, "m_Conditions": ["GameMode Base"] }""";
        TutorialChunkBase chunk = Chunk("Cargo", steps: [WAITING, WAITING]).CreateInstance();
        (int, bool) After(double seconds)
        {
            for (int frame = 0; frame < seconds * 10; frame++)
            {
                Host.Step(0.1);
                chunk.Update();
            }

            return (chunk.StepIndex, InterceptInputBehaviour.IgnoreInput());
        }

        // Three seconds are longer than the delay, but the delay does not count while the
        // condition fails, so the chunk still waits at step 0.
        Assert.Equal((0, true), After(3));
        GameFlowManager.SimulateMode(GameMode.Base);
        Assert.Equal((0, true), After(0.8));
        // After 0.8 s the delay of 1 s is still running. After 1.6 s the first step is over, but
        // the second has begun a delay of its own and keeps the lock.
        Assert.Equal((1, true), After(0.8));
        chunk.Skip();
        // After(0) runs no frame, so this is the state that Skip itself has left.
        Assert.Equal((2, false), After(0));
    }

    [Fact]
    public void A_second_target_replaces_the_first_only_by_force_or_once_that_is_destroyed()
    {
        RectTransform first = (RectTransform)World.CreateRect("First").Transform, second = (RectTransform)World.CreateRect("Second").Transform;
        m_Manager.RegisterTarget(TutorialButton.Map, first);
        m_Manager.TryRegisterTarget(TutorialButton.Map, second);
        // Neither call takes the button away from the first target. TryRegisterTarget gives up
        // silently and RegisterTarget logs an error, which is why exactly one problem is expected.
        m_Manager.RegisterTarget(TutorialButton.Map, second);
        Assert.Same(first, m_Manager.GetTarget(TutorialButton.Map));
        Assert.Contains("First is already registered", Assert.Single(Problems));

        // A destroyed target reads as null and no longer blocks the button.
        World.DestroyNow(first.Object);
        Assert.Null(m_Manager.GetTarget(TutorialButton.Map));
        m_Manager.TryRegisterTarget(TutorialButton.Map, second);
        Assert.Same(second, m_Manager.GetTarget(TutorialButton.Map));
    }

    /// <summary>
    /// Text in fields must end with a comma, because m_Steps follows it directly in the JSON.
    /// Without steps the chunk gets a single blank one.
    /// </summary>
    private static TutorialChunkBase Chunk(string key, string fields = "", string type = "TutorialChunk", string[]? steps = null) =>
        TestTemplates.Read<TutorialChunkBase>(
            $$"""{ "type": "{{type}}", "m_Key": "{{key}}", {{fields}} "m_Steps": [ {{string.Join(',', steps ?? [BLANK])}} ] }""");

    private sealed class AlwaysShown : Behaviour
    {
        protected override void EachFrame() => Get<Canvas>()!.Enabled = true;
    }
}
