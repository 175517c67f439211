namespace Ironvale.Server.Tests;

/// <summary>
/// A clock that begins on the same Wednesday morning in every test. Tests pass hours and days, and must not end up elsewhere in the week
/// depending on when they run.
/// </summary>
internal sealed class SteadyCalendar
{
    private static readonly DateTime s_Start = new(2026, 3, 4, 9, 0, 0, DateTimeKind.Utc);

    private readonly DateTime m_RealStart = DateTime.UtcNow;

    public DateTime Now => s_Start + (DateTime.UtcNow - m_RealStart);
}
