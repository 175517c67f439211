/*
 * Checks when animation tracks and timed behaviours call back as their state is entered, updated
 * and left. Diary and TimedDiary are driven by hand and write down each callback, while Listener
 * hears the hits and ends that a real Animator raises from the asset built by Asset. The spawned
 * effect is followed frame by frame until it stops emitting. A frame lasts 1/30 second, from which
 * the frame counts follow.
 */
using Ironvale.Engine.Tests;
using Ironvale.Game.SM;

namespace Ironvale.Game.Tests;

public sealed class TrackTests : GameTest
{
    /// <summary>
    /// The system loops, so it does not stop emitting by itself and a stop must come from the
    /// track.
    /// </summary>
    private const string FOUNTAIN =
        """{ "template": "FX", "components": [ { "type": "ParticleSystem", "Main": { "Loop": true }, "Emission": { "Rate": 9 } } ] }""";

    /// <summary>
    /// A track left before its start is cancelled, one left between start and end is interrupted,
    /// and one past its end has ended; the exit follows in each case. With a start of -1 the track
    /// starts but gets no update.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0.5, "start|update|interrupted|exit")]
    [InlineData(0, 0.3, 0.5, "start|update|end|exit")]
    [InlineData(0.5, 1, 0.2, "cancelled|exit")]
    [InlineData(0.1, -0.03, 0.5, "start|update|end|exit")]
    [InlineData(-1, -1, 0.2, "start|end|exit")]
    [InlineData(-1, 1, 0.2, "start|interrupted|exit")]
    public void A_track_gets_its_callbacks_once_per_state_entry(float start, float end, double stay, string expected)
    {
        SceneObject model = World.Create("Model");
        var track = new Diary();
        track.Init(new Track.Timing { m_ID = 0, m_StartTime = start, m_EndTime = end }, model.Add<Animator>(), new StateInfo(7, 0, 1, 1, true), 1);
        // The second entry shows that nothing is carried over from the first.
        for (int entry = 0; entry < 2; entry++)
        {
            track.Moments.Clear();
            track.StateEnter();
            for (double time = 0; time < stay; time += FRAME)
            {
                Host.Step(FRAME);
                track.StateUpdate(1);
            }

            track.StateExit();
            // Updates repeat, so duplicates are dropped here. The next check then makes sure that
            // no other callback came twice within an entry.
            Assert.Equal(expected, string.Join('|', track.Moments.Distinct()));
            Assert.Equal(track.Moments.Where(moment => moment != "update").Distinct(), track.Moments.Where(moment => moment != "update"));
        }
    }

    /// <summary>
    /// After 20 frames, or .67 seconds, both hits at .1 and .3 and the end at .5 have passed. After
    /// 5 frames, or .17 seconds, only the first hit has, and leaving the state must supply the end.
    /// The number heard is the count of hits in the action, not the index of the hit.
    /// </summary>
    [Theory]
    [InlineData(20, "Hit 2|Hit 2|End")]
    [InlineData(5, "Hit 2|End")]
    public void An_action_raises_its_hits_and_exactly_one_end_however_it_is_left(int frames, string expected)
    {
        Animator animator = Model(Asset());
        var actor = animator.Get<Listener>()!;
        animator.Set("Attack");
        for (int i = 0; i < frames; i++)
            Host.Step(FRAME);

        animator.Set("Idle");
        // The transition to Idle takes .1 seconds, which is 3 frames.
        for (int i = 0; i < 3; i++)
            Host.Step(FRAME);

        Assert.Equal(expected, string.Join('|', actor.Heard));
    }

    [Fact]
    public void Two_models_of_one_kind_do_not_share_their_progress()
    {
        AnimatorAsset asset = Asset();
        Animator[] models = [Model(asset), Model(asset)];
        // Both models play the same TrackPlayer. A step moves all models, so the first has run 8
        // frames (.27 seconds) and the second 4 (.13) at the end, both between the hits at .1 and
        // .3. Shared progress would swallow or add a hit.
        foreach (Animator model in models)
        {
            model.Set("Attack");
            for (int i = 0; i < 4; i++)
                Host.Step(FRAME);
        }

        Assert.All(models, model => Assert.Equal(["Hit 2"], model.Get<Listener>()!.Heard));
    }

