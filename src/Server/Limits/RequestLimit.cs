using System.Collections.Concurrent;
using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;

namespace Ironvale.Server;

/// <summary>
/// Charges every HTTP request to a <see cref="Budget"/>: of the account if its session is known to be live, otherwise of
/// its address, because clients can invent session ids.
/// </summary>
internal sealed class RequestLimit : IDisposable
{
    /// <summary>What all accounts of an address may have in progress together, beside the limits of each.</summary>
    private const int CONCURRENT_PER_ADDRESS = 4;

    private readonly ConcurrentDictionary<string, string> m_UserBySession = [];
    private readonly Dictionary<string, string> m_SessionByUser = [];
    private readonly PartitionedRateLimiter<HttpContext> m_Rate;
    private readonly PartitionedRateLimiter<HttpContext> m_Payer;
    private readonly PartitionedRateLimiter<HttpContext> m_Address;
    private readonly PartitionedRateLimiter<HttpContext> m_Both;

    public RequestLimit()
    {
        m_Rate = PartitionedRateLimiter.Create<HttpContext, Payer>(
            context => RateLimitPartition.GetTokenBucketLimiter(FindPayer(context), payer => payer.Budget.Rate));
        m_Payer = PartitionedRateLimiter.Create<HttpContext, Payer>(
            context => RateLimitPartition.GetConcurrencyLimiter(FindPayer(context), payer => payer.Budget.Concurrency));
        m_Address = PartitionedRateLimiter.Create<HttpContext, IPAddress>(
            context => ClientAddress.Normalize(context.Connection.RemoteIpAddress) is var address && ClientAddress.IsThisComputer(address)
                ? RateLimitPartition.GetNoLimiter(address)
                : RateLimitPartition.GetConcurrencyLimiter(
                    address, _ => new() { PermitLimit = CONCURRENT_PER_ADDRESS, QueueLimit = int.MaxValue }));
        m_Both = PartitionedRateLimiter.CreateChained(m_Payer, m_Address);
    }

    /// <summary>Replaces the framework's middleware, whose timer is never disposed and keeps a stopped server in memory.</summary>
    public async Task Admit(HttpContext context, RequestDelegate next)
    {
        using RateLimitLease turn = await m_Rate.AcquireAsync(context, cancellationToken: context.RequestAborted);
        if (IsGameRequest(context))
        {
            await next(context);
            return;
        }

        using RateLimitLease place = await m_Payer.AcquireAsync(context, cancellationToken: context.RequestAborted);
        await next(context);
    }

    /// <summary>
    /// Waits until the work on a game request may begin; dispose the result when it is done. Call when the body has arrived, so that a slow
    /// sender keeps nobody at the same address waiting.
    /// </summary>
    public async Task<IDisposable> Begin(HttpContext context) => await m_Both.AcquireAsync(context, cancellationToken: context.RequestAborted);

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
        m_Rate.Dispose();
        m_Both.Dispose();
        m_Address.Dispose();
        m_Payer.Dispose();
    }

    private static bool IsGameRequest(HttpContext context) =>
        HttpMethods.IsPost(context.Request.Method) && Addresses.BudgetOf(context.Request) == Budget.Anonymous;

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
