using System.Collections.Concurrent;
using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>Runs the frames. One game lives in a process at a time; after <see cref="Dispose"/> another may start.</summary>
public static class Host
{
    private const int AWAY_PAUSE = 50;

    /// <summary>Without a screen that sets the pace, a run would take a whole core for nothing.</summary>
    private const int HEADLESS_PAUSE = 15;

    private static readonly ConcurrentQueue<Action> s_Posted = new();
    private static readonly List<Action> s_Resets = [];

    public static HostOptions Options { get; private set; } = new() { Headless = true };

    /// <summary>None of them may be missing; tests and other builds put their own in place.</summary>
    public static OutsideServices Services { get; private set; } = new();

    /// <summary>True from the wish to end until the process is gone.</summary>
    public static bool Quitting { get; private set; }

    /// <summary>The window is minimised: no frames run.</summary>
    public static bool Away { get; private set; }

    /// <summary>Runs the game in real time until somebody wants to quit.</summary>
    /// <param name="options">How it is set up.</param>
    /// <param name="begin">Makes the first objects.</param>
    public static void Run(HostOptions options, Action begin)
    {
        Start(options);
        begin();
        var clock = Stopwatch.StartNew();
        while (!Quitting)
        {
            double elapsed = clock.Elapsed.TotalSeconds;
            clock.Restart();
            Step(elapsed);
            if (options.Headless)
                Thread.Sleep(HEADLESS_PAUSE);
            if (WaitWhileAway())
                clock.Restart();
        }

        Dispose();
    }

    public static void Start(HostOptions options)
    {
        Options = options;
        Files.Open(options);
        Log.Open(keep: !options.Headless);
        Prefs.Load();
        if (!options.Headless)
        {
            Task.Run(BundleCache.Clean);
            Task.Run(Typefaces.Prepare);
            Window.Open(options);
        }

        Display.Resize(options.Width, options.Height);
        Clock.Use(options.Clock);
        if (options.Seed is { } seed)
            Rng.Shared.Seed(seed);
        SoundOut.Start(options);
    }

    /// <summary>One frame. The order is fixed; much of the game depends on it.</summary>
    public static void Step(double seconds)
    {
        FrameStats.Begin();
        Time.Begin(seconds);
        ReadWindow();
        Input.Update();
        DeliverPosted();
        BackgroundWork.Deliver();
        FrameScheduler.Admit();
        PointerEvents.Update();
        Focus.Update();
        for (int i = 0; i < Time.DueTicks; i++)
            Tick();
        FrameScheduler.Frame();
        SceneLoads.Finish();
        Routines.Resume(FramePhase.Frame);
        Navigation.Step(Time.Step);
        Animators.Advance();
        FrameScheduler.Late();
        Stage.Update();
        ParticleSystem.AdvanceAll(Time.Step);
        TrailRenderer.AdvanceAll(Time.Step);
        SoundOut.Advance(Time.RealStep, Away);
        World.DestroyPending();
        SceneLoads.Replace();
        Graphics.DrawFrame();
        Routines.Resume(FramePhase.FrameEnd);
        Prefs.SaveWhenDue();
    }

    private static void ReadWindow()
    {
        if (!Window.IsOpen)
            return;
        Window.Poll();
        Display.Update();
        if (Window.IsCloseRequested)
            Quit();
    }

    /// <summary>Game time stands still while nobody can see the window; timers by the clock go on.</summary>
    private static bool WaitWhileAway()
    {
        if (!Window.IsOpen || !Window.IsMinimised)
            return false;
        SetAway(true);
        while (Window.IsMinimised && !Window.IsCloseRequested)
        {
            Thread.Sleep(AWAY_PAUSE);
            Window.Poll();
        }

        SetAway(false);
        return true;
    }

    private static void SetAway(bool away)
    {
        Away = away;
        SoundOut.Advance(0, away);
        Prefs.Save();
        foreach (Behaviour behaviour in World.All<Behaviour>())
            Guard.Call(behaviour, b => b.WhenAway(away));
    }

    private static void Tick()
    {
        Time.Tick++;
        FrameScheduler.Tick();
        Routines.Resume(FramePhase.Tick);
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
        Prefs.Save();
    }

    /// <summary>Registers how a class forgets its statics, so that two runs in one process are alike.</summary>
    public static void OnReset(Action reset) => s_Resets.Add(reset);

    public static void Dispose()
    {
        Quit();
        Scenes.Reset();
        World.Reset();
        FrameScheduler.Reset();
        Routines.Reset();
        Animators.Reset();
        SoundOut.Reset();
        AssetBundle.Reset();
        BackgroundWork.Reset();
        s_Posted.Clear();
        foreach (Action reset in s_Resets)
            reset();
        UiSystem.Reset();
        FrameStats.Reset();
        Graphics.Reset();
        Time.Reset();
        Services = new OutsideServices();
        Log.Reset();
        Files.Close();
        Quitting = false;
    }
}
