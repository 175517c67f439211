namespace Ironvale.Server;

/// <summary>A player's progress in a login calendar.</summary>
internal sealed class CalendarProgress
{
    public required string Group { get; set; }

    /// <summary>The number of days unlocked, and of days claimed.</summary>
    public int Day { get; set; } = 1;
    public int Claimed { get; set; }

    /// <summary>The UTC day of the last login that counted, in days since 1970.</summary>
    public long LastLogin { get; set; }
}
