/*
 * Starts a listener on a free loopback port for the derived tests, which script its answers and
 * use Await to step the host until a transfer is done.
 */
using System.Net;

namespace Ironvale.Engine.Tests;

/// <summary>Base class of tests that need a local HTTP server with scripted responses.</summary>
public abstract class WebTest : EngineTest
{
    protected WebTest()
    {
        // Port 0 lets the system choose; the probe must stop before the server takes the port.
        var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        probe.Stop();
        Server.Prefixes.Add(Address);
        Server.Start();
    }

    protected HttpListener Server { get; } = new();

    protected string Address { get; }

    public override void Dispose()
    {
        Server.Close();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Gives up silently after about 5 seconds, so callers must assert the outcome.
    /// </summary>
    protected static void Await(Func<bool> test)
    {
        for (int i = 0; i < 500 && !test(); i++)
        {
            Thread.Sleep(10);
            Host.Step(0.01);
        }
    }
}
