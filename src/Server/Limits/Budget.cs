using System.Threading.RateLimiting;

namespace Ironvale.Server;

/// <summary>
/// How much of one kind of traffic an account or an address may cause. The excess waits; it is bounded by
/// <see cref="ConnectionLimit"/>, because a connection carries one request at a time.
/// </summary>
internal sealed record Budget(string Name, int Burst, int PerSecond, int Concurrent)
{
    private const int REFILLS_PER_SECOND = 10;

    /// <summary>The requests of a live session, and likewise the frames of all its sockets.</summary>
    public static Budget Account { get; } = new("account", Burst: 30, PerSecond: 30, Concurrent: 4);

    /// <summary>The lines of a member, each of which goes to the whole alliance.</summary>
    public static Budget Chat { get; } = new("chat", Burst: 5, PerSecond: 1, Concurrent: int.MaxValue);

    /// <summary>Includes logins, whose password checks are slow.</summary>
    public static Budget Anonymous { get; } = new("anonymous", Burst: 30, PerSecond: 30, Concurrent: 2);

    /// <summary>A first start downloads all bundles.</summary>
    public static Budget Downloads { get; } = new("downloads", Burst: 1000, PerSecond: 100, Concurrent: 16);

    /// <summary>An open socket counts as a request in progress.</summary>
    public static Budget Sockets { get; } = new("sockets", Burst: 30, PerSecond: 10, Concurrent: int.MaxValue);

    /// <summary>Logs and usage records, which are large and go to the disk.</summary>
    public static Budget Logs { get; } = new("logs", Burst: 10, PerSecond: 1, Concurrent: 1);

    public TokenBucketRateLimiterOptions Rate
    {
        get
        {
            int refills = Math.Min(PerSecond, REFILLS_PER_SECOND);
            return new()
            {
                TokenLimit = Burst,
                TokensPerPeriod = PerSecond / refills,
                ReplenishmentPeriod = TimeSpan.FromSeconds(1.0 / refills),
                QueueLimit = int.MaxValue,
            };
        }
    }

    public ConcurrencyLimiterOptions Concurrency => new() { PermitLimit = Concurrent, QueueLimit = int.MaxValue };
}
