/*
 * Runs at login and on each player tick. It refreshes the meter, takes the ended one from the
 * player's belongings, and sends a single letter for all tiers that were reached but not claimed.
 */
namespace Ironvale.Server;

/// <summary>Mails the rewards of the monthly meter that a player reached and did not collect, once the month is over.</summary>
internal sealed class MonthlyMail(DesignTables tables, ServerSettings settings, TaskBook book, Mailbox mailbox) : IWorldActivity
{
    public int Interval => 5 * Durations.MINUTE;

    public void LogIn(Request request, long lastSeen) => TickPlayer(request);

    public void TickPlayer(Request request)
    {
        Belongings own = request.Player.Belongings;
        book.RefreshMeter(request.Player, request.Now);
        if (own.EndedMeter is not { } meter)
            return;
        // Cleared even if nothing was missed, so that the next tick does not mail the same month
        // again.
        own.EndedMeter = null;
        // Claimed numbers tiers from 1, hence the shift: the tier with Index 0 is looked up as 1.
        MegaMissionData[] missed =
        [
            .. tables.MegaMissions.GetValues().Where(tier => tier.RequiredPoints <= meter.Points && !meter.Claimed.Contains(tier.Index + 1)),
        ];
        if (missed.Length > 0)
            mailbox.Send(request.Data, request.Player.UserId, Write(missed), request.Now, settings.MailDays);
    }

    private static Letter Write(MegaMissionData[] tiers) => new("Text_Mail_Missed", "Text_Mail_Missed_Month")
    {
        Currencies = new() { [CurrencyType.HardCurrency] = tiers.Sum(static tier => (long)tier.m_CurrencyRewards[(int)CurrencyType.HardCurrency]) },
        Crates = [.. tiers.Select(static tier => tier.RewardCargoID).Where(static crate => crate.Length > 0)],
    };
}
