/*
 * Counts the open connections of each normalized client address and turns away those over the
 * limit, by wrapping the next connection handler and holding one permit while it runs.
 */
using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;

namespace Ironvale.Server;

/// <summary>Closes the connections of an address beyond what a large household needs.</summary>
internal sealed class ConnectionLimit : IDisposable
{
    private const int MAX_PER_ADDRESS = 256;

    private readonly PartitionedRateLimiter<IPAddress> m_Limiter = PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
        ClientAddress.IsThisComputer(address)
            ? RateLimitPartition.GetNoLimiter(address)
            : RateLimitPartition.GetConcurrencyLimiter(address, _ => new() { PermitLimit = MAX_PER_ADDRESS }));

    public ConnectionDelegate Wrap(ConnectionDelegate next) => async connection =>
    {
        using RateLimitLease lease = m_Limiter.AttemptAcquire(ClientAddress.Normalize((connection.RemoteEndPoint as IPEndPoint)?.Address));
        // No queue is configured and AttemptAcquire does not wait, so connection 257 of an address
        // returns at once without reaching the next handler.
        if (lease.IsAcquired)
            await next(connection);
    };

    public void Dispose() => m_Limiter.Dispose();
}
