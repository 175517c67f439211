using System.Collections.Concurrent;

namespace Ironvale.Engine;

/// <summary>Runs the frames. One game lives in a process at a time; after <see cref="Dispose"/> another may start.</summary>
public static class Host
{
    private static readonly ConcurrentQueue<Action> s_Posted = new();
    private static readonly List<Action> s_Resets = [];

    public static HostOptions Options { get; private set; } = new() { Headless = true };

    /// <summary>True from the wish to end until the process is gone.</summary>
    public static bool Quitting { get; private set; }

    public static void Start(HostOptions options)
    {
        Options = options;
        Clock.Use(options.Clock);
        if (options.Seed is { } seed)
            Rng.Shared.Seed(seed);
        SoundOut.Start(options);
    }

    /// <summary>One frame. The order is fixed; much of the game depends on it.</summary>
    public static void Step(double seconds)
    {
        Time.Begin(seconds);
        DeliverPosted();
        Members.Admit();
        for (int i = 0; i < Time.DueTicks; i++)
            Tick();
        Members.Frame();
        Routines.Resume(Moment.Frame);
        Animators.Advance();
        Members.Late();
        SoundOut.Advance(Time.RealStep, away: false);
        World.RemoveDoomed();
        Routines.Resume(Moment.FrameEnd);
    }

    private static void Tick()
    {
        Time.Tick++;
        Members.Tick();
        Routines.Resume(Moment.Tick);
    }

    /// <summary>Hands a result of another thread to the main thread; it runs early in the next frame.</summary>
    public static void Post(Action action) => s_Posted.Enqueue(action);

    private static void DeliverPosted()
    {
        // What is posted meanwhile belongs to the next frame.
        for (int count = s_Posted.Count; count > 0 && s_Posted.TryDequeue(out Action? action); count--)
            Guard.Call(action, static a => a());
    }

    /// <summary>Tells every component and ends the run after this frame.</summary>
    public static void Quit()
    {
        if (Quitting)
            return;
        Quitting = true;
        foreach (Behaviour behaviour in World.All<Behaviour>(inactive: true))
            Guard.Call(behaviour, static b => b.WhenQuitting());
    }

    /// <summary>Registers how a class forgets its statics, so that two runs in one process are alike.</summary>
    public static void OnReset(Action reset) => s_Resets.Add(reset);

    public static void Dispose()
    {
        Quit();
        Scenes.Reset();
        World.Reset();
        Members.Reset();
        Routines.Reset();
        Animators.Reset();
        SoundOut.Reset();
        s_Posted.Clear();
        foreach (Action reset in s_Resets)
            reset();
        Time.Reset();
        Log.Reset();
        Quitting = false;
    }
}
