namespace Ironvale.Game;

/// <summary>Prices and buys the offers that cost real money.</summary>
internal static class PlatformStore
{
    public static bool IsReady => Host.Services.Purchases.IsReady;

    /// <summary>Falls back to the price that the design tables list.</summary>
    public static string GetPriceText(StoreData offer) =>
        Host.Services.Purchases.GetPrice(offer.m_ProductID) ?? FormattableString.Invariant($"${offer.m_CostRealMoney:F2}");

    public static void Buy(StoreData offer)
    {
        if (offer.IsIAP())
            Host.Services.Purchases.Buy(offer.m_ProductID);
        else
            Log.Error($"[PlatformStore] {offer.m_ID} has a real-money price but no product");
    }
}
