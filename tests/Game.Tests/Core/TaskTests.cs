/*
 * Checks when tasks count as complete and that waiting for them always ends. Tasks run as routines
 * that continue with each step of the host.
 */
using System.Collections;
using Ironvale.Game.Core;

namespace Ironvale.Game.Tests;

public class TaskTests : GameTest
{
    [Fact]
    public void ATaskIsCompleteBeforeItsCallbackRuns()
    {
        Ironvale.Game.Core.Task task = TaskManager.Instance.CreateTask(OneFrame());
        bool wasComplete = false;
        task.Start(() => wasComplete = task.Complete);
        // A second start is ignored together with its callback, which would fail the test if it
        // ran.
        task.Start(() => Assert.Fail("started twice"));
        Assert.False(task.Complete);
        Host.Step(FRAME);
        Assert.True(wasComplete);
    }

    [Fact]
    public void WaitingEndsForFailedAndStoppedTasks()
    {
        TaskManager manager = TaskManager.Instance;
        Ironvale.Game.Core.Task failing = manager.CreateTask(Fails()), stopped = manager.CreateTask("group", OneFrame());
        failing.Start();
        stopped.Start();
        manager.StopTasks("group");
        // The null entry must be skipped. A failed or stopped task never becomes complete, so
        // waiting for completion alone would go on forever.
        RoutineHandle waiting = manager.StartTask(TaskManager.WaitForTasks(failing, null, stopped));
        Assert.True(waiting.Running);
        Host.Step(FRAME);
        Host.Step(FRAME);
        Assert.False(waiting.Running);
        Assert.False(failing.Complete || stopped.Complete);
    }

    private static IEnumerator OneFrame()
    {
        yield return null;
    }

    private static IEnumerator Fails()
    {
        yield return null;
        throw new InvalidOperationException("boom");
    }
}
