namespace Ironvale.Server;

/// <summary>Sends supplies every Monday, and a greeting to players who return after an absence.</summary>
internal sealed class RegularMail(DesignTables tables, ServerSettings settings, Mailbox mailbox) : IWorldActivity
{
    private const int WEEK = 7 * Durations.DAY;

    /// <summary>The epoch began on a Thursday.</summary>
    private const int FIRST_MONDAY = 4 * Durations.DAY;

    public void LogIn(Request request, long lastSeen)
    {
        Belongings own = request.Player.Belongings;
        if (lastSeen == 0)
            own.SuppliedWeek = WeekOf(request.Now);
        else if ((request.Now - lastSeen) / Durations.DAY >= settings.ReturnMailDays && own.GreetedSince != lastSeen)
        {
            own.GreetedSince = lastSeen;
            Send(request, settings.ReturnMail);
        }

        TickPlayer(request);
    }

    /// <summary>A player who was away for several Mondays gets one delivery.</summary>
    public void TickPlayer(Request request)
    {
        Player player = request.Player;
        long week = WeekOf(request.Now);
        if (week > player.Belongings.SuppliedWeek && settings.SupplyMail.LastOrDefault(mail => mail.FromLevel <= player.Level) is { } supplies)
            Send(request, Write(player, supplies));

        // After the clock was ahead, what came early counts for the next week.
        player.Belongings.SuppliedWeek = Math.Clamp(player.Belongings.SuppliedWeek, week, week + 1);
    }

    private static long WeekOf(long time) => (time - FIRST_MONDAY) / WEEK;

    private Letter Write(Player player, SupplyMail supplies)
    {
        string[] commons = [.. player.Belongings.Cards.Keys.Where(name => IsCommonUnit(name, player.Faction))];
        return new Letter("Text_Mail_Supply", "Text_Mail_Supply_Body")
        {
            Currencies = supplies.Currencies,
            CardsAndItems = commons.Length == 0 ? [] : new() { [commons[Dice.Shared.Next(commons.Length)]] = supplies.Cards },
            Crates = supplies.Crates,
        };
    }

    private bool IsCommonUnit(string name, Faction faction) =>
        tables.GetCardDataByName(name) is SoldierData { m_Rarity: Rarity.Common, m_Class: not SoldierClass.Hero } unit && unit.m_Faction == faction;

    private void Send(Request request, Letter letter) => mailbox.Send(request.Data, request.Player.UserId, letter, request.Now, settings.MailDays);
}
