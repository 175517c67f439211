namespace Ironvale.Rules;

/// <summary>
/// Repeats events: the sheets define one cycle, and a finished run is advanced by whole cycles. Server and client both compute this from
/// the server's clock, so they agree without communicating.
/// </summary>
public sealed class EventCalendar
{
    private const char CYCLE = '#';

    private readonly Round m_Events;
    private readonly Round m_Lockers;

    internal EventCalendar(DesignTables tables)
    {
        m_Events = new Round(tables.Events.GetValues().Select(row => new Run(row, row.StartDateTime, row.EndDateTime)));
        m_Lockers = new Round(tables.BuyoutGachas.GetValues().Select(row => new Run(row, row.StartDateTime, row.EndDateTime)));
    }

    /// <summary>The start of the very first event.</summary>
    public DateTime Beginning => m_Events.Beginning;

    public void MoveOn(DateTime now)
    {
        m_Events.MoveOn(now);
        m_Lockers.MoveOn(now);
    }

    /// <summary>The event of a run, which may be a past one.</summary>
    public static string GetEventID(string instanceID) => instanceID[..Math.Max(0, instanceID.LastIndexOf(CYCLE))];

    /// <summary>The start of an event's run, which may be a past one.</summary>
    public DateTime GetStart(string instanceID) => m_Events.GetStart(instanceID);

    /// <summary>A row with the dates of its first run.</summary>
    private sealed record Run(IScheduled Row, DateTime Start, DateTime End);

    private sealed class Round(IEnumerable<Run> runs)
    {
        private readonly Run[] m_Runs = [.. runs];

        public DateTime Beginning => m_Runs.Length == 0 ? DateTime.MinValue : m_Runs.Min(run => run.Start);

        private TimeSpan Length => m_Runs.Max(run => run.End) - Beginning;

        public DateTime GetStart(string instanceID)
        {
            string id = GetEventID(instanceID);
            return Array.Find(m_Runs, run => run.Row.GetID() == id) is { } first
                ? first.Start + int.Parse(instanceID.AsSpan(id.Length + 1), CultureInfo.InvariantCulture) * Length
                : DateTime.MinValue;
        }

        public void MoveOn(DateTime now)
        {
            if (m_Runs.Length == 0)
                return;

            TimeSpan length = Length;
            foreach (Run run in m_Runs)
            {
                TimeSpan late = now - run.End.AddSeconds(run.Row.PostPhasePeriod);
                int cycle = late < TimeSpan.Zero ? 0 : (int)(late / length) + 1;
                run.Row.SetRun($"{run.Row.GetID()}{CYCLE}{cycle}", run.Start + cycle * length, run.End + cycle * length);
            }
        }
    }
}
