namespace Ironvale.Bench.Play;

/// <summary>
/// The game, usually headless, its server and a lossy line between them. Their clocks move only with the frames, so play
/// doesn't depend on the date and hardly on the speed of the machine.
/// </summary>
internal sealed class PlayHost : IDisposable
{
    /// <summary>Seconds of game time in a frame.</summary>
    public const double FRAME = 1 / 20.0;

    private const string KEY = "a key for simulated play";

    private readonly DirectoryInfo m_Folder;
    private readonly bool m_IsTemporary;
    private readonly SheetPack m_Sheets = new(Path.Combine(Resources.Folder, "sheets"));
    private readonly int m_Seed;
    private readonly (int Width, int Height)? m_Size;
    private readonly DateTime m_Start;
    private TaskCompletionSource? m_Stall;

    /// <param name="seed">For both game and server.</param>
    /// <param name="start">The time on both clocks.</param>
    /// <param name="skipTutorial">Applies to a new account.</param>
    /// <param name="folder">Holds the data of both and is kept; null for a temporary one.</param>
    /// <param name="size">Of the window; null for none.</param>
    public PlayHost(int seed, DateTime start, bool skipTutorial, string? folder = null, (int Width, int Height)? size = null)
    {
        m_Size = size;
        m_IsTemporary = folder == null;
        m_Folder = folder == null ? Directory.CreateTempSubdirectory("ironvale-play-") : Directory.CreateDirectory(folder);
        m_Seed = seed;
        Now = m_Start = start;
        Server = GameServer.Start(new ServerOptions
        {
            DataFolder = Path.Combine(m_Folder.FullName, "server"),
            Sheets = m_Sheets,
            ContentFolder = Path.Combine(Resources.Folder, "bundles"),
            Key = KEY,
            Developer = true,
            SkipTutorial = skipTutorial,
            StartTime = start,
            ClockSpeed = 0,
            Console = Console.Out,
        });
        Server.Ledger.Run(_ => Dice.SeedThisThread(seed)).Wait();
        Line = new LossyLine(Server.Address);
        StartGame();
    }

    /// <summary>The game's log across restarts: text, stack trace and kind.</summary>
    public event Action<string, string, LogKind>? Logged;

    /// <summary>Raised after each frame.</summary>
    public event Action? Stepped;

    /// <summary>True from the start of the game until its first mode is shown, and during every change of mode.</summary>
    public static bool IsLoading => !GameFlowManager.InGame() || GameFlowManager.IsChangingModes();

    public GameServer Server { get; }

    public LossyLine Line { get; }

    /// <summary>The time of both game and server.</summary>
    public DateTime Now { get; private set; }

    /// <summary>Seconds since the current load began; 0 outside of loads.</summary>
    public double LoadingTime { get; private set; }

