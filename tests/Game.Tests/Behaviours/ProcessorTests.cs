/*
 * Checks how a unit's processor chooses, replaces, resets and replays its actions and passives.
 * Start builds a registered unit from the given behaviours and runs one update, so a first action
 * is usually running when a test begins. Tests then change a Job through Own, send requests or
 * resets, and call Update, which is where the processor acts on them. Current and the count in
 * Begins show which action runs and whether it was started anew.
 */
using Priority = Ironvale.Game.UnitProcess.Priority;

namespace Ironvale.Game.Tests;

public sealed class ProcessorTests : GameTest
{
    private static readonly TunableHandle s_Handle = HandleOf(1);

    private Processor m_Processor = null!;

    private string? Current => m_Processor.GetCurrentAction()?.Name;

    [Theory]
    [InlineData(false, 1000, "running")]
    [InlineData(true, -100, "running")]
    [InlineData(true, -99, "rival")]
    public void A_rival_replaces_only_an_action_that_can_switch_and_must_exceed_its_switch_priority(bool canSwitch, int rival, string expected)
    {
        // The rival can't begin at first, otherwise the one with priority 1000 would win the first
        // update and there would be nothing to replace.
        Start(new Job("running", 0) { Switches = canSwitch }, new Job("rival", rival) { Can = false });
        Own("rival").Can = true;
        // The rival is compared with the running action's SwitchPriority, not its ActionPriority.
        // Hence -99 is enough against an action of priority 0, while -100 is not.
        m_Processor.Update();
        Assert.Equal(expected, Current);
    }

    [Fact]
    public void The_highest_allowed_action_wins_ties_go_to_the_first_and_a_finished_one_is_followed_in_the_same_frame()
    {
        Start(new Job("low", 0), new Job("first", 5), new Job("second", 5), new Job("disallowed", 9, allowed: false));
        Assert.Equal("first", Current);
        Own("first").Done = true;
        m_Processor.Update();
        // The action ended and, still being the best choice, began again within one update, so its
        // name is the same and only the count tells. Done stays true, so the next update ends it
        // once more.
        Assert.Equal(("first", 2), (Current, Own("first").Begins));
        Own("first").Can = false;
        m_Processor.Update();
        Assert.Equal("second", Current);
    }

    [Fact]
    public void A_request_ignores_the_allowed_flag_but_must_exceed_what_is_pending()
    {
        Start(new Job("running", 0), new Job("equal", 0), new Job("order", 10, allowed: false), new Job("lesser", 5, allowed: false));
        // The calls run from left to right, and the order matters. The first only ties with the
        // running action at 0, the second beats it with 10, and the third has to exceed that
        // pending 10 with 5.
        Assert.Equal((false, true, false), (Own("equal").Request(), Own("order").Request(), Own("lesser").Request()));
        m_Processor.Update();
        Assert.Equal("order", Current);
    }

    [Fact]
    public void A_request_that_cannot_begin_is_lost()
    {
        Start(new Job("running", 0), new Job("order", 10, allowed: false) { Can = false });
        Assert.True(Own("order").Request());
        // This update uses up the request although the action can't begin. Being able to begin
        // afterwards doesn't help, since an action that is not allowed needs a new request.
        m_Processor.Update();
        Own("order").Can = true;
        m_Processor.Update();
        Assert.Equal("running", Current);
    }

    /// <summary>
    /// A reset of 999 ends the running action but leaves the request of 1000, which then takes
    /// over. A reset of 1000 drops the request too, so the running action is chosen a second time.
    /// </summary>
    [Theory]
    [InlineData(999, "order", 1)]
    [InlineData(1000, "running", 2)]
    public void A_reset_ends_actions_and_drops_requests_up_to_its_priority(int reset, string expected, int begins)
    {
        Start(new Job("running", 0), new Job("order", 1000, allowed: false));
        Own("order").Request();
        m_Processor.ResetAI((Priority)reset);
        m_Processor.Update();
        Assert.Equal((expected, begins), (Current, Own("running").Begins));
    }

    [Theory]
    [InlineData((int)Priority.Skill, false)]
    [InlineData((int)Priority.Stun, true)]
    public void A_pending_reset_makes_way_only_for_requests_whose_rival_it_ends(int reset, bool isAccepted)
    {
        Start(new Job("stun", (int)Priority.Stun), new Job("order", (int)Priority.GoTo, allowed: false));
        m_Processor.ResetAI((Priority)reset);
        // Asked before any update, so the stun has not yet ended. A request of lower priority is
        // accepted only if the pending reset is high enough to end that stun.
        Assert.Equal(isAccepted, Own("order").Request());
    }

