/*
 * Checks how routines started on a component advance, wait, fail, nest and stop. A test hands one
 * of the private iterators to Run, moves time on with Host.Step, and then compares the notes left
 * in m_Steps or the state of the returned handles. Notes added before an iterator's first
 * unfinished wait are there as soon as Run returns, while later ones need a step.
 */
using System.Collections;

namespace Ironvale.Engine.Tests;

public class RoutineTests : EngineTest
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so the owner and the notes start
    /// fresh.
    /// </summary>
    private readonly Recorder m_Owner = World.Create("owner").Add<Recorder>();
    private readonly List<string> m_Steps = [];

    [Fact]
    public void Nested_routines_resume_in_the_same_frame()
    {
        m_Owner.Run(Outer());
        Assert.Equal(["outer", "inner"], m_Steps);
        // One step has to finish both levels: Outer goes on in the frame in which Inner ends, not
        // one frame later.
        Host.Step(FRAME);
        Assert.Equal(["outer", "inner", "inner ends", "outer ends"], m_Steps);
    }

    [Fact]
    public void A_routine_waiting_for_a_failed_one_ends_too()
    {
        RoutineHandle failing = m_Owner.Run(Fails());
        RoutineHandle waiting = m_Owner.Run(WaitsFor(failing));
        Host.Step(FRAME);
        // Starts after the failure, so it covers waiting for a handle that has already ended,
        // while "waiting" was suspended when the failure came.
        RoutineHandle late = m_Owner.Run(WaitsFor(failing));
        Assert.True(failing.Failed && waiting.Failed && late.Failed);
        Assert.False(waiting.Running || late.Running);
        // Three routines fail but one problem is reported, so a failure handed on to a waiting
        // routine is not reported again.
        Assert.Single(Problems);
    }

    [Fact]
    public void A_failing_condition_ends_only_its_own_routine()
    {
        int asked = 0;
        // The condition is asked once within Run, giving 1 and false, and throws when the step
        // asks again and makes it 2. That also fulfils the second routine's condition, which must
        // still be asked in that step.
        RoutineHandle failing = m_Owner.Run(Waits(Wait.Until(() => ++asked > 1 ? throw new InvalidOperationException("boom") : false), "never"));
        m_Owner.Run(Waits(Wait.Until(() => asked > 1), "goes on"));
        Host.Step(FRAME);
        Assert.True(failing.Failed);
        Assert.Equal(["goes on"], m_Steps);
        Assert.Single(Problems);
    }

    [Fact]
    public void Waits_for_seconds_conditions_and_ticks_end_on_time()
    {
        bool open = false;
        // Must outlast two steps and be over after the third, so the test depends on the length of
        // FRAME.
        m_Owner.Run(Waits(Wait.Seconds(.1f), "time"));
        m_Owner.Run(Waits(Wait.Until(() => open), "open"));
        m_Owner.Run(Waits(Wait.Until(() => true), "at once"));
        m_Owner.Run(Waits(Wait.Tick, "tick"));
        Assert.Equal(["at once"], m_Steps);
        Host.Step(FRAME);
        open = true;
        Host.Step(FRAME);
        Assert.Equal(["at once", "tick", "open"], m_Steps);
        Host.Step(FRAME);
        Assert.Equal("time", m_Steps[^1]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Stopping_runs_the_clean_up(bool byName)
    {
        RoutineHandle handle = m_Owner.Run(CleansUp());
        if (byName)
            m_Owner.Stop(nameof(CleansUp));
        else
            m_Owner.Object.Active = false;
        // No step comes before this check: stopping has to run the finally block synchronously.
        Assert.False(handle.Running);
        Assert.Equal(["cleaned"], m_Steps);
    }

    /// <summary>The awaited routine is stopped first, which must not resume the waiting one.</summary>
    [Theory]
    [InlineData("stopped", false)]
    [InlineData("inactive", false)]
    [InlineData("inactive", true)]
    [InlineData("destroyed", false)]
    [InlineData("destroyed", true)]
    public void A_routine_stopped_together_with_the_one_it_awaits_does_not_resume(string end, bool onChild)
    {
        Recorder waiter = onChild ? World.Create("child", m_Owner.Transform).Add<Recorder>() : m_Owner;
        // Both followers await the same routine, but "elsewhere" belongs to an unrelated object
        // and may go on. The single "went on" expected below is its note; a second one would mean
        // that the stopped follower had been resumed.
        RoutineHandle first = m_Owner.Run(CleansUp()), second = waiter.Run(Follows(first)),
            elsewhere = World.Create("other").Add<Recorder>().Run(Follows(first));
        if (end == "stopped")
            m_Owner.StopAll();
        else if (end == "inactive")
            m_Owner.Object.Active = false;
        else
            World.DestroyNow(m_Owner.Object);
        Host.Step(FRAME);
        Assert.False(first.Running || second.Running || elsewhere.Running);
        Assert.Equal(["cleaned", "went on"], m_Steps);
    }

    private IEnumerator Follows(RoutineHandle other)
    {
        yield return other;
        m_Steps.Add("went on");
    }

    private IEnumerator Outer()
    {
        m_Steps.Add("outer");
        yield return Inner();
        m_Steps.Add("outer ends");
    }

    private IEnumerator Inner()
    {
        m_Steps.Add("inner");
        yield return null;
        m_Steps.Add("inner ends");
    }

    private static IEnumerator Fails()
    {
        // Puts the throw off until the next step, so that another routine can begin to wait before
        // it.
        yield return null;
        throw new InvalidOperationException("boom");
    }

    private static IEnumerator WaitsFor(RoutineHandle other)
    {
        yield return other;
    }

    private IEnumerator Waits(Wait wait, string note)
    {
        yield return wait;
        m_Steps.Add(note);
    }

    private IEnumerator CleansUp()
    {
        try
        {
            yield return Wait.Seconds(10);
        }
        finally
        {
            m_Steps.Add("cleaned");
        }
    }
}
