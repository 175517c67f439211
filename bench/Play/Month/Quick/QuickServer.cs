/*
 * Hosts a game server on a temporary folder and lets one account play on it in separate visits.
 * The constructor starts the server and creates the account; each Visit then moves the clock,
 * brings the world up to date and runs the player's actions in one ledger run. Visits should
 * follow each other in time.
 */
namespace Ironvale.Bench.Play;

/// <summary>A server with one player who has just finished the tutorial, and no game.</summary>
internal sealed class QuickServer : IDisposable
{
    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("ironvale-quick-");
    private readonly SheetPack m_Sheets;
    private readonly GameServer m_Server;
    private readonly string m_UserId;

    public QuickServer(int seed, DateTime start, Faction side, string? sheets)
    {
        m_Sheets = new SheetPack(sheets ?? Path.Combine(Resources.Folder, "sheets"));
        m_Server = GameServer.Start(new ServerOptions
        {
            DataFolder = m_Folder.FullName, Sheets = m_Sheets, SkipTutorial = true, Developer = true, StartTime = start, ClockSpeed = 0, Console = Console.Out,
        });
        m_UserId = m_Server.Ledger.Run(data =>
        {
            // Seeds the thread that creates the account, so this has to stay inside the delegate
            // and ahead of Create.
            Dice.SeedThisThread(seed);
            Player player = m_Server.GetService<NewAccounts>().Create(data, passwordHash: "", m_Server.Clock.Now, skipTutorial: true);
            player.Faction = side;
            PlayerStore.Save(data, player);
            return player.UserId;
        }).GetAwaiter().GetResult();
    }

    /// <param name="start">When the player logs in.</param>
    /// <param name="today">Gets what has changed.</param>
    /// <param name="play">What they do.</param>
    public void Visit(DateTime start, DayRecord today, Action<Desk> play)
    {
        // At speed 0 the time doesn't pass by itself. The clock is set first because the desk
        // takes its Now from it.
        m_Server.Clock.Set(start, speed: 0);
        m_Server.GetService<WorldTick>().RunDue().Wait();
        m_Server.Ledger.Run(data =>
        {
            Player player = PlayerStore.Load(data, m_UserId)!;
            var desk = new Desk(m_Server, data, player, m_Server.Clock.Now);
            m_Server.GetService<Settlement>().Settle(player, desk.Now);
            m_Server.GetService<WorldTick>().LogIn(data, player, desk.Now);
            play(desk);
            data.Change("update account set last_seen = @Now where userid = @m_UserId", new { desk.Now, m_UserId });
            today.Note(desk.Look(), player.Wallet.TakeJournal(), data);
        }).GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        // The server goes first, as it was given both the sheets and the folder.
        m_Server.Dispose();
        m_Sheets.Dispose();
        m_Folder.Delete(recursive: true);
    }
}