    /// <summary>
    /// The state is left before the fourth step. Without a delay the effect stops in that step, so
    /// the count is 4. A delay of .3 seconds takes 9 frames, and 3 + 9 = 12.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(true, 0, 4)]
    [InlineData(true, 0.3, 12)]
    public void A_managed_effect_stops_with_its_state_or_after_its_delay(bool managed, float delay, int framesUntilStop)
    {
        var track = new SpawnTrack
        {
            m_FXPrefab = TestBundle.Open("effects", ("FX.json", FOUNTAIN)).Load<Template>("FX"), m_JointName = "Muzzle",
            m_ManageLifetime = managed, m_DelayDestroy = delay,
        };
        SceneObject model = World.Create("Model");
        World.Create("Muzzle", model.Transform).Transform.LocalPosition = Vector3.UnitY;
        track.Init(new Track.Timing { m_ID = 0 }, model.Add<Animator>(), new StateInfo(7, 0, 1, 1, true), 1);
        track.StateEnter();
        ParticleSystem fountain = Assert.Single(World.All<ParticleSystem>());
        Assert.Equal(Vector3.UnitY, fountain.Transform.Position);
        int frames = 0;
        // An unmanaged effect skips the loop, which keeps the count at 0 and avoids waiting for a
        // fountain that loops.
        for (; managed && fountain.Emitting; frames++)
        {
            if (frames == 3)
                track.StateExit();
            Host.Step(FRAME);
        }

        Assert.Equal(framesUntilStop, frames);
    }

    /// <summary>
    /// Leaving early still brings the end if the behaviour has started, as with a stay of .58
    /// before an end at .6. A behaviour that never started, due at .5 but left at .4, gets no
    /// callback at all.
    /// </summary>
    [Theory]
    [InlineData(0, -1, 0.9f, "start|update|end")]
    [InlineData(0.3f, 0.6f, 0.9f, "start|update|end")]
    [InlineData(0.3f, 0.6f, 0.58f, "start|update|end")]
    [InlineData(0.5f, -1, 0.4f, "")]
    public void A_timed_behaviour_runs_from_its_start_to_its_end_time(float start, float end, float stay, string expected)
    {
        var behaviour = new TimedDiary { m_StartTime = start, m_EndTime = end };
        Animator animator = World.Create("Model").Add<Animator>();
        behaviour.Enter(animator, default, 0);
        for (float time = 0; time < stay; time += .1f)
            behaviour.Update(animator, new StateInfo(7, time, 1, 1, false), 0);
        behaviour.Exit(animator, default, 0);
        Assert.Equal(expected, string.Join('|', behaviour.Moments.Distinct()));
    }

    private static Animator Model(AnimatorAsset asset)
    {
        SceneObject model = World.Create("Model");
        // The model stays inactive until its listener and asset are in place, so that the animator
        // wakes up complete.
        model.Active = false;
        model.Add<Listener>();
        var animator = model.Add<Animator>();
        animator.Asset = asset;
        model.Active = true;
        return animator;
    }

    private static AnimatorAsset Asset()
    {
        // The tracks find their times through m_TimingID, so these numbers must match the ids in
        // the timing list.
        var player = new TrackPlayer
        {
            m_TimingList = [new() { m_ID = 0, m_StartTime = 0.1f }, new() { m_ID = 1, m_StartTime = 0.3f }, new() { m_ID = 2, m_StartTime = 0.5f }],
            m_ActionEventTrackList = [new() { m_TimingID = 0, m_ActionStateName = "Attack" }, new() { m_TimingID = 1, m_ActionStateName = "Attack" }],
            m_ActionEndTrackList = [new() { m_TimingID = 2, m_ActionStateName = "Attack" }],
        };
        return new AnimatorAsset
        {
            Parameters = [new("Idle", AnimatorParameterKind.Trigger), new("Attack", AnimatorParameterKind.Trigger)],
            Layers =
            [
                new("Base", 1, [], [new("Idle", null, 1, true, []), new("Attack", null, 1, false, [player])],
                [
                    new(AnimatorTransition.ANY, 0, [new(0, AnimatorComparison.Equal, 1)], null, 0.1f),
                    new(AnimatorTransition.ANY, 1, [new(1, AnimatorComparison.Equal, 1)], null, 0),
                ]),
            ],
        };
    }

    private sealed class Listener : Behaviour, IActionEvent, IActionEnd
    {
        public List<string> Heard { get; } = [];

        public void ActionEventMSG(ActionEventTrack track) => Heard.Add($"Hit {track.GetCount()}");

        public void ActionEndMSG(ActionEndTrack track) => Heard.Add("End");
    }

    private sealed class Diary : Track
    {
        public List<string> Moments { get; } = [];

        protected override void OnStart() => Moments.Add("start");

        protected override void OnCancelled() => Moments.Add("cancelled");

        protected override void OnUpdate(float timeSinceStart) => Moments.Add("update");

        protected override void OnEnd() => Moments.Add("end");

        protected override void OnInterrupted() => Moments.Add("interrupted");

        protected override void OnStateExit() => Moments.Add("exit");
    }

    private sealed class TimedDiary : BaseTimed
    {
        public List<string> Moments { get; } = [];

        protected override void OnStart(Animator animator, StateInfo stateInfo) => Moments.Add("start");

        protected override void OnUpdate(Animator animator, StateInfo stateInfo, float timeSinceStart) => Moments.Add("update");

        protected override void OnEnd(Animator animator, StateInfo stateInfo) => Moments.Add("end");
    }
}
