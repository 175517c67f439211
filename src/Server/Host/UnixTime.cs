namespace Ironvale.Server;

/// <summary>Converts between the server's clock, in seconds since 1970, and the UTC dates of the design tables.</summary>
internal static class UnixTime
{
    public static DateTime ToDate(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds);

    public static long ToSeconds(DateTime date) => (long)(date - DateTime.UnixEpoch).TotalSeconds;
}
