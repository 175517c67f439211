/*
 * Takes crates from their slots to their contents: StartUnlock sets the timer going, Open charges
 * for the time left, refills or frees the slot and hands out the loot. StartTime has two meanings
 * here: for a won crate it is when the timer began, for a free crate when it becomes ready. A
 * request that can't be met changes nothing and gets an ordinary reply.
 */
namespace Ironvale.Server;

/// <summary>Unlocks and opens won and free crates.</summary>
internal sealed class Crates(DesignTables tables, ServerSettings settings, Loot loot, AdRewards ads)
{
    [Handles(Routes.STORE_START_UNLOCK)]
    public StartUnlockResponse StartUnlock(Request request, CargoStartUnlockRequest body)
    {
        int slot = body.crateIndex;
        if (Find(request.Player, slot) is not { } crate)
            return new StartUnlockResponse { cargos = new CargoServerUpdate { slot = slot, pvpTier = 1 } };

        Side side = request.Player[CrateSlots.SideOf(slot)];
        // Only one won crate per side can be timed at once. Free crates are left out because they
        // are created as unlocking, and a crate whose timer has ended no longer blocks others.
        if (crate.Unlocking || side.Crates.Values.Any(other => other.Unlocking && !IsFree(other) && GetSecondsLeft(other, request.Now) > 0))
            return new StartUnlockResponse { cargos = Records.Of(slot, crate) };

        crate.Unlocking = true;
        crate.StartTime = request.Now;
        CargoServerUpdate started = Records.Of(slot, crate);
        started.opened_state = CargoServerUpdate.STARTED;
        return new StartUnlockResponse { cargos = started };
    }

    /// <summary>Opening is free once the timer has ended and costs Diamonds before; a free crate can't be opened early.</summary>
    [Handles(Routes.STORE_OPEN_CARGO)]
    public TimedCargoResponse Open(Request request, OpenTimedCargoRequest body)
    {
        Player player = request.Player;
        int slot = body.crateIndex;
        // Pay comes last because it may spend Diamonds, and before the slot changes, so an unpaid
        // crate stays where it is.
        if (Find(player, slot) is not { } crate || !Pay(player, crate, request.Now))
            return new TimedCargoResponse { cargos = List(player), cargo_item = Loot.Nothing(player) };

        Faction faction = CrateSlots.SideOf(slot);
        // A free crate is followed by a new one, a won crate by the first that is waiting, if any.
        // This precedes List so that the reply shows the new occupants; the opened crate is still
        // held in the local variable.
        if (IsFree(crate))
            FreeCrates.Replace(player[faction], faction, slot, settings, request.Now);
        else
            CrateSlots.Vacate(player[faction], slot);

        // The tutorial depends on the contents of its crates.
        CargoOpenedResult result = ads.HasRerollsLeft(request) && !crate.Type.StartsWith(nameof(CargoGrade.Tutorial), StringComparison.Ordinal)
            ? loot.OpenWithReroll(request, crate.Type, faction, crate.PvpTier)
            : loot.Open(request, crate.Type, faction, crate.PvpTier);
        return new TimedCargoResponse { cargos = List(player), cargo_item = result };
    }

    /// <summary>
    /// The range is checked before the side is worked out from the slot: 9 / 7 gives 1, the second
    /// side.
    /// </summary>
    private static Crate? Find(Player player, int slot) =>
        slot is >= 0 and < CrateSlots.ALL ? player[CrateSlots.SideOf(slot)].Crates.GetValueOrDefault(slot) : null;

    private static bool IsFree(Crate crate) => crate.Type == nameof(CargoGrade.Free);

    /// <summary>
    /// The position in the array is the slot number, and empty slots stay null.
    /// </summary>
    private static CargoServerUpdate?[] List(Player player)
    {
        var slots = new CargoServerUpdate?[CrateSlots.ALL];
        foreach ((int slot, Crate crate) in player.Sides.SelectMany(side => side.Crates))
            slots[slot] = Records.Of(slot, crate);
        return slots;
    }

    private bool Pay(Player player, Crate crate, long now)
    {
        // For a free crate the time alone decides, and no payment is involved.
        if (IsFree(crate))
            return crate.StartTime <= now;
        // A crate of unknown type can't be opened. Otherwise the full price applies until the
        // unlock is started, and then one based on the seconds left.
        if (tables.Cargo.Get(crate.Type) is not { } cargo)
            return false;

        // The game counts fractions of a second, and nobody pays more than the price they have seen.
        int price = crate.Unlocking ? CargoRules.GetUnlockPrice(cargo, GetSecondsLeft(crate, now + 1)) : CargoRules.GetUnlockPrice(cargo);
        return Payment.Take(tables, player, "crate opened at once", false, (CurrencyType.HardCurrency, price));
    }

    /// <summary>
    /// Started at 1000 with 3600 seconds to unlock, a crate has 2600 left at 2000 and 0 from 4600
    /// on. An unknown type gives 0.
    /// </summary>
    private long GetSecondsLeft(Crate crate, long now) =>
        tables.Cargo.Get(crate.Type) is { } cargo ? Math.Max(0, crate.StartTime + CargoRules.GetUnlockSeconds(cargo) - now) : 0;
}
