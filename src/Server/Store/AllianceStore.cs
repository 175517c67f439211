/*
 * Works out the offers from the clock instead of storing them. GetStart rounds the time down to
 * the start of the rotation, and GetOffers shuffles the table with that start as the seed, so List
 * and Buy arrive at the same offers within one rotation. Buy repeats the selection to look up the
 * requested id, then takes the payment, counts the purchase on the player together with the
 * rotation's start, and delivers.
 */
namespace Ironvale.Server;

/// <summary>Sells alliance members a few offers that rotate at fixed hours. The price rises with each purchase.</summary>
internal sealed class AllianceStore(DesignTables tables, Loot loot)
{
    private const int OFFERS = 8;

    [Handles(Routes.ALLIANCE_STORE_GET_STORE_DATA)]
    public AllianceStoreResponse List(Request request)
    {
        long start = GetStart(request.Now);
        return new AllianceStoreResponse
        {
            items = [.. GetOffers(request.Player, start).Select((offer, index) => Describe(request.Player, offer, index, start))],
            elapsedTime = request.Now - start,
        };
    }

    [Handles(Routes.ALLIANCE_STORE_BUY_ITEM)]
    public AllianceStorePurchaseResponse Buy(Request request, PurchaseAllianceStoreItemRequest body)
    {
        Player player = request.Player;
        string id = body.store_item;
        long start = GetStart(request.Now);
        StoreData[] offers = GetOffers(player, start);
        int index = Array.FindIndex(offers, offer => offer.m_ID == id);
        // An id outside the player's current offers, which is any id without an alliance, costs
        // nothing.
        if (index < 0)
            return new AllianceStorePurchaseResponse { cur = player.Wallet.Amounts, store_item = new AllianceStoreItem { store_item = id } };

        StoreData offer = offers[index];
        int bought = PurchaseCount.Of(player, id, start);
        int price = StoreRules.GetPrice(tables, offer, bought);
        CargoOpenedResult? result = null;
        // A MaxBuy of 0 or less means no limit. Payment is tested last, so a player at the limit
        // isn't charged.
        if ((offer.MaxBuy <= 0 || bought < offer.MaxBuy)
            && Payment.Take(tables, player, "alliance store " + id, false, (CurrencyType.Alliance, price)))
        {
            player.Belongings.Purchases[id] = new PurchaseCount(start, bought + 1);
            result = loot.Deliver(request, offer);
        }

        return new AllianceStorePurchaseResponse
        {
            cur = player.Wallet.Amounts,
            store_item = Describe(player, offer, index, start),
            // The client shows a pack of one currency itself.
            cargo_item = offer.m_ItemType == StoreItemType.StandardCurrency ? null : result,
            cost = result == null ? 0 : price,
        };
    }

    /// <summary>When the current offers began.</summary>
    public long GetStart(long now)
    {
        // At least 1 hour, since a period of 0 would make the modulo below throw. With 24 hours, a
        // time in hour 30 gives a start at hour 24.
        long period = Math.Max(1, tables.AllianceSettings.Get("Alliance_Store_RefreshTimeHours")?.m_Value ?? 24) * Durations.HOUR;
        return now - now % period;
    }

    /// <summary>All members of a faction get the same offers, except for those above their tier or headquarters.</summary>
    public StoreData[] GetOffers(Player player, long start)
    {
        if (player.AllianceId == null)
            return [];

        PlayerProgress progress = player.GetProgress(new Home(tables, player.Played));
        StoreData[] rows =
        [
            .. tables.Store.GetValues().Where(offer =>
                offer.IsAlliance() && !offer.m_Hidden
                && tables.Cargo.Contains(offer.m_CargoContentID1)
                && (offer.m_Faction == Faction.None || offer.m_Faction == player.Faction)),
        ];
        // The order depends on the seed and on the rows, so nothing that differs between members
        // of a faction may be filtered out before this.
        new Random((int)(start / Durations.HOUR)).Shuffle(rows);
        // Filtered after the cut, so a low tier sees fewer than 8 offers rather than substitutes.
        return [.. rows.Take(OFFERS).Where(offer => StoreRules.IsValid(offer, progress))];
    }

    private static AllianceStoreItem Describe(Player player, StoreData offer, int index, long start) =>
        new() { id = index + 1, store_item = offer.m_ID, num_purchased = PurchaseCount.Of(player, offer.m_ID, start) };
}
