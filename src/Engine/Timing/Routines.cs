/*
 * Runs coroutines phase by phase and stops them by owner. Start runs a routine to its first wait
 * at once; later, Resume moves it on when its wait belongs to the phase and is over. Ended handles
 * stay listed until the FrameEnd pass removes them and lowers their owners' counts.
 */
using System.Collections;

namespace Ironvale.Engine;

/// <summary>All running routines, in the order in which they were started.</summary>
internal static class Routines
{
    private static readonly List<RoutineHandle> s_All = [];

    public static RoutineHandle Start(Behaviour owner, IEnumerator routine)
    {
        var handle = new RoutineHandle(owner, routine);
        if (!owner.Object.ActiveInTree || owner.IsBeingDestroyed)
        {
            Log.Warning($"[Routines] {handle.Method} was not started: \"{owner.Name}\" is inactive or being destroyed");
            handle.Stop();
            return handle;
        }

        // Counted and listed before its first step, so that StopAll can already find it if that
        // step calls it.
        owner.Routines++;
        s_All.Add(handle);
        handle.Move();
        return handle;
    }

    public static void Resume(FramePhase phase)
    {
        Time.Phase = phase;
        // Routines started during the loop are not resumed by it.
        int count = s_All.Count;
        for (int i = 0; i < count; i++)
            s_All[i].Resume(phase);
        if (phase == FramePhase.FrameEnd)
            s_All.RemoveAll(IsOver);
        Time.Phase = FramePhase.None;
    }

    public static void StopAll(Behaviour owner, string? method = null)
    {
        for (int i = 0; i < s_All.Count && owner.Routines > 0; i++)
        {
            if (s_All[i].Owner == owner && (method == null || s_All[i].Method == method))
                s_All[i].StopWithOwner();
        }
    }

    /// <summary>
    /// Also lowers the owner's count, so it may run only once per ended handle.
    /// </summary>
    private static bool IsOver(RoutineHandle handle)
    {
        if (handle.Running)
            return false;
        handle.Owner.Routines--;
        return true;
    }

    public static void Reset() => s_All.Clear();
}
