using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;

namespace Ironvale.Server;

/// <summary>Limits the accounts that one address can create, since each brings a request budget of its own.</summary>
internal sealed class NewAccountLimit(IHttpContextAccessor http, ServerSettings settings) : IDisposable
{
    private readonly PartitionedRateLimiter<IPAddress> m_Limiter = PartitionedRateLimiter.Create<IPAddress, IPAddress>(address =>
        ClientAddress.IsThisComputer(address)
            ? RateLimitPartition.GetNoLimiter(address)
            : RateLimitPartition.GetFixedWindowLimiter(
                address, _ => new() { PermitLimit = settings.NewAccountsPerAddressAndHour, Window = TimeSpan.FromHours(1) }));

    /// <summary>Refuses the current request if its address is over the limit.</summary>
    public void Count()
    {
        using RateLimitLease lease = m_Limiter.AttemptAcquire(ClientAddress.Normalize(http.HttpContext?.Connection.RemoteIpAddress));
        if (!lease.IsAcquired)
            throw new Refusal("too many new accounts from this address");
    }

    public void Dispose() => m_Limiter.Dispose();
}