    /// <summary>While set, frames pass without responses.</summary>
    public bool IsStalled
    {
        get => m_Stall != null;
        set
        {
            if (value == IsStalled)
                return;
            m_Stall?.SetResult();
            m_Stall = value ? new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously) : null;
            Line.Delay = m_Stall?.Task ?? Task.CompletedTask;
        }
    }

    /// <summary>Runs one frame, which gets the responses to the previous frame's requests.</summary>
    public void Step()
    {
        if (!IsStalled)
            WebTransfer.WaitForAll();
        LoadingTime = IsLoading ? LoadingTime + FRAME : 0;
        Pass(TimeSpan.FromSeconds(FRAME));
        Host.Step(FRAME);
        Stepped?.Invoke();
    }

    /// <exception cref="TimeoutException">The condition didn't hold within so many seconds of game time.</exception>
    public void RunUntil(Func<bool> test, double seconds = 180)
    {
        for (double waited = 0; !test(); waited += FRAME)
        {
            if (waited > seconds)
                throw new TimeoutException($"Stuck in mode {GameFlowManager.GetMode()}");
            Step();
        }
    }

    /// <summary>Advances both clocks without running a frame.</summary>
    public void Pass(TimeSpan time)
    {
        long second = Now.Ticks / TimeSpan.TicksPerSecond;
        Now += time;
        if (Now.Ticks / TimeSpan.TicksPerSecond != second)
            SetServerClock();
    }

    /// <summary>Closes the game and starts it again after some time.</summary>
    public void Restart(TimeSpan away)
    {
        StopGame();
        Pass(away);
        StartGame();
    }

    /// <summary>Takes an account that skips the tutorial from its first start to its base.</summary>
    public void EnterFirstBase()
    {
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        LoadingScreen.SkipStory();
        RunUntil(static () => !IsLoading);
    }

    /// <summary>The server's record of the player who is logged in.</summary>
    public Player ReadPlayer()
    {
        string userId = PlayerWallet.Get()!.GetUserID();
        return Server.Ledger.Run(data => PlayerStore.Load(data, userId)!).GetAwaiter().GetResult();
    }

    /// <summary>Reads the server's record of the player who is logged in.</summary>
    public T Look<T>(Func<Standing, Transaction, T> read)
    {
        string userId = PlayerWallet.Get()!.GetUserID();
        return Server.Ledger.Run(data => read(new Standing(Server.GetService<DesignTables>(), PlayerStore.Load(data, userId)!, Server.Clock.Now), data))
            .GetAwaiter().GetResult();
    }

    public void Look(Action<Standing, Transaction> read) => Look((player, data) =>
    {
        read(player, data);
        return true;
    });

    /// <summary>What the wallets have gained and lost since the start, one line each.</summary>
    public string[] ReadJournal()
    {
        using var file = new StreamReader(
            new FileStream(Path.Combine(m_Folder.FullName, "server", "wallets.log"), FileMode.OpenOrCreate, FileAccess.Read, FileShare.ReadWrite));
        return [.. file.ReadToEnd().Split('\n').SkipWhile(change => long.TryParse(change.Split(' ')[0], out long time) && time < UnixTime.ToSeconds(m_Start))];
    }

    /// <summary>Changes the server's record of the player who is logged in. The request has no body.</summary>
    public void ChangePlayer(Action<Request> change)
    {
        string userId = PlayerWallet.Get()!.GetUserID();
        Server.Ledger.Run(data =>
        {
            Player player = PlayerStore.Load(data, userId)!;
            change(new Request(data, player, default, Server.Clock.Now));
            PlayerStore.Save(data, player);
        }).GetAwaiter().GetResult();
    }

    /// <summary>Ends the raids of a day's absence now. A server that fights them takes minutes after the login.</summary>
    public void EndRaids()
    {
        ChangePlayer(request =>
        {
            foreach (Side side in request.Player.Sides)
            {
                side.LastLogin = 0;
                side.Defences.Clear();
            }

            Server.GetService<RaidRunner>().LogIn(request, request.Now - Durations.DAY);
        });

        // The server's message would arrive in an unpredictable frame.
        BaseHUDManager.Get()?.ReportNewRaids();
    }

    public void Dispose()
    {
        StopGame();
        Line.Dispose();
        Server.Dispose();
        m_Sheets.Dispose();
        if (m_IsTemporary)
            m_Folder.Delete(recursive: true);
    }

    private void StartGame()
    {
        var options = new HostOptions
        {
            Headless = m_Size == null, Lockstep = true, Seed = m_Seed, Clock = () => Now, DataFolder = Path.Combine(m_Folder.FullName, "game"),
        };
        Host.Start(m_Size is { } size ? options with { Width = size.Width, Height = size.Height } : options);
        Log.Line += (text, stack, kind) => Logged?.Invoke(text, stack, kind);
        PlayCommand.Reach(Line.Address, KEY);
        PlayCommand.LoadLooks();
        Scenes.Load("GameStart");
        LoadingTime = 0;
    }

    /// <summary>Late responses must not reach the next run of the game, as they couldn't reach a new process.</summary>
    private void StopGame()
    {
        IsStalled = false;
        WebTransfer.WaitForAll();
        Host.Dispose();
    }

    private void SetServerClock()
    {
        Server.Clock.Set(Now, speed: 0);
        Server.GetService<WorldTick>().RunDue().Wait();
    }
}
