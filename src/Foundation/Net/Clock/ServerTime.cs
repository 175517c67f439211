namespace Ironvale.Game;

/// <summary>The server's clock, computed as the device's clock plus an offset. All game timers use it.</summary>
public static class ServerTime
{
    public const int SECONDS_PER_MINUTE = 60;
    public const int SECONDS_PER_HOUR = 3600;
    public const int SECONDS_PER_DAY = 86400;
    public const int MINUTES_PER_HOUR = 60;
    public const int MINUTES_PER_DAY = 1440;
    public const int HOURS_PER_DAY = 24;

    static ServerTime() => Host.OnReset(Reset);

    public static DateTime Epoch => DateTime.UnixEpoch;

    /// <summary>Server clock minus device clock, in ticks of 100 ns.</summary>
    public static long OffsetTicks { get; private set; }

    public static DateTime UtcNow => Clock.Utc.AddTicks(OffsetTicks);

    public static long UtcNowTimestamp => DateTimeToTimestamp(UtcNow);

    public static long DateTimeToTimestamp(DateTime time) => (time - Epoch).Ticks / TimeSpan.TicksPerSecond;

    public static DateTime TimestampToDateTime(double seconds) => Epoch.AddSeconds(seconds);

    public static void UpdateTimeFromServer(long timestamp) =>
        OffsetTicks = TimestampToDateTime(timestamp).Ticks - Clock.Utc.Ticks;

    public static bool UpdateTimeFromServerResponse(GetTimeResponse response)
    {
        UpdateTimeFromServer(response.time);
        return true;
    }

    public static void Reset() => OffsetTicks = 0;

    /// <summary>Returns the start of the slice that contains a time. Slices restart at every UTC midnight.</summary>
    public static DateTime GetPreviousUtcAlignedTimeSlice(TimeSpan length, DateTime? time = null)
    {
        long seconds = DateTimeToTimestamp(time ?? UtcNow);
        long ofDay = seconds % SECONDS_PER_DAY;
        long slice = (long)(ofDay / length.TotalSeconds);
        return TimestampToDateTime((length.TotalSeconds * slice) + seconds - ofDay);
    }

    public static DateTime GetNextUtcAlignedTimeSlice(TimeSpan length, DateTime? time = null) =>
        GetPreviousUtcAlignedTimeSlice(length, time) + length;
}
