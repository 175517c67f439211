/*
 * Checks the timing and completeness of events, their tracks and the lockers. Check joins three
 * parts: CheckEvents for single rows and token slots, CheckTrack for each progression track, and
 * CheckOrder for the sequence of runs. Events form one sequence, while lockers form one for each
 * faction.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Events follow each other without a gap, and each of their tracks counts something, pays out and ends in time.</summary>
internal sealed class EventCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design)
    {
        SheetSet rows = design.Rows;
        return CheckEvents(rows)
            .Concat(rows.Of<ProgressionComponent>().SelectMany(track => CheckTrack(design.Tables, track)))
            .Concat(CheckOrder(EventData.JSON_NAME, rows.Of<EventData>().Select(row => (row.ID, row.StartDateTime, row.EndDateTime))))
            .Concat(rows.Of<BuyoutGachaData>().GroupBy(row => row.Faction)
                .SelectMany(side => CheckOrder("BuyoutGachaData", side.Select(row => (row.ID, row.StartDateTime, row.EndDateTime)))));
    }

    private static IEnumerable<Problem> CheckEvents(SheetSet rows)
    {
        foreach (EventData row in rows.Of<EventData>().Where(row => row.PostPhasePeriod <= 0))
            yield return new Problem(EventData.JSON_NAME, row.ID, "PostPhasePeriod", "players need time to collect");
        // The index only has to be unique within its event. A group of twins gives one problem, at
        // its first row.
        foreach (var twins in rows.Of<EventCurrency>().GroupBy(row => (row.EventID, row.CurrencyIndex)).Where(twins => twins.Count() > 1))
            yield return new Problem(EventCurrency.JSON_NAME, twins.First().ID, "CurrencyIndex", "two tokens of an event share a slot");
        foreach (BuyoutGachaData row in rows.Of<BuyoutGachaData>().Where(row => row.Faction == Faction.None))
            yield return new Problem("BuyoutGachaData", row.ID, "Faction", "a locker must belong to a faction");
    }

    /// <summary>
    /// The tests are independent, so one track can give several problems.
    /// </summary>
    private static IEnumerable<Problem> CheckTrack(DesignTables tables, ProgressionComponent track)
    {
        if (!EventPoints.Counts(track.ProgressionTrigger))
            yield return Report(track, "ProgressionTrigger", "never earns a point");
        // EndSeconds is compared with the length of the event, and an equal value is too late: for
        // an event of one day, 86400 is reported and 86399 passes. A track whose event isn't found
        // skips this test.
        if (tables.Events.Get(track.EventID) is { } owner && track.EndSeconds >= (owner.EndDateTime - owner.StartDateTime).TotalSeconds)
            yield return Report(track, "EndSeconds", "must end before its event, or its boards never pay");
        if (tables.ProgressionRewards.ByProgressionComponentID(track.ID).Length == 0)
            yield return Report(track, "ID", "has no rewards");
        if (tables.LeaderboardComponents.GetSoloLeaderboard(track.ID) == null)
            yield return Report(track, "ID", "has no board for players");
    }

    private static Problem Report(ProgressionComponent track, string column, string message) => new(ProgressionComponent.JSON_NAME, track.ID, column, message);

    /// <summary>
    /// Sorts the runs by start, so their order in the sheet doesn't matter. The first has nothing
    /// to follow and passes.
    /// </summary>
    private static IEnumerable<Problem> CheckOrder(string sheet, IEnumerable<(string ID, DateTime Start, DateTime End)> runs)
    {
        DateTime? last = null;
        foreach ((string id, DateTime start, DateTime end) in runs.OrderBy(run => run.Start))
        {
            // Catches gaps and overlaps alike: after an end at 12:00, a start at 11:00 is reported
            // as well as one at 13:00.
            if (last != null && start != last)
                yield return new Problem(sheet, id, "Start", $"must begin when the previous one ends, at {last:u}");
            // Set after a mismatch too, so the next run is measured against this one and a single
            // break isn't repeated down the line.
            last = end;
        }
    }
}
