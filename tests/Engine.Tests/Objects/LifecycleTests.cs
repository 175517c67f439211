/*
 * Checks when the hooks of behaviours are called as objects are created, activated, stepped and
 * destroyed, also when a hook itself changes the tree. Recorder writes a line for each hook call
 * and then runs the test's own action, so a test provokes a change in the middle of a hook and
 * compares the lines afterwards. The list of lines is static and compared as a whole in places, so
 * it must be empty when a test begins.
 */
namespace Ironvale.Engine.Tests;

public class LifecycleTests : EngineTest
{
    private static List<string> Lines => Recorder.Lines;

    [Fact]
    public void Hooks_are_called_in_order()
    {
        SceneObject box = World.Create("box");
        box.Add<Recorder>();
        Assert.Equal(["box created", "box enabled"], Lines);
        Host.Step(FRAME);
        // One frame holds two ticks here, and the start comes before the first of them. The first
        // two lines were checked above.
        Assert.Equal(["box started", "box tick", "box tick", "box frame", "box late"], Lines[2..]);
        World.Destroy(box);
        // Destroy only marks the object: it lives through one more frame, up to its late update,
        // while DestroyNow acts at once.
        Assert.True(box.Exists());
        Host.Step(FRAME);
        Assert.Equal(["box late", "box disabled", "box destroyed"], Lines[^3..]);
        Assert.False(box.Exists());
    }

    [Fact]
    public void A_singleton_field_is_cleared_by_its_own_instance_only()
    {
        Lonely.Instance = World.Create("first").Add<Lonely>();

        // Lonely has no hook that resets Instance, so the engine has to do it, and only if the
        // property holds the very instance that is destroyed.
        World.DestroyNow(World.Create("duplicate").Add<Lonely>().Object);
        Assert.NotNull(Lonely.Instance);
        World.DestroyNow(Lonely.Instance.Object);
        Assert.Null(Lonely.Instance);
    }

    [Fact]
    public void A_component_enabled_mid_frame_gets_its_late_update_then_and_its_first_update_next_frame()
    {
        SceneObject maker = World.Create("maker");
        Recorder recorder = maker.Add<Recorder>();
        recorder.During = hook =>
        {
            if (hook != "frame")
                return;
            // Cleared before the object is made, otherwise every further frame would make another
            // one.
            recorder.During = null;
            World.Create("made").Add<Recorder>();
        };
        Host.Step(FRAME);
        Assert.Equal(["made created", "made enabled", "made started", "maker late", "made late"], Lines[^5..]);
        Host.Step(FRAME);
        Assert.Contains("made frame", Lines);
    }

    [Fact]
    public void A_tree_is_created_before_any_of_it_is_enabled_and_the_last_request_wins()
    {
        SceneObject parent = World.Create("parent");
        parent.Active = false;
        SceneObject child = World.Create("child", parent.Transform);
        child.Add<Recorder>();
        // Nothing has run yet below an inactive parent, so the action is in place before the hook
        // \"created\". It sets the child active then and inactive in \"enabled\", which comes
        // before the child's own turn, so \"child enabled\" must not appear.
        parent.Add<Recorder>().During = hook => child.Active = hook != "enabled";
        Assert.Empty(Lines);
        parent.Active = true;
        Assert.Equal(["parent created", "child created", "parent enabled"], Lines);
    }

    /// <summary>A rejected duplicate destroys itself or a panel is reparented; its siblings must still be initialized.</summary>
    [Theory]
    [InlineData("created", "object gone")]
    [InlineData("created", "component gone")]
    [InlineData("enabled", "object gone")]
    [InlineData("enabled", "component gone")]
    [InlineData("enabled", "moved away")]
    public void Removing_an_object_in_a_hook_does_not_skip_its_siblings(string hook, string change)
    {
        SceneObject parent = World.Create("parent");
        parent.Active = false;
        SceneObject first = World.Create("first", parent.Transform), last = World.Create("last", parent.Transform);
        Recorder leaving = first.Add<Recorder>();
        // A second recorder on the same object shows whether the rest of the object goes on: it
        // must be enabled once if only its neighbour or the parent changes, and not at all if the
        // object is gone.
        first.Add<Recorder>().Tag = "beside";
        last.Add<Recorder>();
        leaving.During = now =>
        {
            if (now != hook)
                return;
            if (change == "moved away")
                first.Transform.SetParent(null);
            else
                World.DestroyNow(change == "object gone" ? first : leaving);
        };
        parent.Active = true;
        // Exactly one line is wanted: none would mean that the sibling was skipped as the list of
        // children shrank, two that it was visited twice.
        Assert.Single(Lines, "last enabled");
        Assert.Equal(change == "object gone" ? 0 : 1, Lines.Count(line => line == "beside enabled"));
        Host.Step(FRAME);
        Assert.Contains("last frame", Lines);
    }

    [Fact]
    public void Hooks_may_destroy_what_is_being_destroyed()
    {
        SceneObject parent = World.Create("parent");
        string[] names = ["a", "b", "c"];
        SceneObject[] children = [.. names.Select(name => World.Create(name, parent.Transform))];
        foreach (SceneObject child in children)
        {
            child.Add<Recorder>().During = hook =>
            {
                if (hook != "destroyed")
                    return;
                // Each hook destroys its parent, its siblings and its own object again while they
                // are being destroyed. A second call of a hook would show as a repeated line.
                World.DestroyNow(parent);
                foreach (SceneObject other in children)
                    World.DestroyNow(other);
            };
        }

        World.Destroy(parent);
        Host.Step(FRAME);
        // Sorted, because the order among the siblings is left open.
        Assert.Equal(names.Select(name => name + " destroyed"), Lines.Where(line => line.EndsWith("destroyed")).Order());
        Assert.DoesNotContain(children.Append(parent), thing => thing.Exists());
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_destroyed_object_cannot_be_reactivated()
    {
        SceneObject box = World.Create("box");
        Recorder recorder = box.Add<Recorder>();
        RoutineHandle? late = null;
        recorder.During = hook =>
        {
            if (hook != "destroyed")
                return;
            // Switching off first makes the next line a real change, which would call the hooks of
            // a living object.
            box.Active = false;
            box.Active = true;
            late = recorder.Run(new[] { 1, 2 }.GetEnumerator());
        };
        World.DestroyNow(box);
        box.KeepAcrossScenes();
        Assert.Equal("box destroyed", Lines[^1]);
        Assert.False(late!.Running);
        Assert.Null(World.Find("box"));
    }

    [Fact]
    public void A_failing_hook_does_not_stop_the_frame()
    {
        World.Create("bad").Add<Recorder>().During = hook =>
        {
            if (hook == "frame")
                throw new InvalidOperationException("boom");
        };
        World.Create("good").Add<Recorder>();
        // The listener that reports the failure throws as well. The frame must survive both, and
        // only the failure of the hook counts as a problem.
        Log.Line += (_, _, _) => throw new InvalidOperationException("Who shows what went wrong fails, too");
        Host.Step(FRAME);
        Assert.Contains("good frame", Lines);
        Assert.Single(Problems);
    }

    private sealed class Lonely : Behaviour
    {
        public static Lonely? Instance { get; set; }
    }
}
