/*
 * Drives Animator frame by frame and checks transitions, blends, clip events, joints and the calls
 * its states make. Make builds a model with one joint, "arm", and a three-state machine that
 * starts in Idle; each test supplies the transitions. Two diaries are in play: Writer records
 * state calls in the test's m_Diary, while clip events reach the Diary component on the model. A
 * frame is 1/30 s, so a blend of 0.1 takes three of them.
 */
using System.Text;
using System.Text.Json;

namespace Ironvale.Engine.Tests;

public sealed class AnimatorTests : EngineTest
{
    private readonly Diary m_Diary = new();

    [Fact]
    public void A_trigger_stays_set_until_a_transition_consumes_it()
    {
        Animator animator = Make("""
            { "from": "*", "to": "Attack", "when": ["Attack"], "blend": 0.1 },
            { "from": "*", "to": "Idle", "when": ["Idle"], "blend": 0.1 }
            """);
        animator.Set("Attack");
        Assert.True(animator.IsSet("Attack"));
        Host.Step(FRAME);
        Assert.False(animator.IsSet("Attack"));

        // The blend runs for three more frames; triggers set meanwhile wait for it.
        animator.Set("Idle");
        Host.Step(FRAME);
        Assert.True(animator.IsSet("Idle"));
        Assert.Equal(NameId.Of("Attack"), animator.Next().Hash);
        Frames(3);
        Assert.False(animator.IsSet("Idle"));
        Assert.Equal(NameId.Of("Idle"), animator.Next().Hash);
    }

    [Fact]
    public void States_are_entered_at_once_and_left_when_the_blend_ends()
    {
        Animator animator = Make("""{ "from": "*", "to": "Attack", "when": ["Attack"], "blend": 0.06 }""");
        Host.Step(FRAME);
        animator.Set("Attack");
        Frames(4);
        // Frame by frame: +Idle; Idle, +Attack; Idle, Attack; -Idle, Attack; Attack. A state gets
        // its first update in the frame after its entry, and the blend of 0.06 s is over in the
        // second frame after its start, at 0.067 s.
        Assert.Equal(["+Idle", "Idle", "+Attack", "Idle", "Attack", "-Idle", "Attack", "Attack"], m_Diary.Lines);
    }

    [Fact]
    public void Without_a_blend_both_happen_in_the_same_step()
    {
        Animator animator = Make("""{ "from": "Idle", "to": "Attack", "when": ["Attack"] }""");
        animator.Set("Attack");
        Host.Step(FRAME);
        // Neither state is updated in this step: Idle is entered and left within it, and Attack
        // has only just begun.
        Assert.Equal(["+Idle", "+Attack", "-Idle"], m_Diary.Lines);
        Assert.Equal(NameId.Of("Attack"), animator.Current().Hash);
        Assert.Equal(0, animator.Next().Hash);
    }

    [Fact]
    public void A_trigger_reenters_the_same_state_but_a_bool_does_not()
    {
        Animator animator = Make("""
            { "from": "*", "to": "Attack", "when": ["Attack"], "blend": 0.1 },
            { "from": "*", "to": "Idle", "when": ["Wet"] }
            """);
        animator.SetBool("Wet", true);
        Frames(3);
        // The condition for going to Idle holds throughout, but must not restart Idle in each
        // frame.
        Assert.Equal(1, m_Diary.Lines.Count(line => line == "+Idle"));

        // Left on, Wet would lead back out of Attack.
        animator.SetBool("Wet", false);
        for (int i = 0; i < 2; i++)
        {
            animator.Set("Attack");
            Frames(5);
        }

        // On re-entry the old pass is left before the new one is entered, the reverse of the order
        // between two different states.
        Assert.Equal(["+Attack", "-Attack", "+Attack"], m_Diary.Lines.Where(line => line is "+Attack" or "-Attack"));
    }

    [Fact]
    public void Events_fire_once_per_loop_and_normalised_time_exceeds_one()
    {
        Animator animator = Make("""{ "from": "Attack", "to": "Idle" }""");
        // The first frame enters Idle at time 0, so 76 frames play 75/30 = 2.5 s of a one-second
        // loop. Chime falls at 0.25, 1.25 and 2.25 s, hence three calls.
        Frames(76);
        Assert.Equal(2.5f, animator.Current().Normalised, 1e-3f);
        Assert.Equal(3, animator.Get<Diary>()!.Chimes);
    }

