using System.Net;
using System.Net.Http;
using System.Net.Sockets;

namespace Ironvale.ServerBench;

/// <summary>
/// Clients behind one address. The server limits what an address may do, so players in a trial need addresses of their own; the loopback
/// network has enough of them.
/// </summary>
public sealed class Household(int number)
{
    private readonly IPAddress m_Address = new([127, (byte)(1 + (number >> 16)), (byte)(number >> 8), (byte)number]);

    public HttpClient Connect(Uri server) => new(new SocketsHttpHandler { ConnectCallback = Connect, UseProxy = false }) { BaseAddress = server };

    private async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken stop)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            socket.Bind(new IPEndPoint(m_Address, 0));
            await socket.ConnectAsync(IPAddress.Loopback, context.DnsEndPoint.Port, stop);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
