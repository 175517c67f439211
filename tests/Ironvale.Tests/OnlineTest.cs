using System.Collections;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Ironvale.Tests;

/// <summary>The game without a window, and a server of its own that it reaches as players do.</summary>
public abstract class OnlineTest : IDisposable
{
    protected const string KEY = "a key that both of them know";

    private const int LAST_LINES = 40;

    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-online-").FullName;

    protected OnlineTest()
    {
        Server = StartServer();
        StartGame();
    }

    protected GameServer Server { get; private set; }

    protected List<(LogKind Kind, string Text)> Lines { get; } = [];

    /// <summary>What game and server know of the design.</summary>
    protected virtual ISheetSource Sheets => new SmallDesign();

    /// <summary>Where the server finds what players download; none has nothing to download.</summary>
    protected virtual string? ContentFolder => null;

    public void Dispose()
    {
        Host.Dispose();
        Server.Dispose();
        Directory.Delete(m_Folder, true);
        GC.SuppressFinalize(this);
    }

    protected GameServer StartServer(int port = 0, bool maintenance = false, bool isPlayersOwn = false) => Server = GameServer.Start(new ServerOptions
    {
        DataFolder = Path.Combine(m_Folder, "server"),
        Sheets = Sheets,
        ContentFolder = ContentFolder,
        Key = KEY,
        Port = port,
        Maintenance = maintenance,
        IsPlayersOwn = isPlayersOwn,
        Developer = true,
    });

    /// <param name="server">Where the game believes the server to be; where it is when left out.</param>
    protected void StartGame(Uri? server = null)
    {
        Host.Start(new HostOptions { Headless = true, Seed = 1, DataFolder = Path.Combine(m_Folder, "game") });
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

    /// <summary>Time passes for the game and its server.</summary>
    protected void Pass(TimeSpan time)
    {
        Server.MoveClock(time);
        Clock.Ahead += time;
    }

    /// <summary>Everything that was asked is answered, and the player is still in the game.</summary>
    protected void WaitForServer()
    {
        int quiet = 0;
        RunUntil(() => (quiet = GameClientRPC.Instance!.IsBusy ? 0 : quiet + 1) > 5);
        Assert.DoesNotContain(Lines, static line => line.Text.Contains("resetting game state", StringComparison.Ordinal));
    }

    protected void LogIn()
    {
        // New accounts have the opening battle behind them; a device that doesn't know would change its content first.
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

    /// <summary>Frames pass until something is true; it fails after a while.</summary>
    /// <param name="test">What is waited for.</param>
    /// <param name="seconds">How long that may take.</param>
    /// <param name="frame">What each frame lasts for the player. With 0 the server answers while no time passes for him.</param>
    protected void RunUntil(Func<bool> test, double seconds = 20, double frame = 1 / 30.0)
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
