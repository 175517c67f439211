/*
 * Runs over the price twice: the first pass only reads balances and may refuse, and the wallet is
 * written to only after that, so a refusal changes nothing.
 */
namespace Ironvale.Server;

/// <summary>Deducts prices from a player's wallet, either completely or not at all.</summary>
internal static class Payment
{
    /// <summary>Pays in the active faction's currencies; with top-up, Diamonds cover any shortfall.</summary>
    public static bool Take(
        DesignTables tables, Player player, string reason, bool topUp, params ReadOnlySpan<(CurrencyType Currency, long Amount)> price)
    {
        long diamonds = 0;
        foreach ((CurrencyType currency, long amount) in price)
        {
            long missing = amount - player.Wallet[Slot(currency)];
            if (missing > 0 && (!topUp || currency == CurrencyType.HardCurrency))
                return false;
            if (missing > 0)
                diamonds += Currencies.ExchangeToHardCurrency(tables, currency, missing);
        }

        if (diamonds > player.Wallet[FactionCurrency.HardCurrency])
            return false;

        // Min takes what the slot holds when Diamonds cover the rest: of a price of 100 with 70
        // held, 70 leave here, and the Diamonds for the missing 30 leave below.
        foreach ((CurrencyType currency, long amount) in price)
            player.Wallet.Change(Slot(currency), -Math.Min(amount, player.Wallet[Slot(currency)]), reason);
        player.Wallet.Change(FactionCurrency.HardCurrency, -diamonds, reason + " (top-up)");
        return true;

        FactionCurrency Slot(CurrencyType currency) => Currencies.ConvertCurrency(currency, player.Faction);
    }
}
