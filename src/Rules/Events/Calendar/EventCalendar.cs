namespace Ironvale.Rules;

/// <summary>
/// Repeats events: the sheets define one cycle, and a finished run is advanced by whole cycles. Server and client both compute this from
/// the server's clock, so they agree without communicating.
/// </summary>
public sealed class EventCalendar
{
    private readonly Round m_Events;
    private readonly Round m_Lockers;

    internal EventCalendar(DesignTables tables)
    {
        m_Events = new Round(tables.Events.GetValues().Select(row => new Run(row, row.StartDateTime, row.EndDateTime)));
        m_Lockers = new Round(tables.BuyoutGachas.GetValues().Select(row => new Run(row, row.StartDateTime, row.EndDateTime)));
    }

    public void MoveOn(DateTime now)
    {
        m_Events.MoveOn(now);
        m_Lockers.MoveOn(now);
    }

    /// <summary>A row with the dates of its first run.</summary>
    private sealed record Run(IScheduled Row, DateTime Start, DateTime End);

    private sealed class Round(IEnumerable<Run> runs)
    {
        private readonly Run[] m_Runs = [.. runs];

        public void MoveOn(DateTime now)
        {
            if (m_Runs.Length == 0)
                return;

            TimeSpan length = m_Runs.Max(run => run.End) - m_Runs.Min(run => run.Start);
            foreach (Run run in m_Runs)
            {
                TimeSpan late = now - run.End.AddSeconds(run.Row.PostPhasePeriod);
                int cycle = late < TimeSpan.Zero ? 0 : (int)(late / length) + 1;
                run.Row.SetRun($"{run.Row.GetID()}#{cycle}", run.Start + cycle * length, run.End + cycle * length);
            }
        }
    }
}
