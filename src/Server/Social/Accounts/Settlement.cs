namespace Ironvale.Server;

/// <summary>Brings a player's state up to date at login.</summary>
internal sealed class Settlement(DesignTables tables, ServerSettings settings, Calendars calendars)
{
    private const int LESSON_BEFORE_SOAKING = 200, DRYING_LESSON = 320;

    public void Settle(Player player, long now)
    {
        ClampFutureTimes(player, now);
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

    /// <summary>
    /// The server's clock may have been ahead and then corrected. Clamps start times to now, so that the player doesn't have to wait for
    /// the clock to catch up.
    /// </summary>
    private void ClampFutureTimes(Player player, long now)
    {
        Belongings own = player.Belongings;
        own.Missions.Start = Math.Min(own.Missions.Start, now);
        own.Meter.Start = Math.Min(own.Meter.Start, now);
        player.AllianceJoined = Math.Min(player.AllianceJoined, now);
        foreach (CalendarProgress calendar in own.Calendars.Values)
            calendar.LastLogin = Math.Min(calendar.LastLogin, now / Durations.DAY);
        foreach (Card card in own.Cards.Values)
            card.Injured = Math.Min(card.Injured, now);
        foreach (Faction faction in (Faction[])[Faction.Brask, Faction.Skarn])
        {
            ClampFutureTimes(player[faction], now);
            FreeCrates.ClampFutureTimes(player[faction], faction, settings, now);
        }
    }

    private static void ClampFutureTimes(Side side, long now)
    {
        side.LastInvasion = Math.Min(side.LastInvasion, now);
        side.Cargo.PeriodStart = Math.Min(side.Cargo.PeriodStart, now);
        side.Boat.StartTime = Math.Min(side.Boat.StartTime, now);
        foreach (Invasion invasion in side.Invasions.Values)
            invasion.Since = Math.Min(invasion.Since, now);
        foreach (Building building in side.Buildings.Values)
        {
            building.WorkStarted = Math.Min(building.WorkStarted, now);
            building.CountedAt = Math.Min(building.CountedAt, now);
        }
        foreach (Crate crate in side.Crates.Values.Where(crate => crate.Type != nameof(CargoGrade.Free)))
            crate.StartTime = Math.Min(crate.StartTime, now);
    }
}