    [Theory]
    [InlineData((int)Priority.Highest, true)]
    [InlineData((int)Priority.Death, false)]
    public void Only_death_ends_ordinary_passives(int action, bool keepsRunning)
    {
        Start(new TimedPassive2(), new Job("action", action, allowed: false));
        Own("action").Request();
        m_Processor.Update();
        Assert.Equal(keepsRunning, m_Processor.GetPassives()[0].IsActive);
    }

    [Fact]
    public void Pushes_share_one_copy_per_source_and_card_and_it_keeps_the_tuned_values()
    {
        Start();
        var shared = new TimedPassive2();
        TimedPassive2 tuned = s_Handle.Instantiate(shared)!;
        tuned.m_Duration = 7;
        var own = (TimedPassive2)m_Processor.PushPassive(tuned)!;
        // Each Instantiate call gives another instance, so the processor has to recognise a
        // repeated push by the shared source and the card. The same source from card 2 gets a copy
        // of its own.
        Assert.Same(own, m_Processor.PushPassive(s_Handle.Instantiate(shared)));
        Assert.NotSame(own, m_Processor.PushPassive(HandleOf(2).Instantiate(shared)));
        Assert.Equal((7, UnitProcess.PUSHED_INDEX), (own.m_Duration, own.GetIndex()));
        Assert.Empty(Problems);
    }

    [Fact]
    public void In_a_replay_only_recorded_and_pushed_actions_start_and_an_empty_reference_keeps_its_index()
    {
        GameFlowManager.SimulateMode(GameMode.Replay);
        Start(null, new Job("listed", 0));
        Assert.Contains("Null process in collection", Assert.Single(Problems));
        // A request alone starts nothing in a replay, where recorded indexes decide.
        Own("listed").Request();
        m_Processor.Update();
        Assert.Null(Current);

        // The empty entry still occupies index 0, which leaves index 1 for the listed job. Closing
        // the gap would make recorded indexes point to the wrong actions.
        m_Processor.ReplayProcess(1, null);
        Assert.Equal("listed", Current);
        m_Processor.PushAction(s_Handle.Instantiate(new Job("pushed", 10)));
        m_Processor.Update();
        Assert.Equal("pushed", Current);
        // Index -1 stands for no action and ends the current one.
        m_Processor.ReplayProcess(-1, null);
        Assert.Null(Current);
    }

    /// <summary>
    /// The card's id is what tells two handles apart in these tests; the tables are empty and their
    /// messages are dropped.
    /// </summary>
    private static TunableHandle HandleOf(int card) =>
        TunableHandle.Create(new DesignTables(new EmptySheets(), static _ => { }), new SoldierData { m_ID = card, m_HP = 10 }, rank: 0);

    /// <summary>
    /// Fields are found by name at run time, so renaming one breaks the tests when they run, not
    /// when they compile.
    /// </summary>
    private static void Set(object owner, string field, object value) => AuthoredType.Of(owner.GetType()).Find(field)!.Set(owner, value);

    /// <summary>Registers a unit with these behaviours and runs its first step.</summary>
    private void Start(params UnitProcess?[] behaviours)
    {
        var unit = World.Create("Unit").Add<SoldierUnit>();
        unit.Object.Add<HealthBehaviour>();
        var list = new ProcessList();
        Set(list, "m_References", behaviours.ToList());
        // The lists must be in place before Register and the first update, as the tests expect an
        // action to be running when this method returns.
        Set(unit.Processes, "m_LocalLists", new List<ProcessList> { list });
        unit.Register(1, Team.Attacker, Unit.NO_SQUAD, new SoldierData(), s_Handle);
        m_Processor = unit.GetProcessor();
        m_Processor.Update();
    }

    private Job Own(string name) => m_Processor.GetActions().OfType<Job>().Single(job => job.Name == name);

    /// <summary>
    /// An action whose every decision a test can set. Because of the primary constructor, the other
    /// constructor has to chain to it with this().
    /// </summary>
    private sealed class Job() : Action2
    {
        public Job(string name, int priority, bool allowed = true)
            : this()
        {
            Name = name;
            Rank = priority;
            SetAllowed(allowed);
        }

        [Authored] public int Rank { get; set; }

        [Authored] public bool Can { get; set; } = true;

        [Authored] public bool Switches { get; set; }

        public bool Done { get; set; }

        public int Begins { get; private set; }

        public override Priority ActionPriority => (Priority)Rank;

        public override Priority SwitchPriority => Priority.VeryLow;

        public override bool CanDoAction(Unit? target) => Can;

        public override bool IsActionDone() => Done;

        public override bool CanSwitchAction() => Switches;

        protected override void OnBegin() => Begins++;
    }
}
