/*
 * Builds the events for ads, the store and gacha purchases. The ad events share DescribeAd and go
 * straight to Analytics.Instance, so they are dropped while there is no instance; the others go
 * through Send. A store purchase takes two steps: CreatePurchaseItemAnalytics only builds a
 * payload, and PurchaseNonIAPAnalytics sends the one it is given. BuyoutAnalytics combines the
 * gacha's row, its current status and the first prize found by NameFirstPrize.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Events of the store, lockers and ads.</summary>
public sealed partial class BraskAnalyticsManager
{
    public static void AdStartedAnalytics(string vendor, bool result, string source) =>
        Analytics.Instance?.sendEvent("ad_started", DescribeAd(vendor, result, source));

    /// <param name="cargoID">The crate whose contents were rolled again; empty for other rewards.</param>
    public void AdViewedAnalytics(string? vendor, bool result, string source, string? cargoID, int diamonds)
    {
        AnalyticsPayload payload = DescribeAd(vendor, result, source);
        // The result of With is ignored because it adds to the payload in place. The tier is null
        // if there is no wallet.
        if (!Str.IsEmpty(cargoID))
            payload.With(new() { ["cargo_box_type"] = cargoID, ["cargo_box_tier"] = PlayerWallet.Get()?.GetPvPTier() });
        payload["diamonds_earned"] = diamonds;
        Analytics.Instance?.sendEvent("rewarded_video", payload);
    }

    public void StoreOpenedAnalytcs(string source, StorePage page, CurrencyType jumpTo) =>
        Send("store_opened", () => new() { ["source"] = source, ["currency"] = jumpTo, ["store_tab"] = page });

    public AnalyticsPayload? CreatePurchaseItemAnalytics(string source, StoreData row) => Build(() => new()
    {
        ["purchase_source"] = source,
        ["store_tab"] = row.m_Category,
        ["price"] = row.GetCostForCurrencyType(row.GetCurrencyType()),
        ["currency"] = row.GetCurrencyType().ToString(),
        ["store_item_id"] = row.m_ID,
        ["item_name"] = row.m_TextName,
    });

    public void PurchaseNonIAPAnalytics(AnalyticsPayload? payload) => Send("purchase_item", payload);

    public void GachaBoxPullAnalytics() => Send("gacha_box_pull");

    public void BuyoutAnalytics(GachaData? gacha, BuyoutItemInfo? opening, int quantity) => Send("buyout", () =>
    {
        Faction faction = Wallet.GetPlayerFaction();
        // The checks run from left to right, so gacha.id is read only once gacha is known to
        // exist. A drop table without a final item for the player's faction also ends in null.
        if (gacha == null || opening == null || BuyoutGachaDB.Get(gacha.id) is not { } row
            || BuyoutDropTableDB.Instance.GetTable(row.BuyoutDropTableCoreID)?.GetFinalItem(faction) == null)
            return null;

        (string id, string name) = NameFirstPrize(opening);
        // One call gives the status and both counts, so the step, the box size and the last-pull
        // flag describe the same moment.
        GachaStatus status = BuyoutGachaManager.Instance!.GetGachaStatus(out int rolled, out int size);
        return new()
        {
            ["buyout_id"] = gacha.id,
            ["buyout_instance_id"] = gacha.instid,
            ["price"] = row.RollcostValue,
            ["currency"] = Currencies.ConvertCurrency(row.GetRollCurrencyType(), faction).ToString(),
            ["buyout_purchase_quantity"] = quantity,
            ["item_acquired_id"] = id,
            ["item_acquired_name"] = name,
            ["buyout_is_last_pull"] = status == GachaStatus.ReadyToReset,
            ["buyout_purchase_resetcount"] = gacha.reset_cnt,
            ["buyout_purchase_currentstep"] = rolled,
            ["buyout_purchase_boxsize"] = size,
        };
    });

    private static AnalyticsPayload DescribeAd(string? vendor, bool result, string source) =>
        new() { ["ad_vendor"] = vendor, ["ad_result"] = result, ["ad_source"] = source };

    /// <summary>
    /// Looks at crates, cards, items and currencies in that order and names the first entry of the
    /// first list that has one; further prizes aren't reported. An unknown crate gives two empty
    /// strings, whereas an unknown card or item keeps its id and loses only its name.
    /// </summary>
    private static (string ID, string Name) NameFirstPrize(BuyoutItemInfo opening)
    {
        if (opening.cargo_items is [var crate, ..])
            return CargoShipmentContentsDB.Get(crate.cargoCoreID) is { } cargo ? (cargo.m_CoreID, LocUtil.Localize(cargo.Title)) : ("", "");
        if (opening.cards is [var card, ..])
            return (card.coreid, CardDB.GetCardDataByName(card.coreid)?.GetTextName() ?? "");
        if (opening.items is [var item, ..])
            return (item.id, ItemDB.Get(item.id)?.GetLocalTextName() ?? "");
        // The position in cur_added is used as the FactionCurrency value: amounts 0, 0, 50 give
        // index 2. The order of the array and the enum's numbers must therefore agree. A null
        // array is searched as an empty one, and finding nothing gives -1.
        var slot = (FactionCurrency)Array.FindIndex(opening.cur_added ?? [], static amount => amount != 0);
        return slot == FactionCurrency.None ? ("", "") : (slot.ToString(), CurrencyTexts.GetLocalName(Currencies.ConvertCurrency(slot)));
    }
}
