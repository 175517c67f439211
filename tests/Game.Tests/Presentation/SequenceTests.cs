/*
 * Checks the sequencer that walks a tree of nodes, from conditions through opportunities to the
 * callbacks of tracks. MakeTree builds the tree from pairs of parent and child, and Play wraps it
 * in a runtime instance, initializes a root sequencer and starts it. Spy tracks write their
 * callbacks to the static list, which is cleared before the steps that are checked. One case
 * drives the tree through ActSequenceController instead, to send it an event.
 */
using Ironvale.Game.Act;

namespace Ironvale.Game.Tests;

public class SequenceTests : GameTest
{
    private static readonly List<string> s_Calls = [];

    /// <summary>
    /// A bar separates alternatives, and the signs within one must all hold. An exclamation mark
    /// negates the condition after it. An alternative with no conditions holds, which is why a
    /// false one followed by a bare bar is true.
    /// </summary>
    [Theory]
    [InlineData("F T | T", true)]
    [InlineData("T F | F", false)]
    [InlineData("T T | F", true)]
    [InlineData("! F", true)]
    [InlineData("F ! F | T", true)]
    [InlineData("F |", true)]
    public void Conditions_are_alternatives_of_conjunctions(string conditions, bool holds)
    {
        var group = new ActConditionGroup();
        foreach (string sign in conditions.Split(' '))
            group.Add(sign switch { "F" => new FalseCondition(), "|" => new OrCondition(), "!" => new NotCondition(), _ => new ActCondition() });

        Assert.Equal(holds, group.EvaluateConditions(new ActParams(), 0));
    }

    /// <summary>
    /// With steps of .4, node 1 gives way at 1.2 and node 2 at 2.0, because the start time of 2
    /// counts from the parent's start and not from the entry into node 2. Node 3 then lasts .7 and
    /// ends at 2.8, where Update returns false. This yields two steps for each node.
    /// </summary>
    [Fact]
    public void Opportunities_follow_the_parents_clock_and_the_chain_ends_with_its_last_leaf()
    {
        ActTree tree = MakeTree((0, 1), (0, 2), (0, 3));
        tree.m_Opportunities = [new() { m_FromID = 1, m_ToID = 2, m_StartTime = -1 }, new() { m_FromID = 2, m_ToID = 3, m_StartTime = 2, m_EndTime = 5 }];
        tree.m_Tracks =
        [
            new WaitTrack { m_NodeID = 1, m_EndTime = 1 }, new WaitTrack { m_NodeID = 2 }, new WaitTrack { m_NodeID = 3, m_EndTime = .7f },
            new Spy { m_NodeID = 2, m_StartTime = 3 }, new Spy { m_NodeID = 2 }, new Spy { m_NodeID = 3 },
        ];
        ActSequencer chain = Play(tree, static root => root.Initialize());
        s_Calls.Clear();

        string played = "";
        while (chain.Update(.4f))
            played += chain.GetLeafSequencer().GetNode().GetID();

        Assert.Equal("112233", played);
        // On leaving node 2, the spy due at 3 has not begun and is cancelled, while the running
        // one is interrupted. Only the last leaf gets to its end.
        Assert.Equal(["start 2", "cancel 2", "interrupt 2", "start 3", "end 3"], s_Calls);
        Assert.Equal(ActParams.State.Finished, chain.GetParams().GetState());
    }

    [Fact]
    public void An_id_passes_false_conditions_and_an_event_hands_over_at_the_deepest_level()
    {
        ActTree tree = MakeTree((0, 1), (0, 2), (2, 3), (2, 4));
        tree.m_Conditions = [new FalseCondition { m_NodeID = 2 }, new EventCondition<GOParams> { m_NodeID = 4 }, new EventCondition<GOParams> { m_NodeID = 1 }];
        tree.m_Opportunities = [new() { m_FromID = 2, m_ToID = 1 }, new() { m_FromID = 3, m_ToID = 4 }];
        tree.m_Tracks = [new WaitTrack { m_NodeID = 3 }, new WaitTrack { m_NodeID = 4 }];
        var controller = new ActSequenceController("Owner", tree, [], null);
        // Node 3 is named by its id, so the false condition on its parent 2 does not bar the way.
        controller.SetStartNode(3, null);
        controller.Start();
        controller.ForceUpdate();
        Assert.Equal("..2.3", controller.SequencerToString());

        var cue = new GOParams(null);
        // Both node 1 and node 4 wait for this event. Node 4 takes it, being reached from the
        // deeper node 3, and the cue stays sequenced until the controller stops.
        controller.SendParams(cue);
        controller.ForceUpdate();
        Assert.Equal(("..2.4", ActParams.State.Sequenced), (controller.SequencerToString(), cue.GetState()));
        controller.Stop();
        Assert.Equal(ActParams.State.Interrupted, cue.GetState());
    }

    [Fact]
    public void Siblings_are_drawn_by_weight()
    {
        ActTree tree = MakeTree((0, 1), (0, 2));
        tree.m_Conditions = [new RandomCondition { m_NodeID = 1, m_Weight = 30 }, new RandomCondition { m_NodeID = 2 }];
        Rng.Shared.Seed(1);

        // The range is centred on 300 of 400 draws, three quarters for the node of weight 30. The
        // fixed seed makes the count repeatable.
        Assert.InRange(Enumerable.Range(0, 400).Count(_ => Play(tree, static root => root.Initialize()).IsPlaying(1)), 270, 330);
    }

    /// <summary>
    /// Node 0 is the root and appears only as a parent, so it gets no Node. A child may occur in
    /// one link only, or its node would be listed twice.
    /// </summary>
    private static ActTree MakeTree(params (int Parent, int Child)[] links) => new()
    {
        m_Nodes = [.. links.Select(static link => new Node { m_ID = link.Child, m_Name = $"{link.Child}" })],
        m_NodeLinks = [.. links.Select(static link => new NodeLink { m_ParentID = link.Parent, m_ChildID = link.Child })],
    };

    private static ActSequencer Play(ActTree tree, Func<ActSequencer, bool> initialize)
    {
        // The instance has to be initialized before a sequencer is built on it, and the sequencer
        // before it plays.
        var instance = new ActTreeRT(tree);
        instance.Initialize(new ActParams());
        var root = new ActSequencer(instance, new ActParams());
        Assert.True(initialize(root));
        root.Play();
        return root;
    }

    private sealed class Spy : ActTrack
    {
        protected override void OnStart() => s_Calls.Add($"start {m_NodeID}");

        protected override void OnCancelled() => s_Calls.Add($"cancel {m_NodeID}");

        protected override void OnInterrupted() => s_Calls.Add($"interrupt {m_NodeID}");

        protected override void OnEnd() => s_Calls.Add($"end {m_NodeID}");
    }
}
