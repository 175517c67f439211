namespace Ironvale.Engine;

/// <summary>
/// Calls the per-frame hooks. A component enabled during a frame gets its late update in that frame, and its first tick and update in the
/// next.
/// </summary>
internal static class FrameScheduler
{
    private static readonly HookList s_Ticks = new(Hooks.EachTick, static b => b.EachTick());
    private static readonly HookList s_Frames = new(Hooks.EachFrame, static b => b.EachFrame());
    private static readonly HookList s_Late = new(Hooks.AfterFrame, static b => b.AfterFrame());
    private static readonly List<(Behaviour Behaviour, int Version)> s_New = [];
    private static readonly List<(Behaviour Behaviour, int Version)> s_Started = [];

    public static void Enter(Behaviour behaviour)
    {
        behaviour.IsRegistered = true;
        behaviour.RegistrationVersion++;
        s_New.Add((behaviour, behaviour.RegistrationVersion));
        Guard.Call(behaviour, static b => b.WhenEnabled());
    }

    public static void Leave(Behaviour behaviour)
    {
        behaviour.IsRegistered = false;
        behaviour.RegistrationVersion++;
        Guard.Call(behaviour, static b => b.WhenDisabled());
    }

    /// <summary>Includes all components enabled so far in this frame's ticks and updates.</summary>
    public static void Admit()
    {
        StartNew();
        foreach ((Behaviour behaviour, int version) in s_Started)
        {
            s_Ticks.Add(behaviour, version);
            s_Frames.Add(behaviour, version);
        }

        s_Started.Clear();
    }

    public static void Tick() => s_Ticks.Call();

    public static void Frame() => s_Frames.Call();

    public static void Late()
    {
        StartNew();
        s_Late.Call();
    }

    /// <summary>Start hooks may enable other components, which start right after them.</summary>
    private static void StartNew()
    {
        for (int i = 0; i < s_New.Count; i++)
        {
            (Behaviour behaviour, int version) = s_New[i];
            if (behaviour.RegistrationVersion != version)
                continue;
            if (!behaviour.WasStarted)
            {
                behaviour.WasStarted = true;
                Guard.Call(behaviour, static b => b.WhenStarted());
            }

            s_Late.Add(behaviour, version);
            s_Started.Add((behaviour, version));
        }

        s_New.Clear();
    }

    public static void Reset()
    {
        s_New.Clear();
        s_Started.Clear();
        s_Ticks.Clear();
        s_Frames.Clear();
        s_Late.Clear();
    }
}
