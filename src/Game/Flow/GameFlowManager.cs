namespace Ironvale.Game;

/// <summary>
/// Owns all scene changes after startup. One transition runs at a time, behind the loading screen, and one more request can be queued.
/// </summary>
public sealed partial class GameFlowManager : Behaviour
{
    private static GameFlowManager? s_Singleton;

    private readonly SafeStopwatch m_StopWatch = new();
    private readonly LoadingPercent m_Progress = new();
    private RoutineHandle? m_GameStateChangeRoutine;
    private bool m_IsFirstModeChange;

    static GameFlowManager() => Host.OnReset(static () =>
    {
        s_Singleton = null;
        OnGameModeChanged = null;
        OnLoggedIn = null;
    });

    /// <summary>Raised once the new mode's scenes are loaded and running; for the login, before it begins.</summary>
    public static event Action<GameMode>? OnGameModeChanged;

    /// <summary>The stages of all mode changes with their times; only kept while the developer switch is on.</summary>
    public List<string> TimingLog { get; } = [];

    public static LoadingPercent Progress => Get().m_Progress;

    public static GameFlowManager Get()
    {
        if (s_Singleton.Exists())
            return s_Singleton;
        SceneObject home = World.Create("GameFlowManager");
        home.KeepAcrossScenes();
        return s_Singleton = home.Add<GameFlowManager>();
    }

    public static GameMode GetMode() => Modes.Current;

    /// <summary>For developer scenes: sets the mode without loading its scenes.</summary>
    internal static void SimulateMode(GameMode mode) => Modes.Current = mode;

    public static bool InGame() => Modes.InGame;

    public static bool IsInGameMode(GameMode mode) => Modes.IsInGame(mode);

    public static bool InBattle() => Modes.InBattle;

    public static bool InReplay() => Modes.InReplay;

    public static bool InBattleOrReplay() => Modes.InBattleOrReplay;

    public static bool IsChangingModes() => Modes.IsChanging;

    /// <summary>True if a transition to this mode is the last one requested, and is not over yet.</summary>
    public static bool IsHeadingFor(GameMode mode) => Modes.Queued == GameMode.None && Modes.Pending == mode;

    /// <summary>True if the latest request is the first transition into the game.</summary>
    public static bool IsFirstMode() => s_Singleton.Exists() && s_Singleton.m_IsFirstModeChange;

    /// <summary>
    /// Requests a mode. If the content source must change, the transition goes through the Hotfix mode and a new login.
    /// </summary>
    public static void SetGameMode(GameMode mode)
    {
        if (IsContentSourceRight())
        {
            SetGameModeInternal(mode);
            return;
        }

        Log.Info($"[GameFlowManager] Hijacking game state change {mode} we need to switch from streaming assets to asset bundles!!");
        DownloadWarningStep.ShowedWarning = false;
        SetGameModeInternal(GameMode.Hotfix);
    }

    /// <summary>Requests a mode in place of one whose transition has not begun. A new login is never left out.</summary>
    public static void RedirectTo(GameMode mode)
    {
        if (Get().m_GameStateChangeRoutine == null && Modes.IsInGame(Modes.Pending))
            Modes.Pending = GameMode.None;
        SetGameMode(mode);
    }

    /// <summary>A later request replaces a queued one.</summary>
    public static void SetGameModeInternal(GameMode mode)
    {
        GameFlowManager flow = Get();
        flow.m_IsFirstModeChange = !Modes.IsInGame(Modes.Current) && Modes.IsInGame(mode);
        if (Modes.Pending != GameMode.None)
        {
            Log.Warning($"[GameFlowManager] Queueing game state {mode}");
            Modes.Queued = mode;
        }
        else
        {
            Log.Info($"[GameFlowManager] Pending game state {mode}");
            Modes.Pending = mode;
        }
    }

    /// <summary>Aborts the current transition. Until server and content are known, a login goes through the Hotfix mode.</summary>
    public static void ForceGameMode(GameMode mode)
    {
        Log.Info($"[GameFlowManager] Force game state {mode}");
        Get().Abandon(mode);
        bool isPrepared = EndpointManager.Instance!.Initialized && DBManager.IsDataAvailable;
        SetGameMode(isPrepared ? mode : GameMode.Hotfix);
    }

    protected override void EachFrame()
    {
        m_Progress.Smooth();
        Host.RestsInBackground = GetMode() is GameMode.Base or GameMode.WorldMap && !IsChangingModes();
        if (Modes.Pending != GameMode.None && m_GameStateChangeRoutine == null)
            m_GameStateChangeRoutine = Run(ChangeGameState());
    }

    private static bool IsContentSourceRight() =>
        StreamingBundlesManager.EnabledAndReady()
            ? !AccountsManager.GetBraskPlayerCompletedBigBattle()
            : ABMs.Initialized() && !DownloadWarningStep.ShowedWarning;

    private void Abandon(GameMode mode)
    {
        if (Modes.Pending != GameMode.None)
            Log.Info($"[GameFlowManager] Force game state {mode} cancelling state transition {Modes.Pending}");
        if (Modes.Queued != GameMode.None)
            Log.Info($"[GameFlowManager] Force game state {mode} dequeueing {Modes.Queued}");
        Modes.Pending = GameMode.None;
        Modes.Queued = GameMode.None;
        if (m_GameStateChangeRoutine == null)
            return;
        m_GameStateChangeRoutine.Stop();
        m_GameStateChangeRoutine = null;

        // The new mode replaces the scenes that have just loaded, so they must not start.
        LoadingManager.Get().Reset();
    }
}
