/*
 * Checks the order in which the engine calls a component's hooks. Recorder writes its object's
 * name and the hook to the static Lines, and passes the hook to During, where a test can interfere
 * in the middle of a frame. Creation and enabling happen at once on active objects; the other
 * hooks wait for Host.Step.
 */
namespace Ironvale.Engine.Tests;

public class LifecycleTests : EngineTest
{
    private static List<string> Lines => Recorder.Lines;

    [Fact]
    public void AComponentLivesThroughItsHooksInOrder()
    {
        SceneObject box = World.Create("box");
        box.Add<Recorder>();
        Assert.Equal(["box created", "box enabled"], Lines);
        Host.Step(FRAME);
        Assert.Equal(["box started", "box tick", "box tick", "box frame", "box late"], Lines[2..]);
        World.Destroy(box);
        Assert.True(box.Exists());
        Host.Step(FRAME);
        // Destruction waits for the step, and the object still gets its last frame there before it
        // is disabled.
        Assert.Equal(["box late", "box disabled", "box destroyed"], Lines[^3..]);
        Assert.False(box.Exists());
    }

    [Fact]
    public void WhoIsEnabledInAFrameHasItsLateCallThereAndItsFirstUpdateInTheNext()
    {
        SceneObject maker = World.Create("maker");
        Recorder recorder = maker.Add<Recorder>();
        recorder.During = hook =>
        {
            if (hook != "frame")
                return;
            // Cleared first, so that later frames do not make another object.
            recorder.During = null;
            World.Create("made").Add<Recorder>();
        };
        Host.Step(FRAME);
        Assert.Equal(["made created", "made enabled", "made started", "maker late", "made late"], Lines[^5..]);
        Host.Step(FRAME);
        Assert.Contains("made frame", Lines);
    }

    [Fact]
    public void ATreeIsCreatedBeforeAnyOfItIsEnabledAndTheLastRequestWins()
    {
        SceneObject parent = World.Create("parent");
        parent.Active = false;
        SceneObject child = World.Create("child", parent.Transform);
        child.Add<Recorder>();
        // Sets the child inactive during the parent's "enabled", before the child's own turn. The
        // child is therefore created but not enabled, although it was active when the parent was
        // switched on.
        parent.Add<Recorder>().During = hook => child.Active = hook != "enabled";
        Assert.Empty(Lines);
        parent.Active = true;
        Assert.Equal(["parent created", "child created", "parent enabled"], Lines);
    }

    [Fact]
    public void AFailingHookDoesNotStopTheFrame()
    {
        World.Create("bad").Add<Recorder>().During = hook =>
        {
            if (hook == "frame")
                throw new InvalidOperationException("boom");
        };
        World.Create("good").Add<Recorder>();
        Host.Step(FRAME);
        Assert.Contains("good frame", Lines);
        Assert.Single(Problems);
    }
}
