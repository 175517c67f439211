using System.Runtime.InteropServices;

namespace Ironvale.Server;

/// <summary>Corrects what a player's state dates in the future, so that the player doesn't have to wait for the clock to catch up.</summary>
internal static class FutureTimes
{
    /// <param name="back">How far the clock was set back, in seconds, if that is known. Work in progress then keeps the time it has left.</param>
    public static void Correct(Player player, ServerSettings settings, long now, long back = 0)
    {
        Belongings own = player.Belongings;
        own.Missions.Start = Fix(own.Missions.Start);
        own.Meter.Start = Fix(own.Meter.Start);
        player.AllianceJoined = Fix(player.AllianceJoined);

        // A day that was counted early must not count again tomorrow.
        foreach (CalendarProgress calendar in own.Calendars.Values)
            calendar.LastLogin = Math.Min(calendar.LastLogin, now / Durations.DAY + 1);
        foreach (Card card in own.Cards.Values)
            card.Injured = Fix(card.Injured);
        foreach (Faction faction in (Faction[])[Faction.Brask, Faction.Skarn])
        {
            CorrectBase(player[faction], Fix);
            CorrectRaids(player[faction], now, Fix);
            if (player[faction].Crates.ContainsKey(CrateSlots.Free(faction)))
                FreeCrates.ClampFutureTimes(player[faction], faction, settings, now);
        }

        long Fix(long time) => Math.Min(time > now + ClockCorrection.SMALLEST ? time - back : time, now);
    }

    private static void CorrectBase(Side side, Func<long, long> fix)
    {
        side.LastInvasion = fix(side.LastInvasion);
        side.Cargo.PeriodStart = fix(side.Cargo.PeriodStart);
        side.Boat.StartTime = fix(side.Boat.StartTime);
        foreach (Invasion invasion in side.Invasions.Values)
            invasion.Since = fix(invasion.Since);
        foreach (Building building in side.Buildings.Values)
        {
            building.WorkStarted = fix(building.WorkStarted);
            building.CountedAt = fix(building.CountedAt);
        }
        foreach (Crate crate in side.Crates.Values.Where(crate => crate.Type != nameof(CargoGrade.Free)))
            crate.StartTime = fix(crate.StartTime);
    }

    /// <summary>Raids of an absence that the clock only pretended are called off; those that were fought stay.</summary>
    private static void CorrectRaids(Side side, long now, Func<long, long> fix)
    {
        side.LastLogin = fix(side.LastLogin);
        if (side.Siege?.Times.Exists(at => at > now) == true)
            side.Siege = null;
        foreach (ref Raid raid in CollectionsMarshal.AsSpan(side.Raids))
            raid = raid with { At = fix(raid.At) };
        foreach (ref Defence defence in CollectionsMarshal.AsSpan(side.Defences))
            defence = defence with { At = fix(defence.At) };
    }
}
