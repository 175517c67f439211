namespace Ironvale.Game;

/// <summary>Store rules applied to the current player.</summary>
public static class StoreOffers
{
    private static StoreScheduleManager Schedule => StoreScheduleManager.Instance!;

    private static EventProgress? EventProgress => EventProgressionManager.Instance?.GetCachedProgressForActiveEvent();

    /// <summary>True if the offer matches the player's faction, level, tier and headquarters.</summary>
    public static bool IsValid(this StoreData offer) => StoreRules.IsValid(offer, BraskUtil.GetPlayerProgress());

    /// <summary>True if the running event sells the offer in its current phase.</summary>
    public static bool IsValidForEvent(this StoreData offer) =>
        StoreRules.IsValidForEvent(DBManager.Tables, offer, ServerTime.UtcNow, offer.GetEventPurchasedCount() ?? 0);

    public static bool CanAfford(this StoreData offer) => OfferPrices.FindUnaffordable(offer) == null;

    /// <summary>Purchases in the current period; null if the schedule doesn't list the offer.</summary>
    public static int? GetPurchasedCount(this StoreData offer) => Schedule.GetPurchaseCount(offer.m_ID);

    /// <summary>Purchases in the running event; null without a record of that event.</summary>
    public static int? GetEventPurchasedCount(this StoreData offer) => EventProgress?.GetPurchaseCount(offer.m_ID);

    public static bool IsSoldOutAfter(this StoreData offer, int? purchases) => offer.MaxBuy > 0 && purchases >= offer.MaxBuy;

    /// <summary>Seconds until the offer ends; null if it has no known end.</summary>
    public static long? GetTimeRemaining(this StoreData offer) => IsTimedByServer(offer)
        ? Schedule.GetTimeRemaining(offer.m_ID)
        : StoreRules.GetTimeRemaining(DBManager.Tables, offer, ServerTime.UtcNow);

    /// <summary>
    /// Some offers end with the player's next level. Others are no longer listed: the alliance shop's have no end of their own, and that of a
    /// weekly one may pass unnoticed before the next list arrives.
    /// </summary>
    public static bool HasEnded(this StoreData offer) => offer.GetTimeRemaining() < 1 || !offer.IsValid()
        || ((offer.IsAlliance() || IsTimedByServer(offer)) && !Schedule.IsStoreItemAvailable(offer));

    public static string GetTimeRemainingString(this StoreData offer) =>
        offer.GetTimeRemaining() is { } seconds ? UI.Util.SecondsToDayHrMin(Math.Max(0, seconds)) : "";

    /// <summary>The minimum amount of each currency inside, by currency type.</summary>
    public static int[] GetCurrencies(this StoreData offer) =>
        StoreRules.GetCurrencies(DBManager.Tables, offer, PlayerWallet.Get()!.GetPvPTier());

    /// <summary>The currencies that are certainly inside, with their minimum amounts.</summary>
    public static IEnumerable<(CurrencyType Type, int Amount)> ListCurrencies(this StoreData offer) =>
        offer.GetCurrencies().Select(static (amount, index) => (Type: (CurrencyType)index, Amount: amount)).Where(static entry => entry.Amount > 0);

    /// <summary>True if the store has packs of that currency. For any other, it would be a dead end.</summary>
    public static bool IsSold(CurrencyType type) => StoreDataDB.GetValues().Exists(offer =>
        offer.m_ItemType is StoreItemType.StandardCurrency or StoreItemType.PremiumCurrency && offer.GetCurrencies()[(int)type] > 0);

    public static Sprite? GetCargoSprite(this StoreData offer)
    {
        Sprite? sprite = SpriteLoader.GetCargoImageFromGrade(offer.m_CargoContentID1);
        if (sprite == null)
            Log.Error($"StoreData.GetCargoSprite() {offer.m_ID} couldn't find sprite for cargo grade '{offer.m_CargoContentID1}'");
        return sprite;
    }

    private static bool IsTimedByServer(StoreData offer) => !offer.IsEventItem() && (offer.CronID.Length > 0 || offer.DurationSeconds > 0);
}