    [Fact]
    public void A_reentered_state_is_updated_once_per_frame_with_its_new_time()
    {
        Animator animator = Make("""{ "from": "*", "to": "Attack", "when": ["Attack"], "blend": 0.2 }""");
        animator.Set("Attack");
        Frames(20);
        animator.Set("Attack");
        Frames();
        // Drops the times of the first pass, so that only those of the new one are compared.
        m_Diary.Times.Clear();
        Frames(2);
        Assert.Equal([1 / 30f, 2 / 30f], m_Diary.Times);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.1)]
    public void Events_at_the_end_of_a_clip_are_called_once_though_the_state_is_left_there(double blend)
    {
        Animator animator = Make($$"""
            { "from": "Idle", "to": "Attack", "when": ["Attack"] },
            { "from": "Attack", "to": "Empty", "blend": {{blend}} }
            """);
        animator.Set("Attack");
        // 40 frames are 1.33 s, past the one-second clip and the longer of the blends. Strike sits
        // at the very end of the clip, so it must neither be lost when the state is left nor be
        // called again during the blend.
        Frames(40);
        Assert.Equal(NameId.Of("Empty"), animator.Current().Hash);
        Assert.Equal(1, animator.Get<Diary>()!.Blows);
    }

    [Theory]
    [InlineData("+Attack", "")]
    [InlineData("+Attack", ", \"blend\": 0.1")]
    [InlineData("Attack", "")]
    [InlineData("-Idle", "")]
    public void A_state_may_deactivate_its_own_model(string phase, string blend)
    {
        Animator animator = Make($$"""{ "from": "*", "to": "Attack", "when": ["Attack"]{{blend}} }""");
        Frames();
        // The &= keeps the model off once the phase was seen, even if further lines follow.
        m_Diary.During = line => animator.Object.Active &= line != phase;
        animator.Set("Attack");
        Frames(5);
        Assert.False(animator.Object.Active);
        Assert.Empty(Problems);

        m_Diary.During = null;
        m_Diary.Lines.Clear();
        animator.Object.Active = true;
        Frames(2);
        // Switching the model on starts its machine afresh in Idle, and the earlier trigger no
        // longer has an effect.
        Assert.Equal(["+Idle", "Idle"], m_Diary.Lines);
    }

    [Fact]
    public void Joints_blend_from_one_clip_to_the_next_and_return_to_rest()
    {
        Animator animator = Make("""
            { "from": "Idle", "to": "Attack", "when": ["Attack"], "blend": 0.2 },
            { "from": "Attack", "to": "Empty", "when": ["Idle"] }
            """);
        Transform arm = animator.Transform.Find("arm")!;
        animator.Set("Attack");
        Frames(4);
        // The first of the four frames starts the blend; the other three make 0.1 of 0.2 s, so
        // half of the clip's lift of 2 is added to the rest height of 1.
        Assert.Equal(1 + 2 * .5f, arm.LocalPosition.Y, 1e-3f);
        Frames(4);
        Assert.Equal(3, arm.LocalPosition.Y, 1e-3f);
        animator.Set("Idle");
        Host.Step(FRAME);
        // Empty has no clip and the transition no blend, so the arm is back at rest in one step.
        Assert.Equal(1, arm.LocalPosition.Y, 1e-3f);
    }

    [Fact]
    public void A_clip_hides_renderers_while_their_objects_stay_active()
    {
        Animator animator = Make("""
            { "from": "Idle", "to": "Attack", "when": ["Attack"] },
            { "from": "Attack", "to": "Empty", "when": ["Idle"] }
            """);
        SceneObject arm = animator.Transform.Find("arm")!.Object;
        var image = arm.Add<MeshRenderer>();
        animator.Set("Attack");
        Frames(2);
        Assert.Equal((false, true), (image.Enabled, arm.Active));
        animator.Set("Idle");
        Frames(2);
        Assert.True(image.Enabled);
    }

    [Fact]
    public void Many_animators_update_quickly_without_allocating()
    {
        for (int i = 0; i < 200; i++)
            Make("""{ "from": "Attack", "to": "Idle" }""");
        // Warms up before measuring. The animators share m_Diary, whose list holds 20 000 lines by
        // now and, by doubling, has room for 32 768; the 200 lines of the measured frame fit
        // without growth.
        Frames(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Host.Step(FRAME);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>An arm one metre up; "Idle" leaves it there, "Attack" holds it two metres higher.</summary>
    [Fact]
    public void What_is_only_drawn_moves_the_joint_but_not_its_follower()
    {
        Animator animator = Make("", """, { "name": "Drawn", "weight": 0, "states": [ { "name": "Recoil", "clip": "attack" } ] }""");
        Transform follower = World.Create("Follower").Transform;
        animator.Follow("arm", follower);
        animator.SetWeight(animator.Layer("Drawn"), 1);
        Frames(2);
        // The second layer plays the attack clip at full weight, so the joint is at 1 + 2 = 3. The
        // follower gets none of that lift.
        Assert.Equal(3, animator.Transform.FindDeep("arm")!.LocalPosition.Y);
        Assert.Equal(0, follower.LocalPosition.Y);
    }

    private Animator Make(string transitions, string layers = "")
    {
        var clips = new Dictionary<string, AnimationClip>
        {
            ["idle"] = ClipReader.Read("idle", Parse("""
                { "length": 1, "joints": { "arm": {} }, "events": [ { "at": 0.25, "call": "Chime" } ] }
                """)),
            ["attack"] = ClipReader.Read("attack", Parse("""
                { "length": 1, "joints": { "arm": { "move": [[0, 0, 2, 0]] } }, "draw": { "arm": [[0, false]] },
                  "events": [ { "at": 1, "call": "Strike" } ] }
                """)),
        };
        // The behaviour's name in the asset becomes State, so that each line tells which state
        // wrote it.
        var reader = new AnimatorReader(clip => clips.GetValueOrDefault(clip.Text), text => new Writer { Diary = m_Diary, State = text.AsText() });
        SceneObject model = World.Create("Model");
        World.Create("arm", model.Transform).Transform.LocalPosition = Vector3.UnitY;
        // Clip events call Chime and Strike by name on this component; m_Diary is a separate
        // instance that is not on the model.
        model.Add<Diary>();
        var animator = model.Add<Animator>();
        // The layers text goes in right after the first layer, so a caller's text has to begin
        // with a comma.
        animator.Asset = reader.Read("Test", ContentNode.Parse("Test", Encoding.UTF8.GetBytes($$"""
            { "parameters": { "Attack": "trigger", "Idle": "trigger", "Wet": "bool" },
              "layers": [ { "states": [
                  { "name": "Idle", "clip": "idle", "loop": true, "behaviours": ["Idle"] },
                  { "name": "Attack", "clip": "attack", "behaviours": ["Attack"] },
                  { "name": "Empty" } ],
                "transitions": [ {{transitions}} ] } {{layers}} ] }
            """)));
        return animator;
    }

    private static JsonElement Parse(string text) => JsonDocument.Parse(text).RootElement;

    private sealed class Diary : Behaviour
    {
        public List<string> Lines { get; } = [];

        /// <summary>Seconds into the state, at each update of "Attack".</summary>
        public List<float> Times { get; } = [];

        public Action<string>? During { get; set; }

        public int Chimes { get; private set; }

        public int Blows { get; private set; }

        public void Chime() => Chimes++;

        public void Strike() => Blows++;

        public void Write(string line)
        {
            Lines.Add(line);
            // Runs after the line is stored, so a phase that switches the model off is itself on
            // record.
            During?.Invoke(line);
        }
    }

    private sealed class Writer : StateBehaviour
    {
        public Diary Diary = null!;
        public string State = "";

        public override void Enter(Animator animator, StateInfo state, int layer) => Diary.Write($"+{State}");

        public override void Update(Animator animator, StateInfo state, int layer)
        {
            Diary.Write(State);
            // Normalised counts clip lengths, so the product is in seconds.
            if (State == "Attack")
                Diary.Times.Add(state.Normalised * state.Length);
        }

        public override void Exit(Animator animator, StateInfo state, int layer) => Diary.Write($"-{State}");
    }
}
