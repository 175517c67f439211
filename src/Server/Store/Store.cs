/*
 * Lists the offers that are open to a player and sells them for currency from the wallet. Both
 * handlers get the window from Offers, and its start decides which purchases are counted. Purchase
 * checks everything first, then takes the payment, records the purchase and delivers the cargo; a
 * failed check ends in Unsold. Alliance offers appear in the list, but Purchase refuses them.
 */
namespace Ironvale.Server;

/// <summary>Sells store offers for in-game currencies.</summary>
internal sealed class Store(DesignTables tables, Offers offers, AllianceStore allianceStore, Loot loot)
{
    [Handles(Routes.STORE_GET_LIST)]
    public GetStoreItemsResponse List(Request request)
    {
        Player player = request.Player;
        long allianceStart = allianceStore.GetStart(request.Now);
        IEnumerable<StoreItem> open =
            from offer in tables.Store.GetValues()
            where !offer.m_Hidden && !offer.IsIAP() && !offer.IsAlliance()
            let window = offers.GetWindow(offer, request.Now)
            where window != null
            select Describe(player, offer, window.Value.Start, window.Value.End);
        // Alliance offers share one start instead of having windows of their own, and their end of
        // 0 means unbounded, as in GetWindow.
        IEnumerable<StoreItem> forAlliance =
            allianceStore.GetOffers(player, allianceStart).Select(offer => Describe(player, offer, allianceStart, 0));
        return new GetStoreItemsResponse { storeitems_available = [.. open, .. forAlliance] };
    }

    [Handles(Routes.STORE_PURCHASE_ITEM)]
    public StorePurchaseResponse Purchase(Request request, PurchaseStoreItemRequest body)
    {
        Player player = request.Player;
        string id = body.id;
        if (!tables.Store.TryGet(id, out StoreData? offer)
            || offer.IsIAP() || offer.IsAlliance()
            || !tables.Cargo.Contains(offer.m_CargoContentID1)
            || !StoreRules.IsValid(offer, player.GetProgress(new Home(tables, player.Played)))
            || offers.GetWindow(offer, request.Now) is not { } window)
            return Unsold(player);

        int bought = PurchaseCount.Of(player, id, window.Start);
        // The price depends on the purchases made before this one, so the count is read before it
        // is raised.
        int price = StoreRules.GetPrice(tables, offer, bought);
        CurrencyType currency = offer.GetCurrencyType();
        // Payment is tried last, so that nothing is taken when the limit or the currency rules the
        // purchase out. With a MaxBuy of 3, counts 0 to 2 pass and 3 is refused; a MaxBuy of 0
        // means no limit.
        if (offer.MaxBuy > 0 && bought >= offer.MaxBuy
            || currency is CurrencyType.None or CurrencyType.Last
            || !Payment.Take(tables, player, "store " + id, false, (currency, price)))
            return Unsold(player);

        // Replaces the offer's earlier entry, so only the count of the latest window is kept.
        player.Belongings.Purchases[id] = new PurchaseCount(window.Start, bought + 1);
        CargoOpenedResult result = loot.Deliver(request, offer);
        return new StorePurchaseResponse { cur = player.Wallet.Amounts, cargo_item = result, cost = price };
    }

    private static StoreItem Describe(Player player, StoreData offer, long start, long end) => new()
    {
        storeitem_id = offer.m_ID,
        start = (int)start,
        end = (int)end,
        cur_count = PurchaseCount.Of(player, offer.m_ID, start),
    };

    private static StorePurchaseResponse Unsold(Player player) => new() { cur = player.Wallet.Amounts, cargo_item = Loot.Nothing(player) };
}
