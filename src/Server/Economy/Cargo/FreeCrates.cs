namespace Ironvale.Server;

/// <summary>The free crates: one current and one queued per faction.</summary>
internal static class FreeCrates
{
    /// <summary>Clients add half a minute to every crate timer; the first crate must be ready all the same.</summary>
    private const long HEAD_START = 60;

    public static void Begin(Player player, ServerSettings settings, long now)
    {
        foreach (Faction faction in (Faction[])[Faction.Brask, Faction.Skarn])
        {
            player[faction].Crates[CrateSlots.Free(faction)] = Make(now - HEAD_START, 1);
            Queue(player[faction], faction, settings, now);
        }
    }

    /// <summary>After one was opened, queues a new crate behind the remaining one.</summary>
    public static void Replace(Side side, Faction faction, int slot, ServerSettings settings, long now)
    {
        if (slot == CrateSlots.Free(faction))
            side.Crates[slot] = side.Crates[CrateSlots.Queued(faction)];
        Queue(side, faction, settings, now);
    }

    /// <summary>Limits the timers to what they would be if both crates had just been opened.</summary>
    public static void ClampFutureTimes(Side side, Faction faction, ServerSettings settings, long now)
    {
        long wait = settings.FreeCrateHours * Durations.HOUR;
        Crate next = side.Crates[CrateSlots.Free(faction)];
        Crate queued = side.Crates[CrateSlots.Queued(faction)];
        next.StartTime = Math.Min(next.StartTime, now + wait);
        queued.StartTime = Math.Min(queued.StartTime, now + 2 * wait);
    }

    private static void Queue(Side side, Faction faction, ServerSettings settings, long now)
    {
        long other = side.Crates[CrateSlots.Free(faction)].StartTime;
        side.Crates[CrateSlots.Queued(faction)] = Make(Math.Max(now, other) + settings.FreeCrateHours * Durations.HOUR, side.Tier);
    }

    private static Crate Make(long ready, int tier) =>
        new() { Type = nameof(CargoGrade.Free), Unlocking = true, StartTime = ready, PvpTier = tier };
}
