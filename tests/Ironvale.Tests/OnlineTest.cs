using System.Collections;
using Ironvale.Server.Tests;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Ironvale.Tests;

/// <summary>The headless game with its own server, connected the way players connect.</summary>
public abstract class OnlineTest : IDisposable
{
    protected const string KEY = "a key that both of them know";

    private const int LAST_LINES = 40;

    private readonly SteadyCalendar m_Calendar = new();
    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-online-").FullName;

    protected OnlineTest()
    {
        Server = StartServer();
        StartGame();
    }

    protected GameServer Server { get; private set; }

    protected List<(LogKind Kind, string Text)> Lines { get; } = [];

    /// <summary>Names the data folder of the next start; another one is another device.</summary>
    protected string DeviceName { get; set; } = "game";

    /// <summary>The design data of game and server.</summary>
    protected virtual ISheetSource Sheets => new SmallDesign();

    /// <summary>The server's downloadable content; null if there is none.</summary>
    protected virtual string? ContentFolder => null;

    /// <summary>Whether the server has its simulated players and alliances.</summary>
    protected virtual bool IsPopulated => Sheets is not SmallDesign;

    /// <summary>Null decides raids by chance, without a child process.</summary>
    protected virtual RaidCommand? RaidCommand => null;

    protected virtual bool SkipsTutorial => true;

    /// <summary>Whether a new device has the bundles that earlier tests have downloaded; false where downloads are the subject.</summary>
    protected virtual bool SharesBundles => true;

    public void Dispose()
    {
        Host.Dispose();
        Server.Dispose();
        Directory.Delete(m_Folder, true);
        GC.SuppressFinalize(this);
    }

    protected GameServer StartServer(int port = 0, bool maintenance = false, bool isPlayersOwn = false, int contentVersion = 1, int build = 0) =>
        Server = SharedWorlds.Start(new ServerOptions
    {
        DataFolder = Path.Combine(m_Folder, "server"),
        Sheets = Sheets,
        ContentFolder = ContentFolder,
        ContentVersion = contentVersion,
        Build = build,
        Key = KEY,
        Port = port,
        Maintenance = maintenance,
        IsPlayersOwn = isPlayersOwn,
        Developer = true,
        RaidCommand = RaidCommand,
        IsPopulated = IsPopulated,
        SkipTutorial = SkipsTutorial,
        StartTime = m_Calendar.Now,
    });

    /// <param name="server">The server address that the game uses; defaults to the real one.</param>
    protected void StartGame(Uri? server = null)
    {
        string folder = Path.Combine(m_Folder, DeviceName);
        if (SharesBundles)
            SharedBundles.LinkTo(folder);
        Host.Start(new HostOptions { Headless = true, Seed = 1, Clock = () => m_Calendar.Now, DataFolder = folder });
        GameWorld.Register();
        Log.Line += (text, _, kind) => Lines.Add((kind, text));
        GameClientRPC.DefaultEncryptionKey = KEY;
        EndpointManager.EndpointURL = new Uri(server ?? Server.Address, "endpoints/").ToString();
        DBManager.Source = Sheets;
    }

    protected void RestartGame(Uri? server = null)
    {
        Host.Dispose();
        StartGame(server);
    }

    /// <summary>Advances the time of both the game and its server.</summary>
    protected void Pass(TimeSpan time)
    {
        Server.MoveClock(time);
        Clock.Ahead += time;
    }

    /// <summary>Waits for all responses and checks that the player is still in the game.</summary>
    protected void WaitForServer()
    {
        int quiet = 0;
        RunUntil(() => (quiet = GameClientRPC.Instance!.IsBusy ? 0 : quiet + 1) > 5);
        Assert.DoesNotContain(Lines, static line => line.Text.Contains("resetting game state", StringComparison.Ordinal));
    }

    /// <summary>Changes a player's record on the server, by default the logged-in player's; the game is not told.</summary>
    private protected void ChangePlayer(Action<Player> change, string? userId = null)
    {
        userId ??= PlayerWallet.Get()!.GetUserID();
        Server.Ledger.Run(data =>
        {
            Player player = PlayerStore.Load(data, userId)!;
            change(player);
            PlayerStore.Save(data, player);
        }).GetAwaiter().GetResult();
    }

    protected void LogIn()
    {
        // New accounts have completed the opening battle; a device that doesn't know this would switch its content first.
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        if (ServerInterface.Get() == null)
            World.Create("Managers").Add<ServerInterface>();
        GameFlowManager flow = GameFlowManager.Get();
        Finish(flow.Run(GameFlowManager.InitializeEndpoints()));
        Finish(flow.Run(flow.LoginFlowUpdate()));
    }

    protected void Finish(RoutineHandle routine)
    {
        RunUntil(() => !routine.Running);
        Assert.False(routine.Failed, string.Join("\n", Lines));
    }

    /// <summary>Runs frames until a condition holds, and fails on timeout.</summary>
    /// <param name="seconds">The timeout, which a busy machine must not reach.</param>
    /// <param name="frame">The game time per frame. With 0 the server responds while no game time passes.</param>
    protected void RunUntil(Func<bool> test, double seconds = 180, double frame = 1 / 30.0)
    {
        DateTime end = DateTime.UtcNow.AddSeconds(seconds);
        while (!test())
        {
            Assert.True(DateTime.UtcNow < end, "It took too long. The log ended with:\n" + string.Join("\n", Lines.TakeLast(LAST_LINES)));
            Thread.Sleep(2);
            Host.Step(frame);
        }
    }
}
