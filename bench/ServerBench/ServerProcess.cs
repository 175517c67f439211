/*
 * Runs the game server as a child process on a loopback port, with its sheets, settings and world
 * in a temporary folder. The constructor only writes the files and fixes the arguments; Start
 * launches the process, and after Kill it can be called again to continue with the same world at
 * the same address. Memory and Kill need a running process, while AddExpiredMatches is meant for
 * the time between Kill and Start. Dispose ends the process if necessary and deletes the folder.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.ServerBench;

/// <summary>A game server in a separate process, which can be killed at any moment and restarted.</summary>
public sealed class ServerProcess : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-server-").FullName;
    private readonly string[] m_Arguments;
    private Process? m_Process;

    public ServerProcess(string settings, params string[] arguments)
    {
        new SmallDesign().WriteTo(Path.Combine(m_Folder, "sheets"));
        string settingsFile = Path.Combine(m_Folder, "settings.json");
        File.WriteAllText(settingsFile, settings);
        // Chosen once, so that players keep a valid address when the server restarts.
        int port = FindPort();
        Address = new Uri($"http://127.0.0.1:{port}");
        // Its players and floods send plain text, which only a developers' server accepts.
        m_Arguments =
        [
            typeof(Server.GameServer).Assembly.Location, "--data", Path.Combine(m_Folder, "world"), "--sheets", Path.Combine(m_Folder, "sheets"),
            "--settings", settingsFile, "--port", $"{port}", "--skip-tutorial", "--dev", .. arguments,
        ];
    }

    public Uri Address { get; }

    public long Memory
    {
        get
        {
            // Process caches its figures; without this, later reads would repeat the first one.
            m_Process!.Refresh();
            return m_Process.WorkingSet64;
        }
    }

    public long DatabaseSize => new FileInfo(Database).Length;

    private string Database => Path.Combine(m_Folder, "world", "ironvale.db");

    /// <summary>Gives the stopped server something to clean up when it starts.</summary>
    public void AddExpiredMatches(int count)
    {
        // Without pooling, disposal really closes the file, so no handle is left when the server
        // restarts or the folder is deleted.
        using var world = new SqliteConnection($"Data Source={Database};Pooling=false");
        // The recursive query counts up to the limit: a count of 3 inserts three rows, all with
        // the same real account as attacker.
        world.Execute(
            """
            with recursive number as (select 1 as n union all select n + 1 from number where n < @count)
            insert into match (attacker, defender, node, created, settled, snapshot, stakes)
            select (select userid from account where simulated = 0 limit 1), 'x', 'x', 1, 1, '', '' from number
            """,
            new { count });
    }

    /// <summary>Returns once the server responds.</summary>
    public void Start()
    {
        m_Process = Process.Start(new ProcessStartInfo("dotnet", m_Arguments) { RedirectStandardOutput = true })!;
        // ReadLine waits for output and returns null once the process has closed it, so a server
        // that exits early leads to the exception below.
        while (m_Process.StandardOutput.ReadLine() is { } line)
        {
            if (!line.StartsWith("Ironvale listens", StringComparison.Ordinal))
                continue;
            // Keeps emptying the pipe; otherwise a full buffer would block the server at its next
            // write.
            _ = m_Process.StandardOutput.ReadToEndAsync();
            return;
        }

        throw new InvalidOperationException("The server did not start");
    }

    public void Kill()
    {
        m_Process!.Kill();
        // Kill only requests the end. Waiting ensures that the process has gone before its files
        // are opened or deleted.
        m_Process.WaitForExit();
        m_Process.Dispose();
        m_Process = null;
    }

    public void Dispose()
    {
        if (m_Process != null)
            Kill();
        Directory.Delete(m_Folder, true);
    }

    private static int FindPort()
    {
        // Port 0 lets the system pick a free port. The listener closes on return, which leaves the
        // port for the server to bind.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
