/*
 * Goes through the player's stored lockers at login and on each tick, and removes those whose
 * instance is over. Locker.FindFinalPrize decides whether a prize is owed, so a locker with other
 * prizes left, or with the final one taken, is removed without a letter.
 */
namespace Ironvale.Server;

/// <summary>Mails the final prize of a locker that a player emptied without claiming it, once the locker is over.</summary>
internal sealed class LockerMail(DesignTables tables, ServerSettings settings, Mailbox mailbox) : IWorldActivity
{
    public int Interval => 5 * Durations.MINUTE;

    public void LogIn(Request request, long lastSeen) => TickPlayer(request);

    public void TickPlayer(Request request)
    {
        DateTime now = UnixTime.ToDate(request.Now);
        tables.Calendar.MoveOn(now);
        SortedDictionary<string, Locker> lockers = request.Player.Belongings.Lockers;
        foreach ((string instance, Locker locker) in lockers.ToArray())
        {
            // A locker stays if its event has no row, or if the row still has this instance and is
            // active.
            if (!tables.BuyoutGachas.TryGet(EventCalendar.GetEventID(instance), out BuyoutGachaData? row) || (row.InstanceID == instance && row.IsActive(now)))
                continue;
            // Removed before the letter is sent, so the next tick can't send it again.
            lockers.Remove(instance);
            if (tables.BuyoutDropTables.TryGet(row.BuyoutDropTableCoreID, out BuyoutDropTableData? table)
                && locker.FindFinalPrize(table, row.Faction) is { } prize)
                mailbox.Send(request.Data, request.Player.UserId, Write(prize), request.Now, settings.MailDays);
        }
    }

    private static Letter Write(BuyoutDropData prize) => new("Text_Mail_Missed", "Text_Mail_Missed_Locker")
    {
        CardsAndItems = { [prize.ItemName] = prize.ItemQuantityMin },
    };
}
