namespace Ironvale.Game;

/// <summary>The offers of the store as the player at hand meets them.</summary>
public static class StoreOffers
{
    /// <summary>Meant for his side, level, tier and headquarters.</summary>
    public static bool IsValid(this StoreData offer) => StoreRules.IsValid(offer, BraskUtil.GetPlayerProgress());

    /// <summary>Prices in Pact Tokens are tested when they are paid, since they rise with each piece.</summary>
    public static bool CanAfford(this StoreData offer) =>
        CanPay(CurrencyType.HardCurrency, offer.m_CostResourcePremium)
        && CanPay(CurrencyType.PersistentEventCurrency, offer.CostPersistentEventCurrency)
        && (offer.CostEventCurrencyIndex <= 0 || CanPay(Currencies.ConvertCurrency((FactionCurrency)offer.CostEventCurrencyIndex), offer.CostEventCurrencyValue));

    /// <summary>Least amounts of each currency inside, by currency type.</summary>
    public static int[] GetCurrencies(this StoreData offer) =>
        StoreRules.GetCurrencies(DBManager.Tables, offer, PlayerWallet.Get()!.GetPvPTier());

    private static bool CanPay(CurrencyType currency, int price) => price <= 0 || CurrencyManager.Instance.CanAffordCost(currency, price);
}
