/*
 * Runs a real server in the test process over a temporary folder of its own and gives derived
 * tests scripted players to drive it. xUnit builds a new instance for each test, so the
 * constructor starts the server and Dispose tears everything down. Server, Folder and the list of
 * players are the shared state; Restart replaces Server while Folder stays, so stored data
 * outlives it.
 */
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

/// <summary>A running server with small design data and a clock that the test controls.</summary>
public abstract class ServerTest : IDisposable
{
    private readonly SteadyCalendar m_Calendar = new();
    private readonly List<ScriptedPlayer> m_Players = [];

    /// <summary>
    /// Start reads Key here, before a derived constructor body runs, so an override must not depend
    /// on that body.
    /// </summary>
    protected ServerTest() => Server = Start();

    protected string Folder { get; } = Directory.CreateTempSubdirectory("ironvale-test-").FullName;
    protected GameServer Server { get; private set; }

    protected virtual string? Key => null;

    public void Dispose()
    {
        // The folder goes last, because open files in it can block the deletion.
        m_Players.ForEach(player => player.Dispose());
        Server.Dispose();
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
    }

    protected ScriptedPlayer NewPlayer()
    {
        var player = new ScriptedPlayer(Server.Address, Key);
        m_Players.Add(player);
        return player;
    }

    protected void Restart()
    {
        // The port is read before disposal and reused, so the address that existing players hold
        // stays valid.
        int port = Server.Address.Port;
        Server.Dispose();
        Server = Start(port);
    }

    /// <summary>Gives a player a state that would take long to reach.</summary>
    private protected Task Change(ScriptedPlayer player, Action<Player> change) => Server.Ledger.Run(data =>
    {
        Player state = PlayerStore.Load(data, player.UserId)!;
        change(state);
        PlayerStore.Save(data, state);
    });

    protected void Wait(TimeSpan time) => Server.Clock.Move(time);

    protected static long[] Currency(JsonElement amounts) => [.. amounts.EnumerateArray().Select(amount => amount.GetInt64())];

    /// <summary>
    /// The time comes from the calendar, so a restart drops what Wait has added.
    /// </summary>
    private GameServer Start(int port = 0) => GameServer.Start(new ServerOptions
    {
        DataFolder = Folder, Sheets = new SmallDesign(), Key = Key, Port = port, Developer = true, IsPopulated = false, SkipTutorial = true,
        StartTime = m_Calendar.Now,
    });
}
