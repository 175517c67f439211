namespace Ironvale.Engine;

/// <summary>The device's clock. Tests and developer runs may replace or move it.</summary>
public static class Clock
{
    private static Func<DateTime> s_Source = static () => DateTime.UtcNow;

    /// <summary>Added to the source; developer runs use it to skip waits.</summary>
    public static TimeSpan Ahead { get; set; }

    public static DateTime Utc => s_Source() + Ahead;

    public static DateTime Local => Utc.ToLocalTime();

    internal static void Use(Func<DateTime>? source)
    {
        s_Source = source ?? (static () => DateTime.UtcNow);
        Ahead = TimeSpan.Zero;
    }
}
