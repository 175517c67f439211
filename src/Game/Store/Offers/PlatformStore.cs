namespace Ironvale.Game;

/// <summary>Purchases for real money. A desktop has no such service, so it is never ready and knows no prices.</summary>
internal static class PlatformStore
{
    public static bool IsReady => false;

    /// <summary>The price that the design tables list, in place of a localized one.</summary>
    public static string GetPriceText(StoreData offer) => FormattableString.Invariant($"${offer.m_CostRealMoney:F2}");

    public static void Buy(StoreData offer) => Log.Error(offer.IsIAP()
        ? $"[PlatformStore] Cannot buy {offer.m_ProductID}: there is no platform store"
        : $"[PlatformStore] {offer.m_ID} has a real-money price but no product");
}
