/*
 * Answers what a crate can contain for a given faction and tier. The extension methods find the
 * crate's drop table through FindTable and leave the arithmetic to DBManager.Tables; without a
 * table they log an error and return a default range or no entries. GetPouchContent builds on
 * them, with the faction and tier of the player's wallet, to recognise crates that hold one fixed
 * sum.
 */
namespace Ironvale.Game;

/// <summary>The least and the most that a crate can hold, computed from its drop table.</summary>
public static class CargoRanges
{
    /// <summary>
    /// The order matters: CalculateCardRaritiesMinMax stops adding at its count, so the rarities
    /// listed first win.
    /// </summary>
    private static readonly Rarity[] s_RarestFirst = [Rarity.Legendary, Rarity.Epic, Rarity.Rare, Rarity.Common];

    public static MinMax CalculateCurrencyMinMax(this CargoShipmentContents cargo, CurrencyType currency, Faction faction, int tier) =>
        FindTable(cargo, nameof(CalculateCurrencyMinMax)) is { } table
            ? DBManager.Tables.CalculateCurrencyMinMax(table, currency, faction, tier)
            : default;

    public static MinMax CalculateCardMinMax(this CargoShipmentContents cargo, Faction faction, int tier) =>
        FindTable(cargo, nameof(CalculateCardMinMax)) is { } table ? DBManager.Tables.CalculateCardMinMax(table, faction, tier) : default;

    public static MinMax CalculateItemMinMax(this CargoShipmentContents cargo, Faction faction, int tier) =>
        FindTable(cargo, nameof(CalculateItemMinMax)) is { } table ? DBManager.Tables.CalculateItemMinMax(table, faction, tier) : default;

    public static MinMax CalculateCardRarityMinMax(this CargoShipmentContents cargo, Rarity rarity, Faction faction, int tier) =>
        FindTable(cargo, nameof(CalculateCardRarityMinMax)) is { } table
            ? DBManager.Tables.CalculateCardRarityMinMax(table, rarity, faction, tier)
            : default;

    /// <summary>Fills <paramref name="results"/> with the highest rarities of which at least one card is guaranteed, rarest first.</summary>
    public static void CalculateCardRaritiesMinMax(
        this CargoShipmentContents cargo, Dictionary<Rarity, MinMax> results, int count, Faction faction, int tier)
    {
        // Cleared before the lookup, so a missing table leaves the caller with an empty dictionary
        // instead of the previous crate's ranges.
        results.Clear();
        if (FindTable(cargo, nameof(CalculateCardRarityMinMax)) is not { } table)
            return;
        foreach (Rarity rarity in s_RarestFirst)
        {
            // With a count of 2 and minimums of 0 Legendary, 1 Epic, 4 Rare and 10 Common, this
            // keeps Epic and Rare. Once the count is reached, the first condition spares the
            // remaining calculations.
            if (results.Count < count && DBManager.Tables.CalculateCardRarityMinMax(table, rarity, faction, tier) is { Min: > 0 } range)
                results.Add(rarity, range);
        }
    }

    /// <summary>What the player would get from a pouch, a crate with nothing but a fixed amount of one currency; null for other crates.</summary>
    public static (CurrencyType Type, int Amount)? GetPouchContent(string cargoID)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        Faction faction = wallet.GetPlayerFaction();
        int tier = wallet.GetPvPTier();
        // The maximum decides, not the minimum: even a small chance of a card or an item means
        // that the crate is no pouch.
        if (!CargoShipmentContentsDB.TryGet(cargoID, out CargoShipmentContents? cargo)
            || cargo.CalculateCardMinMax(faction, tier).Max > 0 || cargo.CalculateItemMinMax(faction, tier).Max > 0)
            return null;

        CurrencyType[] currencies = [CurrencyType.HardCurrency, CurrencyType.Gold, CurrencyType.Oil, CurrencyType.Metal, CurrencyType.Unit];
        (CurrencyType Type, MinMax Range)[] contents =
            [.. currencies.Select(type => (type, cargo.CalculateCurrencyMinMax(type, faction, tier))).Where(static content => content.Item2.Max > 0)];
        // Gold from 500 to 500 alone gives (Gold, 500). Gold from 400 to 600, Gold together with
        // Oil, or no currency at all gives null.
        return contents is [var (type, range)] && range.Min == range.Max ? (type, range.Max) : null;
    }

    private static DropTableData? FindTable(CargoShipmentContents cargo, string operation)
    {
        // The operation is the name of the calling calculation and only serves the log; callers
        // must handle the null that follows a failed lookup.
        if (!DropTableDB.Instance.TryGet(cargo.DropTableCoreID, out DropTableData? table))
            Log.Error($"CargoShipmentContents.{operation}() Cargo {cargo.m_CoreID} has invalid drop table {cargo.DropTableCoreID}");
        return table;
    }
}
