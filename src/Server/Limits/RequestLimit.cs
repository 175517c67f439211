using System.Collections.Concurrent;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;

namespace Ironvale.Server;

/// <summary>
/// Charges every HTTP request to a <see cref="Budget"/>: of the account if its session is known to be live, otherwise of
/// its address, because clients can invent session ids.
/// </summary>
internal sealed class RequestLimit : IDisposable
{
    private readonly ConcurrentDictionary<string, string> m_UserBySession = [];
    private readonly Dictionary<string, string> m_SessionByUser = [];
    private readonly PartitionedRateLimiter<HttpContext> m_Concurrency;
    private readonly PartitionedRateLimiter<HttpContext> m_Rate;
    private readonly PartitionedRateLimiter<HttpContext> m_Both;

    public RequestLimit()
    {
        m_Concurrency = PartitionedRateLimiter.Create<HttpContext, Payer>(
            context => RateLimitPartition.GetConcurrencyLimiter(FindPayer(context), payer => payer.Budget.Concurrency));
        m_Rate = PartitionedRateLimiter.Create<HttpContext, Payer>(
            context => RateLimitPartition.GetTokenBucketLimiter(FindPayer(context), payer => payer.Budget.Rate));
        m_Both = PartitionedRateLimiter.CreateChained(m_Concurrency, m_Rate);
    }

    /// <summary>Replaces the framework's middleware, whose timer is never disposed and keeps a stopped server in memory.</summary>
    public async Task Admit(HttpContext context, RequestDelegate next)
    {
        using RateLimitLease lease = await m_Both.AcquireAsync(context, cancellationToken: context.RequestAborted);
        if (lease.IsAcquired)
            await next(context);
        else
            context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
    }

    /// <summary>Call on the ledger's thread. Replaces the account's previous session.</summary>
    public void NoteLive(Session session)
    {
        if (!m_UserBySession.TryAdd(session.Sid, session.UserId))
            return;
        if (m_SessionByUser.TryGetValue(session.UserId, out string? previous))
            m_UserBySession.TryRemove(previous, out _);
        m_SessionByUser[session.UserId] = session.Sid;
    }

    public void Dispose()
    {
        m_Concurrency.Dispose();
        m_Rate.Dispose();
    }

    private Payer FindPayer(HttpContext context)
    {
        HttpRequest request = context.Request;
        Budget budget = Addresses.BudgetOf(request);
        if (budget == Budget.Anonymous
            && !GameWire.UsesDefaultKey(request.Path.Value!.Trim())
            && m_UserBySession.TryGetValue(request.Headers[GameWire.SESSION_HEADER].ToString(), out string? userId))
            return new Payer(Budget.Account, userId);
        return new Payer(budget, ClientAddress.Normalize(context.Connection.RemoteIpAddress));
    }

    private readonly record struct Payer(Budget Budget, object Id);
}
