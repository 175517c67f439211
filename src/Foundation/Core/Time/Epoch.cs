namespace Ironvale.Game;

/// <summary>Milliseconds since 1970-01-01 UTC.</summary>
public static class Epoch
{
    public static double CurrentMilliseconds() => (Clock.Utc - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>The absolute difference from now.</summary>
    public static double MillisecondsElapsed(double milliseconds) => Math.Abs(CurrentMilliseconds() - milliseconds);
}
