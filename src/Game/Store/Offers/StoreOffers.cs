namespace Ironvale.Game;

/// <summary>Store rules applied to the current player.</summary>
public static class StoreOffers
{
    /// <summary>True if the offer matches the player's faction, level, tier and headquarters.</summary>
    public static bool IsValid(this StoreData offer) => StoreRules.IsValid(offer, BraskUtil.GetPlayerProgress());

    /// <summary>Prices in Pact Tokens are checked at purchase time, since they rise with each purchase.</summary>
    public static bool CanAfford(this StoreData offer) =>
        CanPay(CurrencyType.HardCurrency, offer.m_CostResourcePremium)
        && CanPay(CurrencyType.PersistentEventCurrency, offer.CostPersistentEventCurrency)
        && (offer.CostEventCurrencyIndex <= 0 || CanPay(Currencies.ConvertCurrency((FactionCurrency)offer.CostEventCurrencyIndex), offer.CostEventCurrencyValue));

    /// <summary>The minimum amount of each currency inside, by currency type.</summary>
    public static int[] GetCurrencies(this StoreData offer) =>
        StoreRules.GetCurrencies(DBManager.Tables, offer, PlayerWallet.Get()!.GetPvPTier());

    private static bool CanPay(CurrencyType currency, int price) => price <= 0 || CurrencyManager.Instance.CanAffordCost(currency, price);
}
