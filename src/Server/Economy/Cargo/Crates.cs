namespace Ironvale.Server;

/// <summary>Unlocks and opens won and free crates.</summary>
internal sealed class Crates(DesignTables tables, ServerSettings settings, Loot loot, AdRewards ads)
{
    private const int STARTED = 2;

    [Handles(Routes.STORE_START_UNLOCK)]
    public object StartUnlock(Request request)
    {
        int slot = request.Body.Int("crateIndex");
        if (Find(request.Player, slot) is not { } crate)
            return new { cargos = new { slot, type = "", opened_state = 0, startTime = 0, stars = 0, pvpTier = 1 } };

        Side side = request.Player[CrateSlots.SideOf(slot)];
        if (crate.Unlocking || side.Crates.Values.Any(other => other.Unlocking && !IsFree(other) && GetSecondsLeft(other, request.Now) > 0))
            return new { cargos = Records.Of(slot, crate) };

        crate.Unlocking = true;
        crate.StartTime = request.Now;
        return new
        {
            cargos = new
            {
                slot,
                type = crate.Type,
                opened_state = STARTED,
                startTime = crate.StartTime,
                stars = crate.Stars,
                pvpTier = crate.PvpTier,
            },
        };
    }

    /// <summary>Opening is free once the timer has ended and costs Diamonds before; a free crate can't be opened early.</summary>
    [Handles(Routes.STORE_OPEN_CARGO)]
    public object Open(Request request)
    {
        Player player = request.Player;
        int slot = request.Body.Int("crateIndex");
        if (Find(player, slot) is not { } crate || !Pay(player, crate, request.Now))
            return new { cargos = List(player), cargo_item = Loot.Nothing(player) };

        Faction faction = CrateSlots.SideOf(slot);
        if (IsFree(crate))
            FreeCrates.Replace(player[faction], faction, slot, settings, request.Now);
        else
            player[faction].Crates.Remove(slot);

        // The tutorial depends on the contents of its crates.
        object result = ads.HasRerollsLeft(request) && !crate.Type.StartsWith(nameof(CargoGrade.Tutorial), StringComparison.Ordinal)
            ? loot.OpenWithReroll(request, crate.Type, faction, crate.PvpTier)
            : loot.Open(request, crate.Type, faction, crate.PvpTier);
        return new { cargos = List(player), cargo_item = result };
    }

    private static Crate? Find(Player player, int slot) =>
        slot is >= 0 and < CrateSlots.ALL ? player[CrateSlots.SideOf(slot)].Crates.GetValueOrDefault(slot) : null;

    private static bool IsFree(Crate crate) => crate.Type == nameof(CargoGrade.Free);

    private static object?[] List(Player player)
    {
        var slots = new object?[CrateSlots.ALL];
        foreach ((int slot, Crate crate) in player.Sides.SelectMany(side => side.Crates))
            slots[slot] = Records.Of(slot, crate);
        return slots;
    }

    private bool Pay(Player player, Crate crate, long now)
    {
        if (IsFree(crate))
            return crate.StartTime <= now;
        if (tables.Cargo.Get(crate.Type) is not { } cargo)
            return false;

        int price = crate.Unlocking ? CargoRules.GetUnlockPrice(cargo, GetSecondsLeft(crate, now)) : CargoRules.GetUnlockPrice(cargo);
        return Payment.Take(tables, player, "crate opened at once", false, (CurrencyType.HardCurrency, price));
    }

    private double GetSecondsLeft(Crate crate, long now) =>
        Math.Max(0, crate.StartTime + (tables.Cargo.Get(crate.Type)?.m_UnlockTimeMins ?? 0) * 60.0 - now);
}
