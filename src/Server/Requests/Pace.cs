using System.Threading.RateLimiting;

namespace Ironvale.Server;

/// <summary>
/// The rate limit per caller: allows occasional bursts, but no more on average than a client needs. Excess requests are queued.
/// </summary>
internal static class Pace
{
    public const int REQUESTS_AT_ONCE = 30;

    private const int REQUESTS_PER_STEP = 3;
    private const int STEPS_PER_SECOND = 10;
    private const int MOST_WAITING = 1000;

    public static TokenBucketRateLimiterOptions Limits => new()
    {
        TokenLimit = REQUESTS_AT_ONCE,
        TokensPerPeriod = REQUESTS_PER_STEP,
        ReplenishmentPeriod = TimeSpan.FromSeconds(1.0 / STEPS_PER_SECOND),
        QueueLimit = MOST_WAITING,
    };
}
