/*
 * Sends store purchases and offer list requests to the server, and applies the replies to
 * currencies, purchase counts and the open store. Purchases of ordinary and alliance offers go
 * through SendPurchase, which builds the analytics and reserves the price before handing the
 * request to SendPaid. Crates opened on purchase call SendPaid directly, because their reply
 * handler belongs to CargoManager and needs the offer as well as the analytics. The two list
 * requests cost nothing and use Send.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The store and the alliance store.</summary>
public sealed partial class ServerInterface
{
    public static void OpenPurchasedCargo(StoreData row, string cargoRowID)
    {
        // The reply handler gets only this record and the response, so the offer and its analytics
        // have to travel with the request.
        var kept = new OpenCargoCacheData(PurchaseAnalytics("store", row), row);
        SendPaid<OpenCargoCacheData, CargoResponse>(
            Routes.STORE_PURCHASE_ITEM,
            BuildJson(new PurchaseStoreItemRequest { id = cargoRowID }),
            kept,
            CargoManager.OnOpenPurchasedCargo,
            OfferPrices.Reserve(row));
        // Called right after sending, not from the reply handler, so event progress doesn't wait
        // for the server's answer.
        EventProgressionManager.Instance?.HandlePurchase(row);
    }

    /// <summary>The developer time is only honoured by a development server.</summary>
    public static void PurchaseStoreItem(StoreData row, DateTime? developerTime = null)
    {
        // An offer with a price of at least 1 in this currency belongs to the alliance store,
        // which has its own route and reply type. The return keeps it from being sent twice.
        if (row.m_CostResourceArdel >= 1)
        {
            Log.Info("[ServerInterface] Warning! Attempting to purchase Alliance store item via PurchaseStoreItem. Redirecting to PurchaseAllianceStoreItem.");
            PurchaseAllianceStoreItem(row.m_ID);
            return;
        }

        var body = new PurchaseStoreItemRequest
        {
            id = row.m_ID,
            dev_current_ts = developerTime is { } time ? (int)ServerTime.DateTimeToTimestamp(time) : null,
        };
        SendPurchase<StorePurchaseResponse>(
            Routes.STORE_PURCHASE_ITEM, BuildJson(body), "store", row, (analytics, reply) => OnPurchaseStoreItem(row, analytics, reply));
        EventProgressionManager.Instance?.HandlePurchase(row);
    }

    public static void GetStoreItemList(DateTime time, Action<StoreItem[]?>? callback) => Send<Action<StoreItem[]?>?, GetStoreItemsResponse>(
        Routes.STORE_GET_LIST,
        BuildJson(new GetStoreItemListRequest { dev_current_ts = (int)ServerTime.DateTimeToTimestamp(time) }),
        callback,
        static (kept, reply) =>
        {
            // The callback gets null when the reply carries no list, so it must handle that.
            kept?.Invoke(reply.storeitems_available);
            return true;
        });

    public static void GetAllianceStoreData() => Send<AllianceStoreResponse>(Routes.ALLIANCE_STORE_GET_STORE_DATA, null, static reply =>
    {
        // Without a list the store is left untouched, and the offers already on its alliance page
        // stay. The screen is looked up when the reply arrives, since it may not exist.
        if (reply.items == null)
            return false;
        StoreScreen.Get()?.SetAllianceTimer(reply.elapsedTime);
        StoreScreen.Get()?.InitializeAllianceStoreItems(reply.items);
        return true;
    });

    public static void PurchaseAllianceStoreItem(string rowID) => SendPurchase<AllianceStorePurchaseResponse>(
        Routes.ALLIANCE_STORE_BUY_ITEM,
        BuildJson(new PurchaseAllianceStoreItemRequest { store_item = rowID }),
        "alliance",
        StoreDataDB.Get(rowID),
        OnPurchaseAllianceStoreItem);

    private static void SendPurchase<T>(string path, string json, string source, StoreData? row, Func<AnalyticsPayload?, T, bool> handler)
        where T : BaseServerResponse
    {
        // An alliance row ID may be missing from StoreDataDB. The purchase is then still sent, but
        // without analytics or a reserved price, so handlers must accept null analytics.
        AnalyticsPayload? analytics = row == null ? null : PurchaseAnalytics(source, row);
        SendPaid(path, json, analytics, handler, row == null ? null : OfferPrices.Reserve(row));
    }

    private static AnalyticsPayload? PurchaseAnalytics(string source, StoreData row) =>
        BraskAnalyticsManager.Instance?.CreatePurchaseItemAnalytics(source, row);

    private static bool OnPurchaseStoreItem(StoreData offer, AnalyticsPayload? analytics, StorePurchaseResponse reply)
    {
        SetCurrencies(CurrencySource.store_purchase, reply.cur);
        StoreScheduleManager.Instance!.RecountIfRefused(offer, reply.cargo_item);
        BraskAnalyticsManager.Instance?.PurchaseNonIAPAnalytics(analytics);
        return true;
    }

    private static bool OnPurchaseAllianceStoreItem(AnalyticsPayload? analytics, AllianceStorePurchaseResponse reply)
    {
        // Comes before the null check, so the balance in the reply is applied even when the
        // handler then reports failure.
        SetCurrencies(CurrencySource.alliance_store_purchase, reply.cur);
        if (reply.store_item == null)
        {
            Log.Error("ServerInterface.OnPurchaseAllianceStoreItem() Store item is null");
            return false;
        }

        // An offer list that was requested before the purchase may have arrived after it.
        StoreScheduleManager.Instance!.SetPurchaseCount(reply.store_item.store_item, reply.store_item.num_purchased);
        // Only offers that contain a crate bring a cargo item; for others there is no sequence to
        // start.
        if (reply.cargo_item != null)
            CargoManager.StartCargoSequence("alliance", reply.cargo_item);
        BraskAnalyticsManager.Instance?.AlliancePurchaseAnalytics(reply.store_item.id);
        BraskAnalyticsManager.Instance?.PurchaseNonIAPAnalytics(analytics);
        return true;
    }

    /// <summary>The context of a purchased crate, cached until its contents arrive.</summary>
    public sealed record OpenCargoCacheData(AnalyticsPayload? AnalyticsData, StoreData Offer);
}
