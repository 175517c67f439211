using System.Collections.Concurrent;
using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>Runs the main loop. A process hosts one game at a time; another may start after <see cref="Dispose"/>.</summary>
public static class Host
{
    private const int AWAY_PAUSE = 50;
    private const int URGENCY = 5;

    /// <summary>If a frame takes longer, the computer has been asleep.</summary>
    private static readonly TimeSpan s_LongestFrame = TimeSpan.FromMinutes(1);

    private static readonly ConcurrentQueue<Action> s_Posted = new();
    private static readonly List<Action> s_Resets = [];

    public static HostOptions Options { get; private set; } = new() { Headless = true };

    /// <summary>Never null; tests and other builds substitute their own.</summary>
    public static OutsideServices Services { get; private set; } = new();

    /// <summary>True from the quit request until the process exits.</summary>
    public static bool Quitting { get; private set; }

    /// <summary>True while the window is minimised; no frames run.</summary>
    public static bool Away { get; private set; }

    /// <summary>Whether a few frames a second are enough while another window has the focus. Set by the game.</summary>
    public static bool RestsInBackground { get; set; }

    /// <summary>Runs the game in real time until it quits.</summary>
    /// <param name="options">The host's configuration.</param>
    /// <param name="begin">Creates the first objects.</param>
    public static void Run(HostOptions options, Action begin)
    {
        Start(options);
        begin();
        var time = new RealTime();
        while (!Quitting)
        {
            DateTime frameStart = DateTime.UtcNow;
            Step(time.BeginFrame() * Walker.Pace);
            time.EndFrame();
            if (WaitWhileAway() || ReturnFromSleep(frameStart))
                time.Skip();
        }

        Dispose();
    }

    public static void Start(HostOptions options)
    {
        Options = options;
        Files.Open(options);
        Log.Open(keep: !options.Headless);
        Prefs.BeginLoad();
        if (!options.Headless)
        {
            Task.Run(BundleCache.Clean);
            Task.Run(DerivedData.Clean);
            Task.Run(Typefaces.Prepare);
            Window.Open(options);
        }

        Prefs.FinishLoad();
        if (Window.IsOpen)
            GpuWatch.Start();
        Display.Resize(options.Width, options.Height);
        Clock.Use(options.Clock);
        if (options.Seed is { } seed)
            Rng.Shared.Seed(seed);
        SoundOut.Start(options);
    }

    /// <summary>Runs one frame. Much of the game depends on the order of these steps.</summary>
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

    /// <summary>Game time is paused while the window is minimised; wall-clock timers keep running.</summary>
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

    /// <summary>The player has been away, although the window was never minimised.</summary>
    private static bool ReturnFromSleep(DateTime frameStart)
    {
        if (DateTime.UtcNow - frameStart < s_LongestFrame)
            return false;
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

    /// <summary>Starts work on another thread; with <see cref="HostOptions.Lockstep"/> it is complete in the next frame.</summary>
    public static Task<T> RunInBackground<T>(Func<T> work)
    {
        Task<T> task = Task.Run(work);
        BackgroundWork.Track(task, static () => { });
        return task;
    }

    /// <summary>True while the player only waits, so that loading matters more than smooth frames.</summary>
    public static bool IsLoadingUrgent
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                CollectionPause.Begin();
            else
                CollectionPause.End();
        }
    }

    /// <summary>Whether work that began at this <see cref="Stopwatch"/> timestamp may continue in this frame.</summary>
    public static bool IsWithinBudget(long start, TimeSpan budget) =>
        Options.Lockstep || Stopwatch.GetElapsedTime(start) < (IsLoadingUrgent ? budget * URGENCY : budget);

    /// <summary>Queues an action from any thread to run on the main thread early in the next frame.</summary>
    public static void Post(Action action) => s_Posted.Enqueue(action);

    private static void DeliverPosted()
    {
        // Actions posted meanwhile run in the next frame.
        int count = s_Posted.Count;
        while (count > 0 && s_Posted.TryDequeue(out Action? action))
        {
            Guard.Call(action, static a => a());
            count--;
        }
    }

    /// <summary>Notifies every component and ends the run after this frame.</summary>
    public static void Quit()
    {
        if (Quitting)
            return;
        Quitting = true;
        foreach (Behaviour behaviour in World.All<Behaviour>(inactive: true))
            Guard.Call(behaviour, static b => b.WhenQuitting());
        Prefs.Save();
    }

    /// <summary>Registers an action that resets static state, so that runs in one process are independent.</summary>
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
        // A reset may use a class for the first time, which then registers its own.
        for (int i = 0; i < s_Resets.Count; i++)
            s_Resets[i]();
        UiSystem.Reset();
        FrameStats.Reset();
        Graphics.Reset();
        Time.Reset();
        RestsInBackground = false;
        Services = new OutsideServices();
        Log.Reset();
        Files.Close();
        Quitting = IsLoadingUrgent = false;
    }
}
