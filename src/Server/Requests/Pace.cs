using System.Threading.RateLimiting;

namespace Ironvale.Server;

/// <summary>How fast one caller may ask: a burst now and then, and in the long run no more than a game needs. The excess waits.</summary>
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
