namespace Ironvale.Server;

/// <summary>Brings a player's state up to date at login.</summary>
internal sealed class Settlement(DesignTables tables, ServerSettings settings, Calendars calendars)
{
    private const int LESSON_BEFORE_SOAKING = 200, DRYING_LESSON = 320;

    public void Settle(Player player, long now)
    {
        // An imported account may come from a computer whose clock was ahead.
        FutureTimes.Correct(player, settings, now);
        calendars.NoteLogin(player, now);
        foreach (Side side in player.Sides)
            side.Tier = tables.PvpRanks.GetTierAfter(side.Tier, side.Trophies);
        // The tutorial soaks a squad in one lesson and has the player dry it in a later one, however long that takes.
        bool staysWet = player.Owns(LESSON_BEFORE_SOAKING) && !player.Owns(DRYING_LESSON);
        foreach ((string name, Card card) in player.Belongings.Cards)
        {
            if (card.Injured > 0 && !card.IsInjured(tables, name, now))
                card.Injured = staysWet ? now : 0;
        }
    }
}
