namespace Ironvale.Server;

/// <summary>Spans of time in seconds, the unit of the server's clock.</summary>
internal static class Durations
{
    public const int MINUTE = 60;
    public const int HOUR = 60 * MINUTE;
    public const int DAY = 24 * HOUR;
}
