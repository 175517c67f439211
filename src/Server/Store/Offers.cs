/*
 * Works out the window in which an offer can be bought at a given time. GetWindow takes it from
 * one of three sources: the event row for event items, a cron schedule for offers with a CronID,
 * and otherwise the offer's own dates. Store uses the start of that window to look up and record
 * purchases.
 */
using Cronos;

namespace Ironvale.Server;

/// <summary>Determines which store offers are available and since when; purchases are counted per availability window.</summary>
internal sealed class Offers(DesignTables tables)
{
    /// <summary>The offer's current availability window, where 0 means unbounded; null while it is unavailable.</summary>
    public (long Start, long End)? GetWindow(StoreData offer, long now)
    {
        DateTime time = UnixTime.ToDate(now);
        if (offer.IsEventItem())
            return GetEventWindow(offer, time);
        if (offer.CronID.Length > 0)
            return GetRecurringWindow(offer, time);

        // The end is exclusive: an offer that ends at 1000 is open at 999 and closed at 1000.
        bool open = now >= offer.m_StartDate && (offer.m_EndDate <= 0 || now < offer.m_EndDate);
        return open ? (offer.m_StartDate, offer.m_EndDate) : null;
    }

    private (long, long)? GetEventWindow(StoreData offer, DateTime now)
    {
        tables.Calendar.MoveOn(now);
        // The count is passed as 0 because it depends on the window's start, which is only found
        // here.
        return StoreRules.IsValidForEvent(tables, offer, now, bought: 0) && tables.Events.Get(offer.EventID) is { } row
            ? (UnixTime.ToSeconds(row.PrePhaseStartTime), UnixTime.ToSeconds(row.EndDateTime))
            : null;
    }

    private (long, long)? GetRecurringWindow(StoreData offer, DateTime now)
    {
        if (!tables.Crons.TryGet(offer.CronID, out CronData? cron) || !CronExpression.TryParse(cron.Expression, out CronExpression? times))
            return null;

        TimeSpan duration = TimeSpan.FromSeconds(offer.DurationSeconds);
        // An opening exactly at now counts, one exactly a duration ago doesn't: with 7200 seconds,
        // a 12:00 opening lasts until just before 14:00. If openings overlap, the latest wins.
        DateTime? start = times.GetOccurrences(now - duration, now, fromInclusive: false, toInclusive: true)
            .Select(time => (DateTime?)time).LastOrDefault();
        return start is { } opened ? (UnixTime.ToSeconds(opened), UnixTime.ToSeconds(opened + duration)) : null;
    }
}
